// Starting a game, playing it again in place or anew, and the way back to the menu.
#include "gameframework/host/lumidor_game_view.h"

#include "foundation/log/log.h"
#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "foundation/thread_util.h"
#include "framework/button.h"
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/host/confirmation_popup_view.h"
#include "gameframework/host/game_menu.h"
#include "gameframework/widgets/game_level.h"
#include "gameframework/widgets/game_score.h"
#include "gameframework/widgets/game_score_two_player.h"
#include "gameframework/widgets/language_select.h"
#include "gameframework/widgets/turn.h"
#include "models/popups/popup_manager.h"
#include "platform/app/app.h"
#include "platform/draw/canvas.h"
#include "platform/draw/pictures.h"
#include "platform/input/focus.h"
#include "platform/input/touch.h"
#include "platform/os/memory.h"
#include "platform/scene/time.h"
#include "platform/scene/tree.h"
#include "platform/sound/sounds.h"
#include "platform/store/preferences.h"
#include "services/ads/ads_manager.h"
#include "ui/localized_text.h"
#include "ui/smart_toast.h"

namespace lumidor {
namespace {

// Counts new presses rather than held ones: a key or finger that was already down before this
// frame doesn't match WentDown or the Began phase.
bool PressesAnything()
{
    using enum Key;
    return !Input::Typed().empty() ||
           std::ranges::any_of(std::array{Back, Space, Left, Right, Up, Down}, Input::WentDown) ||
           std::ranges::any_of(Input::Touches(),
                               [](auto& touch) { return touch.phase == TouchPhase::Began; });
}

}  // namespace

LumidorGameView::LumidorGameView() = default;

LumidorGameView::~LumidorGameView()
{
    // MakeGame hands out a pointer to the Random inside this object, so it has to be withdrawn
    // before the member goes.
    if (random_) Random::Use(nullptr);
}

// The cast gives null both when there is no host and when the host is of another type, so callers
// have to check.
LumidorGameView* LumidorGameView::Instance()
{
    return dynamic_cast<LumidorGameView*>(instance.get());
}

void LumidorGameView::OnStart()
{
    toastModel_ = std::make_unique<ToastModel>("globalGameView",
                                               [this](auto&, auto& message, float duration, auto& options) {
                                                   return ShowToast(message, duration, options);
                                               });
    needToHoldToQuit_ = std::make_unique<SmartToast>(
        *this, *toastModel_, "needToHoldToQuit",
        "Tap and hold the exit button for one second to quit the game!", 7, ToastShape{.landscape = true});
    onFocusLost.Add(*this, [this] { PauseWithoutPlayer(); });
    App::Current().asksBeforeClosing = [this] { return AskBeforeQuitting(); };
    // A toss decides who starts the first two-player round; GetNextStartingPlayer alternates from
    // there.
    nextStartingPlayer_ = Random::Current().Value() > 0.5f ? Player::BLUE : Player::RED;
    // Failures count here just while starting_ is set. During Build, game_ is still null, so the
    // failure is noted in visit_.isBroken and MakeGame throws once Build returns. After that, a
    // broken part below the game ends it through BreakOff; parts elsewhere in the scene are
    // ignored.
    SceneTree::Current().onBrokenStart.Add(*this, [this](Component& broken) {
        if (!starting_) return;
        if (!game_)
            visit_.isBroken = true;  // its builder is still running
        else if (broken.object.IsBelow(*game_))
            BreakOff();
    });
}

void LumidorGameView::OnFrame()
{
    bool isOnTop =
        game_ && !PopupManager::Instance().HasOpenPopups() && !AdsManager::instance().graphicsDisabled();
    // The early return keeps the press that ends a pause from also reaching the back key handling
    // below. Presses while the sign is still appearing are ignored, so one made just as the pause
    // began doesn't end it.
    if (IsPaused()) {
        bool isAppearing = ui.pauseSign->Get<WTransition>()->isAppearing;
        if (isOnTop && PressesAnything() && !isAppearing) EndPause();
        return;
    }
    if (isOnTop && Input::WentDown(Key::Back)) OnBackKey();
    constexpr float belowTopBar = 1028;  // covers less of most boards than the usual place
    // The flag takes ShowToast's answer: if that is false, the next frame tries again.
    if (isOnTop && !hasToldOfFullDisk && Preferences::Current().IsFailing())
        hasToldOfFullDisk = ShowToast("Your games can't be saved here.", 6, {.yOffset = belowTopBar});
}

// --- what runs --------------------------------------------------------------------------------------

std::string LumidorGameView::gameId() const
{
    // gameInfo_ survives the teardown, so the id of the last game can still be logged after it is
    // gone. Empty before the first game.
    return gameInfo_ ? gameInfo_->id : std::string();
}

bool LumidorGameView::PlayingVsHuman() const
{
    return gameInfo_ && gameInfo_->isTwoPlayer && !playingAgainstBot;
}

// A two-player game against the computer can ask for this layout too, so this may be true while
// PlayingVsHuman is false.
bool LumidorGameView::UsingPvPLayout() const
{
    return PlayingVsHuman() || (gameInfo_ && gameInfo_->isTwoPlayer && gameInfo_->usePvpLayoutEvenWhenPve);
}

LevelController* LumidorGameView::GetLevelController() const
{
    return game_ ? game_->Find<LevelController>() : nullptr;
}

LevelControllerExt* LumidorGameView::GetLevelControllerExt() const
{
    return dynamic_cast<LevelControllerExt*>(GetLevelController());
}

bool LumidorGameView::GameHasDoneSomething() const
{
    auto* controller = GetLevelController();
    return controller && controller->GameHasDoneSomething();
}

// With a plain LevelController, which can't say whether its result counts already, anything done
// in the game is taken as something to lose.
bool LumidorGameView::HasSomethingToLose() const
{
    auto* controller = GetLevelControllerExt();
    return GameHasDoneSomething() && !(controller && controller->ResultCounts());
}

Player LumidorGameView::GetNextPlayerInTurnCycle(Player player) const
{
    return PlayerMethods::Invert(player);
}

// The computer plays BLUE. This also holds for BLUE in a single-player game or with no game at
// all, since PlayingVsHuman is false then.
bool LumidorGameView::IsPlayerBot(Player player) const
{
    return player == Player::BLUE && !PlayingVsHuman();
}

bool LumidorGameView::IsPlayerPlaying(Player player) const
{
    return player == Player::RED || player == Player::BLUE;
}

// Returns the stored player and stores the opposite one, so each call changes the state: with RED
// stored, calls give RED, BLUE, RED.
Player LumidorGameView::GetNextStartingPlayer()
{
    return std::exchange(nextStartingPlayer_, PlayerMethods::Invert(nextStartingPlayer_));
}

// The checks go from the broadest to the narrowest, and the first that applies gives the answer. A
// finished game and one without a controller both count as not blocked.
std::string LumidorGameView::WhatBlocksPlaying() const
{
    if (!game_) return "no game runs";
    if (finished) return {};
    auto* controller = GetLevelController();
    if (!controller) return {};
    if (!controller->inited) return "the game is not initialised";
    auto* ext = dynamic_cast<LevelControllerExt*>(controller);
    std::string reasons;
    // Each set bit of the mask is a reason, listed by its position: a mask of 5 has bits 0 and 2
    // and gives "input is blocked by reason 0 2".
    for (int i = 0; ext && i < 64; ++i)
        if (ext->BlockingReasons() >> i & 1) reasons += " " + std::to_string(i);
    if (!reasons.empty()) return "input is blocked by reason" + reasons;
    if (IsPlayerBot(currentPlayer_)) return "it is the computer's turn";
    return controller->canTap() ? "" : "the game takes no input";
}

// --- starting ---------------------------------------------------------------------------------------

Routine LumidorGameView::StartGameCo(std::string id, bool justShowedInGameInterstitial,
                                     bool justShowedBetweenLevelAd)
{
    Log::Info(
        Format("LumidorView.StartGameCo() - gameInfo id:{0}, justShowedInGameInterstitial:{1}, "
               "justShowedBetweenLevelAd:{2}",
               id, justShowedInGameInterstitial, justShowedBetweenLevelAd));
    lastExtraTrackingInf_ = {};
    // A fresh visit has to be in place before PrepareFor and MakeGame: the first stores the side
    // names in it, the second reads isBroken from it.
    visit_ = {.followsAdInGame = justShowedInGameInterstitial,
              .followsAdBetweenLevels = justShowedBetweenLevelAd};

    // Stays false both for an id that the catalogue doesn't know and when preparing or building
    // fails.
    bool made = false;
    if (auto* game = GameCatalog::Find(id))
        made = Guarded("Making " + id, [&] {
            PrepareFor(*game);
            MakeGame(*game);
        });
    if (!made) {
        Log::Error("Game cannot be loaded: " + id);
        if (auto* controller = GetLevelControllerExt()) controller->Abandon();
        // The reason must be noted before the teardown, which sends the end report.
        NoteEndReason("broken");
        co_await DoTeardown(true);
        GameMenu::instance->Home();
    }
    // Reached on both paths: it uncovers the new game, or the menu after a failure, where the
    // teardown left the cover up.
    co_await GameMenu::instance->FadeOutCoverCo();
}

void LumidorGameView::PrepareFor(const Game& game)
{
    // Must come first: PlayingVsHuman, the start report and Show all read gameInfo_.
    gameInfo_ = &game.info;
    playersCount = PlayingVsHuman() ? 2 : 1;
    currentPlayer_ = Player::RED;
    ResetBannerHeight();
    for (auto* turn : Turns()) turn->canvasGroup->touchable = true;
    OnGameStartCommon();
    Show(true);
}

void LumidorGameView::MakeGame(const Game& game)
{
    // Kept in a member so that DoTeardown can unload the same bank, even if building the game
    // fails below.
    bank_ = game.bank;
    if (!bank_.empty()) {
        Pictures::Load(bank_);
        Sounds::LoadBank(bank_);
    }
    // Each play gets a new random sequence, independent of those of other games.
    random_ = Random::Named(Format("{0} {1}", game.info.id, ++gamesStarted_));
    Random::Use(&*random_);
    // Set before Build, or a part that fails while being created would be ignored by the
    // onBrokenStart handler.
    starting_ = true;
    game_ = App::Current().Scene().Build(game.info.id, game.scene);
    // Guarded in StartGameCo turns this into a failed start. game_ is set by now, so the teardown
    // there destroys the half-working game.
    if (visit_.isBroken) throw std::runtime_error("a part of it failed when it was created");
    // A game with a camera of its own replaces the base camera; DoTeardown switches that back on.
    if (game_->Find<Camera>()) GameMenu::instance->ShowBaseCamera(false);
    // With a controller, starting_ stays set until ShowCountdown has run its initialisation.
    // Without one there is nothing to wait for.
    if (!GetLevelController()) starting_ = false;
    UpdateScorePostStart();
}

void LumidorGameView::OnGameStartCommon()
{
    TrackGameStart();
    ShowCloseButton(true);
    LoadScores();
    // Replaces the whole round, which also clears flags such as isClosing and isOver. The scores
    // to beat are read after LoadScores and before play can change them.
    round_ = {.scoresToBeat = CurrentBestScores()};
}

// Showing sets up each part for gameInfo_, which must not be null then. Hiding just switches the
// container off and leaves the parts as they are.
void LumidorGameView::Show(bool show)
{
    if (show) {
        auto& info = *gameInfo_;
        ui.topBar->SetActive(!UsingPvPLayout());
        ui.gameScore->object.SetActive(info.hasSinglePlayerScoreWithHighScore || info.hasStreakAsScore);
        ui.languageSelect->object.SetActive(info.hasLanguage);
        // Drops the callback of an earlier game, which would otherwise be called for this one.
        ui.languageSelect->OnLanguageSelected = nullptr;
        ui.gameLevel->object.SetActive(info.isLevelBased);
        ui.gameLevel->ResetTextColor();
        ui.gameLevel->SetDifficulty(difficulty);
        ui.gameScorePvP->object.SetActive(UsingPvPLayout());
        if (info.isTwoPlayer) TwoPlayerScore().Setup(info, difficulty);
        NameSides(redTexts, blueTexts);
    }
    ui.container->SetActive(show);
}

// Against the computer, red.turn is replaced by "Your turn!", while the names and blue's texts are
// used as given. The structs hold bare pointers that visit_ keeps, so the strings must outlive the
// visit; literals do.
void LumidorGameView::NameSides(const SideTexts& red, const SideTexts& blue)
{
    auto tell = [](Ref<Turn> turn, const char* text) { turn->object.Find<LocalizedRichText>()->Set(text); };
    for (auto& turn : {ui.turnRed, ui.turnRedSmall}) tell(turn, PlayingVsHuman() ? red.turn : "Your turn!");
    for (auto& turn : {ui.turnBlue, ui.turnBlueSmall}) tell(turn, blue.turn);
    ui.gameScorePvP->SetName(Player::RED, red.name);
    ui.gameScorePvP->SetName(Player::BLUE, blue.name);
    visit_.red = red;
    visit_.blue = blue;
}

void LumidorGameView::ShowCountdown(float, std::function<void()> initialize)
{
    // The game is captured because the call may come half a second later. If that game is gone or
    // another runs by then, nothing is initialised.
    auto begin = [this, game = game_, initialize = std::move(initialize)] {
        if (!game || game != game_) return;
        PrefixedLogWithTimer timer("Initialize(" + gameId() + ")", {.logTimeTakenAsInfo = true});
        // BreakOff must run before starting_ is cleared, as it does nothing once the flag is
        // false.
        if (!Guarded("Initialize(" + gameId() + ")", initialize)) BreakOff();
        starting_ = false;
    };
    if (gameInfo_->instantInit)
        begin();
    else
        ThreadUtil::CallLater(*this, 0.5, begin);
}

void LumidorGameView::BreakOff()
{
    // Clearing the flag in the same step lets several failing parts end the game just once.
    if (!std::exchange(starting_, false)) return;
    Log::Error("Game cannot be started: " + gameId());
    if (auto* controller = GetLevelControllerExt()) controller->Abandon();
    NoteEndReason("broken");
    round_.isClosing = true;
    StartRoutine(EndGameRoutine(false));
}

// --- ending -----------------------------------------------------------------------------------------

void LumidorGameView::Exit()
{
    EndGame(false, false);
}

// doOnCompletion is used for playing again and dropped on the way to the menu.
void LumidorGameView::EndGame(bool triggerRateApp, bool playAgain, std::function<void()> doOnCompletion)
{
    if (playAgain)
        StartRoutine(
            NextPlayRoutine({.triggerRateApp = triggerRateApp, .doIfContinuing = std::move(doOnCompletion)}));
    else
        StartRoutine(EndGameRoutine(triggerRateApp));
}

Routine LumidorGameView::EndGameRoutine(bool triggerRateApp)
{
    co_await DoTeardown(true);
    co_await GameMenu::instance->ReturnFromGameCo(triggerRateApp);
    Log::Info("EndGameRoutine - done for " + gameId());
    round_.isClosing = false;
}

Routine LumidorGameView::NextPlayRoutine(GameMenu::NextPlay next)
{
    next.gameId = gameId();
    // The menu gets the teardown as a callback, so it decides whether the game is torn down at all
    // and when.
    next.doTeardown = [this](bool goHome) { return DoTeardown(goHome); };
    round_.isClosing = true;
    Routine step = GameMenu::instance->PlayAgainCo(std::move(next));
    co_await std::move(step);
    Log::Info("EndGameRoutine - done for " + gameId());
    round_.isClosing = false;
}

// If the controller can restart, the menu gets a callback that restarts in place; otherwise the
// callback stays empty and the next play is left to the menu.
void LumidorGameView::DoEndOrRestart(const EndOrRestart& how)
{
    std::function<void()> restartInPlace;
    auto* controller = GetLevelControllerExt();
    if (how.playAgain && controller && controller->CanRestart()) {
        currentPlayer_ = Player::RED;  // unless the new round says otherwise
        if (how.restartFirst) {
            // The old round's data must be filled in and reported before DoRestart begins the new
            // round.
            controller->FillTrackingInf();
            TrackGameEnd();
            controller->DoRestart();
        }
        // Passes on whether the controller has restarted already, so that RestartInPlace doesn't
        // do it a second time.
        restartInPlace = [this, first = how.restartFirst] { RestartInPlace(first); };
    }
    EndGame(how.triggerRateApp, how.playAgain, std::move(restartInPlace));
}

// The old round's report is closed before OnGameStartCommon opens the next and replaces round_.
// The game object, its bank and visit_ stay.
void LumidorGameView::RestartInPlace(bool restartedAlready)
{
    DoMinimalCleanup();
    TrackGameEnd();
    OnGameStartCommon();
    auto* controller = GetLevelControllerExt();
    if (controller && !restartedAlready) controller->DoRestart();
    UpdateScorePostStart();
}

void LumidorGameView::OnLevelComplete(std::function<void()> doIfContinuing,
                                      std::function<void()> doIfNotQuittingPriorToAd)
{
    NoteEndReason("level_complete");
    GameMenu::NextPlay next{.triggerRateApp = true, .onlyEndIfNeeded = true, .doingInBetweenLevelsAd = true};
    // Resets the time since the last ad between levels even if the caller gave nothing to go on
    // with.
    next.doIfContinuing = [this, go = std::move(doIfContinuing)] {
        visit_.sinceAdBetweenLevels.Reset();
        if (go) go();
    };
    next.doIfNotQuittingPriorToAd = std::move(doIfNotQuittingPriorToAd);
    StartRoutine(NextPlayRoutine(std::move(next)));
}

// The controller is told and the end reported first, while the game still exists. With goHome the
// cover comes next, so the player doesn't see the game vanish.
Routine LumidorGameView::DoTeardown(bool goHome)
{
    if (auto* controller = GetLevelControllerExt()) controller->OnClosingGame();
    HideBannerAd();
    TrackGameEnd();
    ui.gameScore->GameEnding();
    if (goHome) co_await GameMenu::instance->FadeInCoverCo();

    DisposableTimer timer("EndGameRoutine.DoTearDown(" + gameId() + ")", {.logTimeTakenAsInfo = true});
    Show(false);
    GameMenu::instance->ShowBaseCamera(true);
    if (game_) game_->Destroy();
    game_ = nullptr;
    starting_ = false;
    Time::SetScale(1);  // it may have been paused
    DoMinimalCleanup();
    HideTopBar();

    // The old game is gone when a new one comes: its last hooks must not run alongside the new one's.
    co_await NextFrame();
    // Done after the extra frame, since the old game's last hooks may still draw numbers. The
    // pointer is withdrawn before the object it points to is destroyed.
    Random::Use(nullptr);
    random_.reset();
    if (!bank_.empty()) {
        Pictures::Drop(bank_);
        // Emptying bank_ here keeps a later teardown from unloading the same bank again.
        Sounds::UnloadBank(std::exchange(bank_, {}));
    }
    if (goHome) ReleaseFreeMemory();
}

void LumidorGameView::SetExtraTrackingInf(const Json& inf)
{
    reports_.NoteAll(inf);
    lastExtraTrackingInf_ = inf;
}

void LumidorGameView::TrackGameStart()
{
    reports_.TrackGameStart(*gameInfo_, difficulty, playingAgainstBot);
}

void LumidorGameView::TrackGameRestart()
{
    Enforce::True(!finished, "restart called when game already finished!?");
    TrackGameEnd();
    TrackGameStart();
}

void LumidorGameView::TrackGameEnd()
{
    if (!reports_.TrackGameEnd(finished)) return;
    // The controller's tracking data is cleared just when the report says yes, and needs game_ to
    // be there still.
    if (auto* controller = GetLevelControllerExt()) controller->OnClearTrackingInf();
}

void LumidorGameView::DoMinimalCleanup()
{
    HideResults();
    HideToast(true);
}

// The controller goes first so it can still add to the report, then the reason is noted and the
// report closed. Flushing comes last, to include what these steps logged.
void LumidorGameView::OnAppQuit()
{
    if (!game_) return;
    if (auto* controller = GetLevelControllerExt()) controller->DoOnAppQuit();
    NoteEndReason("appQuit");
    TrackGameEnd();
    Log::EnsureLogFileFlushed();
}

void LumidorGameView::OnAppPause(bool paused)
{
    if (!paused) return;
    // Guarded separately, so that a controller that fails here keeps neither the suspend report
    // nor the pause from happening.
    Guarded("Pause of " + gameId(), [&] {
        if (auto* controller = GetLevelControllerExt()) controller->DoOnAppPause();
    });
    Guarded("GameReports", [&] { reports_.TrackGameSuspend(); });
    PauseWithoutPlayer();
}

}  // namespace lumidor
