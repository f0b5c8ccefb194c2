#include "games/arcade/pool/round.h"

#include <gtest/gtest.h>

#include "foundation/save/base64_record.h"
#include "games/arcade/pool/saved_game.h"

namespace lumidor::pool {
namespace {

using enum BilliardType;
constexpr Player RedSide = Player::RED, BlueSide = Player::BLUE;

struct Shot {
    const char* name;
    Player player;
    int reds, blues;         // on the table before it
    BilliardType hitsFirst;  // NONE: the white ball touches nothing
    std::vector<BilliardType> drops;
};

// The table at the moment in which the white ball is about to touch the first one, and others are about to
// drop.
Round Begun(const Shot& shot)
{
    std::vector<Billiard> billiards;
    std::array<int, 7> left{shot.reds, shot.blues, 0, 0, 1, 1, 0};
    auto put = [&](BilliardType type, Vec2 position, Vec2 velocity = {}) {
        billiards.push_back({type, position, velocity});
        --left[int(type)];
    };
    for (std::size_t i = 0; i < shot.drops.size(); ++i) {
        auto& corner = Table::Pockets()[i < 2 ? i : i + 2];
        Vec2 way = (corner.position - corner.mouth).Normalized();
        put(shot.drops[i], corner.mouth - way * float(i), way * 10);
    }
    if (shot.hitsFirst != NONE) {
        put(WHITE, {0, 0}, {0, 4});
        put(shot.hitsFirst, {0, 2});
    }
    int others = 0;
    for (auto type : {WHITE, BLACK, RED, BLUE})
        for (; left[int(type)] > 0; ++others)
            put(type, {float(others % 8) * 2 - 7, -8 - 2 * float(others / 8)});
    return Round::RetoreGameState(shot.player, billiards);
}

TEST(PoolRound, ShotsScoreAndPassTheTurn)
{
    struct Case {
        Shot shot;
        int red, blue;
        Player next;
    };
    for (auto& [shot, red, blue, next] : {
             Case{{"own ball", RedSide, 7, 7, RED, {RED}}, 1, 0, RedSide},
             Case{{"nothing potted", RedSide, 7, 7, RED, {}}, 0, 0, BlueSide},
             Case{{"nothing touched", BlueSide, 7, 7, NONE, {}}, 0, 0, RedSide},
             Case{{"two own, then one of the other's", RedSide, 7, 7, RED, {RED, RED, BLUE}}, 2, 1, BlueSide},
             Case{{"the other's touched first", RedSide, 7, 7, BLUE, {RED}}, 1, 0, BlueSide},
             Case{{"black touched too early", BlueSide, 7, 3, BLACK, {BLUE}}, 0, 5, RedSide},
             Case{{"white potted too", RedSide, 7, 7, NONE, {RED, WHITE}}, 1, 0, BlueSide},
             Case{{"black touched when it is due", RedSide, 0, 7, BLACK, {}}, 7, 0, BlueSide},
         }) {
        Round round = Begun(shot);
        while (!round.table.IsAtRest()) round.Step();
        auto end = round.PlayerMoveCompleted();
        EXPECT_FALSE(end.winner) << shot.name;
        EXPECT_EQ(round.Score(RedSide), red) << shot.name;
        EXPECT_EQ(round.Score(BlueSide), blue) << shot.name;
        EXPECT_EQ(round.currentPlayerTurn, next) << shot.name;
        EXPECT_EQ(end.keepsTurn, next == shot.player) << shot.name;
        EXPECT_FALSE(round.billiardWhite().isScored) << shot.name;
    }
}

TEST(PoolRound, BlackBallEndsTheGame)
{
    struct Case {
        Shot shot;
        Player winner;
        int red, blue;
        bool cameTooEarly = false;
    };
    for (auto& [shot, winner, red, blue, cameTooEarly] : {
             Case{{"when it is due", RedSide, 0, 2, BLACK, {BLACK}}, RedSide, 8, 5},
             Case{{"too early", RedSide, 1, 7, RED, {BLACK}}, BlueSide, 0, 1, true},
             Case{{"with the white one", RedSide, 0, 7, NONE, {BLACK, WHITE}}, BlueSide, 0, 1},
             Case{{"due, but another touched first", BlueSide, 3, 0, RED, {BLACK}}, BlueSide, 4, 8},
         }) {
        Round round = Begun(shot);
        while (!round.table.IsAtRest()) round.Step();
        EXPECT_EQ(round.BlackCameTooEarly(), cameTooEarly) << shot.name;
        EXPECT_EQ(round.PlayerMoveCompleted().winner, winner) << shot.name;
        EXPECT_EQ(round.Score(RedSide), red) << shot.name;
        EXPECT_EQ(round.Score(BlueSide), blue) << shot.name;
    }
}

TEST(PoolRound, WhiteBallComesBackBesideWhatLiesOnItsPlace)
{
    Random random(1);
    Vec2 place = Round::ConfigureNewGameBilliards(RedSide, random).billiardWhite().position;
    Round round = Begun({"", RedSide, 7, 7, NONE, {WHITE}});
    round.table.billiards[2].position = place;
    while (!round.table.IsAtRest()) round.Step();
    round.PlayerMoveCompleted();
    EXPECT_GE(Distance(round.billiardWhite().position, place), 2 * Table::billardColliderRadius);
    EXPECT_LT(Distance(round.billiardWhite().position, place), 3 * Table::billardColliderRadius);
}

TEST(PoolRound, SavedGamesGoOn)
{
    Round round = Begun({"", BlueSide, 6, 5, NONE, {}});
    auto resumed = DeserializeState(SerializeState(round));
    EXPECT_EQ(resumed.currentPlayerTurn, BlueSide);
    EXPECT_EQ(resumed.Score(RedSide), 1);
    EXPECT_EQ(resumed.Score(BlueSide), 2);
    ASSERT_EQ(resumed.table.billiards.size(), 13u);
    for (std::size_t i = 0; i < 13; ++i)
        EXPECT_EQ(resumed.table.billiards[i].position, round.table.billiards[i].position);
}

TEST(PoolRound, HasBegunOnceABallHasLeftTheRack)
{
    Random random(1);
    Round round = Round::ConfigureNewGameBilliards(RedSide, random);
    EXPECT_FALSE(DeserializeState(SerializeState(round)).HasBegun());
    round.table.billiards[2].position.y += 1;  // while the white one was potted and is back on its place
    EXPECT_TRUE(round.HasBegun());
}

TEST(PoolRound, DamagedGamesAreRefused)
{
    auto saved = [](int player, std::vector<Billiard> billiards) {
        Base64Writer writer;
        writer.Add(player, 2);
        writer.Add(billiards.size(), 5);
        for (auto& billiard : billiards) {
            writer.Add(billiard.type, 3);
            writer.Add(billiard.position);
        }
        return writer.OutputToString();
    };
    Billiard white{WHITE, {0, 0}}, black{BLACK, {2, 0}};
    EXPECT_NO_THROW(DeserializeState(saved(1, {white, black})));
    EXPECT_THROW(DeserializeState(saved(0, {white, black})), std::runtime_error);
    EXPECT_THROW(DeserializeState(saved(3, {white, black})), std::runtime_error);
    EXPECT_THROW(DeserializeState(saved(1, {white})), std::runtime_error);
    EXPECT_THROW(DeserializeState(saved(1, {white, {BLACK, {std::nanf(""), 0}}})), std::runtime_error);
    EXPECT_THROW(DeserializeState(saved(1, {white, black}).substr(0, 20)), std::out_of_range);
}

}  // namespace
}  // namespace lumidor::pool
