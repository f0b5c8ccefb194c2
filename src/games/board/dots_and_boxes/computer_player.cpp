#include "games/board/dots_and_boxes/computer_player.h"

#include "foundation/random_pick.h"

namespace lumidor::dots_and_boxes {
namespace {

constexpr DotsBoxesCPU easy{0.6f, 0.5f, {0.7f, 0.7f}}, medium{0.9f, 0.85f, {0.6f, 0.6f}},
    hard{1, 1, {0.5f, 0.5f}};
constexpr Vec2 onlineDelay{0.8f, 2};

std::vector<int> BoxesWithSides(const Board& board, int least, int most)
{
    std::vector<int> boxes;
    for (int box = 0; box < numBoxes; ++box)
        if (int sides = board.NumberOfLinesCompleted(box); sides >= least && sides <= most)
            boxes.push_back(box);
    return boxes;
}

// One of its free sides, at random. With `avoidsTwoLiners` a side that gives no box away, where there is one.
int SelectBoxToPlay(const Board& board, int box, bool avoidsTwoLiners, Random& random)
{
    auto givesBox = [&](int line) {
        return std::ranges::any_of(BoxesOf(line),
                                   [&](int each) { return board.NumberOfLinesCompleted(each) == 2; });
    };
    std::vector<int> free, safe;
    for (int line : LinesOf(box)) {
        if (board.IsDrawn(line)) continue;
        free.push_back(line);
        if (!givesBox(line)) safe.push_back(line);
    }
    return GetRandomElement(avoidsTwoLiners && !safe.empty() ? safe : free, random);
}

std::optional<int> FindBoxWithNumberOfLinesCompleted(const Board& board, int sides, Random& random)
{
    auto boxes = BoxesWithSides(board, sides, sides);
    if (boxes.empty()) return {};
    return GetRandomElement(boxes, random);
}

int FindValidRandomBox(const Board& board, Random& random)
{
    auto boxes = BoxesWithSides(board, 0, 3);
    return GetRandomElement(boxes, random);
}

}  // namespace

DotsBoxesCPU DotsBoxesCPU::Of(Difficulty difficulty, float difficultyCalculated)
{
    if (difficulty == Difficulty::Easy) return easy;
    if (difficulty == Difficulty::Medium) return medium;
    if (difficulty != Difficulty::Online) return hard;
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
    bool avoidsTwoLiners = random.Value() <= avoidTwoLinerPercentage;
    const Step steps[] = {{3, takesBox}, {2, !avoidsTwoLiners}, {1, random.Value() <= 0.5f}, {0, true}};
    for (auto [sides, isTried] : steps) {
        if (!isTried) continue;
        if (auto box = FindBoxWithNumberOfLinesCompleted(board, sides, random))
            return SelectBoxToPlay(board, *box, avoidsTwoLiners && sides < 2, random);
    }
    return SelectBoxToPlay(board, FindValidRandomBox(board, random), false, random);
}

}  // namespace lumidor::dots_and_boxes
