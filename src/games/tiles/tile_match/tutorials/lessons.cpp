/*
 * Runs each lesson as a routine that lifts its subject above the veil, fades step 1 in, waits for
 * the player and fades it out. Done then frees the place for another lesson. The triple and power
 * lessons block the level's input around their fades and match each BlockInput with an
 * UnblockInput; the question after a loss polls an answer that its two buttons write.
 */
#include "games/tiles/tile_match/tutorials/lessons.h"

#include "collections/list_extensions.h"
#include "games/tiles/tile_match/view/power_actions.h"
#include "models/popups/popup_card.h"

namespace lumidor::tile_match {
namespace {

constexpr int tutorialIcon = 1;
constexpr float bubbleAboveTiles = 635, bubbleAboveStack = -170, bubbleAboveButtons = 40;  // canvas pixels
constexpr float secondsBeforePowerLesson = 0.2f;

}  // namespace

// --- the triple ---------------------------------------------------------------------------------------

SolveTriplesTutorialView::SolveTriplesTutorialView(TutorialsView& tutorialsView)
    : EnterLevelTutorialView(tutorialsView, int(TutorialLevel::SolveTriple))
{
    AddStep(1, "Tap **three tiles** with the same picture to clear them!", bubbleAboveTiles);
}

void SolveTriplesTutorialView::Activate()
{
    // Activation merely subscribes: the tiles are looked up when OnPlay fires.
    levelView_.OnPlay.Add(*this, [this] { StartRoutine(OnPlayCo()); });
}

Routine SolveTriplesTutorialView::OnPlayCo()
{
    levelView_.BlockInput();
    Tiles tiles = levelView_.level().accessibleTiles;
    std::erase_if(tiles, [](Tile* tile) { return tile->iconNumber != tutorialIcon; });
    // A layout that stands in for one that couldn't be read has no such triple.
    if (int(tiles.size()) == triple) {
        Routine teaching = TeachCo(tiles);
        co_await std::move(teaching);
    }
    // Both paths arrive here with the input blocked. Done is called even when nothing was taught,
    // or this lesson would stay current and later requests would be refused.
    levelView_.UnblockInput();
    Done();
}

// Begins and ends with the input blocked.
Routine SolveTriplesTutorialView::TeachCo(Tiles tiles)
{
    // The remaining tile with the greatest x: of 1, 3 and 5 it is 5, and it stays 5 if the player
    // takes 3 first.
    auto pointAtNext = [&] { Step(1).PointTo(levelView_.FindTileView(*MaxElement(tiles, &Tile::x)).object); };
    auto haveLanded = [&] { return levelView_.FindTileView(*tiles.front()).performUpdate; };
    // Tests and shortens the list in one go, which is what ends the loop below.
    auto isOneTaken = [&] { return std::erase_if(tiles, [](Tile* tile) { return tile->removed(); }) > 0; };

    co_await Until(haveLanded);
    for (auto* tile : tiles) TutorialStepView::Raise(levelView_.FindTileView(*tile).object, true);
    pointAtNext();
    co_await FadeInStepCo(1);
    levelView_.UnblockInput();

    // While this is set the touch handler ignores other tiles; once it is empty again, it admits
    // them all.
    levelView_.whitelistedTiles = tiles;
    while (!tiles.empty()) {
        pointAtNext();
        co_await Until(isOneTaken);
    }
    levelView_.whitelistedTiles.clear();
    levelView_.BlockInput();
    co_await FadeOutStepCo(1);
}

// --- a power ------------------------------------------------------------------------------------------

PowerTutorialView::PowerTutorialView(TutorialsView& tutorialsView, PowerView& powerView, const char* text)
    : EnterLevelTutorialView(tutorialsView, powerView.power.unlockLevelNumber), powerView_(powerView)
{
    AddStep(1, text, bubbleAboveStack);
}

// Input stays blocked throughout, so the other buttons and the tiles do nothing.
Routine PowerTutorialView::TeachCo()
{
    co_await Until([this] { return !levelView_.level().stack.notYetUsed(); });
    levelView_.BlockInput();
    co_await Seconds(secondsBeforePowerLesson);
    powerView_.tutorialRunning = true;
    powerView_.UpdateState();
    TutorialStepView::Raise(powerView_.object, true);
    Step(1).PointTo(powerView_.object);
    co_await FadeInStepCo(1);
    // Set up after the fade, so an earlier tap does not start PowerPressed.
    interceptor_.emplace(powerView_.button(), [this] { StartRoutine(PowerPressed()); });
}

// Takes over where TeachCo ended, with the input blocked and the power raised, and undoes both
// before Invoke.
Routine PowerTutorialView::PowerPressed()
{
    interceptor_->Reset();  // a second tap during the fade must not start this again
    co_await FadeOutStepCo(1);
    TutorialStepView::Raise(powerView_.object, false);
    levelView_.UnblockInput();
    interceptor_->Invoke();
    powerView_.tutorialRunning = false;
    powerView_.UpdateState();
    Done();
}

// --- the first loss -----------------------------------------------------------------------------------

FirstTimeLoseTutorialView::FirstTimeLoseTutorialView(TutorialsView& tutorialsView,
                                                     LevelStackController& stackController,
                                                     std::function<void()> giveUp)
    : TutorialView(tutorialsView), stackController_(stackController), giveUp_(std::move(giveUp))
{
    AddStep(1, "Tap 'Save Me' to complete a set of 3 and continue the level", bubbleAboveButtons);
    auto add = [this](const char* name, const char* text, bool goesOn) {
        // A tap just notes the answer; AskCo waits for it and acts on it.
        ButtonLook look{.text = text,
                        .onTap = [this, goesOn] { wantsToContinue_ = goesOn; },
                        .kind = goesOn ? ButtonKind::GoOn : ButtonKind::Quiet};
        // The places are 460 apart and 420 wide, which leaves 40 between the buttons.
        Place place{.at = {goesOn ? 230.f : -230.f, -210}, .size = {420, 130}};
        AddButton(Step(1).speechBubble(), look, place).object.name = name;
    };
    add("CloseButton", "No, thanks", false);
    add("ButtonContinue", "Save Me", true);
}

Routine FirstTimeLoseTutorialView::AskCo()
{
    TutorialStepView::Raise(stackController_.stackView().object, true);
    co_await FadeInStepCo(1);
    // Forgets taps made during the fade and the answer of an earlier showing.
    wantsToContinue_.reset();
    co_await Until([this] { return wantsToContinue_.has_value(); });
    // Copied before the fade, during which another tap could still change the answer.
    bool goesOn = *wantsToContinue_;
    co_await FadeOutStepCo(1);
    TutorialStepView::Raise(stackController_.stackView().object, false);
    if (goesOn)
        CompletePowerController::Continue(stackController_);
    else
        giveUp_();
    Done();
}

}  // namespace lumidor::tile_match
