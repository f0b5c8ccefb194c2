/*
 * Scripts two pages on one demo board. Each page resets the board through Start, then DrawAlong
 * takes a list of cells and the callback that passes a cell to Reach.
 */
#include "games/paths/fill/tutorial.h"

#include "games/paths/fill/board_view.h"
#include "games/paths/shared/drawing_demo.h"

namespace lumidor::fill {
namespace {

// A line that draws itself.
class Demonstration : public Component {
public:
    FillGrid& grid = object.With<FillGrid>(paths::demoRoom);

    // Member initialisers run before this body, so level_ is already parsed when Start loads it.
    Demonstration() { Start(""); }
    void Start(std::string_view line)
    {
        line_ = paths::ParsePath(line);
        grid.LoadLevel(level_, colorSets[0]);
        grid.UpdateLine(line_);
    }
    void Reach(Vec2i cell)
    {
        // A cell already in the line cuts it back to that cell; a new one erases nothing and is
        // just added. On the second page, going back to c2 cuts eight cells to six, and d2, d1, c1
        // and b1 then make ten.
        line_.erase(std::ranges::find(line_, cell), line_.end());
        line_.push_back(cell);
        grid.UpdateLine(line_);
        if (std::ssize(line_) < level_.NumEmpty()) return;
        grid.Celebrate(line_);
        grid.BulgeAllLinesAndDots(line_);
    }

private:
    FillLevel level_ = FillLevel::Parse("S... .#.. ...#");
    Path line_;
};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& demo = paths::AddDemoBoard(area).With<Demonstration>();
    auto reach = [&demo](Vec2i cell) { demo.Reach(cell); };
    TutorialBuilder tutorial(area);

    tutorial.Page("Fill every square.", "Drag one line from the dot. It may pass each square only once.")
        .Start([&demo] { demo.Start(""); });
    DrawAlong(tutorial, demo.grid, "a1 a2 a3 b3 c3 c2 d2 d1 c1 b1", reach);
    tutorial.Lift().Wait(1.5);

    tutorial.Page("A dead end?", "Go back along the line and try another way.").Start([&demo] {
        demo.Start("a1 a2 a3 b3 c3 c2 c1 b1");
    });
    tutorial.Wait(0.6);
    DrawAlong(tutorial, demo.grid, "b1 c1 c2 d2 d1 c1 b1", reach);
    tutorial.Lift().Wait(1.5);
}

}  // namespace lumidor::fill
