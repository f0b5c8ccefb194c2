#include "games/arcade/pool/computer_player.h"

#include <gtest/gtest.h>

#include "games/arcade/pool/cue.h"

namespace lumidor::pool {
namespace {

constexpr float strengthOfThePerson = 0.8f;

Player WinnerOf(Random& random, Vec2 computer)
{
    auto round = Round::Fresh(random.Value() < 0.5f ? Player::RED : Player::BLUE, random);
    for (int shots = 0; shots < 1000; ++shots) {
        float lead = float(round.Score(Player::RED) - round.Score(Player::BLUE));
        float adapted = std::lerp(computer.x, computer.y, std::clamp(lead / 10 + 0.5f, 0.f, 1.f));
        float strength = round.currentPlayerTurn == Player::RED ? strengthOfThePerson : adapted;
        round.ShootBilliardWhite(ShotVelocity(ChooseShot(round, strength, random)));
        while (!round.table.IsAtRest()) round.Step();
        if (auto end = round.EndShot(); end.winner) return *end.winner;
    }
    ADD_FAILURE() << "a game without an end";
    return Player::BLUE;
}

// One and the same player against each.
int WinsInAHundred(Vec2 computer)
{
    int wins = 0;
    for (unsigned seed = 1; seed <= 100; ++seed) {
        Random random(seed);
        wins += WinnerOf(random, computer) == Player::RED;
    }
    return wins;
}

TEST(PoolComputer, IsHarderToBeatWhenHard)
{
    int easy = WinsInAHundred(strengthWhenEasy), hard = WinsInAHundred(strengthWhenHard);
    EXPECT_GT(easy, 65);
    EXPECT_LT(hard, 40);
}

TEST(PoolComputer, PotsTheBlackBallWhenItIsDue)
{
    Random random(1);
    auto round = Round::Resumed(
        Player::BLUE,
        {{BilliardType::WHITE, {0, 0}}, {BilliardType::BLACK, {5, 9}}, {BilliardType::RED, {-2, 4}}});
    round.ShootBilliardWhite(ShotVelocity(ChooseShot(round, 1, random)));
    while (!round.table.IsAtRest()) round.Step();
    EXPECT_EQ(round.EndShot().winner, Player::BLUE);
}

}  // namespace
}  // namespace lumidor::pool
