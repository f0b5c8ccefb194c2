#include "games/board/tic_tac_toe/controller.h"

#include "foundation/text/format.h"
#include "games/board/shared/online.h"

namespace lumidor::tic_tac_toe {
namespace {

constexpr float secondsOfClearing = 1.1f;
constexpr float secondsBeforeResult = 1, secondsAfterTimeout = 1.5f;
constexpr Vec2 turnDelayRange{1, 3};  // in place of tempoAttesa in the Online mode

constexpr const char *suonoSegno = "mark", *suonoRigaBianca = "line";

}  // namespace

void ControllerTris::OnStart()
{
    LevelControllerExt::OnStart();
    if (playingOnlineMode()) {
        gameView()->PrepareTurnTimer();
        gameView()->PlaceUIScoreAtTopCenter();
        gameView()->PlaceUIExitAtBottomCenter();
        DrawBotDifficulty();  // once for the whole game
    }
    if (isVsComputer) ShowBannerAd();
    turno_ = gameView()->GetNextStartingPlayer();
    PaintBackground(turno_);
}

void ControllerTris::DrawBotDifficulty()
{
    Vec2 interval = GetDifficultyInterval();
    botDifficulty_ = Random::Current().Float(interval.x, interval.y);
}

void ControllerTris::Initialize()
{
    LevelControllerExt::Initialize();
    ShowTurn(turno_, 0.5f);
    BeginTurn(0);
}

void ControllerTris::BeginTurn(float secondsUntilTap)
{
    SetCanTap(false);
    board::StartTurnTimer(*this, turno_);
    if (cpuIsPlaying())
        TurnoCPU();
    else
        DoAfterDelay(secondsUntilTap, [this] { SetCanTap(true); });
}

void ControllerTris::TurnTimerCompleted()
{
    GameFinished(PlayerMethods::Invert(turno_), secondsAfterTimeout);
}

void ControllerTris::OnTap(int cell)
{
    if (canTap() && !gameWon() && !cpuIsPlaying()) RiempiCella(cell);
}

void ControllerTris::TurnoCPU()
{
    if (!playingOnlineMode()) DrawBotDifficulty();
    float wait =
        playingOnlineMode() ? Random::Current().Float(turnDelayRange.x, turnDelayRange.y) : tempoAttesa;
    auto search = [board = board_, chance = botDifficulty_](Random& random) {
        return ChooseCell(board, chance, random);
    };
    Think(
        search, [this] { return board_.FirstFreeCell(); }, [this](int cell) { RiempiCella(cell); },
        {.atLeast = wait});
}

void ControllerTris::RiempiCella(int cell)
{
    if (board_[cell] != TipoTris::VUOTO) return;
    SetCanTap(false);
    board_[cell] = Mark();
    griglia->PutMark(cell, Mark());
    if (playingOnlineMode()) gameView()->StopTurnTimer();
    PlayAudio(suonoSegno, {.pitch = turno_ == Player::RED ? 1 : 1.2f, .volume = 0.5f, .channel = 3});

    if (auto line = board_.ControllaSeVinto(Mark()))
        VittoriaTris(*line);
    else if (board_.ControllaSePareggio())
        Resetta();
    else
        CambiaTurno();
}

void ControllerTris::VittoriaTris(int line)
{
    IncreasePlayerScore(turno_, 1, {.callVictoryCallbackAutomatically = false});
    PlayAudio(suonoRigaBianca);
    griglia->ShowLine(line);
    GameFinished(secondsBeforeResult);
}

void ControllerTris::CambiaTurno()
{
    turno_ = gameView()->GetNextPlayerInTurnCycle(turno_);
    DoAfterDelay(0.3f, [this] { ShowTurn(turno_); });
    BeginTurn(tempoAttesa / 2.5f);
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
