/*
 * Runs a game of pouring liquid between bottles, on top of the shared sorting controller. OnStart
 * sets up the experiment settings before play begins, because the level loader, the layout and the
 * toasts read them through variants(). A level is copied from the loader into state.currentLevel,
 * DealBoard turns it into state.board, and LayOut places a bottle for each pile. The board in
 * state is what the win test and the hint search read, while the bottles answer for taps and
 * running pours.
 */
#include "games/sorting/water_sort/controller.h"

#include "foundation/log/log.h"
#include "games/sorting/shared/rows.h"
#include "games/sorting/water_sort/bottle_controller.h"
#include "games/sorting/water_sort/solution.h"

namespace lumidor::water_sort {
namespace {

// Canvas pixels.
constexpr int useThreeRowsFromN = 15;
// Indexed by the number of bottles in a row, from 1 to 9; entry 0 only fills the place. Fuller
// rows stand closer together.
constexpr float xSpacingByNInRow[] = {0, 280, 280, 260, 220, 188, 161, 144, 124, 110};
// The length of the chosen array is also the number of rows that LayOut divides the bottles into.
constexpr float twoRows_yOffsets[] = {132, -450}, threeRows_yOffsets[] = {336, -72, -480};
constexpr float scaleInThreeRows = 0.74f, spotWidth = 144;
constexpr float spotWidths[] = {1.19f, 1.19f, 1.19f, 1.13f, 1.08f, 1.04f, 1};  // the last for longer rows too

}  // namespace

using namespace sorting;

WaterSortController::WaterSortController()
    : SortController(
          {.game = "watersort",
           .log = "Watersort",
           .slot = "waterSort_{0}",
           .solverLog = "GetSolutionAsync #SOLVER",
           .vessel = "Bottle",
           .toasts = {
               .dontDrag = "**Tap** the bottle you want to pour out of, and then **tap** the bottle you want "
                           "to pour into!",
               .onlySameColor = "Only **SAME COLOR** liquid can be poured on top of each other!",
               .emptyBottle = "Select a bottle to pour with liquid in it!",
               .bottleFull = "You can't pour into a bottle that is already **full**!",
               .bottleCompleteAlready = "This bottle is complete already!\nPick another bottle to pour!"}})
{}

void WaterSortController::OnStart()
{
    DisposableTimer timer("WaterSortController.Start()");
    LevelControllerExt::OnStart();
    // variants() dereferences abSettings(), so the settings are set up before StartPlaying asks
    // for the behaviour.
    DoAbSettingsInit();
    undoButton->restsWhile = [this] { return AnyBottleBusyOrStillUnhidingOrInstantiating(); };
    StartPlaying(variants().Behaviour());
}

void WaterSortController::DoAbSettingsInit()
{
    InitAbSettings(Variants::experiments);
    variants().Adjust();
}

void WaterSortController::SetUsePennickColors(bool on)
{
    variants().Set(AbIndexes::UsePennickColors, on);
    UpdateColors(on);
}

// A player who resumes a level is reminded of Restart and Undo, less often each time.
void WaterSortController::ShowToastsOnResume(double hoursSinceSave)
{
    if (variants().ShowRestartToastOnStart()) {
        int shows = toasts->restartToast.NumShows();
        bool mayShowThrice = variants().Get(AbIndexes::ShowRestartAbValue) == 3 && state.moves.size() >= 2;
        // Shown once before, the toast returns after 1 hour. Shown twice, it needs 2 hours,
        // variant 3 and at least two moves. After three showings neither case holds.
        bool showsAgain =
            (shows == 1 && hoursSinceSave >= 1) || (shows == 2 && hoursSinceSave >= 2 && mayShowThrice);
        if (shows == 0 || showsAgain) toasts->restartToast.JustShowToast();
        // A repeated restart toast keeps the undo toast for another time; a first one does not, so
        // both can appear on the same resume.
        if (showsAgain) return;
    }
    int variant = variants().Get(AbIndexes::ShowUndoToast), shows = toasts->undoToast.NumShows();
    if ((variant >= 2 && shows == 0) || (variant == 3 && shows == 1 && hoursSinceSave >= 3))
        toasts->undoToast.JustShowToast();
}

// --- levels -------------------------------------------------------------------------------------------

WaterSortLevelLoader& WaterSortController::LoadLevelLoader()
{
    DisposableTimer timer("Watersort.LoadLevelLoader()");
    // The settings are read only when the loader is built. A change to them has no effect on it
    // until ForgetChosenLevels() drops it.
    if (!levelLoader)
        levelLoader.emplace(variants().DifficultyCurve(), difficultySetting, true,
                            variants().LevelCountLimit(), variants().Get(AbIndexes::PrevChosenSize));
    return *levelLoader;
}

void WaterSortController::ForgetChosenLevels()
{
    // The reset goes through a loader, which is built here if there was none. Dropping it
    // afterwards makes the next request start with fresh settings.
    LoadLevelLoader().ResetProgressForDiff();
    levelLoader.reset();
}

// Where the level can't be had, the current one stays as it was and the result is false.
bool WaterSortController::TakeLevel(int id)
{
    auto* level = LoadLevelLoader().GetLevelSafe(id);
    if (level) state.currentLevel = *level;
    return level;
}

void WaterSortController::TakeNextLevel()
{
    state.currentLevel = LoadLevelLoader().GetLevel(state.level, variants().PreferredLevels(), HidesColors());
}

// The flag makes no difference: the opening board is dealt anew from the level, and a level that
// hides its colours hides them again.
void WaterSortController::DealBoard(bool)
{
    state.board = state.currentLevel.OpeningBoard();
    if (HidesColors())
        for (auto& pile : state.board) pile.HideColors();
}

void WaterSortController::BuildVessel(SceneObject& made)
{
    made.With<BottleController>(
        *effects, BottleHaptics{variants().HapticOnPour(), variants().HapticOnBottleComplete()});
}

// With 14 bottles there are two rows at full size, with 15 three rows at 0.74. A full-size bottle
// is 4 * 104 + 52 = 468 high, and a longest row of 7 gets a shelf of 144 * 6 + 180 = 1044.
void WaterSortController::LayOut()
{
    int count = int(state.board.size());
    std::span<const float> heights = twoRows_yOffsets;
    if (count >= useThreeRowsFromN) heights = threeRows_yOffsets;
    float scale = count >= useThreeRowsFromN ? scaleInThreeRows : 1;
    auto places = DivideIntoRows(count, int(heights.size()));
    // The last row is taken for the longest, so the shelves are wide enough only while
    // DivideIntoRows puts no more bottles in an earlier one.
    int longestRow = places.back().numInRow;
    float shelfWidth = xSpacingByNInRow[longestRow] * float(longestRow - 1) + 180;
    float height = Glass(numSegments).Height() * scale;

    for (float y : heights) AddShelf(*shelves, y, shelfWidth, scale);
    for (auto& pile : state.board) {
        // Pile ids serve as indices here, so they must lie between 0 and count - 1.
        RowPlace place = places[pile.id];
        Vec2 foot{place.FromMiddle() * xSpacingByNInRow[place.numInRow], heights[place.row]};
        float widthFactor = spotWidths[std::min(place.numInRow, 6)];
        // The tap area is larger than the glass: at full size it is 528 high and reaches from 20
        // below the foot to 40 above the top.
        Rect spot = Rect::Around(foot + Vec2{0, height / 2 + 10}, {spotWidth * widthFactor, height + 60});
        AddVessel<BottleController>(pile, foot, scale, spot, behaviour.partialUnlock);
    }
}

// --- playing ------------------------------------------------------------------------------------------

Vessel* WaterSortController::VesselAt(Vec3 world)
{
    // Searched from the back, so where tap areas overlap the bottle added last gets the tap.
    auto last = std::find_if(allBottles.rbegin(), allBottles.rend(),
                             [&](auto& bottle) { return bottle->IsUnder(world); });
    return last == allBottles.rend() ? nullptr : last->get();
}

void WaterSortController::UpdateUnlockButton()
{
    SortController::UpdateUnlockButton();
    // At most one fill is lit, the one whose position equals the number of open segments. A number
    // beyond the list lights none.
    for (int unlocked = 0; auto& fill : unlockBottlePowerButtonIconFills)
        fill->SetActive(unlocked++ == state.unlockedLockedBottle);
}

// Only when the last pour has ended.
bool WaterSortController::IsWon()
{
    return IsSolved(state.board) &&
           std::ranges::none_of(allBottles, [](auto& bottle) { return bottle->IsReceiving(); });
}

void WaterSortController::OnUndoButtonTapped()
{
    // A tap during an animation is dropped without a sound or a log entry. With no moves to take
    // back it is logged, and there is no haptic either.
    if (!TakesInput() || AnyBottleBusyOrStillUnhidingOrInstantiating()) return;
    if (state.moves.empty())
        return Log::Warning("OnUndoButtonTapped() - Nothing to do here, as moves empty!");
    HapticOnButton();
    StartRoutine(DoUndoRoutine());
}

HintSearches WaterSortController::SearchesForHint()
{
    // The search gets its own copy of the board, so moves made meanwhile don't change what it
    // works on. The approach is dereferenced at once and must be set by then.
    return {.main = [board = state.board, approach = *behaviour.solverApproach] {
        return GetSolutionInternal(board, approach).ToFullSolutionInf();
    }};
}

}  // namespace lumidor::water_sort
