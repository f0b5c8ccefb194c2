// Makes the three opening books. It needs Debian's packages gnuchess-book and polyglot:
//
//     /usr/games/polyglot dump-book -bin /usr/share/games/gnuchess/book.bin -color black -out lines.txt
//     make_chess_levels lines.txt src/games/chess/chess/levels
//
// A line reads "7: 1. e4 c5{42%} 2. Nf3 d6{45%}". The computer plays Black, so only Black's moves are kept.
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "foundation/save/brotli.h"
#include "foundation/text/texts.h"
#include "games/chess/shared/engine/board.h"
#include "games/chess/shared/engine/opening_database.h"

namespace lumidor::chess {
namespace {

// Turns a text of opening lines into one compressed book for each difficulty, cut off after that
// book's number of half-moves. A line is replayed from the starting position, and each written
// move is looked up among the legal ones, so a word that fits none ends the program with an
// exception. Black's moves are filed under the hash of the position in which they are chosen. A
// book therefore fits only the hashing it was made with.
constexpr struct {
    Difficulty difficulty;
    int halfMoves;
} books[] = {{Difficulty::Easy, 8}, {Difficulty::Medium, 12}, {Difficulty::Hard, 16}};

// Short algebraic notation: "e4", "Nbxd7+", "O-O".
bool IsWrittenAs(const Board& board, MoveCode move, std::string text)
{
    std::erase_if(text, [](char letter) { return letter == 'x' || letter == '+' || letter == '#'; });
    if (text == "O-O") return IsKingSideCastle(move);
    if (text == "O-O-O") return IsQueenSideCastle(move);
    if (text.ends_with("=Q")) text.resize(text.size() - 2);

    // The case of the letter matters: "Bc4" is a bishop's move, "bc4" a pawn's from the b-file.
    Kind kind = std::isupper(text[0]) ? Piece::FromLetter(text[0]).GetKind() : Pawn;
    if (kind != Pawn) text.erase(0, 1);
    if (board.squareToPiece[GetFromSquare(move)].GetKind() != kind) return false;
    if (!text.ends_with(ConvertSquareToAlgebraic(GetToSquare(move)))) return false;
    // "Nbxd7+" has shrunk to "bd7" by now, which leaves "b", and this is found in "b8" but not in
    // "f6". An empty origin is found in any square.
    std::string origin = text.substr(0, text.size() - 2);  // its file, its rank, both or neither
    return ConvertSquareToAlgebraic(GetFromSquare(move)).find(origin) != std::string::npos;
}

MoveCode ReadMove(const Board& board, const std::string& text)
{
    for (MoveCode move : board.GenerateLegalMoves())
        if (IsWrittenAs(board, move, text)) return move;
    throw std::runtime_error("No move " + text + " in " + board.ToString());
}

void AddMove(PositionCompact& position, MoveCode move, int percent)
{
    MoveCompact entry{std::uint8_t(GetFromSquare(move)), std::uint8_t(GetToSquare(move)), percent};
    // A move that several lines share is entered once, with the percentage read first. Equal
    // percentages keep the order in which they came.
    if (std::ranges::count(position.moves, entry.uci(), &MoveCompact::uci) == 0)
        position.moves.push_back(entry);
    std::ranges::stable_sort(position.moves, std::greater(), &MoveCompact::pop);
}

void AddLine(OpeningDatabase& book, const std::string& line, int halfMoves)
{
    Board board;
    for (auto& word : Split(line, ' ')) {
        // Skips the line's own number and move numbers such as "1.", which must not use up
        // half-moves.
        if (word.empty() || std::isdigit(word[0])) continue;
        // The count falls only for words that are moves: with 8, eight of them are replayed and
        // the ninth ends the line.
        if (word[0] == '{' || halfMoves-- == 0) return;  // a brace tells that another line goes on from here
        auto parts = Split(word, '{');
        MoveCode move = ReadMove(board, parts[0]);
        // This must come before MakeMove, which changes the hash. White's words carry no
        // percentage, so parts.at(1) is reached for Black alone.
        if (board.sideToMove == Black)
            AddMove(book.AllPositions[board.ZobristHash], move, GetFirstInteger(parts.at(1)));
        board.MakeMove(move);
    }
}

void MakeBooks(const char* linesFile, const std::filesystem::path& folder)
{
    for (auto [difficulty, halfMoves] : books) {
        // Opened anew for each book, since the one before has read the stream to its end.
        std::ifstream lines(linesFile);
        OpeningDatabase book;
        for (std::string line; std::getline(lines, line);)
            if (std::isdigit(line[0])) AddLine(book, line, halfMoves);
        // A file that can't be opened gives no lines and ends here too, before an empty book is
        // written.
        if (book.AllPositions.empty()) throw std::runtime_error("No lines were read");

        auto file = folder / (OpeningDatabase::ResourceName(difficulty) + ".bytes");
        SaveToBrotliFile(file, book.Save());
        std::printf("%s: %zu positions\n", file.c_str(), book.AllPositions.size());
    }
}

}  // namespace
}  // namespace lumidor::chess

int main(int argc, char** argv)
{
    if (argc != 3) {
        std::fputs("Usage: make_chess_levels LINES FOLDER\n", stderr);
        return 2;
    }
    lumidor::chess::MakeBooks(argv[1], argv[2]);
}
