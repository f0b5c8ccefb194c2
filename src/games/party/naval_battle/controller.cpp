/*
 * Runs the battle as a loop: a person's touch or the computer's draw chooses a cell, the cannon
 * aims and fires, and the impact settles the result on the opponent's board. A hit offers the same
 * side another shot, while a miss passes the turn. currentPlayer_ and placeMode_ steer this
 * together, since CurrentBoard() depends on both. Input is blocked from the choice of a cell until
 * OfferShot hands a person the next shot. OnStart has to build the boards before Initialize opens
 * the placement phase.
 */
#include "games/party/naval_battle/controller.h"

#include "gameframework/effects/vfx_manager.h"
#include "games/party/naval_battle/view/effects.h"
#include "models/ab_settings.h"

namespace lumidor::naval_battle {
namespace {

constexpr int hitScore = 1, shipScore = 3;
constexpr float delayToPassTurn = 0.5f, delayToChangeBackground = 0.2f, pauseAfterHit = 0.2f;
constexpr float hitShakeIntensity = 0.5f, missShakeIntensity = 0.2f, shakeTime = 0.15f;
constexpr float backgroundCrossfadeTime = 0.5f;
constexpr float endGameTimeToShowShips = 0.5f;

BattleshipBoard EmptyBoard(const BattleshipOptions& options)
{
    return {options.boards.BoardSize, options.gapBetweenShips};
}

}  // namespace

// The boards read options_ and not the parameter, which has been moved from by then. That works
// because options_ is declared before sides_ in the class and so is initialised first.
ControllerBattleship::ControllerBattleship(BattleshipOptions options, const Scene& scene)
    : options_(std::move(options)),
      scene_(scene),
      sides_{{.board = EmptyBoard(options_)}, {.board = EmptyBoard(options_)}}
{}

void ControllerBattleship::OnStart()
{
    LevelControllerExt::OnStart();
    InitAbSettings(Variants::experiments);
    variants_ = {abSettings()->Values()};
    computer_ = ComputerPlayer(difficultySetting);
    gameView()->ShowUIScore(false);
    MakeChangeTurnNotBlockInput();
    // Each placing side recolours the background, so StartBattle needs this colour to fade back
    // to.
    defaulBackgroundColor_ = scene_.camera->background;
    InitializePlacingBoards();
}

void ControllerBattleship::Initialize()
{
    LevelControllerExt::Initialize();
    ChangePlayer();
    SetupPlacingBoard();
}

// --- turns ------------------------------------------------------------------------------------------

void ControllerBattleship::NextPlayer(float delay)
{
    // The cannon has to be hidden before currentPlayer_ changes, or the wrong one would go. The
    // placement phase calls SetupPlacingBoard straight after NextPlayer(), so with no delay the
    // turn must have passed by the time that call returns.
    auto passTurn = [this] {
        GetPlayerCannon(currentPlayer_).Hide();
        currentPlayer_ = Opponent();
        ChangePlayer();
    };
    DoAfterDelay(delay, passTurn, true);
}

void ControllerBattleship::ChangePlayer()
{
    if (placeMode_) return ChangePlacingPlayer();
    gameView()->ChangeTurn(currentPlayer_);
    Block(NotAPersonsMove);
    DoAfterDelay(delayToChangeBackground, [this] {
        SetBackgroundColor(PlayerMethods::GetBackgroundColor(currentPlayer_));
        scene_.gameUI->ChangePlayer(currentPlayer_);
    });
    // Counted from the same moment as the background's delay, not from its end.
    DoAfterDelay(options_.delayToStartTurn, [this] { StartTurn(); });
}

void ControllerBattleship::StartTurn()
{
    // Only a person's touches come through the opponent's board; the computer's shots enter at
    // OnTouchCell.
    CurrentBoard().view->SetInteractable(!IsComputer(currentPlayer_));
    SideOf(currentPlayer_).view->SetInteractable(false);
    OfferShot();
    GetPlayerCannon(currentPlayer_).Show();
}

void ControllerBattleship::OfferShot()
{
    if (IsComputer(currentPlayer_))
        BotPlay();
    else
        Unblock(NotAPersonsMove);
}

void ControllerBattleship::BotPlay()
{
    // gameWon() comes first so that a finished game does not set the flag. A set flag means that a
    // routine is already waiting to fire, and a second one would shoot twice in a turn.
    if (gameWon() || std::exchange(botIsPlaying_, true)) return;
    StartRoutine(BotRoutine());
}

// Its choice is a draw and not a search, so it needs no job.
Routine ControllerBattleship::BotRoutine()
{
    co_await Seconds(Random::Current().Float(options_.botPlayTime.x, options_.botPlayTime.y));
    co_await Until([this] { return !IsHeldByApp(); });
    if (gameWon()) co_return;
    OnTouchCell(computer_.ChooseCell(CurrentBoard().board, difficultyCalculated(), Random::Current()));
    botIsPlaying_ = false;
}

// --- a shot -----------------------------------------------------------------------------------------

void ControllerBattleship::OnTouch(Vec2i cell)
{
    if (!placeMode_) CurrentBoard().view->Cell(cell).ShowCrosshair();
    OnTouchCell(cell);
}

void ControllerBattleship::OnTouchCell(Vec2i cell)
{
    if (placeMode_) {
        if (options_.placeByTap) CurrentBoard().pieces->PlaceNextShipIn(cell);
        return;
    }
    Block(NotAPersonsMove);
    Vec3 target = CurrentBoard().view->Cell(cell).object.Position();
    // Both callbacks read currentPlayer_ when they run. It is still the shooter then, since the
    // turn passes only after OnImpact.
    GetPlayerCannon(currentPlayer_).LookAt(target, [this, cell, target] {
        GetPlayerCannon(currentPlayer_)
            .Shoot(
                target, [this, cell] { OnImpact(cell); }, variants_.AnimationTime());
        PlayAudio(BattleshipAudio::Shoot);
    });
}

void ControllerBattleship::OnImpact(Vec2i cell)
{
    auto& target = CurrentBoard();
    VFXManager::EsplosioneFrontView(*scene_.world, {.tipo = TipoImpatto::Radiale,
                                                    .at = target.view->Cell(cell).object.Position(),
                                                    .colore = Palette::white,
                                                    .dimensione = 0.1f,
                                                    .orderLayer = 50});
    Shot shot = target.board.Fire(cell);
    target.view->Play(shot, currentPlayer_);
    if (IsComputer(currentPlayer_)) computer_.Note(shot);
    if (shot.isHit) return OnHit(shot);

    ShakeCamera(missShakeIntensity);
    PlayAudio(BattleshipAudio::Miss);
    NextPlayer(delayToPassTurn);
}

void ControllerBattleship::OnHit(const Shot& shot)
{
    ShakeCamera(hitShakeIntensity);
    PlayAudio(BattleshipAudio::Hit);
    // A plain hit gives 1 and the one that sinks gives 1 + 3 = 4, so a ship of three cells is
    // worth 1 + 1 + 4 = 6. The automatic victory is off because CheckEndGame goes by the state of
    // the fleet.
    IncreasePlayerScore(currentPlayer_, hitScore + (shot.sunk ? shipScore : 0),
                        {.callVictoryCallbackAutomatically = false});
    if (shot.sunk) {
        PlayAudio(BattleshipAudio::ShipDestroyed);
        Player owner = Opponent();
        scene_.gameUI->SetShipColor(owner, shot.sunk->ID(), uiShipDestroyedColors[GetPlayerIndex(owner)]);
        scene_.gameUI->PlaySinkEffect(owner, shot.sunk->ID());
    }
    CheckEndGame();
    // Skips ChangePlayer, as the side stays the same. With a wait of 1 the next shot is offered
    // after 0.2 s, and input stays blocked until then.
    if (!gameWon()) DoAfterDelay(variants_.InBetweenTurnsWait() * pauseAfterHit, [this] { OfferShot(); });
}

// --- the end ----------------------------------------------------------------------------------------

// The fleets are alike, so whoever sinks the last ship has the higher score.
void ControllerBattleship::CheckEndGame()
{
    if (!CurrentBoard().board.IsFleetSunk()) return;
    GameFinished(options_.gameEndDelay);
    gameView()->ShowCloseButton(true);
    StartRoutine(EndGameCo());
}

Routine ControllerBattleship::EndGameCo()
{
    scene_.gameUI->HidePanels();
    HideCannons();
    // A hit passes no turn, so currentPlayer_ is still the winner, and the board revealed is its
    // own and not the one just sunk.
    auto& winners = *SideOf(currentPlayer_).view;
    PlayEffect(winners.object, Effect::Win, {.turn = currentPlayer_ == Player::BLUE ? 180.f : 0.f});
    PlayAudio(BattleshipAudio::Win);
    co_await Seconds(endGameTimeToShowShips);
    winners.RevealAllShipsAnimated(options_.endGameShipOpacity);
}

void ControllerBattleship::HideCannons()
{
    for (Player player : players) GetPlayerCannon(player).Hide();
}

// --- looks ------------------------------------------------------------------------------------------

void ControllerBattleship::ShakeCamera(float intensity)
{
    scene_.cameraShaker->OneShot(intensity, shakeTime);
}

void ControllerBattleship::SetBackgroundColor(Tint color)
{
    auto camera = scene_.camera;
    // An earlier fade would go on writing to the same colour. The new one starts from wherever
    // that one had got to.
    GameTween::Cancel(*camera);
    GameTween::Value(*camera, camera->background, color, backgroundCrossfadeTime)
        .SetOnUpdate([camera](const TweenValue& now) { camera->background = now; });
}

std::string ControllerBattleship::DescribeState()
{
    const char* doing = gameWon() ? "has won" : placeMode_ ? "places" : "fires";
    std::string text = Format("{0} {1}, {2} : {3}", currentPlayer_, doing, GetPlayerScore(Player::RED),
                              GetPlayerScore(Player::BLUE));
    for (Player owner : {Player::BLUE, Player::RED})
        text += Format("\n{0} has {1} ships\n{2}", owner, BoardOf(owner).PlacedShips().size(),
                       BoardOf(owner).ToString());
    return text;
}

}  // namespace lumidor::naval_battle
