#include "games/board/reversi/game.h"

#include "gameframework/tests/host_test.h"

namespace lumidor::reversi {
namespace {

using ReversiGame = HostTest;

TEST_F(ReversiGame, CountsEachPlayersOwnDiscs)
{
    GameCatalog::Add(TheGame());
    host->GetNextStartingPlayer();  // as in every second game, BLUE begins and plays black
    Start("117_REVERSI");
    app->RunFor(2);
    TapOn("Playable");
    app->RunFor(2);
    EXPECT_EQ(host->scores.Get(Player::BLUE), 4);
    EXPECT_EQ(host->scores.Get(Player::RED), 1);
}

}  // namespace
}  // namespace lumidor::reversi
