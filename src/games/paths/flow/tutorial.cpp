/*
 * Builds the two tutorial pages on a small board that plays itself. Each page's start action loads
 * its opening lines; the drawing steps then call Reach for one cell after another, which changes
 * the round, redraws the grid and plays the animation for a joined line or a finished board.
 */
#include "games/paths/flow/tutorial.h"

#include "games/paths/flow/board_view.h"
#include "games/paths/shared/drawing_demo.h"

namespace lumidor::flow {
namespace {

// Lines that draw themselves.
class Demonstration : public Component {
public:
    FlowGrid& grid = object.With<FlowGrid>(paths::demoRoom);

    Demonstration() { Start({}); }
    void Start(std::initializer_list<std::string_view> lines)
    {
        round_.lines.clear();
        for (auto line : lines) round_.lines.push_back({paths::ParsePath(line)});
        grid.LoadLevel(round_);
    }
    // A line that starts on a dot, and ends on the other one.
    void Reach(Vec2i cell)
    {
        auto& lines = round_.lines;
        // A joined last line means that this cell begins a new one, which is why the lines have to
        // be drawn one at a time, from dot to dot.
        if (lines.empty() || round_.IsJoined(lines.back().tiles)) lines.push_back({round_.TakeLineAt(cell)});
        // The cut comes before the cell is added, so it can only fall on lines that held the cell
        // already.
        round_.CutOff(cell);
        lines.back().tiles.push_back(cell);
        grid.UpdateLines(round_);
        if (round_.IsJoined(lines.back().tiles)) grid.AnimateLineComplete(round_.level, lines.back().tiles);
        if (round_.IsComplete()) grid.BulgeAllLinesAndDots(round_.level);
    }

private:
    Round round_{FlowLevel::Parse("AaaB CcAb DcCb ddDB")};
};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& demo = paths::AddDemoBoard(area).With<Demonstration>();
    TutorialBuilder tutorial(area);
    auto draw = [&](std::string_view line) {
        DrawAlong(tutorial, demo.grid, line, [&demo](Vec2i cell) { demo.Reach(cell); });
        tutorial.Lift();
    };

    tutorial.Page("Join every pair.", "Drag from a dot to the other one of its colour.").Start([&demo] {
        demo.Start({});
    });
    for (auto line : {"a1 b1 c1 c2", "d1 d2 d3 d4", "a2 b2 b3 c3", "a3 a4 b4 c4"}) draw(line);
    tutorial.Wait(1.5);

    // The first line drawn here crosses A at b2, and the second then joins A again by way of c1.
    tutorial.Page("Lines can't cross.", "A new line cuts the one in its way.").Start([&demo] {
        demo.Start({"d1 d2 d3 d4", "a1 b1 b2 c2"});
    });
    tutorial.Wait(0.6);
    for (auto line : {"a2 b2 b3 c3", "a1 b1 c1 c2"}) draw(line);
    tutorial.Wait(1);
}

}  // namespace lumidor::flow
