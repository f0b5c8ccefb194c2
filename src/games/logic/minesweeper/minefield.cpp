/*
 * Holds the rules on a grid of cells and translates between that grid and the engine's nodes. For
 * a new board, Generate gets nodes from the engine, ApplyNodes takes over their mines, and
 * GenerateNumbers derives the numbers and types. For a hint it goes the other way:
 * GetNodesFromBoard turns cells into nodes, and the engine's turn comes back as a position. Both
 * ways rely on IndexOf and PositionOf being each other's inverse.
 */
#include "games/logic/minesweeper/minefield.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"
#include "games/logic/minesweeper/engine/engine.h"

namespace lumidor::minesweeper {

std::string Cell::ToString() const
{
    // Indexed by Cell::Type, so the names must stay in the order of that enum.
    constexpr const char* types[] = {"Invalid", "Empty", "Mine", "Number"};
    return Format("type:{0}, pos:({1}, {2}, 0), #:{3}, r:{4}, f:{5}, ex:{6}, pc:{7}", types[int(type)],
                  position.x, position.y, number, revealed, flagged, exploded, previewingChord);
}

// --- making a board ---------------------------------------------------------------------------------

Minefield Minefield::Covered(int width, int height)
{
    Minefield field(width, height);
    for (auto [cell, x, y] : field) field.Set(x, y, {.position = {x, y}, .type = Cell::Type::Empty});
    return field;
}

Minefield Minefield::Of(const std::vector<std::string>& rows)
{
    // The first row sets the width, so there must be at least one row; a shorter row further down
    // makes at() throw.
    auto field = Covered(int(rows.front().size()), int(rows.size()));
    for (auto [cell, x, y] : field) {
        // The text starts at the top while y = 0 is the lowest row: of three rows, y = 0 reads
        // rows[2].
        char sign = rows[field.height - 1 - y].at(x);
        if (sign == '*' || sign == 'F') cell.type = Cell::Type::Mine;
        cell.flagged = sign == 'F' || sign == 'f';
        // A digit only marks the square as revealed. Its value is not used, as GenerateNumbers
        // counts the mines once all are in place.
        cell.revealed = sign >= '0' && sign <= '8';
        field.Set(x, y, cell);
    }
    field.GenerateNumbers();
    return field;
}

void Minefield::Generate(int mineCount, Vec2i firstDig)
{
    DisposableTimer timer("Minesweeper.GenerateSolvableBoard");
    auto generate = [&] {
        return Engine::GenerateSolvableBoard(height, width, mineCount, IndexOf(firstDig), false);
    };
    auto nodes = generate();
    // An empty list means that no board came out. There is one more try before the fallback below.
    if (!Enforce::NotEmpty(nodes)) nodes = generate();
    if (nodes.empty()) {
        // A board that may need a guess is better than one that is won without any mine.
        std::vector<int> mines(mineCount);
        // The matrix is a view of `nodes`, so they need their full number before the board is
        // filled in through it.
        nodes.resize(width * height);
        Engine::FillCustomBoard({nodes, width}, mines, IndexOf(firstDig));
    }
    ApplyNodes(nodes);
}

void Minefield::ApplyNodes(const std::vector<Node>& nodes)
{
    // The node's Index decides which cell it goes to, not its place in the list. Only the type is
    // replaced, so flags set before the first dig stay.
    for (auto& node : nodes)
        Get(PositionOf(node.Index)).type = node.HasMine ? Cell::Type::Mine : Cell::Type::Empty;
    GenerateNumbers();
}

// Cells become Number here but never go back to Empty, so the types must be just Mine or Empty
// beforehand. Changing them during the pass is harmless, because CountMines only looks for mines.
void Minefield::GenerateNumbers()
{
    for (auto [cell, x, y] : *this) {
        cell.number = cell.IsMine() ? 0 : CountMines({x, y});
        if (cell.number > 0) cell.type = Cell::Type::Number;
        Set(x, y, cell);
    }
}

int Minefield::CountMines(Vec2i around) const
{
    int mines = 0;
    for (auto neighbour : AllNeighbours(around)) mines += neighbour.cell.IsMine();
    return mines;
}

// Meant for a game still going: an exploded mine, a revealed mine or a revealed square with a flag
// makes it false. A safe square with two mines around it must be a Number and hold 2.
bool Minefield::IsSound() const
{
    for (auto [cell, x, y] : *this) {
        int number = cell.IsMine() ? 0 : CountMines({x, y});
        bool hasItsType = cell.IsMine() || cell.type == (number > 0 ? Cell::Type::Number : Cell::Type::Empty);
        bool isImpossible = cell.exploded || (cell.revealed && (cell.flagged || cell.IsMine()));
        if (cell.position != Vec2i{x, y} || cell.number != number || !hasItsType || isImpossible)
            return false;
    }
    return true;
}

// --- playing ----------------------------------------------------------------------------------------

int Minefield::NumLeftToClear() const
{
    return int(Where([](auto& cell) { return !cell.IsMine() && !cell.revealed; }).size());
}

std::vector<Vec2i> Minefield::WrongFlags() const
{
    return Where([](auto& cell) { return cell.flagged && !cell.IsMine(); });
}

void Minefield::Open(Vec2i at)
{
    // Without this the square would be both flagged and revealed, which IsSound rejects.
    Get(at).flagged = false;
    Get(at).revealed = true;
}

std::vector<Vec2i> Minefield::OpenAround(const std::vector<Vec2i>& squares)
{
    std::vector<Vec2i> opened;
    for (Vec2i at : squares) {
        // Numbers end the flood: they are opened and returned, but nothing spreads from them in
        // the next round.
        if (Get(at).type != Cell::Type::Empty) continue;
        for (auto [cell, x, y] : AllNeighbours(at)) {
            // Skipping revealed squares keeps a square from being returned twice. A safe square
            // under a flag is opened as well and loses the flag, unlike in the engine's chain
            // reaction.
            if (cell.revealed || !cell.IsSafe()) continue;
            Open({x, y});
            opened.push_back({x, y});
        }
    }
    return opened;
}

int Minefield::FinishFloods()
{
    int rings = 0;
    // Starts from every revealed square, then goes on from just those opened last. Each ring opens
    // new squares, so it must end. In a row of five without mines, with the first one revealed, it
    // takes 4 rings.
    for (auto ring = Where(&Cell::revealed); !(ring = OpenAround(ring)).empty();) ++rings;
    return rings;
}

bool Minefield::CanChord(Vec2i at) const
{
    int flags = 0;
    for (auto neighbour : AllNeighbours(at)) flags += neighbour.cell.flagged;
    // Without the test for 0, a square with neither mines nor flags around it would pass, as 0
    // equals 0.
    return GetCell(at).number != 0 && flags == GetCell(at).number;
}

std::vector<Vec2i> Minefield::SquaresToChord(Vec2i at) const
{
    std::vector<Vec2i> squares;
    if (!CanChord(at)) return squares;
    // Flagged squares are left out, but mines are not: if a flag is wrong, the list contains the
    // mine that was missed.
    for (auto [cell, x, y] : AllNeighbours(at))
        if (cell.CanBeDug()) squares.push_back({x, y});
    return squares;
}

// --- hints ------------------------------------------------------------------------------------------

std::optional<Hint> Minefield::FindHint(Vec2i firstDig, Random& random) const
{
    // Wrong flags are dealt with first, one at random per hint; the solver is asked only when
    // there are none.
    if (auto wrongFlags = WrongFlags(); !wrongFlags.empty())
        return Hint{GetRandomElement(wrongFlags, random), NodeOperation::RemoveFlag};
    if (auto turn = CalculateHint(firstDig)) return Hint{PositionOf(turn->NodeIndex), turn->Operation};
    return {};
}

std::optional<Turn> Minefield::CalculateHint(Vec2i firstDig) const
{
    PrefixedLogWithTimer log("CalculateHint");
    auto nodes = GetNodesFromBoard();
    auto turn = Engine::NextMoveForBoard(height, width, NumMines(), nodes);
    // The second attempt needs the square of the first dig to be open. A position outside the
    // board, such as the (-1, -1) of a new game, gives a default cell, which is not revealed.
    if (turn || !GetCell(firstDig).revealed) return turn;
    return Engine::NextMoveFromFirstTurn(height, width, NumMines(), nodes, IndexOf(firstDig));
}

std::vector<Node> Minefield::GetNodesFromBoard() const
{
    std::vector<Node> nodes;
    for (auto [cell, x, y] : *this) {
        auto state = cell.revealed  ? NodeState::Revealed
                     : cell.flagged ? NodeState::Flagged
                                    : NodeState::Hidden;
        nodes.push_back({IndexOf({x, y}), cell.IsMine(), std::uint8_t(cell.number), state});
    }
    return nodes;
}

}  // namespace lumidor::minesweeper
