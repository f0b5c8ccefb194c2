// The scene, the start, and the way from one level to the next.
#include "games/sorting/shared/sort_controller.h"

#include "collections/list_extensions.h"
#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "gameframework/game_scene.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "models/ab_settings.h"
#include "models/global_ab_settings.h"
#include "platform/draw/graphic.h"
#include "platform/draw/screen.h"

namespace lumidor::sorting {
namespace {

// Seconds after the win.
constexpr float winSoundAt = 0.6f, revealAt = 1, confettiAt = 1.15f, winPopupAt = 2.7f;
// Seconds from the loading of the new level, not from the win.
constexpr float levelUpDelay = 0.25f;

}  // namespace

// Makes the objects of the game and puts pointers to them into the controller. StartPlaying reads
// those, so this has to run before it. The buttons and the popup hold the controller by reference,
// so it must outlive them.
SceneObject& BuildSortScene(SceneObject& game, SortController& controller, Tint accent)
{
    auto& canvas = MakeStage(game).canvas;
    game.With<ToastsAtBottom>();
    auto& board = canvas.Add("Board");
    board.With<SortingGroup>();
    controller.shelves = board.Add("Shelves");
    controller.vessels = board.Add("Vessels");
    controller.effects = board.Add("Effects").With<SortEffects>();
    controller.unlockPowerButton = AddPowerButton(board, "Unlock", {.icon = "plus", .radius = 50}, {},
                                                  [&controller] { controller.OnUnlockButtonTapped(); });
    controller.unlockPowerButton->object.With<SortingGroup>(1);  // what is poured passes before it
    controller.undoButton = AddPowerButton(canvas, "Undo", {.icon = "undo", .label = "Undo", .radius = 62},
                                           {.at = {-powerButtonsPitch / 2, powerButtonsY}},
                                           [&controller] { controller.OnUndoButtonTapped(); });
    controller.hintButton = AddPowerButton(canvas, "Hint", {.icon = "hint", .label = "Hint", .radius = 62},
                                           {.at = {powerButtonsPitch / 2, powerButtonsY}},
                                           [&controller] { controller.OnHintButtonTapped(); });
    controller.popupWin = canvas.Add("Banner").With<LevelBanner>(accent);

    ConfirmationPopupView::Texts texts{.icon = "unlock",
                                       .title = "More room?",
                                       .description = "Use a token to get an empty bottle",
                                       .yes = "Yes",
                                       .no = "No",
                                       .tint = accent};
    auto& question = AddQuestions(game).Add("UnlockConfirmation", {.anchor = Anchors::Fill, .active = false});
    controller.unlockBottleConfirmation = question.With<ConfirmationPopupView>(
        texts, [&controller] { controller.OnUnlockConfirmationYes(); },
        [&controller] { controller.OnUnlockConfirmationNo(); });
    return canvas;
}

// --- the start ----------------------------------------------------------------------------------------

void SortController::StartPlaying(const Behaviour& playersBehaviour)
{
    behaviour = playersBehaviour;
    if (behaviour.showRestartButton)
        ActivateRestartButton(
            {}, [this] { OnUndoAllButtonTapped(); }, [] {});
    toasts.emplace(*this, names_.toasts, behaviour.toastsConsiderLevel);
    toasts->restartToast.PointAt(RestartButton(), PointDir::UpRight);
    toasts->undoToast.PointAt(undoButton.get(), PointDir::DownLeft);
    hintButton->restsWhile = [this] { return AnyBottleBusyOrStillUnhidingOrInstantiating(); };
    // Made after the toasts, which are dereferenced here. Until taps exists, OnFrame does nothing.
    taps.emplace(static_cast<TapQueue::Game&>(*this), *toasts, behaviour.hapticOnSelect);
    bottlePool.emplace(
        *this, [this](SceneObject& made) { BuildVessel(made); }, vessels.get());
    bottleSpotPool.emplace(
        *this, [](SceneObject& made) { made.With<BottleSpot>(); }, vessels.get());

    LoadState();
    double hoursSinceSave = SecondsBetween(State().time, DateTime::Now()) / 3600;
    // A level that was left just after its last move is done.
    bool wasSolved = !State().board.empty() && IsSolved(State().board);
    // Otherwise OnWinPopupComplete counts the level and moves on. A saved board that is still
    // solved has not got that far, so both happen here.
    if (wasSolved) CountSolvedLevel();
    LoadLevel(wasSolved ? Load::Next : Load::Saved);
    if (JustShowedBetweenLevelAd() && Enforce::True(State().moves.size() < 5,
                                                    "I don't think we should have TOOO many moves already on "
                                                    "resume when JustShowedBetweenLevelAd true...?"))
        DoAfterDelay(levelUpDelay, [this] { TriggerLevelUpAnimation(); });
    if (!State().moves.empty()) ShowToastsOnResume(hoursSinceSave);
}

void SortController::LoadState()
{
    bool resets = PendingProgressReset();
    MakeNewState(GetSettings(difficultySetting));
    if (resets) ClearProgress();
    auto write = [this] {
        // Only the time since the last reading is added, as reading resets the timer; otherwise
        // each save would count the earlier stretches again.
        State().timeSoFarOnThisPuzzleMs += puzzleTimer.GetMsAndReset();
        State().time = DateTime::Now();
        CheckStateOk(State().board, State().moves);  // only reports
        return SerializeState();
    };
    // After a reset the saved text is passed over, and the fresh state stands. The flag is
    // captured by value, so that this still works once LoadState has returned.
    auto read = [this, resets](const std::string& text) {
        if (!resets) DeserializeState(text);
    };
    KeepSaved({.key = Format(names_.slot, difficultySetting), .write = write, .read = read});
}

void SortController::ClearProgress()
{
    Log::Info(Format("Resetting user progress for diff:{0}!", difficultySetting));
    ForgetChosenLevels();
    MakeNewState(GetSettings(difficultySetting));
}

void SortController::ResetProgress()
{
    EndRound();
    ClearBoard();
    ClearProgress();
    LoadLevel(Load::Next);
}

// --- levels -------------------------------------------------------------------------------------------

// The last one first, so that the pools hand them out in the order in which they are drawn.
void SortController::ClearBoard()
{
    taps->Clear();
    while (!allBottles.empty()) {
        Ref<Vessel> vessel = RemoveLast(allBottles);
        vessel->Free();
        // The spot is reached through its vessel, so it goes back to its pool first.
        bottleSpotPool->Destroy(*vessel->bottleSpot);
        bottlePool->Destroy(*vessel);
    }
    shelves->DeleteAllChildren();
    effects->StopAllEffects();
}

// Appends to allBottles, so callers have to place the vessels in the board's order, with the extra
// bottle last: UpdateUnlockButton takes the last one for it. ClearBoard returns the vessel and its
// spot to their pools.
Vessel& SortController::PlaceVessel(int id, Vec2 foot, float scale, Rect spot)
{
    BottleSpot& tapArea = bottleSpotPool->Instantiate();
    tapArea.object.name = names_.vessel + std::to_string(id);
    Vessel& vessel = bottlePool->Instantiate();
    vessel.bottleSpot = tapArea;
    vessel.StandAt(foot, scale, spot);
    allBottles.push_back(vessel);
    return vessel;
}

// Lays out a level in one of three ways. Next takes a new one, Saved keeps the board and moves as
// they were read, and UndoingAll deals the same level again without moves. With an empty board any
// of them takes a new level.
void SortController::LoadLevel(Load load)
{
    DisposableTimer whole(Format("{0}.LoadLevel()", names_.log)),
        parts(Format("{0}.LoadLevel_parts", names_.log));
    auto checkpoint = [&parts](const char* name) { parts.CheckElapsedTime(name, true); };
    ClearBoard();
    checkpoint("02");

    bool isNew = load == Load::Next || State().board.empty();
    if (isNew) {
        auto damagedLevel = std::exchange(State().levelIdToRestart, {});
        if (damagedLevel) Log::Error("Loaded puzzle with bad state - let's restart it!!!!");
        // With a damaged save the player gets the same level again. If its id is missing or
        // TakeLevel refuses it, the next level comes instead.
        if (!damagedLevel || !TakeLevel(*damagedLevel)) TakeNextLevel();
        State().ResetCounters();
        puzzleTimer.Reset();
    }
    checkpoint("04");
    if (isNew || load == Load::UndoingAll) {
        State().moves.clear();
        DealBoard(!isNew);
        // Slots that were unlocked stay so when all moves are undone: with unlockedLockedBottle at
        // 2, the last bottle of the newly dealt board gets 2 again.
        State().board.back().numUnlockedSegments = State().unlockedLockedBottle;
    }
    checkpoint("06");
    UpdateLevel(State().level + 1, false);
    checkpoint("07");
    LayOut();
    checkpoint("09");
    // Must follow LayOut: ClearBoard has emptied allBottles, and this takes its last vessel.
    UpdateUnlockButton();
    checkpoint("10");
    // A new level is saved before its first move, so a restart comes back to it and not to the
    // solved one.
    if (isNew) Save();
    checkpoint("20");
    if (isNew)
        TrackLevelStart();
    else
        TrackLevelResume();
    checkpoint("30");
    UpdateUndoButton();
    checkpoint("40");
    UpdateHintButton();
    hintBulgeTimer.SetNull();
    checkpoint("50");
}

void SortController::UpdateColors(bool usePennickColors)
{
    behaviour.usePennickColors = usePennickColors;
    for (auto& vessel : allBottles) vessel->UpdateColors(AllColors());
}

bool SortController::IsWideAspectRatio() const
{
    // Width by height: a screen of 768 by 1024 has 0.75 and counts as wide, one of 1080 by 1920
    // has 0.56 and doesn't.
    return Screen::Size().x / Screen::Size().y > 0.7f;
}

void SortController::UpdateButtons()
{
    UpdateUndoButton();
    UpdateHintButton();
    UpdateUnlockButton();
    hintBulgeTimer.SetNull();
}

void SortController::UpdateUndoButton()
{
    undoButton->SetInactive(State().moves.empty());
    if (behaviour.showRestartButton && behaviour.greyRestartButton)
        SetRestartButtonGreyed(State().moves.empty());
}

void SortController::UpdateUnlockButton()
{
    Vessel& extra = *allBottles.back();
    unlockPowerButton->object.SetActive(MoreToUnlock());
    // The icon's place is in the vessel's own units, so it shrinks with the vessel: an offset of
    // 80 at scale 0.5 is 40 on the board.
    unlockPowerButton->object.SetAt(extra.object.At() + extra.AddIconPosition() * extra.object.Scale().x);
    unlockPowerButton->SetNumber(0);
}

void SortController::OnFrame()
{
    if (!taps || !TakesInput()) return;
    if (IsWon()) return DoLevelComplete();
    OnPlayableFrame();
    BulgeHintButtonWhileFree();
    // A solved board may still be pouring.
    if (canTap() && !IsSolved(State().board)) taps->Update(Input::Touches());
}

bool SortController::OnBackKey()
{
    // The back key answers an open question with No. Whether one was open is noted before the
    // answer can close it, and is what the caller gets.
    bool isAsking = unlockBottleConfirmation->IsShown();
    if (isAsking) OnUnlockConfirmationNo();
    return isAsking;
}

void SortController::DoLevelComplete()
{
    // Stays until OnWinPopupComplete has loaded the next level, so that input doesn't return while
    // the solved board is still up.
    Block(FINISHING_CANTAP_ID);
    TrackLevelSuccess();
    PlayAudio(levelCompleteSound, {}, winSoundAt);
    for (float time : behaviour.levelCompleteHaptics) DoAfterDelay(time, Haptic::HeavyFeedback);
    DoAfterDelay(revealAt, [this] {
        for (auto& vessel : allBottles) vessel->RevealAll();
    });
    DoAfterDelay(confettiAt, [this] {
        for (auto& vessel : allBottles) vessel->DoLevelCompleteEffect();
    });
    // The ad is asked for either now or after the popup, not both: asksNow goes along to
    // OnWinPopupComplete, which asks only when it is false.
    bool asksNow = behaviour.inBetweenAdsDelay && GlobalAbSettings::Instance().NoQuitForBetweenLevelAds();
    if (asksNow) ShowBetweenLevelsInterstitialMaybe(*behaviour.inBetweenAdsDelay, false);
    popupWin->Show(winPopupAt, [this, asksNow] { OnWinPopupComplete(asksNow); });
}

// True when it earned a hint.
bool SortController::CountSolvedLevel()
{
    // Has to run once for each solved level: StartPlaying calls it for a board saved as solved,
    // OnWinPopupComplete after a win in play.
    return State().GoNextLevel(behaviour.hintGifts, GetSettings(difficultySetting));
}

void SortController::OnWinPopupComplete(bool askedForInterstitialAlready)
{
    if (CountSolvedLevel()) {
        // The mark still belongs to the finished level, whose moves are there until LoadLevel. At
        // 0, AlreadyHintedPastThisPoint() is false for any number of moves when the button is
        // updated.
        State().hintedUpToMove = 0;
        UpdateHintButton(true);
    }
    LoadLevel(Load::Next);
    if (askedForInterstitialAlready)
        DoAfterDelay(levelUpDelay, [this] { TriggerLevelUpAnimation(); });
    else
        ShowBetweenLevelsInterstitialMaybe(0, true);
    Unblock(FINISHING_CANTAP_ID);
}

// --- tracking and scripts -----------------------------------------------------------------------------

Json SortController::GetGeneralTrackingInfo(bool isStart)
{
    // level_n is the number of solved levels. A win is tracked before it is counted, so start and
    // success of one level carry the same number.
    Json info;
    info.Set("game", std::string(names_.game))
        .Set("level_id", CurrentLevel().id)
        .Set("level_n", State().level)
        .Set("diff_curve", behaviour.difficultyCurve);
    if (!isStart) {
        info.Set("play_time_total", float(TimeSoFarOnThisPuzzle()) / 1000)
            .Set("hints_used", State().hintsUsed)
            .Set("num_undos", State().numUndos)
            .Set("num_undo_alls", State().numUndoAlls)
            .Set("num_unlocks", State().unlockedLockedBottle);
    }
    if (abSettings()) abSettings()->AddToExtraInf(info, false);
    return info;
}

std::string SortController::DescribeState()
{
    // Here the level is counted from 1, as the player sees it; in the tracking it is one lower.
    return Format("level {0}, moves {1}, hints {2}, unlocked {3}, id {4}\n", State().level + 1,
                  State().moves.size(), State().hints.numRemaining, State().unlockedLockedBottle,
                  CurrentLevel().id) +
           Describe(State().board, names_.vessel);
}

}  // namespace lumidor::sorting
