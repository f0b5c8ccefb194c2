/*
 * Chooses a line in two random picks: first a box among those with a wanted number of drawn sides,
 * then one of its free sides. ExecuteTurnSequence tries the numbers in a fixed order, and the
 * probabilities from Of decide whether the boxes with three or two sides are tried at all. The
 * board is only read; the caller draws the line.
 */
#include "games/board/dots_and_boxes/computer_player.h"

#include "foundation/random_pick.h"

namespace lumidor::dots_and_boxes {
namespace {

constexpr DotsBoxesCPU easy{0.6f, 0.5f, {0.7f, 0.7f}}, medium{0.9f, 0.85f, {0.6f, 0.6f}},
    hard{1, 1, {0.5f, 0.5f}};
constexpr Vec2 onlineDelay{0.8f, 2};

bool GivesBox(const Board& board, int line)
{
    // Two sides drawn means that this line would be the third, and the other side could then close
    // the box.
    return std::ranges::any_of(BoxesOf(line),
                               [&](int box) { return board.NumberOfLinesCompleted(box) == 2; });
}

// The free sides of a box; with `safely` only those that give no box away.
std::vector<int> SidesToPlay(const Board& board, int box, bool safely)
{
    std::vector<int> sides;
    for (int line : LinesOf(box))
        if (!board.IsDrawn(line) && !(safely && GivesBox(board, line))) sides.push_back(line);
    return sides;
}

int SelectBoxToPlay(const Board& board, int box, bool safely, Random& random)
{
    // The box must have a side to play, since there has to be an element to pick.
    return GetRandomElement(SidesToPlay(board, box, safely), random);
}

// A line of such a box. One with less than two sides is played only where that gives no box away.
std::optional<int> FindBoxWithNumberOfLinesCompleted(const Board& board, int number, Random& random)
{
    // With three sides drawn the last one closes the box, and with two any further side gives it
    // away, so the check matters only below two.
    bool safely = number < 2;
    std::vector<int> boxes;
    for (int box = 0; box < numBoxes; ++box)
        if (board.NumberOfLinesCompleted(box) == number && !SidesToPlay(board, box, safely).empty())
            boxes.push_back(box);
    if (boxes.empty()) return {};
    return SelectBoxToPlay(board, GetRandomElement(boxes, random), safely, random);
}

int FindValidRandomBox(const Board& board, Random& random)
{
    std::vector<int> boxes;
    for (int box = 0; box < numBoxes; ++box)
        if (board.NumberOfLinesCompleted(box) < 4) boxes.push_back(box);
    return GetRandomElement(boxes, random);
}

}  // namespace

DotsBoxesCPU DotsBoxesCPU::Of(Difficulty difficulty, float difficultyCalculated)
{
    if (difficulty == Difficulty::Easy) return easy;
    if (difficulty == Difficulty::Medium) return medium;
    if (difficulty != Difficulty::Online) return hard;
    // A share of 0.5 gives 0.8 for taking a box and 0.75 for keeping away from one with two sides.
    float share = std::clamp(difficultyCalculated, 0.f, 1.f);
    return {Lerp(easy.findThreeLinerPercentage, hard.findThreeLinerPercentage, share),
            Lerp(easy.avoidTwoLinerPercentage, hard.avoidTwoLinerPercentage, share), onlineDelay};
}

int DotsBoxesCPU::ExecuteTurnSequence(const Board& board, Random& random) const
{
    struct Step {
        int sides;
        bool isTried;
    };
    bool takesBox = random.Value() <= findThreeLinerPercentage;
    // The comparison is the reverse of the one above, because this number is the chance to avoid:
    // 1 keeps the step out, 0 lets it in.
    bool playsTwoLiner = random.Value() > avoidTwoLinerPercentage;
    // Boxes with one side get their turn in half of the calls; empty ones are always tried.
    const Step steps[] = {{3, takesBox}, {2, playsTwoLiner}, {1, random.Value() <= 0.5f}, {0, true}};
    for (auto [sides, isTried] : steps) {
        if (!isTried) continue;
        if (auto line = FindBoxWithNumberOfLinesCompleted(board, sides, random)) return *line;
    }
    // Reached when no tried step found a line, for instance on Hard when each free line gives a
    // box away. Any free side of an unfinished box will do then, so the board must not be full.
    return SelectBoxToPlay(board, FindValidRandomBox(board, random), false, random);
}

}  // namespace lumidor::dots_and_boxes
