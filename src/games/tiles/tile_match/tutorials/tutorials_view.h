// The lessons within levels, of which one runs at a time. Nothing marks a lesson as seen.
#pragma once
#include "games/tiles/tile_match/tutorials/tutorial_step_view.h"
#include "games/tiles/tile_match/view/level_view.h"

namespace lumidor::tile_match {

class TutorialsView;

// One lesson of numbered steps. Its object is on only while it is the current one.
class TutorialView : public Component {
public:
    explicit TutorialView(TutorialsView& tutorialsView);

    virtual bool ShouldRequestActivation(const Level&) const { return false; }
    virtual void Activate() = 0;

protected:
    TutorialStepView& AddStep(int stepNumber, const char* text, float bubbleY);
    TutorialStepView& Step(int stepNumber) const { return *tutorialSteps_.at(stepNumber); }
    TutorialStepView& ActivateStep(int stepNumber);
    void DeactivateStep(int stepNumber) { Step(stepNumber).object.SetActive(false); }
    void DeactivateAllSteps();
    virtual void OnStepActivated(int, TutorialStepView&) {}

    // The score and the host's close button are off while a step shows.
    Routine FadeInStepCo(int stepNumber);
    Routine FadeOutStepCo(int stepNumber);
    void Done();

    TutorialsView& tutorialsView_;
    LevelView& levelView_;

private:
    std::map<int, Ref<TutorialStepView>> tutorialSteps_;
};

// A lesson that belongs to one level.
class EnterLevelTutorialView : public TutorialView {
public:
    EnterLevelTutorialView(TutorialsView& tutorialsView, int levelNumber)
        : TutorialView(tutorialsView), levelNumber_(levelNumber)
    {}
    bool ShouldRequestActivation(const Level& level) const override { return level.number == levelNumber_; }

private:
    int levelNumber_;
};

class TutorialsView : public Component {
public:
    LevelView& levelView;
    Event<bool> OnShowScore;

    explicit TutorialsView(LevelView& levelView);

    template<class Lesson, class... Args>
    void Register(std::string name, Args&&... args)
    {
        tutorialViews_.push_back(
            object.Add(std::move(name), {.active = false}).With<Lesson>(*this, std::forward<Args>(args)...));
    }
    TutorialView& Find(std::string_view name) const;
    void OnBeforePlay();                                 // starts the lesson of this level, if it has one
    bool RequestActivation(TutorialView& tutorialView);  // refused while another one runs
    void Deactivate(TutorialView& tutorialView);
    void ShowHostBar(bool show);
    Routine TapToContinueCo();  // waits for a tap anywhere, which reaches neither tiles nor buttons

private:
    std::vector<Ref<TutorialView>> tutorialViews_;
    Ref<TutorialView> currentTutorialView_;
    SceneObject& clickCoverChild_;
    int clickCoverCounter_ = 0;
    bool isCoverShown_ = false;
};

}  // namespace lumidor::tile_match
