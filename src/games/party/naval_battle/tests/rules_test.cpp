/*
 * Checks the rules of the board, the choices of the computer player and the fallback of the
 * variants, without a scene. Many tests start from a board that holds one cruiser, with or without
 * the gap rule. The random generators have fixed seeds, so a failure repeats. The last computer
 * test plays whole duels to compare the difficulties.
 */
#include <gtest/gtest.h>

#include <map>

#include "games/party/naval_battle/tests/duel.h"
#include "games/party/naval_battle/variants.h"

namespace lumidor::naval_battle {
namespace {

constexpr ShipKind carrier = fleet[0], cruiser = fleet[2], patrolBoat = fleet[4];

// With the cruiser on (3, 3) to (5, 3).
BattleshipBoard WithCruiser(bool gap = true)
{
    BattleshipBoard board({9, 7}, gap);
    board.PlaceShip(cruiser, {3, 3}, 0);
    return board;
}

TEST(NavalBoard, KeepsShipsInsideAndApart)
{
    struct Case {
        const char* what;
        int size, rotation;
        Vec2i anchor;
        bool withGap, withoutGap;
    };
    // Each ship is tried on both boards and never placed. "Bow to stern" covers (1, 3) and (2, 3)
    // and ends right beside the cruiser, which only the gap rule forbids. "Corner to corner"
    // starts at (6, 4) and meets (5, 3) diagonally, which both boards allow.
    for (auto c : {Case{"to the left edge", 5, 180, {4, 0}, true, true},
                   {"over the left edge", 5, 180, {3, 0}, false, false},
                   {"over the top", 3, 90, {0, 5}, false, false},
                   {"across the cruiser", 3, 270, {4, 4}, false, false},
                   {"alongside", 2, 0, {3, 4}, false, true},
                   {"bow to stern", 2, 0, {1, 3}, false, true},
                   {"corner to corner", 2, 0, {6, 4}, true, true}}) {
        EXPECT_EQ(WithCruiser(true).ValidateShip(VectorSize(c.size, c.rotation), c.anchor), c.withGap)
            << c.what;
        EXPECT_EQ(WithCruiser(false).ValidateShip(VectorSize(c.size, c.rotation), c.anchor), c.withoutGap)
            << c.what;
    }
}

TEST(NavalBoard, DrawsEachRotationAsOftenAndNothingWhereNoneFits)
{
    Random random(1);
    std::map<int, int> counts;
    // Here a lying carrier has 25 anchors and a standing one only 9.
    for (int i = 0; i < 600; ++i)
        ++counts[BattleshipBoard({9, 5}, true).PlaceShipRandom(carrier, random)->Rotation()];
    // A draw among all 68 positions would give about 221 for each lying rotation and 79 for each
    // standing one, both outside 150 ± 35. The rotation therefore has to be drawn evenly, whatever
    // its number of anchors.
    for (int rotation : {0, 90, 180, 270}) EXPECT_NEAR(counts[rotation], 150, 35) << rotation;

    BattleshipBoard small({4, 4}, true);
    EXPECT_FALSE(small.PlaceShipRandom(carrier, random));
    EXPECT_TRUE(small.PlacedShips().empty());
}

TEST(NavalBoard, SinksAShipWithItsLastCell)
{
    auto board = WithCruiser();
    // Turned down from its anchor, the boat covers (0, 1) and (0, 0).
    board.PlaceShip(patrolBoat, {0, 1}, 270);
    EXPECT_FALSE(board.Fire({1, 0}).isHit);
    EXPECT_FALSE(board.Fire({0, 0}).sunk);
    EXPECT_EQ(board.Fire({0, 1}).sunk->ID(), patrolBoat.id);
    EXPECT_FALSE(board.IsFleetSunk());
    // The middle cell goes last, so sinking depends on the number of hits and not on reaching an
    // end.
    for (int x : {3, 5, 4}) EXPECT_EQ(board.Fire({x, 3}).sunk.has_value(), x == 4);
    // Two of the five kinds are on this board, and the fleet counts as sunk once both are down.
    EXPECT_TRUE(board.IsFleetSunk());
}

TEST(NavalComputer, RulesOutWhatTheGapRuleForbids)
{
    auto board = WithCruiser();
    Vec2i alongside{3, 4}, astern{2, 3};
    // One hit leaves both cells open. The second, at (4, 3), shows that the ship lies flat and
    // rules out (3, 4). The third sinks it, and the gap then rules out (2, 3) too.
    for (auto [x, alongsideIsOpen, asternIsOpen] :
         {std::tuple{3, true, true}, {4, false, true}, {5, false, false}}) {
        board.Fire({x, 3});
        EXPECT_EQ(ValidateBotHitPosition(board, alongside), alongsideIsOpen) << x;
        EXPECT_EQ(ValidateBotHitPosition(board, astern), asternIsOpen) << x;
    }
}

TEST(NavalComputer, FollowsItsDirectionAndTurnsBackAfterAMiss)
{
    Random random(1);
    auto board = WithCruiser();
    ComputerPlayer computer(Difficulty::Medium);
    computer.Note(board.Fire({4, 3}));
    // Set by hand so that the path does not hang on a random draw.
    computer.botDirection = {1, 0};
    // (5, 3) hits and (6, 3) misses, which sends the computer back past the first hit to (3, 3).
    // That sinks the cruiser and clears the direction.
    for (int x : {5, 6, 3}) {
        Vec2i cell = computer.ChooseCell(board, 0, random);
        EXPECT_EQ(cell, (Vec2i{x, 3}));
        computer.Note(board.Fire(cell));
    }
    EXPECT_EQ(computer.botDirection, Vec2i{});
}

TEST(NavalComputer, OnEasyHitsOnlyWhenItWantsTo)
{
    Random random(1);
    auto board = WithCruiser();
    board.PlaceShip(carrier, {0, 0}, 0);
    ComputerPlayer computer(Difficulty::Easy);
    // The carrier is hit last but has four cells left against the cruiser's two, so picking the
    // latest hit would not pass.
    for (Vec2i cell : {Vec2i{3, 3}, Vec2i{0, 0}}) computer.Note(board.Fire(cell));
    for (int i = 0; i < 20; ++i) EXPECT_TRUE(board.Cell(computer.ChooseCell(board, 0, random)).isEmpty);
    EXPECT_EQ(computer.ChooseCell(board, 1, random), (Vec2i{4, 3})) << "the ship nearest to sinking";
}

TEST(NavalComputer, HitsMoreOftenFromEasyToHard)
{
    Random random(1);
    // The three shares draw from one generator in turn, so a change in their order changes the
    // fleets each one meets.
    float easy = ShareOfHits(Difficulty::Easy, 100, random),
          medium = ShareOfHits(Difficulty::Medium, 100, random);
    EXPECT_GT(medium, easy + 0.05f);
    EXPECT_GT(ShareOfHits(Difficulty::Hard, 100, random), medium + 0.05f);
}

TEST(NavalVariants, FallBackOnTheDeprecatedIndex)
{
    // A set value wins over the old one, as 3 does over 8. With -1 the old index decides, and with
    // both unset the pace is 1.
    for (auto [value, old, multiplier] :
         {std::tuple{3, 8, 0.6f}, {10, 0, 1.08f}, {-1, 8, 1.08f}, {-1, 0, 0.6f}, {-1, -1, 1.f}})
        EXPECT_EQ(Variants({{old, 0, value, 0}}).AnimationTime(), multiplier) << value << " " << old;
}

}  // namespace
}  // namespace lumidor::naval_battle
