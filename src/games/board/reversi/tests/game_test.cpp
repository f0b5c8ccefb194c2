/*
 * Plays reversi through the host and checks the scores it keeps after a move and at the end of a
 * game.
 */
#include "games/board/reversi/game.h"

#include "games/board/reversi/saved_game.h"
#include "games/board/shared/tests/result_test.h"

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
    // Black's first move adds one disc and turns one over: 2 + 1 + 1 = 4, against 1.
    EXPECT_EQ(host->scores.Get(Player::BLUE), 4);
    EXPECT_EQ(host->scores.Get(Player::RED), 1);
}

using ReversiResult = board::ResultTest;

TEST_F(ReversiResult, CountsWithTheLastDisc)
{
    // Black's move takes the last white disc and ends the game.
    LoadedGameState saved{.game = {Squares::Of("XO"), ReversiPlayer::Black},
                          .botPlayer = ReversiPlayer::White};
    ExpectToCountWithTheLastMove(TheGame(), "reversi_Medium", SerializeState(saved), "Tile_0_2");
}

}  // namespace
}  // namespace lumidor::reversi
