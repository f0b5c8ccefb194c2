/*
 * Tests the rules, the save format and the dealing of hands without any views. Boards and stacks
 * are written as digits, one per piece from the bottom up. Most rounds begin with one placed stack
 * and are then run by `NextStep` or `Settle`. A long random game counts every piece and also
 * resumes from a save after each step.
 */
#include "games/sorting/hexagon_sort/round.h"

#include <gtest/gtest.h>

#include "collections/list_extensions.h"
#include "foundation/random_pick.h"
#include "games/sorting/hexagon_sort/saved_game.h"

namespace lumidor::hexagon_sort {
namespace {

using namespace HexagonSortLoader;

Pieces PiecesOf(std::string_view digits)
{
    return CreateGrid({digits}).Get(0, 0).Stack;
}

// Nothing has been settled yet: the cell is still queued. The "7" stays in hand because a save
// with an empty hand is refused when read.
Round AfterDrop(const Grid& grid, std::string_view pieces, Vec2i cell)
{
    Round round{.grid = grid, .hand = {PiecesOf(pieces), PiecesOf("7"), {}}};
    round.PlaceHand(0, cell);
    return round;
}

// Counts the board alone, without the hand.
int CountPieces(const Round& round)
{
    int count = 0;
    for (Vec2i cell : round.GetFilledStacks()) count += int(round.grid.Get(cell).Stack.size());
    return count;
}

TEST(HexagonRound, RunsGatherAndCompleteOnesLeave)
{
    struct Case {
        std::string_view before, dropped, after;  // one row; the stack is dropped on its second cell
        int score;
    };
    // In the case that scores 20, the two runs of 0s make ten on the second cell and leave. That
    // uncovers five 1s there, which gather the five on the first cell and leave as well.
    for (auto [before, dropped, after, score] : {
             Case{"100 . 00", "0", "1 00000 .", 0},            // one colour takes from both
             {"100 . 00", "20", "1 2 00000", 0},               // a mixed one hands on to the pure neighbour
             {"100 . 300", "20", "1 200000 3", 0},             // or keeps all where there is none
             {"0000 . 0000", "0", ". 000000000 .", 0},         // nine stay
             {"0000 . 0000", "00", ". . .", 10},               // ten leave
             {"000000000 . 000000000", "00000", ". . .", 23},  // and so does all beyond
             {"1111100000 . .", "1111100000", ". . .", 20},    // what is uncovered moves on
             {"00000 . #10", "00000", ". . .", 10},            // a lock opens at its score
             {"00000 . #11", "00000", ". . #11", 10},
         }) {
        Round round = AfterDrop(CreateGrid({before}), dropped, {1, 0});
        round.Settle();
        EXPECT_EQ(round.grid, CreateGrid({after})) << before << "\n" << round.ToString();
        EXPECT_EQ(round.score, score) << before;
    }
}

// The middle stack takes two 0s from the mixed neighbour first, so three go on to the pure one:
// its own and the two gathered.
TEST(HexagonRound, MixedNeighboursGiveBeforeThePureOneTakes)
{
    Round round = AfterDrop(CreateGrid({"00 . 100"}), "20", {1, 0});
    EXPECT_EQ(round.NextStep()->transfers, (std::vector<Transfer>{{{2, 0}, {1, 0}, 2}, {{1, 0}, {0, 0}, 3}}));
}

TEST(HexagonRound, WhatAGrabCompletesScoresNothing)
{
    Round round{.grid = CreateGrid({"00000 . #5 00000"}), .hand = {PiecesOf("1"), {}, {}}};
    round.Grab({3, 0}, {1, 0});
    // Taken while the grab is active, so the save holds the end of the chain. That is why it
    // equals the round after `Settle`, not the one before.
    Round resumed = DeserializeState(SerializeState(round));
    round.Settle();
    // Ten pieces left, but the lock at 5 stays shut because they gave no points.
    EXPECT_EQ(round.grid, CreateGrid({". . #5 ."}));
    EXPECT_EQ(round.score, 0);
    EXPECT_EQ(resumed, round);
}

TEST(HexagonRound, NeighboursAreOneUnitAwayAndMutual)
{
    for (Vec2i cell : AllCoords(CreateGridEasy())) {
        for (Vec2i other : Neighbours(cell)) {
            EXPECT_NEAR(Distance(CoordToPosition(cell), CoordToPosition(other)), 1, 0.01);
            EXPECT_TRUE(Contains(Neighbours(other), cell));
        }
    }
}

// Random games with all powers, saved after every step.
TEST(HexagonRound, NoPieceIsEverLostAndEverySaveEndsTheSame)
{
    Random random(5);
    for (auto difficulty : {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard}) {
        Round round{.grid = CreateGridFor(difficulty), .hand = {}};
        int dropped = 0, removed = 0, unscored = 0;
        for (int turn = 1; turn <= 150; ++turn) {
            // With stacks still in hand this is a refresh, which doesn't raise the hand count.
            if (round.IsHandEmpty() || turn % 17 == 0)
                round.FillHand(difficulty, !round.IsHandEmpty(), random);
            // A full board is hammered so that there is a free cell for the move below.
            if (!round.HasMovements() || turn % 13 == 0) {
                Vec2i cell = GetRandomElement(round.GetFilledStacks(), random);
                unscored += int(round.grid.Get(cell).Stack.size());
                round.Hammer(cell);
            }
            // Listed after the hammer, which may just have freed a cell.
            std::vector<Vec2i> free = AllCoords(round.grid);
            std::erase_if(free, [&](Vec2i cell) { return !round.grid.Get(cell).IsFree(); });
            if (turn % 7 == 0) {
                round.Grab(GetRandomElement(round.GetFilledStacks(), random), GetRandomElement(free, random));
            } else {
                int slot = IndexOf(round.hand, [](auto& pieces) { return !pieces.empty(); });
                dropped += int(round.hand[slot].size());
                round.PlaceHand(slot, GetRandomElement(free, random));
                // Refilled before the chain runs, since the saves taken during it need a hand with
                // pieces.
                if (round.IsHandEmpty()) round.FillHand(difficulty, false, random);
            }
            std::vector<Round> resumed;
            while (auto step = round.NextStep()) {
                // A completed run has at least ten pieces, so no points means that a grab set it
                // off.
                for (auto& removal : step->removals) (removal.points ? removed : unscored) += removal.count;
                resumed.push_back(DeserializeState(SerializeState(round)));
            }
            // Every save from the middle of the chain must lead to the same end as the round that
            // went on without a break.
            for (auto& other : resumed) {
                other.Settle();
                ASSERT_EQ(other.ToString(), round.ToString());
            }
            // Each piece ever dropped is either on the board, removed for points, or gone without
            // any by hammer or grab.
            ASSERT_EQ(dropped, CountPieces(round) + removed + unscored);
        }
        // One point for each piece that left outside a grab.
        EXPECT_EQ(round.score, removed);
        EXPECT_GT(removed, 0);
    }
}

TEST(HexagonRound, DamagedSavesAreRefused)
{
    Round round = AfterDrop(CreateGridHard(), "012", {2, 5});
    std::string text = SerializeState(round);
    // Nothing needs settling here, so even the queued cell comes back unchanged.
    EXPECT_EQ(DeserializeState(text), round);
    EXPECT_ANY_THROW(DeserializeState(text.substr(0, text.size() - 2)));
    EXPECT_ANY_THROW(DeserializeState(std::string(text.size(), 'A')));
    // Well-formed but outside this grid, so `ReadCoord` has to refuse it.
    round.stacksToCheck = {{5, 0}};
    EXPECT_ANY_THROW(DeserializeState(SerializeState(round)));
}

TEST(HexagonHand, StagesBeginAfterTheirCounter)
{
    // A stage that names 10 begins with hand 11, and one that names 25 with hand 26. The first
    // also serves hands before its own number. Addresses are compared, so the result must refer to
    // the array itself.
    const HexagonSortHandSettings stages[] = {{5}, {10}, {25}};
    for (auto [handCount, stage] : {std::pair{1, 0}, {10, 0}, {11, 1}, {25, 1}, {26, 2}})
        EXPECT_EQ(&GetHandSettings(stages, handCount), &stages[stage]) << handCount;
}

TEST(HexagonHand, ChancesOf40And30GiveHalfTheStacksThreeColours)
{
    Random random(1);
    std::array<int, 4> counts{};
    for (int i = 0; i < 2000; ++i) {
        for (auto& pieces : DealHand({0, 4, {3, 7}, 40, 30}, random)) {
            // The upper end of the range is excluded: {3, 7} gives 3 to 6 pieces.
            ASSERT_TRUE(pieces.size() >= 3 && pieces.size() < 7);
            // The set keeps one of each colour, so its size is the number of colours. `at` throws
            // if there are more than three.
            ++counts.at(std::set(pieces.begin(), pieces.end()).size());
        }
    }
    // 2000 deals of three stacks make the 6000.
    EXPECT_NEAR(counts[1] / 6000.0, 0.3, 0.02);
    EXPECT_NEAR(counts[2] / 6000.0, 0.2, 0.02);
    EXPECT_NEAR(counts[3] / 6000.0, 0.5, 0.02);
}

}  // namespace
}  // namespace lumidor::hexagon_sort
