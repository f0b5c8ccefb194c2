// The lessons within levels: the first one teaches the triple, and each power is taught where it unlocks.
// They come whenever their level is played.
#pragma once
#include "games/tiles/tile_match/tutorials/tutorial_step_view.h"
#include "games/tiles/tile_match/view/power_view.h"

namespace lumidor::tile_match {

class TutorialsView : public Component {
public:
    explicit TutorialsView(LevelView& levelView);

    void OnBeforePlay(const std::vector<Ref<PowerView>>& powerViews);

private:
    Routine SolveTriplesCo();
    Routine PowerCo(PowerView* powerView);

    LevelView& levelView_;
    TutorialStepView& step_;
};

}  // namespace lumidor::tile_match
