// Plays tic-tac-toe: a person against the computer, or two people on one device.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/board/tic_tac_toe/board_view.h"

namespace lumidor::tic_tac_toe {

class ControllerTris : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<GridView> griglia;  // the grid
    float tempoAttesa = 1;  // seconds that the computer thinks; taps come back earlier

    void OnStart() override;
    void Initialize() override;
    void TurnTimerCompleted() override;
    void OnTap(int cell);
    std::string DescribeState() override;

private:
    bool cpuIsPlaying() const { return IsComputer(turno_); }
    TipoTris Mark() const { return turno_ == Player::RED ? TipoTris::X : TipoTris::O; }

    void DrawBotDifficulty();
    void BeginTurn(float secondsUntilTap);
    void RiempiCella(int cell);   // puts the mark of the side to move
    void VittoriaTris(int line);  // that side has won
    void CambiaTurno();           // the other side's turn
    void Resetta();               // clears a full grid
    void TurnoCPU();              // the computer's turn

    Board board_;
    Player turno_ = Player::RED;  // the side to move; RED plays X, BLUE plays O
    float botDifficulty_ = 0;
};

}  // namespace lumidor::tic_tac_toe
