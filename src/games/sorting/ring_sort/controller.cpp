/*
 * Runs a game of ring sort on one shared `state`: a level is taken, its nuts are dealt onto
 * `state.board`, and a bolt is set up on screen for each pile. SetCurrentLevel has to come before
 * DealBoard, which builds the board from the current level, and DealBoard before LayOut, which
 * reads the board. Taps are resolved to one bolt by priority, while a tap on undo is only noted
 * and carried out in a later frame. Hint searches get their own copy of the board, and a
 * remembered solution lasts until a new level or an undo makes it useless.
 */
#include "games/sorting/ring_sort/controller.h"

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "games/sorting/ring_sort/bolt_controller.h"
#include "games/sorting/ring_sort/hidden_rows.h"
#include "games/sorting/ring_sort/solution.h"
#include "platform/draw/screen.h"

namespace lumidor::ring_sort {

using namespace sorting;

RingSortController::RingSortController()
    : SortController(
          {.game = "ringsort",
           .log = "Ringsort",
           .slot = "ringSort_{0}",
           .solverLog = "RingSort.GetSolutionAsync #SOLVER",
           .vessel = "Bolt",
           .toasts = {.dontDrag = "**Tap** the bolt you want to remove nuts from, and then **tap** "
                                  "the bolt you want to move them to!",
                      .onlySameColor = "Only **SAME COLOR** nuts can be moved on top of each other!",
                      .emptyBottle = "Select a bolt with nuts in it!",
                      .bottleFull = "You can't move nuts onto a bolt that is already **full**!",
                      .bottleCompleteAlready = "This bolt is complete already!\nPick another bolt!"}})
{}

void RingSortController::OnStart()
{
    DisposableTimer timer("RingSortController.Start()");
    LevelControllerExt::OnStart();
    // The settings come before the buttons and the first level, since both are chosen through
    // variants().
    DoAbSettingsInit();
    UpdateButtonsLayout();
    StartPlaying(variants().Behaviour());
    Screen::OnResized().Add(*this, [this] { OnScreenResized(); });
}

void RingSortController::DoAbSettingsInit()
{
    InitAbSettings(Variants::experiments, {.keyPostfix = "_d"});
    variants().Adjust();
}

void RingSortController::SetAltColors(bool on)
{
    variants().Set(AbIndexes::AltColors, on);
    UpdateColors(!on);
}

void RingSortController::ShowToastsOnResume(double hoursSinceSave)
{
    // With no show so far the toast appears on any resume, with one only if an hour or more has
    // passed since the save, and after that no more.
    int shows = toasts->restartToast.NumShows();
    if (shows == 0 || (shows == 1 && hoursSinceSave >= 1)) toasts->restartToast.JustShowToast();
}

// --- levels -------------------------------------------------------------------------------------------

RingSortLevelLoader& RingSortController::LoadLevelLoader()
{
    DisposableTimer timer("Ringsort.LoadLevelLoader()");
    // Built on first use and kept until ForgetChosenLevels drops it, so the next call after that
    // reads the variants and the difficulty anew.
    if (!levelLoader)
        levelLoader.emplace(variants().DifficultyCurve(), difficultySetting, true,
                            variants().LevelCountLimit(), variants().Get(AbIndexes::PrevChosenSize));
    return *levelLoader;
}

void RingSortController::ForgetChosenLevels()
{
    // The reset goes through a loader, so one is built here if there is none, only to be dropped
    // right after.
    LoadLevelLoader().ResetProgressForDiff();
    levelLoader.reset();
}

// Returns false for an unknown id and leaves the current level as it was, so the caller still has
// to take another one.
bool RingSortController::TakeLevel(int id)
{
    if (auto* level = LoadLevelLoader().GetLevel(id)) {
        SetCurrentLevel(*level);
        return true;
    }
    Log::Error(
        Format("Tried to resume the same level from start following some issue loading state, but failed to "
               "load level with id:{0}, so resetting to new level, level#:{1}",
               id, state.level));
    return false;
}

void RingSortController::TakeNextLevel()
{
    // HidesNuts() goes by `state.level`, so that must already be the number of the level wanted.
    SetCurrentLevel(LoadLevelLoader().GetLevel(state.level, variants().PreferredLevels(),
                                               variants().CycleAmount(), HidesNuts()));
}

void RingSortController::SetCurrentLevel(const RingSortLevel& level)
{
    // The level is copied into the state first, so that generating and shuffling change only this
    // copy. Shuffle permutes the generated values and therefore has to come second. A solution
    // remembered for the old level names bolts of another board, so it goes too.
    state.currentLevel = level;
    state.currentLevel.GenerateValsFromSeed();
    state.currentLevel.Shuffle(difficultySetting, state.level, variants().Get(AbIndexes::Shuffle));
    state.rememberedSolution.reset();
}

void RingSortController::DealBoard(bool isUndoingAll)
{
    state.board = state.currentLevel.OpeningBoard();
    if (HidesNuts())
        HideNuts(state, difficultySetting, variants().ChanceOfOpenRows(state.currentLevel.difficulty),
                 isUndoingAll);
    // An undo still waiting belongs to the board just replaced; left in place, it could act on the
    // new one.
    undosQueued = 0;
    // A new deal passes the same check as an undo: a remembered solution that begins later than
    // the recorded moves reach is dropped.
    OnMoveUndone();
}

void RingSortController::BuildVessel(SceneObject& made)
{
    made.With<BoltController>(*effects, nutPool, RingSortShared{variants().Sounds()});
}

Layout RingSortController::GetLayout() const
{
    return {int(state.board.size()), state.currentLevel.numPerBottle, IsWideAspectRatio(),
            variants().TouchLeniency()};
}

void RingSortController::AddShelves(const Layout& layout)
{
    for (float y : layout.shelfHeights) AddShelf(*shelves, y, layout.shelfWidth, layout.scale);
}

void RingSortController::LayOut()
{
    Layout layout = GetLayout();
    AddShelves(layout);
    int heard = MaxElement(state.board, &Pile::NumberOfColorsInBottle).id;  // only this bolt plays sounds
    for (auto& pile : state.board) {
        // The layout lists its bolts by number, so the ids of the piles must run from 0 to one
        // less than the board's size.
        auto [foot, spot] = layout.bolts[pile.id];
        AddVessel<BoltController>(pile, foot, layout.scale, spot, layout.nutHeight)
            .InstantiateNuts(false, pile.id == heard);
    }
}

void RingSortController::OnScreenResized()
{
    Layout layout = GetLayout();
    // Shelves are rebuilt, but bolts are only moved, which keeps their nuts on them. The nut
    // height needs no update, since it follows from the numbers of bolts and nuts and not from the
    // shape of the screen.
    shelves->DeleteAllChildren();
    AddShelves(layout);
    for (auto& bolt : allBottles) {
        auto [foot, spot] = layout.bolts[bolt->pile->id];
        bolt->StandAt(foot, layout.scale, spot);
    }
    UpdateUnlockButton();
}

// --- taps ---------------------------------------------------------------------------------------------

// Where tap areas overlap, the lowest value wins: the bolt for which the tap makes most sense.
float RingSortController::TapPriority(const Vessel& bolt, Vec3 world) const
{
    const Pile& pile = *bolt.pile;
    const Vessel* selected = taps->Selected();
    if (pile.IsFullyLocked() || pile.IsFullWithOneColor()) return 8999;
    if (taps->IsQueued(bolt)) return 7999;
    if (!selected && pile.IsEmpty()) return 6999;
    if (selected && selected != &bolt && pile.IsFull()) return 5999;
    // Tapping the selected bolt again ranks behind bolts that could take its nuts, but ahead of
    // full ones, which can't.
    if (selected == &bolt) return 4999;
    if (selected && !pile.IsEmpty() && selected->pile->TopColorId() != pile.TopColorId()) return 3999;
    return Distance(world.xy(), bolt.object.Position().xy());
}

Vessel* RingSortController::VesselAt(Vec3 world)
{
    std::vector<Vessel*> boltHits;
    for (auto& bolt : allBottles)
        if (bolt->IsUnder(world)) boltHits.push_back(bolt.get());
    if (boltHits.empty()) return nullptr;
    return MinElement(boltHits, [&](const Vessel* bolt) { return TapPriority(*bolt, world); });
}

void RingSortController::OnUndoButtonTapped()
{
    if (state.moves.empty()) {
        // Variant 0 shows no toast, 3 and 4 show it up to that many times, and the others up to
        // twice. The timer keeps quick taps that run just past the last undo from counting as
        // confusion.
        int variant = variants().Get(AbIndexes::UndoToast);
        int mostShows = variant == 3 || variant == 4 ? variant : 2;
        if (variant > 0 && lastSuccessfulUndoTimer.IsNotStartedOrTimeSince(1.5) &&
            nothingMoreToUndoToast.NumShows() < mostShows)
            nothingMoreToUndoToast.OnConfusedInputEvent({.waitExtraNEventsBeforeConsider = 1});
        return;
    }
    nothingMoreToUndoToast.OnCorrectEvent();
    lastSuccessfulUndoTimer.Reset();
    // Set to 1 rather than counted up, so several taps while nuts are still flying lead to a
    // single undo.
    if (TakesInput()) undosQueued = 1;
}

void RingSortController::OnPlayableFrame()
{
    if (undosQueued == 0 || IsAnythingPreventingNextUndo()) return;
    // Cleared before the routine starts, so that one tap can't start it again in the next frame.
    // The moves are checked once more because they may have changed since the tap.
    undosQueued = 0;
    if (!state.moves.empty()) StartRoutine(DoUndoRoutine());
}

// --- the extra bolt -----------------------------------------------------------------------------------

void RingSortController::UpdateButtonsLayout()
{
    unlockPowerButtonAtBottom->object.SetActive(variants().UnlockAtBottom());
    if (!variants().UnlockAtBottom()) return;
    // The old button must be hidden before the reference is switched, or the new one would be
    // hidden instead. From then on, code that uses `unlockPowerButton` reaches the one at the
    // bottom.
    unlockPowerButton->object.SetActive(false);
    unlockPowerButton = unlockPowerButtonAtBottom;
    undoButton->object.SetAt({-powerButtonsPitch, powerButtonsY});
    hintButton->object.SetAt({0, powerButtonsY});
}

void RingSortController::UpdateUnlockButton()
{
    if (!variants().UnlockAtBottom()) return SortController::UpdateUnlockButton();
    unlockPowerButton->SetInactive(!MoreToUnlock());
    unlockPowerButton->SetNumber(0);
}

void RingSortController::OnLockedVesselTapped()
{
    // With the button at the bottom, a tap on a locked bolt unlocks nothing and at most points to
    // that button.
    if (!variants().UnlockAtBottom()) return UnlockBottle();
    int mostShows = variants().Get(AbIndexes::UnlockAtBottomBehaviour);
    if (mostShows < 1 || unlockButtonAtBottomToast.NumShows() > mostShows) return;
    unlockButtonAtBottomToast.PointAt(unlockPowerButton.get(), PointDir::DownRight);
    unlockButtonAtBottomToast.OnConfusedInputEvent();
}

// --- hints --------------------------------------------------------------------------------------------

HintSearches RingSortController::SearchesForHint()
{
    // Both searches own a copy of the board, so moves made while they run don't disturb them;
    // their results hold for the board at the time of this call.
    return {.main = [board = state.board] { return GetSolutionInternal(board); },
            .randomWalk = [board = state.board,
                           random = SeededRandom()] { return GetSolutionByRandomWalk(board, random); }};
}

std::optional<FullSolutionInf> RingSortController::RememberedSolution() const
{
    return state.RestOfRememberedSolution();
}

void RingSortController::OnMoveUndone()
{
    // A solution with a moveIndex of 5 is kept while 5 moves remain and dropped at 4, because the
    // board is then at a point before the solution begins.
    if (state.rememberedSolution && int(state.moves.size()) < state.rememberedSolution->moveIndex)
        state.rememberedSolution.reset();
}

}  // namespace lumidor::ring_sort
