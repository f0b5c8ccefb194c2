/*
 * Drives a round directly, without any view, on a solved grid in which only a few named squares
 * are open. With so few holes each expected count can be worked out by hand. The tests cover what
 * an entry does to board, lives and notes, what undo restores, what the keypad offers and how a
 * puzzle is dealt. The last group sends rounds through the saved text and back, including texts
 * that are damaged.
 */
#include "games/logic/sudoku/round.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "games/logic/sudoku/puzzle_list.h"
#include "games/logic/sudoku/saved_game.h"
#include "games/logic/sudoku/tests/puzzles.h"
#include "platform/base/random.h"

namespace lumidor::sudoku {
namespace {

using testing::ElementsAre;
using testing::SizeIs;
using Entry = Round::Entry;

// y counts from the bottom, so 8 is the top row. The first three share a box; the middle shares no
// row, column or box with them.
constexpr Vec2i topLeft{0, 8}, belowIt{0, 7}, besideIt{1, 8}, middle{4, 4};  // 5, 6, 3 and 5

Digits Set(std::initializer_list<int> digits)
{
    Digits set;
    for (int digit : digits) set.set(digit);
    return set;
}

TEST(SudokuRound, EveryWrongDigitCostsALifeAndOnlyHolesTakeDigits)
{
    Round round = RoundWithHoles({topLeft, belowIt});
    EXPECT_EQ(round.SetValue(5), Entry::Nothing) << "nothing is selected";
    round.Select(middle);
    EXPECT_EQ(round.SetValue(1), Entry::Nothing) << "a given";
    // Refused entries must not be remembered, or an undo would seem to do nothing.
    EXPECT_TRUE(round.moves.empty());

    round.Select(topLeft);
    EXPECT_EQ(round.SetValue(6), Entry::Wrong);
    EXPECT_EQ(round.SetValue(6), Entry::Wrong) << "the same once more";
    // No life is left, yet the game is lost only below 0, so the right digit is still taken.
    EXPECT_EQ(round.lives, 0);
    EXPECT_TRUE(round.board[topLeft].IsWrong());
    EXPECT_EQ(round.SetValue(5), Entry::Right);
    EXPECT_EQ(round.SetValue(6), Entry::Nothing) << "a solved square stays";
    // Empty squares count as incorrect too; the one left is the other hole.
    EXPECT_EQ(round.board.GetIncorrectCellCount(), 1);
    round.Select(belowIt);
    EXPECT_EQ(round.SetValue(6), Entry::Right);
    EXPECT_TRUE(round.board.IsFinished());
}

TEST(SudokuRound, NotesAndDigitsTakeEachOthersPlace)
{
    Round round = RoundWithHoles({topLeft, belowIt, besideIt, middle});
    // Notes mode is switched on after the selection and each time anew, because selecting another
    // square leaves it.
    auto note = [&](Vec2i at, int digit) {
        round.Select(at);
        round.isInNotesMode = true;
        EXPECT_EQ(round.SetValue(digit), Entry::Note);
    };
    round.Select(topLeft);
    round.SetValue(3);
    note(topLeft, 5);
    // No value, a note for 5, the correct digit 5, and not a given.
    EXPECT_EQ(round.board[topLeft], (Square{{0, Set({5})}, 5, false})) << "the wrong 3 has gone";
    note(topLeft, 6);
    // The same note a second time takes it away, so only the 6 remains.
    note(topLeft, 5);
    EXPECT_EQ(round.board[topLeft].notes, Set({6}));
    note(belowIt, 6);
    note(besideIt, 6);
    note(middle, 6);

    round.Select(belowIt);
    EXPECT_FALSE(round.isInNotesMode) << "another square was selected";
    // 6 is the right digit here, and placing it strikes the 6 from the notes of the squares that
    // share a house with it.
    round.SetValue(6);
    EXPECT_EQ(round.board[topLeft].notes, Set({})) << "same column";
    EXPECT_EQ(round.board[besideIt].notes, Set({})) << "same box";
    EXPECT_EQ(round.board[middle].notes, Set({6})) << "elsewhere";
}

TEST(SudokuRound, UndoBringsBackTheBoardButNoLife)
{
    Round round = RoundWithHoles({topLeft, belowIt});
    round.Select(topLeft);
    round.isInNotesMode = true;
    round.SetValue(5);
    round.SetValue(6);
    // Two moves are remembered at this point, one for each note. Every change below is undone
    // again, so the count returns to two each time.
    Board withNotes = round.board;
    round.Erase();
    EXPECT_EQ(round.board[topLeft].notes, Set({}));
    EXPECT_FALSE(round.CanErase());
    round.Undo();
    EXPECT_EQ(round.board, withNotes);

    round.isInNotesMode = false;
    // A wrong digit, since 5 belongs here. It replaces the notes, which the undo has to bring
    // back, while the life stays lost.
    round.SetValue(1);
    round.Undo();
    EXPECT_EQ(round.board, withNotes);
    EXPECT_EQ(round.lives, Round::livesAtStart - 1);

    round.isInNotesMode = true;
    round.Reveal();
    EXPECT_TRUE(round.board[topLeft].HasCorrectValue());
    EXPECT_FALSE(round.isInNotesMode);
    round.Undo();
    EXPECT_EQ(round.board, withNotes);
    // Two undos take back the two notes. The third finds no moves left and must change nothing.
    round.Undo();
    round.Undo();
    round.Undo();
    EXPECT_EQ(round.board, RoundWithHoles({topLeft, belowIt}).board);
}

TEST(SudokuRound, KeypadOffersWhatCanStillBePlaced)
{
    Round round = RoundWithHoles({topLeft, belowIt, middle});
    EXPECT_EQ(round.GetOfferedDigits(true), Set({}));
    round.Select(topLeft);
    // Two 5s and one 6 are missing from the board. Outside notes mode only that count matters, so
    // the 6 is offered although the row already has one.
    EXPECT_EQ(round.GetOfferedDigits(true), Set({5, 6})) << "all others stand nine times";
    round.isInNotesMode = true;
    EXPECT_EQ(round.GetOfferedDigits(true), Set({5})) << "its row has a 6";
    EXPECT_EQ(round.GetOfferedDigits(false), allDigits);

    round.Select(belowIt);
    // The square needs a 6, so this 5 is wrong, but it lies in the column and the box of the top
    // left square and rules out the 5 there.
    round.SetValue(5);
    round.Select(topLeft);
    round.isInNotesMode = true;
    EXPECT_EQ(round.GetOfferedDigits(true), Set({})) << "a wrong 5 counts as well";
    round.Select({8, 8});
    EXPECT_EQ(round.GetOfferedDigits(false), Set({})) << "a given";
}

TEST(SudokuBoard, TellsWhichHousesADigitCompletes)
{
    Board board = RoundWithHoles({topLeft, middle}).board;
    // Row 9, column 8 more and box 4 more make 21.
    EXPECT_THAT(board.GetCompleted({8, 0}), SizeIs(21)) << "row, column and box, without repeats";
    // Only row and box are complete: 9 and 6 more make 15.
    EXPECT_THAT(board.GetCompleted({0, 0}), SizeIs(15)) << "its column has a hole";
    EXPECT_THAT(board.GetCompleted(topLeft), SizeIs(0));
}

TEST(SudokuRound, DealsMoreGivensForEasierGames)
{
    SudokuPuzzle puzzle{SudokuList::GridToBits(solved), {}};
    // With the middle as the only given, 3 to 5 extra squares must show 4 to 6 digits in all.
    Grid givens;
    givens[middle] = 5;
    SudokuList::BinarizeGivens(puzzle, givens);
    Random random(1);
    std::set<int> counts;
    // Fifty deals are plenty for each of the three counts to turn up, and the fixed seed makes the
    // outcome the same in every run.
    for (int i = 0; i < 50; ++i) {
        Round round = Round::Deal(puzzle, {3, 5}, random);
        EXPECT_TRUE(round.board[middle].isGiven);
        counts.insert(81 - round.board.GetIncorrectCellCount());
    }
    EXPECT_THAT(counts, ElementsAre(4, 5, 6));
    EXPECT_TRUE(Round::Deal(puzzle, {90, 99}, random).board.IsFinished()) << "there are only 80 holes";
}

// --- saved games ------------------------------------------------------------------------------------

TEST(SudokuSavedGame, GoesOnWhereItWasLeft)
{
    // The round is made to hold one of each kind: a wrong digit that has cost a life, an open
    // square, a square with two notes, and three earlier boards.
    Round round = RoundWithHoles({topLeft, belowIt, middle});
    round.Select(belowIt);
    round.SetValue(9);
    round.Select(topLeft);
    round.isInNotesMode = true;
    round.SetValue(5);
    round.SetValue(9);

    std::string text = SerializeState(round);
    Round read = DeserializeState(text);
    EXPECT_EQ(read.board, round.board);
    EXPECT_EQ(read.moves, round.moves);
    EXPECT_EQ(read.selected, topLeft);
    EXPECT_EQ(read.lives, 1);
    EXPECT_TRUE(read.isInNotesMode);
    // Writing the read round again also catches fields that the comparisons above leave out.
    EXPECT_EQ(SerializeState(read), text);
}

TEST(SudokuSavedGame, KeepsTheNewestMovesOfALongGame)
{
    Round round = RoundWithHoles({topLeft});
    round.Select(topLeft);
    round.isInNotesMode = true;
    // Each call sets or clears one note and so remembers one board. Of the 1,030 the 7 oldest do
    // not fit into the text.
    for (int i = 0; i < 1030; ++i) round.SetValue(1 + i % 9);
    Round read = DeserializeState(SerializeState(round));
    EXPECT_EQ(read.board, round.board);
    EXPECT_THAT(read.moves, SizeIs(1023));
    EXPECT_EQ(read.moves.back(), round.moves.back());
}

TEST(SudokuSavedGame, DamagedTextsAreRefused)
{
    std::string text = SerializeState(RoundWithHoles({topLeft}));
    EXPECT_ANY_THROW(DeserializeState(""));
    EXPECT_ANY_THROW(DeserializeState(text.substr(0, text.size() - 2)));
    // In base64 a slash is six set bits, so the 3 bits of the lives read 7 where at most 2 is
    // allowed.
    EXPECT_ANY_THROW(DeserializeState("////" + text.substr(4)));
    // Whatever else may happen to it: a readable game comes out, or none.
    for (std::size_t i = 0; i < text.size(); ++i) {
        std::string damaged = text;
        // The replacement always differs from the character it replaces, so each pass really
        // damages the text.
        damaged[i] = damaged[i] == 'B' ? 'x' : 'B';
        try {
            for (auto& square : DeserializeState(damaged).board) {
                // Four bits can hold up to 15, so only the checks while reading keep the digits
                // within 9.
                ASSERT_LE(square.value, 9);
                ASSERT_LE(square.correctValue, 9);
            }
        } catch (const std::exception&) {
        }
    }
}

}  // namespace
}  // namespace lumidor::sudoku
