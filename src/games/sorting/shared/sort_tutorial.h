// What the tutorials of ring sort and water sort have in common: a few real vessels, and a finger that plays.
#pragma once
#include "gameframework/tutorial/tutorial_builder.h"
#include "games/sorting/shared/vessel.h"

namespace lumidor::sorting {

class SortTutorial : public Component {
public:
    using MakeVessel = std::function<Vessel&(SceneObject& object, Pile& pile, SortEffects& effects)>;

    SortTutorial(SceneObject& area, float scale, MakeVessel makeVessel);

    // Begins a page that shows this board.
    SortTutorial& Page(const std::string& headline, const std::string& text, const Board& board);
    SortTutorial& Select(int index);
    SortTutorial& Pour(int from, int to);
    SortTutorial& Undo();
    SortTutorial& Unlock();
    SortTutorial& Celebrate();
    SortTutorial& Wait(double seconds);

private:
    void ResetState(const Board& board);
    Vec2 FootOf(int index, int count) const;
    SortTutorial& Tap(Vec2 at, std::function<void()> action);
    SortTutorial& TapButton(const char* icon, Vec2 at, std::function<void()> action);

    TutorialBuilder builder_;
    float scale_;
    MakeVessel makeVessel_;
    int numOnPage_ = 0;  // while the pages are written
    Ref<SceneObject> shelves_;
    Ref<SortEffects> effects_;
    Board board_;
    std::vector<Ref<Vessel>> vessels_;
    Move lastMove_;
};

SortTutorial& AddSortTutorial(SceneObject& area, float scale, SortTutorial::MakeVessel makeVessel);

}  // namespace lumidor::sorting
