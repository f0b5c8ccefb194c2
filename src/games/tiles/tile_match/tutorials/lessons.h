// What is taught: the triple on the first level, each power where it unlocks, and how a lost level goes on.
#pragma once
#include "games/tiles/tile_match/tutorials/button_click_interceptor.h"
#include "games/tiles/tile_match/tutorials/tutorials_view.h"
#include "games/tiles/tile_match/view/level_stack_controller.h"
#include "games/tiles/tile_match/view/power_view.h"

namespace lumidor::tile_match {

class SolveTriplesTutorialView : public EnterLevelTutorialView {
public:
    explicit SolveTriplesTutorialView(TutorialsView& tutorialsView);
    void Activate() override;

private:
    Routine OnPlayCo();
    Routine TeachCo(Tiles tiles);
};

class PowerTutorialView : public EnterLevelTutorialView {
public:
    PowerTutorialView(TutorialsView& tutorialsView, PowerView& powerView, const char* text);
    void Activate() override { StartRoutine(TeachCo()); }

private:
    Routine TeachCo();
    Routine PowerPressed();

    PowerView& powerView_;
    std::optional<ButtonClickInterceptor> interceptor_;
};

// Completes a triple for free. No level requests it: a full stack opens the game-over panel.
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
