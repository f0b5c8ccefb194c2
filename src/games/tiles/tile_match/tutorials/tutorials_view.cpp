#include "games/tiles/tile_match/tutorials/tutorials_view.h"

#include "collections/list_extensions.h"

namespace lumidor::tile_match {
namespace {

constexpr int tutorialIcon = 1;
constexpr float bubbleAboveTiles = 590, bubbleAboveStack = -170;  // canvas pixels
constexpr float secondsBeforePowerLesson = 0.2f;

const char* LessonOf(const Power& power)
{
    if (power.shortType() == "back") return "**Undo** puts your last tile back. Try it!";
    if (power.shortType() == "complete") return "A **hint** completes a set of 3 for you. Try it!";
    return "**Shuffle** mixes the tiles on the board. Try it!";
}

}  // namespace

TutorialsView::TutorialsView(LevelView& levelView)
    : levelView_(levelView), step_(object.Add("Step1", {.active = false}).With<TutorialStepView>())
{}

void TutorialsView::OnBeforePlay(const std::vector<Ref<PowerView>>& powerViews)
{
    int levelNumber = levelView_.level().number;
    if (levelNumber == int(TutorialLevel::SolveTriple))
        levelView_.OnPlay.Add(*this, [this] { StartRoutine(SolveTriplesCo()); });
    for (auto& view : powerViews)
        if (levelNumber == view->power.unlockLevelNumber) StartRoutine(PowerCo(view.get()));
}

Routine TutorialsView::SolveTriplesCo()
{
    Tiles tiles = levelView_.level().accessibleTiles;
    std::erase_if(tiles, [](Tile* tile) { return tile->iconNumber != tutorialIcon; });
    if (int(tiles.size()) != triple) co_return;  // the layout stands in for one that couldn't be read
    auto pointAtNext = [&] { step_.PointTo(levelView_.FindTileView(*MaxElement(tiles, &Tile::x)).object); };

    levelView_.BlockInput();
    co_await Until(
        [&] { return levelView_.FindTileView(*tiles.front()).performUpdate; });  // they have landed
    for (auto* tile : tiles) TutorialStepView::Raise(levelView_.FindTileView(*tile).object, true);
    pointAtNext();
    co_await step_.FadeInCo("Tap **three tiles** with the same picture to clear them!", bubbleAboveTiles);
    levelView_.UnblockInput();

    levelView_.whitelistedTiles = tiles;
    while (!tiles.empty()) {
        pointAtNext();
        co_await Until(
            [&tiles] { return std::erase_if(tiles, [](Tile* tile) { return tile->removed(); }) > 0; });
    }
    levelView_.whitelistedTiles.clear();
    levelView_.BlockInput();
    co_await step_.FadeOutCo();
    levelView_.UnblockInput();
}

// Input stays blocked throughout, so the other buttons and the tiles do nothing.
Routine TutorialsView::PowerCo(PowerView* powerView)
{
    co_await Until([this] { return !levelView_.level().stack.isEmpty(); });
    levelView_.BlockInput();
    co_await Seconds(secondsBeforePowerLesson);
    powerView->tutorialRunning = true;
    powerView->UpdateState();
    TutorialStepView::Raise(powerView->object, true);
    step_.PointTo(powerView->object);
    co_await step_.FadeInCo(LessonOf(powerView->power), bubbleAboveStack);

    int presses = powerView->presses;
    co_await Until([powerView, presses] { return powerView->presses != presses; });
    co_await step_.FadeOutCo();
    TutorialStepView::Raise(powerView->object, false);
    levelView_.UnblockInput();
    powerView->ButtonPressed();
    powerView->tutorialRunning = false;
    powerView->UpdateState();
}

}  // namespace lumidor::tile_match
