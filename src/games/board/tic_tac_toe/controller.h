// Plays tic-tac-toe: a person against the computer, or two people on one device.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/board/tic_tac_toe/grid_view.h"

namespace lumidor {
class Camera;
}  // namespace lumidor

namespace lumidor::tic_tac_toe {

class ControllerTris : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<Camera> telecamera;  // its ground shows who is on turn
    Ref<GridView> griglia;

    void Initialize() override;
    void OnTap(int cell);
    std::string DescribeState() override;

private:
    bool cpuIsPlaying() const { return isVsComputer && turno_ == Player::BLUE; }
    TipoTris Mark() const { return turno_ == Player::RED ? TipoTris::X : TipoTris::O; }

    void BeginTurn(float secondsUntilTap);
    void RiempiCella(int cell);
    void VittoriaTris(int line);
    void CambiaTurno();
    void Resetta();
    void TurnoCPU();
    void PaintGround(float seconds);

    Board board_;
    Player turno_ = Player::RED;  // plays X, BLUE plays O
};

}  // namespace lumidor::tic_tac_toe
