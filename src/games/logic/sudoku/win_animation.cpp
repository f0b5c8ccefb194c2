/*
 * Walks over all squares of a solved board, along a path picked at random, and calls onEnd after
 * the last one. Both paths go from neighbour to neighbour. A second Animate is ignored until
 * OnRestart.
 */
#include "games/logic/sudoku/win_animation.h"

#include "platform/base/random.h"
#include "platform/scene/time.h"

namespace lumidor::sudoku {
namespace {

constexpr double delay = 0.018;  // from one square to the next

}  // namespace

WinAnimation::Path WinAnimation::Snake()
{
    Path path = allSquares;
    // Turns every odd column upside down: {1, 0} becomes {1, 8}, right beside {0, 8}.
    for (auto& [x, y] : path)
        if (x % 2 == 1) y = size - 1 - y;
    return path;
}

WinAnimation::Path WinAnimation::Spiral()
{
    Path path{};
    Vec2i at{size / 2, size / 2}, direction{0, 1};
    int leg = 1, steps = 0, legsOfThisLength = 0;
    for (Vec2i& square : path) {
        square = at;
        at += direction;
        // Legs are 1, 1, 2, 2, 3, 3 and so on steps long, with a quarter turn after each.
        if (++steps < leg) continue;
        Vec2 turned = Rotate(direction, 90);
        direction = {int(std::lround(turned.x)), int(std::lround(turned.y))};
        steps = 0;
        if (++legsOfThisLength == 2) ++leg, legsOfThisLength = 0;
    }
    return path;
}

void WinAnimation::Animate(BoardView& board, std::function<void()> onEnd)
{
    if (std::exchange(animated_, true)) return;
    Path path = Random::Current().Value() < 0.5f ? Spiral() : Snake();
    StartRoutine(AnimateCo(board, path, std::move(onEnd)));
}

Routine WinAnimation::AnimateCo(Ref<BoardView> board, Path path, std::function<void()> onEnd)
{
    // Several squares may be due in one frame.
    double due = Time::Now();
    // The due time grows by the delay and not from the present time, so a slow frame is caught up:
    // after 0.1 seconds about five squares follow at once.
    for (Vec2i at : path) {
        while (due > Time::Now()) co_await NextFrame();
        board->UpdateFinishState(at);
        board->CreateParticle(at);
        due += delay;
    }
    onEnd();
}

void WinAnimation::OnRestart()
{
    animated_ = false;
}

}  // namespace lumidor::sudoku
