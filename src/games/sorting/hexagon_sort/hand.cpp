/*
 * Chooses how hard the hand is and deals its stacks at random. The tables list the stages of a
 * game by difficulty, GetHandSettings picks the one for the number of hands so far, and DealHand
 * rolls size and colours for each stack from it. The stages must stay in rising order of
 * HandCounter, because the search runs from the last one back.
 */
#include "games/sorting/hexagon_sort/hand.h"

#include "foundation/random_pick.h"

namespace lumidor::hexagon_sort {
namespace {

constexpr HexagonSortHandSettings HandSettingsEasy[] = {
    // after  last colour  pieces  two  three
    {0, 2, {3, 7}, 30, 0},   {4, 3, {3, 7}, 40, 3},   {14, 4, {3, 7}, 50, 6},
    {30, 5, {3, 7}, 55, 10}, {55, 6, {3, 7}, 60, 14}, {90, 7, {3, 7}, 65, 18},
};
constexpr HexagonSortHandSettings HandSettingsMedium[] = {
    {0, 3, {3, 7}, 40, 3},   {6, 4, {3, 7}, 50, 8},   {16, 5, {3, 7}, 60, 12},
    {32, 6, {3, 7}, 65, 16}, {55, 7, {3, 7}, 70, 18},
};
constexpr HexagonSortHandSettings HandSettingsHard[] = {
    {0, 3, {3, 7}, 40, 3},   {5, 4, {3, 7}, 55, 8},   {12, 5, {3, 7}, 65, 14},
    {24, 6, {3, 7}, 70, 18}, {40, 7, {3, 7}, 75, 18},
};

// The result has `biggest` + 1 colours. RandomType may keep three of them, so BiggestType must be
// at least 2.
Pieces TypesForHand(int biggest)
{
    Pieces types;
    for (int type = 0; type <= biggest; ++type) types.push_back(HexaPieceType(type));
    return types;
}

// The colours of one stack: the first one, two or three of `types`.
Pieces RandomType(Pieces types, float two, float three, Random& random)
{
    // `types` is a copy, so cutting it leaves the caller's list whole for the next stack. The
    // caller has shuffled it, which makes the first ones a random choice without repeats.
    if (random.Value() < three)
        types.resize(3);
    else
        types.resize(random.Value() < two ? 2 : 1);
    return types;
}

}  // namespace

std::span<const HexagonSortHandSettings> HandSettingsFor(Difficulty difficulty)
{
    if (difficulty == Difficulty::Medium) return HandSettingsMedium;
    if (difficulty == Difficulty::Hard) return HandSettingsHard;
    return HandSettingsEasy;
}

const HexagonSortHandSettings& GetHandSettings(std::span<const HexagonSortHandSettings> stages, int handCount)
{
    // The comparison is strict: on Easy, hand 4 still uses the first stage and hand 5 the second.
    // At hand 0 no stage matches, so the first is used.
    auto begun = std::find_if(stages.rbegin(), stages.rend(),
                              [&](auto& stage) { return stage.HandCounter < handCount; });
    return begun == stages.rend() ? stages.front() : *begun;
}

// The first stage keeps its counter. An interval of 10 makes the others begin after 10, 20, 30 and
// so on.
void ChangeHandDifficultyRanges(std::span<HexagonSortHandSettings> stages, int interval)
{
    for (int i = 1; i < int(stages.size()); ++i) stages[i].HandCounter = i * interval;
}

std::vector<Pieces> DealHand(const HexagonSortHandSettings& stage, Random& random)
{
    // TwoColorsChance must stay below 100, or this divides by zero. With 65 and 18, `three` is
    // 0.18 / 0.35, about 0.51.
    float two = stage.TwoColorsChance * 0.01f, three = stage.ThreeColorsChance * 0.01f / (1 - two);
    Pieces types = TypesForHand(stage.BiggestType);
    std::vector<Pieces> hand(HAND_SIZE);
    for (auto& stack : hand) {
        Shuffle(types, random);
        int left = random.Int(stage.NumberOfPiecesRange.x, stage.NumberOfPiecesRange.y);
        Pieces colors = RandomType(types, two, three, random);
        // Five pieces in three colours: the first takes 1 to 3, say 2; the second 1 or 2 of the
        // remaining 3, say 1; the last takes the 2 left over. So the sizes always add up.
        for (int toCome = int(colors.size()); auto color : colors) {
            // Each leaves a piece for every colour above it, as far as there are enough.
            int count = --toCome == 0 ? left : std::min(left, random.Int(1, std::max(1, left - toCome + 1)));
            stack.insert(stack.end(), count, color);
            left -= count;
        }
    }
    return hand;
}

}  // namespace lumidor::hexagon_sort
