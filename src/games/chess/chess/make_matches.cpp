// Lets two strengths of the computer play each other, to tune strengths.h:
//
//     make_chess_matches Hard Medium 20 > games.txt
//
// It prints each game's moves, which bench/check_games.py has an outside engine look at, and ends with the
// score and the longest time that a move took.
#include <algorithm>
#include <cstdio>

#include "foundation/save/resource_loaders.h"
#include "foundation/time/timers.h"
#include "games/chess/chess/strengths.h"
#include "games/chess/chess/variants.h"
#include "games/chess/shared/engine/evaluation.h"
#include "games/chess/shared/engine/zobrist.h"
#include "games/chess/shared/second_engine/second_chess_engine.h"
#include "platform/base/random.h"

namespace lumidor::chess {
namespace {

// Plays a match between two difficulties and reports the score. Play asks the side to move for its
// move, and Computer::Move shows its engine a board on which that side is Black, then translates
// the answer back. Moves and final positions go to stdout, the score to stderr, so redirecting the
// games leaves the result on the terminal. The computers live for the whole match, and their
// longest times cover all its games.
constexpr int longestGame = 300;  // half-moves; then a rook more counts as a win

// The same position with the colours exchanged: the computer plays only Black.
Board Mirrored(const Board& board)
{
    // Colours are exchanged by changing signs, and squares by looking from Black's side. The
    // square table and the bitboards describe the same pieces, so the loop has to fill both.
    BoardState mirror{.sideToMove = -board.sideToMove};
    for (int square : Squares(board.AllPieces())) {
        Piece piece{std::int8_t(-board.squareToPiece[square].Number)};
        mirror.squareToPiece[SeenBy(Black, square)] = piece;
        mirror.PieceToBitboard[piece.Index()] |= Bit(SeenBy(Black, square));
    }
    auto rights = board.castlingAndEnPassant;
    // White's castling rights are the upper two bits, Black's the lower two. 1101 splits into 11
    // and 01 and is put together again as 0111.
    int ofWhite = rights.castlingRights >> 2, ofBlack = rights.castlingRights & 3;
    mirror.castlingAndEnPassant.castlingRights = ofBlack << 2 | ofWhite;
    if (rights.HasEnPassantSquare())
        mirror.castlingAndEnPassant.EnPassantSquare = SeenBy(Black, rights.EnPassantSquare);
    // Comes last, since the hash is computed from the finished position.
    mirror.ZobristHash = ComputeZobristHash(mirror);
    return Board(mirror);
}

struct Computer {
    Difficulty difficulty;
    SecondChessEngine engine{
        nullptr, LoadScriptableAsset<OpeningDatabase>(OpeningDatabase::ResourceName(difficulty)), true};
    std::int64_t longestMs = 0;

    MoveCode Move(const Board& board, Random& random)
    {
        Vec2 strength = difficulty == Difficulty::Easy     ? easyStrength
                        : difficulty == Difficulty::Medium ? mediumStrength
                                                           : hardStrength;
        engine.board = board.sideToMove == Black ? board : Mirrored(board);
        engine.depthOverride = Variants().SearchDepth(difficulty, random);
        Timer timer;
        // The engine is told the distance from its best play, not the strength: 0.88 is passed as
        // 0.12, and 1 as 0.
        MoveCode move = engine.ChooseCPUMove({1 - random.Float(strength.x, strength.y), difficulty,
                                              Variants().UseNewEngine(difficulty, random)},
                                             random);
        longestMs = std::max(longestMs, timer.Ms());
        // Undoes the mirroring for White. Black's board was passed as it is, and the view from
        // White leaves its squares unchanged. The move is encoded on the real board, not on the
        // engine's.
        return board.EncodeMove(SeenBy(-board.sideToMove, GetFromSquare(move)),
                                SeenBy(-board.sideToMove, GetToSquare(move)));
    }
};

// The side that wins, or 0.
int Play(Computer& white, Computer& black, Random& random)
{
    Board board;
    for (int ply = 0; ply < longestGame && board.HaveAnyMoves(); ++ply) {
        MoveCode move = (board.sideToMove == White ? white : black).Move(board, random);
        std::printf("%s ", ConvertMoveToAlgebraicNotation(move).c_str());
        // Making the move as a person's would be made also checks the translation from the
        // mirrored board.
        if (!board.MakeUserMove(move)) throw std::logic_error("An illegal move in " + board.ToString());
    }
    std::printf("; %s\n", board.ToString().c_str());
    // The side to move is the one without moves, so in a checkmate the other side has won;
    // otherwise it is a stalemate.
    if (!board.HaveAnyMoves()) return board.IsCheckmated() ? -board.sideToMove : 0;
    // Whole-number division drops a lead of less than a rook to 0, on either side, and the clamp
    // makes a lead of several rooks count as one win.
    return std::clamp(Evaluation2::MaterialBalance(board, White) / Evaluation2::RookValue, -1, 1);
}

void PlayMatch(Difficulty first, Difficulty second, int games)
{
    Computer one{first}, other{second};
    int results[3] = {};
    for (int game = 0; game < games; ++game) {
        Random random(game);
        // The first computer has White in even games. Its win is then 1, negated to -1; in odd
        // games Black's win is -1 already. Both land in results[0], a draw in results[1].
        ++results[1 + (game % 2 ? Play(other, one, random) : -Play(one, other, random))];
    }
    std::fprintf(stderr, "%d won, %d drawn, %d lost; longest moves %d and %d ms\n", results[0], results[1],
                 results[2], int(one.longestMs), int(other.longestMs));
}

}  // namespace
}  // namespace lumidor::chess

int main(int argc, char** argv)
{
    using namespace lumidor;
    if (argc != 4) {
        std::fputs("Usage: make_chess_matches DIFFICULTY DIFFICULTY GAMES\n", stderr);
        return 2;
    }
    chess::PlayMatch(EnumParse<Difficulty>(argv[1]).value(), EnumParse<Difficulty>(argv[2]).value(),
                     std::atoi(argv[3]));
}
