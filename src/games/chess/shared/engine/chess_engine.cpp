/*
 * Connects a game to the board and the computer player. The computer's move comes from the opening
 * book if chance and the position allow, otherwise from the search, and DoMove then plays it on
 * the real board. Board changes report through Listener, which forwards them to the controller if
 * there is one. Choosing leaves the board as it is, so it can run on a copy while the original
 * stays in use.
 */
#include "games/chess/shared/engine/chess_engine.h"

#include <cmath>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "platform/base/random.h"

namespace lumidor::chess {
namespace {

// Passing this limit is only logged; it doesn't stop the search.
constexpr int slowSearchMs = 5000;

// The chance of playing from the book when it knows the position. At Easy a draw of 0.5 uses the
// book and 0.7 goes to the search.
const std::map<Difficulty, float> useOpeningMoveProbs = {{Difficulty::Easy, 0.6f},
                                                         {Difficulty::Medium, 0.7f},
                                                         {Difficulty::Hard, 0.8f},
                                                         {Difficulty::ExtraHard, 0.85f}};

}  // namespace

std::string Chess2Move::ToString() const
{
    return Format("sq:{0}, isValid:{1}", ConvertSquareToAlgebraic(square), isValid);
}

ChessEngine::ChessEngine(ChessControllerI* controller, std::shared_ptr<const OpeningDatabase> openingMoves,
                         bool initAlphaBeta)
    : alphaBeta2_(initAlphaBeta ? std::make_shared<AlphaBeta2>() : nullptr),
      controller_(controller),
      openingMoves_(std::move(openingMoves))
{}

// The controller is left out, so it stays null and moves on the copy reach no view. The search
// object is shared, not duplicated.
ChessEngine::ChessEngine(const ChessEngine& other)
    : board(other.board),
      depthOverride(other.depthOverride),
      alphaBeta2_(other.alphaBeta2_),
      openingMoves_(other.openingMoves_)
{}

std::shared_ptr<ChessEngine> ChessEngine::CopyForSearch() const
{
    // std::make_shared can't reach the protected copy constructor, hence the plain new.
    return std::shared_ptr<ChessEngine>(new ChessEngine(*this));
}

void ChessEngine::WarmUp() const
{
    if (alphaBeta2_) alphaBeta2_->WarmUp();
}

std::vector<Chess2Move> ChessEngine::GetPossibleMoves(int square) const
{
    std::vector<Chess2Move> moves;
    Bitboard own = board.GetBoardForSide(board.sideToMove);
    // Targets that would leave the king in check stay in the list, marked invalid. IsLegalMove
    // tries each on a copy, so the board doesn't change.
    for (int target : Squares(board.GetValidMovesForPiece(board.squareToPiece[square], square, own)))
        moves.push_back({target, board.IsLegalMove(board.EncodeMove(square, target))});
    return moves;
}

bool ChessEngine::MakeUserMove(int fromSquare, int toSquare)
{
    return board.MakeUserMove(board.EncodeMove(fromSquare, toSquare), Listener());
}

std::optional<std::string> ChessEngine::GetOpeningMove(Difficulty difficulty, Random& rand) const
{
    if (!openingMoves_) {
        Log::Warning("No opening database available so won't be using for picking moves");
        return {};
    }
    auto* position = openingMoves_->Find(board.ZobristHash);
    // The first draw decides whether to use the book at all, the second which of its moves to
    // take. A difficulty without an entry in the table makes at() throw.
    if (!position || rand.Value() > useOpeningMoveProbs.at(difficulty)) return {};
    auto move = position->Pick(rand.Value());
    return move ? std::optional(move->uci()) : std::nullopt;
}

MoveCode ChessEngine::TryToDoMoveFromOpeningBook(Difficulty difficulty, Random& rand) const
{
    auto text = GetOpeningMove(difficulty, rand);
    if (!text) return InvalidMove;
    // The lenient reading also accepts castling as e8h8 and turns it into e8g8.
    MoveCode move = board.GetMoveLenient(*text);
    return board.IsLegalMove(move) ? move : InvalidMove;  // another position may have the same hash
}

MoveCode ChessEngine::ChooseCPUMove(const CPUMoveOptions& options, Random& rand)
{
    if (board.sideToMove != Black) {
        Log::Error("#ENG_CALC - Not the CPUs move!");
        return InvalidMove;
    }
    // InvalidMove counts as false here and leads on to the search. The handicap has no influence
    // on a book move.
    if (MoveCode move = TryToDoMoveFromOpeningBook(options.difficulty, rand)) return move;
    return SearchWithHandicap(options.floatHandicap);
}

MoveCode ChessEngine::SearchWithHandicap(float floatHandicap)
{
    if (!alphaBeta2_) throw std::logic_error("This engine was made without a search");
    // Scales the handicap from 0 to 1 onto whole numbers from 0 to 255; 0.5 gives 127.5, which
    // rounds to 128 in the default rounding mode.
    SearchResult result = alphaBeta2_->IDASParallel(board, int(std::nearbyint(floatHandicap * 255)));
    if (result.elapsedMs > slowSearchMs)
        Log::Error(
            Format("#ENG_CALC - ChessEngine bot took more than {0} seconds!", result.elapsedMs / 1000));
    return result.move;
}

bool ChessEngine::DoMove(MoveCode move)
{
    if (board.MakeUserMove(move, Listener())) return true;
    Log::Error(Format("#ENG_CALC - CPU wanted to perform an invalid move {0}! Playing another one.",
                      ConvertMoveToAlgebraicNotation(move)));
    // The list keeps captures first, so the substitute is a capture whenever a legal one exists.
    // The result is false even though a move was played, and without legal moves the board stays
    // as it was.
    if (MoveCodes legal = board.GenerateLegalMoves(); legal.Count() > 0) board.MakeMove(legal[0], Listener());
    return false;
}

void ChessEngine::MakeCPUMove(const CPUMoveOptions& options, Random& rand)
{
    if (MoveCode move = ChooseCPUMove(options, rand)) DoMove(move);
}

void ChessEngine::OnMovePiece(int fromSquare, int toSquare)
{
    // The controller needs no null check in these three handlers, because Listener passes this
    // object on only when there is one.
    controller_->MakeMove(fromSquare, toSquare);
}

void ChessEngine::OnCapturedPiece(int square)
{
    controller_->CapturePiece(square);
}

void ChessEngine::OnPromotion(int square)
{
    controller_->PromotePiece(square);
}

}  // namespace lumidor::chess
