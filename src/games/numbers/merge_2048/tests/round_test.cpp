/*
 * Plays whole rounds with seeded logic and checks what must hold for them: the score fits the
 * tiles, the difficulties differ in the right direction, one move can be undone, and a saved round
 * comes back unless it is lost or damaged. Hand-made boards cover the cases that random play would
 * seldom reach. The fixed seeds make each run repeat the same games.
 */
#include "games/numbers/merge_2048/round.h"

#include <gtest/gtest.h>

#include <map>

#include "foundation/save/json.h"

namespace lumidor::merge_2048 {
namespace {

Z048GameLogic Logic(Difficulty difficulty, int seed)
{
    return {{difficulty, DifficultyAggressiveness::Normal}, SeededRandom(seed)};
}

// Plays the first move that is possible, towards one corner.
std::int64_t PlayToTheEnd(Round& round, Z048GameLogic& logic)
{
    // Each move that works starts the list again from left, so right and up are used only when
    // left and down are blocked. A round that isn't lost has at least one direction that works, so
    // the loop can't hang.
    while (!round.IsLost())
        for (Vec2i direction : {Vec2i{-1, 0}, {0, -1}, {1, 0}, {0, 1}})
            if (!round.Move(direction, logic).moves.empty()) break;
    return round.score;
}

TEST(Merge2048Round, ScoreFollowsFromTheTiles)
{
    auto logic = Logic(Difficulty::Medium, 7);
    auto round = Round::Start(logic, 1);
    // Start has already placed two tiles, and either may be a 4.
    int fours = 0, tiles = 2;
    for (Vec2i cell : allCells) fours += round.board[cell] == 4;
    while (!round.IsLost())
        for (Vec2i direction : Board::allDirections) {
            Turn turn = round.Move(direction, logic);
            if (turn.moves.empty()) continue;
            ++tiles;
            fours += turn.newTile.value == 4;
        }
    // A tile 2^k made of 2s alone has brought (k - 1) * 2^k points, and each 4 that came ready-made 4 less.
    std::int64_t points = 0, sum = 0;
    for (Vec2i cell : allCells) {
        int value = round.board[cell], k = std::countr_zero(unsigned(value));
        points += (k - 1) * value;
        sum += value;
    }
    // For example, an 8 made of a ready-made 4 and two 2s scored 4 + 8 = 12, while the formula
    // says 2 * 8 = 16. Both checks need new tiles to be 2s and 4s only.
    EXPECT_EQ(round.score + 4 * fours, points);
    // Merging keeps the sum, so it is 2 for each tile that came and 2 more for each 4.
    EXPECT_EQ(sum, 2 * tiles + 2 * fours);
}

TEST(Merge2048Round, EasyIsKinderThanHard)
{
    std::map<Difficulty, std::int64_t> points;
    for (auto difficulty : {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard})
        for (int seed = 1; seed <= 25; ++seed) {
            auto logic = Logic(difficulty, seed);
            auto round = Round::Start(logic, 0);
            points[difficulty] += PlayToTheEnd(round, logic);
        }
    // Multiplied before dividing, because 12 / 10 alone is 1 in whole numbers. Totals over 25
    // seeds keep one lucky game from deciding the result.
    EXPECT_GT(points[Difficulty::Easy], points[Difficulty::Medium] * 12 / 10);
    EXPECT_GT(points[Difficulty::Medium], points[Difficulty::Hard] * 12 / 10);
}

TEST(Merge2048Round, TakesTheLastMoveBackOnce)
{
    constexpr Vec2i left{-1, 0};
    auto logic = Logic(Difficulty::Medium, 3);
    Round round{.previousHigh = 8};
    round.board[{0, 0}] = round.board[{3, 0}] = 8;
    Board before = round.board;
    EXPECT_EQ(round.Move(left, logic).newHigh, (Vec2i{0, 0}));
    EXPECT_EQ(round.score, 16);

    // The board is swapped behind the round's back for one where left does nothing. Undo must
    // still return to the board before the merge, not to this one.
    round.board = {};
    round.board[{0, 2}] = 2;
    EXPECT_TRUE(round.Move(left, logic).moves.empty()) << "it lies at the wall already";
    round.Undo();
    EXPECT_EQ(round.board, before);
    EXPECT_EQ(round.score, 0);
    EXPECT_FALSE(round.lastTurn);
}

TEST(Merge2048Round, ComesBackFromItsSavedText)
{
    auto logic = Logic(Difficulty::Easy, 5);
    auto round = Round::Start(logic, 2);
    // Blocked directions simply do nothing. The round must still be running afterwards, since a
    // lost one is saved as finished and wouldn't load.
    for (int i = 0; i < 30; ++i) round.Move(Board::allDirections[i % 4], logic);
    auto loaded = Round::Load(FromJson<StateForDiff>(ToJson(round.Save())));
    ASSERT_TRUE(loaded);
    EXPECT_EQ(loaded->board, round.board);
    EXPECT_EQ(loaded->score, round.score);
    EXPECT_EQ(loaded->previousHigh, round.previousHigh);
    EXPECT_EQ(loaded->numUndosRemaining, 2);
    EXPECT_FALSE(loaded->lastTurn);

    PlayToTheEnd(round, logic);
    EXPECT_FALSE(Round::Load(round.Save())) << "a lost game is over";
}

TEST(Merge2048Round, RefusesDamagedTexts)
{
    auto load = [](std::vector<BlockInf> blocks) {
        // A state is finished by default, and Load would then refuse each case without looking at
        // its blocks.
        return Round::Load({.blocks = std::move(blocks), .gameIsFinished = false});
    };
    EXPECT_TRUE(load({{2, 0, 0}, {131072, 3, 3}}));
    EXPECT_FALSE(load({}));
    EXPECT_FALSE(load({{2, 4, 0}})) << "outside";
    EXPECT_FALSE(load({{2, 0, -1}})) << "outside";
    EXPECT_FALSE(load({{3, 0, 0}})) << "no tile";
    EXPECT_FALSE(load({{0, 0, 0}})) << "no tile";
    EXPECT_FALSE(load({{2, 1, 1}, {4, 1, 1}})) << "two on one cell";
    StateForDiff tooManyPoints{
        .score = 1'000'000'000, .blocks = {{2, 0, 0}, {8, 1, 0}}, .gameIsFinished = false};
    // The 2 can have brought nothing and the 8 at most (3 - 1) * 8 = 16.
    EXPECT_EQ(Round::Load(tooManyPoints).value().score, 16);
}

TEST(Z048GameLogic, SingleLookAheadPutsAnEightWhereItHelpsOrHurtsMost)
{
    Board board = Board::Of("2 4 2 4  4 2 4 2  2 4 2 .  8 . 4 2");
    auto pick = [&](Difficulty difficulty) {
        // Each new tile is an 8, with no purely random placing. The logic is made afresh on each
        // call, so one pick doesn't shift the random numbers of the next.
        return Z048GameLogic({difficulty, 0, 1, 0, 0, 0, false}, SeededRandom(1)).PickNewTile(board);
    };
    EXPECT_EQ(pick(Difficulty::Easy).value, 8);
    EXPECT_EQ(pick(Difficulty::Easy).cell, (Vec2i{1, 0})) << "beside the other 8";
    // No neighbour of this cell is an 8, so the new tile can't merge there.
    EXPECT_EQ(pick(Difficulty::Hard).cell, (Vec2i{3, 1}));
}

TEST(Merge2048Round, ANewHighestTileIsNotCelebratedWhenItsMoveLoses)
{
    Z048GameLogic logic({Difficulty::Medium, DifficultyAggressiveness::Normal}, SeededRandom(1));
    Round round{.board = Board::Of("256 256 64 128  2 4 8 16  4 8 16 32  2 4 8 16"), .previousHigh = 256};
    // The top row becomes 512 64 128 and the new tile takes its last cell. 512 beats 256, but no
    // equal tiles touch, so the round is lost.
    Turn turn = round.Move({-1, 0}, logic);
    EXPECT_TRUE(round.IsLost());
    EXPECT_FALSE(turn.newHigh);
}

}  // namespace
}  // namespace lumidor::merge_2048
