// A game in the app's host, and a finger that moves from cell to cell.
#pragma once
#include "foundation/save/state_loader.h"
#include "gameframework/tests/host_test.h"
#include "games/paths/shared/board_view.h"

namespace lumidor::paths {

struct PathGameTest : HostTest {
    // Checking here covers the whole test body, however it ends. A test that provokes errors on
    // purpose sets expectsErrors.
    ~PathGameTest() override
    {
        for (auto& line : log) EXPECT_FALSE(line.starts_with("e") && !expectsErrors) << line;
    }

    void StartFrom(const std::string& id, const std::string& key, const std::string& saved)
    {
        // The save has to be written before Start, so that the game finds it when it loads.
        StateLoader(key).SaveState([&] { return saved; }, false);
        Start(id);
        app->RunFor(1);
    }
    static std::string Saved(const std::string& key)
    {
        std::string saved;
        StateLoader(key).LoadState([&](auto& text) { return saved = text, true; });
        return saved;
    }

    // One frame for each place, in cells.
    void Move(Vec2 place)
    {
        auto& board = *Game().object.Find<BoardView>();
        // Measuring from cell {0, 0} to {1, 1} gives the size and the direction of both axes, so a
        // fractional place such as {2, 0.5} also lands between the right cells.
        Vec2 first = board.sequencer.getCenterPos({0, 0}),
             step = board.sequencer.getCenterPos({1, 1}) - first;
        Vec2 screen = Game().object.Find<Camera>()->WorldToScreen(first + step * place);
        // The first place after a Lift presses the finger down, and later ones drag it; Lift
        // resets isDown for the next line.
        if (std::exchange(isDown, true))
            Input::Move(0, screen);
        else
            Input::Press(0, screen);
        app->RunFrame();
    }
    void Lift()
    {
        isDown = false;
        Input::Lift(0);
        app->RunFrame();
    }
    void Draw(std::string_view cells)
    {
        for (Vec2i cell : ParsePath(cells)) Move(cell);
        Lift();
    }
    // The finger is seen only at the turns, well inside their corners.
    void DrawSloppily(const Path& path)
    {
        Move(path.front());
        for (int i = 1; i + 1 < std::ssize(path); ++i) {
            // Zero on a straight stretch, which is skipped. At the turn (0,0), (1,0), (1,1) it is
            // (-1,1), so the finger passes at (0.72, 0.28), on the inner side of the corner. The
            // path must not be empty.
            Vec2i inwards = path[i - 1] + path[i + 1] - path[i] * 2;
            if (inwards != Vec2i{}) Move(Vec2(path[i]) + inwards * 0.28f);
        }
        Move(path.back());
        Lift();
    }
    bool Says(const std::string& part) { return Game().DescribeState().find(part) != std::string::npos; }

    ReportLines log;
    bool expectsErrors = false, isDown = false;
};

}  // namespace lumidor::paths
