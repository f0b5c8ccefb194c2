// What is taught: the triple on the first level, each power where it unlocks, and how a lost level goes on.
#pragma once
#include "games/tiles/tile_match/tutorials/tutorials_view.h"
#include "games/tiles/tile_match/view/level_stack_controller.h"
#include "games/tiles/tile_match/view/power_view.h"

namespace lumidor::tile_match {

class SolveTriplesTutorialView : public TutorialView {
public:
    explicit SolveTriplesTutorialView(TutorialsView& tutorialsView) : TutorialView(tutorialsView) {}

    bool ShouldRequestActivation(const Level& level) const override;
    void Activate() override;

private:
    Routine OnPlayCo();
    Routine TeachCo(Tiles tiles);
};

class PowerTutorialView : public TutorialView {
public:
    PowerTutorialView(TutorialsView& tutorialsView, PowerView& powerView, const char* text);

    bool ShouldRequestActivation(const Level& level) const override;
    void Activate() override { StartRoutine(TeachCo()); }

private:
    Routine TeachCo();

    PowerView& powerView_;
    const char* text_;
};

// Completes a triple for free. No level asks for it at present: a full stack opens the game-over panel.
class FirstTimeLoseTutorialView : public TutorialView {
public:
    FirstTimeLoseTutorialView(TutorialsView& tutorialsView, LevelStackController& stackController,
                              std::function<void()> giveUp);

    void Activate() override { StartRoutine(AskCo()); }

private:
    Routine AskCo();

    LevelStackController& stackController_;
    std::function<void()> giveUp_;
    std::optional<bool> wantsToContinue_;
};

}  // namespace lumidor::tile_match
