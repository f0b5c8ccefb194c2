#include "games/board/tic_tac_toe/controller.h"

#include "foundation/text/format.h"

namespace lumidor::tic_tac_toe {
namespace {

constexpr float tempoAttesa = 1;  // seconds that the computer thinks
constexpr float tapsComeBackAfter = tempoAttesa / 2.5f;
constexpr float secondsOfClearing = 1.1f;
constexpr float secondsBeforeResult = 1;

}  // namespace

void ControllerTris::Initialize()
{
    LevelControllerExt::Initialize();
    if (isVsComputer) ShowBannerAd();
    turno_ = gameView()->GetNextStartingPlayer();
    ShowTurn(turno_, 0.5f);
    BeginTurn(0);
}

void ControllerTris::BeginTurn(float secondsUntilTap)
{
    SetCanTap(false);
    if (cpuIsPlaying())
        TurnoCPU();
    else
        DoAfterDelay(secondsUntilTap, [this] { SetCanTap(true); });
}

void ControllerTris::OnTap(int cell)
{
    if (canTap() && !gameWon() && !cpuIsPlaying()) RiempiCella(cell);
}

void ControllerTris::TurnoCPU()
{
    Vec2 interval = GetDifficultyInterval();
    float botDifficulty = Random::Current().Float(interval.x, interval.y);
    Think(
        [board = board_, botDifficulty](Random& random) { return ChooseCell(board, botDifficulty, random); },
        [this] { return board_.FirstFreeCell(); }, [this](int cell) { RiempiCella(cell); },
        {.atLeast = tempoAttesa});
}

void ControllerTris::RiempiCella(int cell)
{
    if (board_[cell] != TipoTris::VUOTO) return;
    SetCanTap(false);
    board_[cell] = Mark();
    griglia->PutMark(cell, Mark());
    PlayAudio("mark", {.pitch = turno_ == Player::RED ? 1 : 1.2f, .volume = 0.5f});

    if (auto line = board_.ControllaSeVinto(Mark()))
        VittoriaTris(*line);
    else if (board_.IsGrigliaPiena())
        Resetta();
    else
        CambiaTurno();
}

void ControllerTris::VittoriaTris(int line)
{
    IncreasePlayerScore(turno_, 1, {.callVictoryCallbackAutomatically = false});
    PlayAudio("line");
    griglia->ShowLine(line);
    GameFinished(secondsBeforeResult);
}

void ControllerTris::CambiaTurno()
{
    turno_ = gameView()->GetNextPlayerInTurnCycle(turno_);
    DoAfterDelay(0.3f, [this] { ShowTurn(turno_); });
    BeginTurn(tapsComeBackAfter);
}

// Nobody has a line: play goes on with an empty grid.
void ControllerTris::Resetta()
{
    board_ = {};
    griglia->Clear();
    DoAfterDelay(secondsOfClearing, [this] { CambiaTurno(); });
}

std::string ControllerTris::DescribeState()
{
    return Format("{0} plays {1}\n{2}", turno_, Mark(), board_.ToString());
}

}  // namespace lumidor::tic_tac_toe
