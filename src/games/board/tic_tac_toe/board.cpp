#include "games/board/tic_tac_toe/board.h"

#include <algorithm>

namespace lumidor::tic_tac_toe {

int Board::CountEmpty() const
{
    return int(std::count(cells.begin(), cells.end(), TipoTris::VUOTO));
}

std::optional<int> Board::ControllaSeVinto(TipoTris mark) const
{
    auto line = std::find_if(allLines.begin(), allLines.end(), [&](const Tripletta& line) {
        return std::all_of(line.begin(), line.end(), [&](int cell) { return (*this)[cell] == mark; });
    });
    if (line == allLines.end()) return {};
    return int(line - allLines.begin());
}

std::optional<int> Board::FindThird(TipoTris mark) const
{
    for (auto& line : allLines) {
        auto empty = std::find_if(line.begin(), line.end(), [&](int cell) { return (*this)[cell] != mark; });
        if (empty == line.end() || (*this)[*empty] != TipoTris::VUOTO) continue;
        auto marks = std::count_if(line.begin(), line.end(), [&](int cell) { return (*this)[cell] == mark; });
        if (marks == 2) return *empty;
    }
    return {};
}

std::string Board::ToString() const
{
    std::string text;
    for (int cell = 0; cell < numCells; ++cell) {
        text += (*this)[cell] == TipoTris::VUOTO ? "." : EnumName((*this)[cell]);
        text += cell % 3 == 2 ? '\n' : ' ';
    }
    text.pop_back();
    return text;
}

Board Board::Of(std::string_view text)
{
    Board board;
    int cell = 0;
    for (char letter : text)
        if (letter != ' ') board[cell++] = EnumParse<TipoTris>({&letter, 1}).value_or(TipoTris::VUOTO);
    return board;
}

int ChooseCell(const Board& board, float botDifficulty, Random& random)
{
    int empty = board.CountEmpty();
    bool isStart = empty >= Board::numCells - 1;
    if (isStart && board[Board::centre] == TipoTris::VUOTO) return Board::centre;
    if (random.Value() < botDifficulty)
        for (auto mark : {TipoTris::O, TipoTris::X})  // prefers winning to blocking
            if (auto cell = board.FindThird(mark)) return *cell;

    int skip = random.Int(0, empty), cell = 0;
    while (board[cell] != TipoTris::VUOTO || skip-- > 0) ++cell;
    return cell;
}

}  // namespace lumidor::tic_tac_toe
