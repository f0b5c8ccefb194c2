/*
 * Converts the state of one difficulty to and from JSON. The counters are stored by name, the
 * board as one packed text without names, so AllCells64 and ReadBoard must agree on the order and
 * the bit widths of the fields. On reading, the counters come first, because SetAllCells64 judges
 * the board by `moveN` and `gameIsFinished`. A board that fails the test is dropped and the game
 * counts as finished.
 */
#include "games/logic/minesweeper/saved_game.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/save/base64_record.h"
#include "foundation/save/record_json.h"
#include "foundation/save/require.h"

namespace lumidor::minesweeper {
namespace {

// Six bits hold 0 to 63, which limits width and height to 63. Two bits are just enough for the
// four cell types, and four bits for the numbers 0 to 8.
constexpr int coordinateBits = 6, typeBits = 2, numberBits = 4;

Minefield ReadBoard(const std::string& text)
{
    Base64Reader reader(text);
    int width = reader.ReadInt(coordinateBits), height = reader.ReadInt(coordinateBits);
    Minefield board(width, height);
    for (int i = 0; i < width * height; ++i) {
        // Initializers in braces are evaluated from left to right, so the fields are read in the
        // order in which AllCells64 writes them.
        Cell cell{.position = {reader.ReadInt(coordinateBits), reader.ReadInt(coordinateBits)},
                  .type = Cell::Type(reader.ReadInt(typeBits)),
                  .number = reader.ReadInt(numberBits),
                  .revealed = reader.ReadBool(),
                  .flagged = reader.ReadBool(),
                  .exploded = reader.ReadBool()};
        // The cell goes where its stored position says. If two share a position, another square
        // stays Invalid, and IsSound turns the board down.
        board.Set(cell.position, cell);
    }
    return board;
}

std::string SignsOf(const Cell& cell)
{
    // Has no sign for Number, which returns before this is indexed.
    constexpr char contents[] = "?.m";  // by type
    // The first mark that applies wins. A flagged 3 becomes "f3" and a revealed empty square "r.".
    char mark = cell.flagged ? 'f' : cell.exploded ? 'x' : cell.revealed ? 'r' : ' ';
    if (cell.type == Cell::Type::Number) return mark + std::to_string(cell.number);
    return {mark, contents[int(cell.type)]};
}

}  // namespace

// The grid has its size but no playable cells yet, and `gameIsFinished` keeps its default of true
// until StartBoard.
StateForDiff::StateForDiff(const Settings& settings) : boardState(settings.width, settings.height)
{
    currentExtraHintEvery = settings.extraHintEveryInitial;
    numHintsRemaining = settings.startNumHints;
}

// Statistics and remaining hints carry over from board to board. Setting `moveN` to 0 goes with a
// board without mines, a pair that SetAllCells64 insists on.
void StateForDiff::StartBoard(const Settings& settings)
{
    boardState = Minefield::Covered(settings.width, settings.height);
    gameIsFinished = false;
    firstMove = {-1, -1};
    moveN = extraLifesUsed = hintsUsed = 0;
    timeSoFarOnThisPuzzleMs = 0;
}

std::string StateForDiff::AllCells64() const
{
    Base64Writer writer;
    writer.Add(boardState.width, coordinateBits);
    writer.Add(boardState.height, coordinateBits);
    for (auto [cell, x, y] : boardState) {
        writer.Add(x, coordinateBits);
        writer.Add(y, coordinateBits);
        writer.Add(cell.type, typeBits);
        writer.Add(cell.number, numberBits);
        for (bool mark : {cell.revealed, cell.flagged, cell.exploded}) writer.Add(mark);
    }
    return writer.OutputToString();
}

void StateForDiff::SetAllCells64(const std::string& text)
{
    // Cleared first, so that an early return or a failure below leaves no old board behind.
    boardState = {};
    if (!Enforce::GreaterThan(text.size(), 0)) return;
    try {
        auto board = ReadBoard(text);
        // Mines come with the first dig, so a board that has mines but no moves can't be right.
        bool fitsItsMoves = moveN > 0 || board.NumMines() == 0;
        // A finished game skips these tests, since it may show exploded or revealed mines, which
        // IsSound rejects.
        Require(gameIsFinished || (board.IsSound() && fitsItsMoves), "Not a possible board");
        boardState = std::move(board);
    } catch (const std::exception&) {
        Log::Error("Error loading minesweeper progress - value:'" + text + "'");
        gameIsFinished = true;
    }
}

std::string StateForDiff::DumpState() const
{
    if (!Enforce::GreaterThan(boardState.width, 0)) return "BoardState null!?";
    std::string text =
        Format("[gameFinished:{0}, moveN:{1}, firstMove:[{2}, {3}], hintsRemaining:{4}, extraLifesUsed:{5}]",
               gameIsFinished, moveN, firstMove.x, firstMove.y, numHintsRemaining, extraLifesUsed);
    for (auto [cell, x, y] : boardState) text += (x == 0 ? "\n    " : " ") + SignsOf(cell);
    return text;
}

}  // namespace lumidor::minesweeper

namespace lumidor {

using minesweeper::Counters;
using minesweeper::StateForDiff;

Json JsonConv<StateForDiff>::WriteJson(const StateForDiff& state)
{
    Json json = Json::Of<Counters>(state);
    // These two are derived from the counters and are not among the members that ReadJson
    // restores.
    json.Set("PercentSuccess", state.PercentSuccess()).Set("PercentSuccessStr", state.PercentSuccessStr());
    // Without a board the entry is not a text, and ReadJson then leaves the board at size 0.
    return json.Set("AllCells64", state.boardState.width > 0 ? Json(state.AllCells64()) : Json());
}

StateForDiff JsonConv<StateForDiff>::ReadJson(const Json& json)
{
    StateForDiff state;
    if (!ReadEachMember<Counters>(json, state)) state.gameIsFinished = true;
    constexpr int largestCount = 1'000'000'000;  // far from an overflow
    // Done before the board is read, which depends on `moveN`: a stored -5 becomes 0, and a board
    // with mines is then refused unless the game is finished.
    for (int* count : {&state.totalSuccesses, &state.totalFails, &state.numHintsRemaining, &state.moveN})
        *count = std::clamp(*count, 0, largestCount);
    if (auto* cells = json.Find("AllCells64"); cells && cells->IsText()) state.SetAllCells64(cells->AsText());
    return state;
}

}  // namespace lumidor
