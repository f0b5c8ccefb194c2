/*
 * Tests the rules and the saved text. Move generation is checked by counting lines of play,
 * captures and passes on small boards, and saving by a round trip and by damaged or unplayable
 * texts.
 */
#include <gtest/gtest.h>

#include "games/board/reversi/saved_game.h"

namespace lumidor::reversi {
namespace {

using enum ReversiPlayer;

// Each branch plays on its own copy, so siblings start from the same position. A line that ends
// early adds 0, and a pass is not counted as a move.
int CountGames(const GameState& game, int moves)
{
    if (moves == 0) return 1;
    int count = 0;
    for (auto pos : game.LegalMoves()) {
        GameState next = game;
        next.MakeMove(pos);
        count += CountGames(next, moves - 1);
    }
    return count;
}

TEST(ReversiRules, GiveThePublishedMoveCounts)
{
    int moves = 0;
    for (int published : {4, 12, 56, 244, 1396, 8200}) EXPECT_EQ(CountGames({}, ++moves), published);
}

TEST(ReversiRules, TurnOverEveryClosedRunAndNoOpenOne)
{
    GameState game{Squares::Of("X.O..... .OO..... OO.OOX.. ..O..... ........"), Black};
    GameState before = game;
    EXPECT_FALSE(game.MakeMove({1, 1}));
    EXPECT_FALSE(game.MakeMove({7, 7}));
    EXPECT_EQ(game, before);
    // Up-left closes one disc and right closes two; up, left and down run to the edge or an empty
    // square and stay.
    EXPECT_EQ(game.MakeMove({2, 2})->OutflankedDiscs, (std::vector<Position>{{1, 1}, {2, 3}, {2, 4}}));
    EXPECT_EQ(game.Board, Squares::Of("X.O..... .XO..... OOXXXX.. ..O....."));
}

TEST(ReversiRules, PassForASideWithoutAMoveAndEndWhenNeitherHasOne)
{
    GameState game{Squares::Of("XO...... ........ XO......"), Black};
    // White is left with one disc it can't use, so Black moves twice.
    game.MakeMove({0, 2});
    EXPECT_EQ(game.CurrentPlayer, Black);
    game.MakeMove({2, 2});
    EXPECT_TRUE(game.GameOver());
    EXPECT_EQ(game.FindWinner(), Black);

    GameState even{Squares::Of("XO...... ........ OOO....."), Black};
    // This leaves three discs each and no move for either side.
    even.MakeMove({0, 2});
    EXPECT_TRUE(even.GameOver());
    EXPECT_EQ(even.FindWinner(), None);
}

TEST(ReversiSavedGame, ComesBackWithItsSeats)
{
    LoadedGameState state{.startingPlayer = Player::BLUE, .botPlayer = Black};
    state.game.MakeMove({2, 3});
    // The fields take 23 + 64 * 10 + 4 = 667 bits, hence 112 characters of six bits. Dropping one
    // cuts into the computer's colour.
    EXPECT_EQ(SerializeState(state).size(), 112u);
    EXPECT_EQ(DeserializeState(SerializeState(state)), state);
    // Without the computer's colour.
    EXPECT_EQ(DeserializeState(SerializeState(state).substr(0, 111)), LoadedGameState{.game = state.game});

    state.botPlayer = None;
    EXPECT_EQ(DeserializeState(SerializeState(state)), state) << "two people keep their discs";
}

TEST(ReversiSavedGame, RefusesWhatNoGameCouldGoOnFrom)
{
    auto text = SerializeState({});
    EXPECT_ANY_THROW(DeserializeState(text.substr(0, 60)));
    EXPECT_ANY_THROW(DeserializeState(std::string(text).replace(20, 2, "//")));
    // The second character holds bits of the disc counts, which then no longer match the squares.
    EXPECT_ANY_THROW(DeserializeState(std::string(text).replace(1, 1, "B")));
    EXPECT_ANY_THROW(DeserializeState(SerializeState({.game = {Squares::Opening(), None}})));
    EXPECT_ANY_THROW(DeserializeState(SerializeState({.game = {Squares::Of("XX"), Black}})));
}

}  // namespace
}  // namespace lumidor::reversi
