/*
 * Keeps the registered lessons and lets one at a time be current. OnBeforePlay asks each lesson
 * whether it fits the level; RequestActivation switches the chosen one on and starts it, and the
 * lesson's Done leads back to Deactivate. The steps are built beforehand, switched off, and shown
 * by number while the host's bar is hidden.
 */
#include "games/tiles/tile_match/tutorials/tutorials_view.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "framework/button.h"
#include "gameframework/host/game_view.h"

namespace lumidor::tile_match {

TutorialView::TutorialView(TutorialsView& tutorialsView)
    : tutorialsView_(tutorialsView), levelView_(tutorialsView.levelView)
{}

TutorialStepView& TutorialView::AddStep(int stepNumber, const char* text, float bubbleY)
{
    // Stays off until ActivateStep. Step finds it by this number and throws for one that was not
    // added.
    auto& step = object.Add(Format("Step{0}", stepNumber), {.active = false}).With<TutorialStepView>();
    step.SetBubble(text, bubbleY);
    tutorialSteps_[stepNumber] = step;
    return step;
}

TutorialStepView& TutorialView::ActivateStep(int stepNumber)
{
    auto& step = Step(stepNumber);
    step.object.SetActive(true);
    OnStepActivated(stepNumber, step);
    return step;
}

void TutorialView::DeactivateAllSteps()
{
    for (auto& [stepNumber, step] : tutorialSteps_) DeactivateStep(stepNumber);
}

Routine TutorialView::FadeInStepCo(int stepNumber)
{
    tutorialsView_.ShowHostBar(false);
    co_await ActivateStep(stepNumber).FadeInCo();
}

Routine TutorialView::FadeOutStepCo(int stepNumber)
{
    // The step must stay on until its fade has ended; the bar returns last.
    co_await Step(stepNumber).FadeOutCo();
    DeactivateStep(stepNumber);
    tutorialsView_.ShowHostBar(true);
}

void TutorialView::Done()
{
    DeactivateAllSteps();
    tutorialsView_.Deactivate(*this);
}

TutorialsView::TutorialsView(LevelView& levelView)
    : levelView(levelView),
      clickCoverChild_(object.Add("ClickCover", {.size = TutorialStepView::wholeScreen, .active = false}))
{
    clickCoverChild_.With<SortingGroup>(3, SortingLayer::Tutorials);
    // A counter rather than a flag, so that a waiter can tell new taps from old ones.
    clickCoverChild_.With<WButton>([this] { ++clickCoverCounter_; });
}

TutorialView& TutorialsView::Find(std::string_view name) const
{
    for (auto& view : tutorialViews_)
        if (view->object.name == name) return *view;
    throw std::out_of_range("No lesson " + std::string(name));
}

void TutorialsView::ShowHostBar(bool show)
{
    GameView::instance->ShowCloseButton(show);
    OnShowScore(show);
}

void TutorialsView::OnBeforePlay()
{
    // Lessons are asked in the order of registration. If two fit the level, the second is refused
    // with a warning while the first still runs.
    for (auto& view : tutorialViews_)
        if (view->ShouldRequestActivation(levelView.level())) RequestActivation(*view);
}

bool TutorialsView::RequestActivation(TutorialView& tutorialView)
{
    if (currentTutorialView_) {
        Log::Warning(currentTutorialView_->object.name + " already active - cannot activate " +
                     tutorialView.object.name);
        return false;
    }
    // Set before Activate, because Deactivate throws for a lesson that is not current.
    currentTutorialView_ = tutorialView;
    tutorialView.object.SetActive(true);
    tutorialView.Activate();
    return true;
}

void TutorialsView::Deactivate(TutorialView& tutorialView)
{
    if (currentTutorialView_.get() != &tutorialView)
        throw std::logic_error("Cannot deactivate - not active: " + tutorialView.object.name);
    currentTutorialView_ = {};
    tutorialView.object.SetActive(false);
}

Routine TutorialsView::TapToContinueCo()
{
    // Checks and marks in one step: a second wait during the first throws.
    if (std::exchange(isCoverShown_, true)) throw std::logic_error("Already active");
    levelView.BlockInput();
    clickCoverChild_.SetActive(true);
    // With 4 taps counted so far, the wait ends when the count leaves 4.
    int before = clickCoverCounter_;
    co_await Until([this, before] { return clickCoverCounter_ != before; });
    clickCoverChild_.SetActive(false);
    levelView.UnblockInput();
    isCoverShown_ = false;
}

}  // namespace lumidor::tile_match
