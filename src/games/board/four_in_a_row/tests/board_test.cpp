/*
 * Tests the rules of the board and the saved text. Positions are written as one string of discs
 * for each column, from the left, each from the bottom up and closed by a slash. The board is
 * checked by counting reachable positions, by moves it must refuse and by lines in each direction.
 */
#include <gtest/gtest.h>

#include <map>

#include "games/board/four_in_a_row/saved_game.h"

namespace lumidor::four_in_a_row {
namespace {

TEST(FourInARowBoard, GivesThePublishedCountsOfPositions)
{
    std::map<std::string, Connect4Board> positions{{"", {}}};
    Player player = Player::RED;
    for (std::size_t published : {7, 49, 238, 1120, 4263}) {
        std::map<std::string, Connect4Board> next;
        for (auto [text, board] : positions)
            for (int column = 0; column < Connect4Board::Columns; ++column) {
                // At most five discs are on the board, so no column is full and RemoveTopCoin
                // takes off the disc just dropped.
                board.DropCoin(player, column);
                // Keyed by its text, a position reached in two orders counts once: red 0, blue 1,
                // red 2 equals red 2, blue 1, red 0. That leaves 238 of 343 after three discs.
                next.emplace(board.ToString(), board);
                board.RemoveTopCoin(column);
            }
        positions = std::move(next);
        player = PlayerMethods::Invert(player);
        EXPECT_EQ(positions.size(), published);
    }
}

TEST(FourInARowBoard, RefusesASeventhDiscAndTakesNoneFromAnEmptyColumn)
{
    auto board = Connect4Board::Of("RBRBRB/"), before = board;
    EXPECT_FALSE(board.DropCoin(Player::RED, 0));
    EXPECT_FALSE(board.RemoveTopCoin(1));
    EXPECT_EQ(board, before);
}

TEST(FourInARowBoard, FindsTheWholeLineInEveryDirection)
{
    struct Case {
        const char* columns;
        Player winner;
        std::array<Vec2i, 2> ends;
        int rotation;
    };
    // Ends are column and row, with row 0 at the top and row 5 at the bottom. The last case has
    // five in line, and both outer discs must be reported.
    for (auto [columns, winner, ends, rotation] : {
             Case{"//B/B/B/B/", Player::BLUE, {{{2, 5}, {5, 5}}}, 90},
             Case{"RRRR/", Player::RED, {{{0, 2}, {0, 5}}}, 0},
             Case{"R/BR/BBR/RBBR/", Player::RED, {{{3, 2}, {0, 5}}}, -45},
             Case{"RBBR/BBR/BR/R/", Player::RED, {{{0, 2}, {3, 5}}}, 45},
             Case{"//R/BR/BBR/RBBR/BRRBR/", Player::RED, {{{6, 1}, {2, 5}}}, -45},
         }) {
        auto board = Connect4Board::Of(columns);
        EXPECT_EQ(board.Winner(), winner) << columns;
        EXPECT_EQ(board.ReturnWinnerPins(), ends) << columns;
        EXPECT_EQ(board.WinningRotation(), rotation) << columns;
    }
    // Two reds on top of column 0 and two at the foot of column 1 are neighbours if columns are
    // laid end to end, but they form no line.
    auto aroundTheCorner = Connect4Board::Of("BRBBRR/RRB/");
    EXPECT_FALSE(aroundTheCorner.Winner() || aroundTheCorner.ReturnWinnerPins());
}

TEST(FourInARowSavedGame, ComesBackOrIsRefusedWhole)
{
    Connect4LoadedData game{Connect4Board::Of("RBRBRB//B/RR///R/"), Player::BLUE};
    auto text = SerializeState(game);
    EXPECT_EQ(DeserializeState(text), game);
    // The whole text needs 43 bits: 21 for heights, 20 for ten discs and 2 for the player. Four
    // characters hold 24.
    EXPECT_ANY_THROW(DeserializeState(text.substr(0, 4)));
    EXPECT_ANY_THROW(DeserializeState("H" + std::string(30, 'A')));  // seven discs
}

}  // namespace
}  // namespace lumidor::four_in_a_row
