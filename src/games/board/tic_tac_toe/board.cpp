#include "games/board/tic_tac_toe/board.h"

#include <algorithm>

namespace lumidor::tic_tac_toe {

bool Tripletta::IsVinto(const Board& board, TipoTris mark) const
{
    return std::ranges::all_of(celle, [&](int cell) { return board[cell] == mark; });
}

std::optional<int> Tripletta::PuoVincere(const Board& board, TipoTris mark) const
{
    auto contenuto = [&](int cell) { return board[cell]; };
    auto empty = std::ranges::find(celle, TipoTris::VUOTO, contenuto);
    if (empty == celle.end() || std::ranges::count(celle, mark, contenuto) != 2) return {};
    return *empty;
}

std::optional<int> Tripletta::PuoBloccare(const Board& board, TipoTris mark) const
{
    return PuoVincere(board, mark == TipoTris::X ? TipoTris::O : TipoTris::X);
}

int Board::CountEmpty() const
{
    return int(std::count(cells.begin(), cells.end(), TipoTris::VUOTO));
}

std::optional<int> Board::ControllaSeVinto(TipoTris mark) const
{
    for (int line = 0; line < std::ssize(tripletteDaControllare); ++line)
        if (tripletteDaControllare[line].IsVinto(*this, mark)) return line;
    return {};
}

bool Board::BotCanPlayOnCenterAtTheStart() const
{
    return CountEmpty() >= numCells - 1 && cells[centre] == TipoTris::VUOTO;
}

std::optional<int> Board::ControllaSePuoiVincereCPU() const
{
    for (auto& line : tripletteDaControllare)
        if (auto cell = line.PuoVincere(*this, TipoTris::O)) return cell;
    return {};
}

std::optional<int> Board::ControllaSePuoiBloccare() const
{
    for (auto& line : tripletteDaControllare)
        if (auto cell = line.PuoBloccare(*this, TipoTris::O)) return cell;
    return {};
}

int Board::MettilaDoveVuoi(Random& random) const
{
    if (IsGrigliaPiena()) return -1;
    int skip = random.Int(0, CountEmpty()), cell = 0;
    while (cells[cell] != TipoTris::VUOTO || skip-- > 0) ++cell;
    return cell;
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
    if (board.BotCanPlayOnCenterAtTheStart()) return Board::centre;
    if (random.Value() < botDifficulty) {
        if (auto cell = board.ControllaSePuoiVincereCPU()) return *cell;
        if (auto cell = board.ControllaSePuoiBloccare()) return *cell;
    }
    return board.MettilaDoveVuoi(random);
}

}  // namespace lumidor::tic_tac_toe
