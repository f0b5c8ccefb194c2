// The board, the count, the saved form and the computer's aim.
#include <gtest/gtest.h>

#include "games/party/darts/saved_game.h"
#include "games/party/darts/target.h"
#include "games/party/darts/tests/computer_game.h"

namespace lumidor::darts {
namespace {

Vec2 At(float millimetres, float degreesClockwise = 0)
{
    // Turns millimetres into board radii, 170 mm being the outer edge of the double ring. The
    // minus sign makes the angle clockwise.
    return Vec2{0, millimetres / 170}.Rotated(-degreesClockwise);
}

TEST(DartsBoard, HasTheNumbersAndRingsOfARealOne)
{
    float degrees = 0;
    for (int number : {20, 1, 18, 4, 13, 6, 10, 15, 2, 17, 3, 19, 7, 16, 8, 11, 14, 9, 12, 5}) {
        // A number spans 18 degrees, so 8.9 to either side stays just inside its edges. The
        // distances come in pairs around each ring's border, such as 98.9 for the single and 99.1
        // for the triple.
        for (float aside : {-8.9f, 8.9f})
            for (auto [millimetres, score] : {std::pair{6.3f, 50},
                                              {6.4f, 25},
                                              {15.8f, 25},
                                              {16, number},
                                              {98.9f, number},
                                              {99.1f, 3 * number},
                                              {106.9f, 3 * number},
                                              {107.1f, number},
                                              {161.9f, number},
                                              {162.1f, 2 * number},
                                              {169.9f, 2 * number},
                                              {170.1f, 0}})
                EXPECT_EQ(DartsTarget::GetScore(At(millimetres, degrees + aside)), score) << millimetres;
        degrees += 18;
    }
}

TEST(DartsRound, CountsDownToExactlyZero)
{
    struct Case {
        int rest;
        Vec2 point;
        int after;
        bool counts, wins, isSpecial;
    };
    // The finish needs no double: a single 20 wins from 20. In the fifth case 18 degrees to the
    // left lies the 5, whose triple 15 is more than the 10 left, so the rest stays and the throw
    // doesn't count. A miss counts but takes nothing.
    for (auto c : {Case{100, At(103), 40, true, false, true},
                   {40, At(166), 0, true, true, true},
                   {20, At(50), 0, true, true, false},
                   {25, At(10), 0, true, true, true},
                   {10, At(103, -18), 10, false, false, false},
                   {19, At(50), 19, false, false, false},
                   {10, At(200), 10, true, false, false}}) {
        Round round{.redRest = c.rest};
        auto result = round.Throw(Player::RED, c.point);
        EXPECT_EQ(std::tuple(round.redRest, result.counts, result.wins, result.IsSpecial()),
                  std::tuple(c.after, c.counts, c.wins, c.isSpecial));
        EXPECT_EQ(round.blueRest, 301);
    }
}

TEST(DartsSavedGame, HoldsTheLastThrowerAndBothRestsInTwentyBits)
{
    Base64ReusableWriter writer;
    std::string text = SerializeState({300, 7, Player::BLUE}, writer);
    // Two bits for the thrower, then nine for each rest, enough for 301. Here that is 2 + 1200 +
    // 14336 = 15538.
    EXPECT_EQ(Base64Reader(text).ReadInt(20), 2 | 300 << 2 | 7 << 11);
    Round round = DeserializeState(text);
    EXPECT_EQ(std::tuple(round.redRest, round.blueRest, *round.lastThrower),
              std::tuple(300, 7, Player::BLUE));
    // Each of these can be written but must not be read: a player who isn't in the game, a rest of
    // 0, which would be a finished game, and a rest above 301.
    for (Round damaged : {Round{300, 7, Player::GREEN}, {0, 7, Player::RED}, {300, 302, Player::RED}})
        EXPECT_ANY_THROW(DeserializeState(SerializeState(damaged, writer)));
}

TEST(DartsComputer, AimsAtTheMostThatItMayScore)
{
    ComputerAim aim;
    Random random(1);
    // From 59 the triple 20 would overshoot, so the triple 19 is best. No single dart makes 23,
    // and the double 11 comes closest with 22.
    for (auto [rest, score] : {std::pair{301, 60}, {59, 57}, {50, 50}, {23, 22}, {1, 1}}) {
        EXPECT_EQ(ComputerAim::GetTargetScore(rest), score);
        EXPECT_EQ(DartsTarget::GetScore(aim.GetPoint(rest, false, random)), score);
    }
    EXPECT_NEAR(aim.GetBestY(0, 301, random), 0.6f, 0.01f);
    EXPECT_EQ(aim.GetBestY(-0.8f, 1, random), 0);  // the 1 lies in another column
    for (int i = 0; i < 50; ++i) EXPECT_LE(std::abs(aim.ChooseX(301, true, 5, random)), 0.9f);
}

TEST(DartsComputer, NeedsFewerDartsFromEasyToHard)
{
    ComputerAim aim;
    Random random(1);
    // Darts are summed over 30 games a level, so that luck in a single game doesn't decide the
    // comparison.
    int darts[3] = {};
    for (int level = 0; level < 3; ++level)
        for (int game = 0; game < 30; ++game) darts[level] += DartsToFinish(aim, level, random);
    EXPECT_GT(darts[0], darts[1]);
    EXPECT_GT(darts[1], darts[2]);
    // Five triple 20s make 300 and leave 1, so a game takes at least six darts.
    EXPECT_GE(darts[2], 6 * 30);  // nobody does it with five
}

}  // namespace
}  // namespace lumidor::darts
