/*
 * Checks the rules, the computer's choices and the saved text on bare boards, without a scene.
 * Positions are given as stacks, where a positive count is RED's, a negative one BLUE's, and `bar`
 * puts the pieces in the middle. Some tests compare single positions with known figures or listed
 * plays, while others use seeded random throws or a whole game, so a failure can be repeated.
 */
#include <gmock/gmock.h>

#include "foundation/text/format.h"
#include "games/race/backgammon/saved_game.h"
#include "games/race/backgammon/tests/match.h"

namespace lumidor::backgammon {
namespace {

using Stacks = std::vector<BackgammonBoard::Stack>;
constexpr int bar = noPilon;

BackgammonBoard Rolled(const Stacks& stacks, DicesState dice, Player side = Player::RED)
{
    auto board = BackgammonBoard::Of(stacks);
    board.dice = dice;
    board.currentPlayer = side;
    return board;
}

// Of the 36 rolls.
template<class Condition>
int CountRolls(const Stacks& stacks, Condition holdsForAPlay)
{
    int count = 0;
    // Runs through the ordered pairs: roll 7 gives 7 / 6 + 1 = 2 and 7 % 6 + 1 = 2, a double two.
    // A roll counts once, however many of its plays meet the condition.
    for (int roll = 0; roll < 36; ++roll)
        count += std::ranges::any_of(Rolled(stacks, {roll / 6 + 1, roll % 6 + 1}).AllPlays(), holdsForAPlay);
    return count;
}

// From the opening to the trays.
int PipsAtStart(Player player)
{
    auto board = BackgammonBoard::Opening();
    int pips = 0;
    // RED moves up and BLUE down, so a RED piece on index 0 and a BLUE one on index 23 both have
    // 24 pips to go.
    for (int pilon = 0; pilon < numberOfPilons; ++pilon)
        if (board.Pilons[pilon].Holds(player))
            pips += board.Pilons[pilon].NumberOfPieces() *
                    (player == Player::RED ? numberOfPilons - pilon : pilon + 1);
    return pips;
}

TEST(Backgammon, HasThePublishedShotsEntriesAndPips)
{
    constexpr int shots[] = {11, 12, 14, 15, 15, 17, 6, 6, 5, 3, 2, 3, 0, 0, 1, 1, 0, 1, 0, 1, 0, 0, 0, 1};
    for (int distance = 1; distance <= 24; ++distance) {
        // The piece enters from the bar, so a distance of 1 lands on index 0. Entry `distance - 1`
        // of the table is the number of rolls that hit there.
        auto hits = [&](auto& play) { return play.pilonDestiny() == distance - 1; };
        EXPECT_EQ(CountRolls({{bar, 1}, {distance - 1, -1}}, hits), shots[distance - 1]) << distance;
    }
    Stacks stacks{{bar, 1}};
    // Closes one more entry point per pass. A roll fails only when both dice name closed points:
    // with two closed, 2 * 2 = 4 rolls fail and 32 enter.
    for (int closed = 1; closed <= 6; ++closed) {
        stacks.push_back({closed - 1, -2});
        EXPECT_EQ(CountRolls(stacks, [](auto&) { return true; }), 36 - closed * closed);
    }
    EXPECT_EQ(PipsAtStart(Player::RED), 167);
    EXPECT_EQ(PipsAtStart(Player::BLUE), 167);
}

TEST(Backgammon, AllRollsAreEquallyLikely)
{
    constexpr int expected = 500;
    Random random(1);
    std::array<int, 36> counts{};
    for (int i = 0; i < 36 * expected; ++i) {
        auto roll = DicesState::Rolled(random);
        // A throw of 1 and 1 counts at 0, one of 6 and 6 at 35; `at` throws if a die leaves its
        // range.
        ++counts.at((roll.dice1Value - 1) * 6 + roll.dice2Value - 1);
    }
    double chiSquared = 0;
    // A roll seen 530 times instead of 500 adds 30 * 30 / 500 = 1.8.
    for (int count : counts) chiSquared += double(count - expected) * (count - expected) / expected;
    EXPECT_LT(chiSquared, 66.6);  // fair dice pass 999 times in 1,000
}

TEST(Backgammon, ListsThePlaysOfAPiece)
{
    struct Case {
        Stacks stacks;  // the piece is that of the first
        DicesState dice;
        const char* plays;  // the dice index, then the landings
    };
    // Without a double, index 3 plays both dice; with one, the index is the number of uses. In
    // bearing off, a piece on 21 needs a 3. A 5 will do too, unless a piece stands farther back,
    // as on 19, and with one on 17 the side isn't home yet, so nothing is listed.
    for (auto& [stacks, dice, expected] : {
             Case{{{0, 1}}, {3, 5}, "1: 3 | 2: 5 | 3: 3 8 | "},
             Case{{{0, 1}, {5, -1}}, {3, 5}, "1: 3 | 2: 5 | 3: 5 8 | "},  // by way of the hit
             Case{{{0, 1}, {3, -2}}, {3, 5}, "2: 5 | 3: 5 8 | "},
             Case{{{0, 1}}, {3, 5, {true}}, "2: 5 | "},
             Case{{{0, 1}}, {2, 2, {true, true}}, "1: 2 | 2: 2 4 | "},
             Case{{{0, 1}, {4, -2}}, {2, 2}, "1: 2 | "},
             Case{{{bar, 2}}, {2, 4}, "1: 1 | 2: 3 | "},
             Case{{{bar, 2}}, {3, 3}, "1: 2 | "},
             Case{{{21, 1}}, {5, 2}, "2: 23 | 1: | "},
             Case{{{21, 1}, {19, 1}}, {5, 3}, "2: | "},
             Case{{{21, 1}, {17, 1}}, {5, 3}, ""},
             Case{{{18, 1}, {20, 1}}, {4, 4}, "1: 22 | "},
             Case{{{20, 1}, {18, 1}}, {4, 4}, "1: | "},
             Case{{{bar, -1}, {2, -3}}, {1, 2}, "1: 23 | 2: 22 | 3: 23 21 | "},
             Case{{{1, -1}, {0, -1}}, {6, 1}, "2: 0 | 1: | "},
         }) {
        std::string listed;
        for (auto& play : Rolled(stacks, dice, stacks[0].count > 0 ? Player::RED : Player::BLUE)
                              .LoadPlaysForPilon(stacks[0].pilon)) {
            listed += Format("{0}:", play.diceIndex);
            // Step 0 is the origin, so the landings begin at 1. A play that bears off straight
            // away shows none, as in "1: |".
            for (int step = 1; step <= play.NumSteps(); ++step)
                listed += Format(" {0}", play.pilonSteps[step]);
            listed += " | ";
        }
        EXPECT_EQ(listed, expected);
    }
}

TEST(Backgammon, ComputerScoresPlaysAndBreaksTiesFromTheBack)
{
    Random random(1);
    auto score = [&](BackgammonCPU cpu, const Stacks& stacks) {
        // The second die is marked as used, which leaves the 2: the piece on 10 goes to 8, where
        // it hits, joins its own or stands alone.
        auto board = Rolled(stacks, {2, 1, {false, true}}, Player::BLUE);
        return cpu.GetPlayScore(
            cpu.LoadPlayDataForCPU(board, board.LoadPlaysForPilon(stacks[0].pilon).back()), random);
    };
    BackgammonCPU considering{Difficulty::Hard, 2}, plain{Difficulty::Easy, 0};
    EXPECT_EQ(score(considering, {{10, -3}, {8, 1}}), 6);
    EXPECT_EQ(score(considering, {{10, -3}, {8, -2}}), 4);
    EXPECT_EQ(score(considering, {{10, -2}}), 1);
    EXPECT_EQ(score(plain, {{10, -3}, {8, 1}}), 0);
    // From index 1 the 2 is exactly what bearing off needs; from index 0 it is one more than
    // needed.
    EXPECT_EQ(score(plain, {{1, -1}}), 4);
    EXPECT_EQ(score(plain, {{0, -1}}), 3);

    // BLUE moves down, so the piece on 12 is the one farther back, and it takes both dice.
    auto chosen = plain.SelectPlayForCPU(Rolled({{7, -1}, {12, -1}}, {1, 2}, Player::BLUE), random);
    EXPECT_THAT(chosen->pilonSteps, testing::ElementsAre(12, 11, 9));
}

TEST(Backgammon, EveryPositionOfAGameIsSavedWithPlaysThatCanBeUndone)
{
    Random random(5);
    int hits = 0;
    PlayAgainstChance({Difficulty::Hard, 1}, random, [&](const BackgammonBoard& board, const Plays& made) {
        ASSERT_TRUE(board.IsValidState());
        std::string text = SerializeState({true, board, made});
        auto read = DeserializeState(text);
        // Compares texts, so whatever the format holds must survive the round trip. A failed
        // ASSERT only leaves this callback; the game goes on.
        ASSERT_EQ(SerializeState(read), text);

        auto undone = board;
        undone.Undo(made.back());
        read.board.Undo(read.undoPlaysMade.back());
        EXPECT_EQ(read.board.Pilons, undone.Pilons);
        Player other = PlayerMethods::Invert(board.currentPlayer);
        // Undoing has to take just the hit pieces off the opponent's bar, not those hit earlier.
        EXPECT_EQ(board.boardCenter.NumberOfPieces(other) - read.board.boardCenter.NumberOfPieces(other),
                  std::ssize(made.back().piecesRemoved));
        hits += int(made.back().piecesRemoved.size());
    });
    // Without a hit in the game, the comparison of the bars would prove nothing.
    EXPECT_GT(hits, 0);
}

TEST(Backgammon, RefusesADamagedPositionAndDropsDamagedPlays)
{
    LoadedBackgammonState state{true, BackgammonBoard::Opening()};
    state.board.dice = {3, 1};
    // The play is listed but not applied, so its piece still stands on the origin and `HasLeft`
    // turns it down.
    state.undoPlaysMade = {state.board.AllPlays().front()};  // never carried out
    EXPECT_TRUE(DeserializeState(SerializeState(state)).undoPlaysMade.empty());

    // Now the same piece is on its point and on the bar at once.
    state.board.boardCenter.AddPiece(state.board.Pilons[0].PieceOnTop());
    EXPECT_ANY_THROW(DeserializeState(SerializeState(state)));
    // BLUE has no piece left here, as in a finished game.
    EXPECT_ANY_THROW(DeserializeState(SerializeState({true, BackgammonBoard::Of({{3, 1}})})));
}

}  // namespace

}  // namespace lumidor::backgammon
