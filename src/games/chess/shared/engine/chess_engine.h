// What the two games ask of chess: it holds the position, makes moves, chooses the computer's, and tells the
// view what moved.
//
// The computer thinks on a copy, so the position may be saved or replaced at any time:
//
//     auto thinker = engine.CopyForSearch();
//     MoveCode move = thinker->ChooseCPUMove(...);   // on any thread
//     engine.DoMove(move);                           // on the main thread
#pragma once
#include <memory>
#include <vector>

#include "gameframework/player.h"
#include "games/chess/shared/engine/alpha_beta.h"
#include "games/chess/shared/engine/opening_database.h"

namespace lumidor {
class Random;
}

namespace lumidor::chess {

// RED plays White.
constexpr int SideOf(Player player)
{
    return player == Player::RED ? White : Black;
}
constexpr Player PlayerOf(int side)
{
    return side == White ? Player::RED : Player::BLUE;
}

// The view's side of the engine. It is told only of legal moves, once the board has the position after them.
class ChessControllerI {
public:
    virtual void CapturePiece(int square) = 0;
    virtual void PromotePiece(int square) = 0;
    virtual void MakeMove(int fromSquare, int toSquare) = 0;  // twice for castling: king, then rook

protected:
    ~ChessControllerI() = default;
};

// A square that a piece can reach.
struct Chess2Move {
    int square = 0;
    bool isValid = false;  // otherwise its own king would be in check

    std::string ToString() const;
};

// How the computer is to play its next move.
struct CPUMoveOptions {
    float floatHandicap = 0;  // from 0, the best move, to 1, the worst
    Difficulty difficulty = Difficulty::Hard;
    bool useNewEngine = false;  // SecondChessEngine only
};

class ChessEngine : private EventHandler {
public:
    Board board;
    int depthOverride = -1;  // of SecondChessEngine; -1 is its usual depth

    // The controller and the book may be null.
    ChessEngine(ChessControllerI* controller, std::shared_ptr<const OpeningDatabase> openingMoves,
                bool initAlphaBeta);
    virtual ~ChessEngine() = default;

    Player PlayerToMove() const { return PlayerOf(board.sideToMove); }
    bool IsInCheck() const { return board.IsInCheck(board.sideToMove); }
    // All are invalid for a piece whose side isn't to move. Throws for an empty square.
    std::vector<Chess2Move> GetPossibleMoves(int square) const;
    bool MakeUserMove(int fromSquare, int toSquare);

    // Shares the book and what the search has learned, and reports to no view.
    virtual std::shared_ptr<ChessEngine> CopyForSearch() const;
    // Fetches the memory of the search, which would otherwise slow down the first one. On any thread.
    virtual void WarmUp() const;
    // The computer always plays Black. InvalidMove when it isn't Black's turn, or Black can't move.
    virtual MoveCode ChooseCPUMove(const CPUMoveOptions& options, Random& rand);
    // Plays any legal move in place of one that is refused, so that the game goes on.
    bool DoMove(MoveCode move);
    void MakeCPUMove(const CPUMoveOptions& options, Random& rand);  // both of these, on the calling thread
    void TrackBotStats() const {}  // called when a game closes; neither engine collects any

    std::optional<std::string> GetOpeningMove(Difficulty difficulty, Random& rand) const;
    MoveCode TryToDoMoveFromOpeningBook(Difficulty difficulty, Random& rand) const;  // or InvalidMove

protected:
    ChessEngine(const ChessEngine& other);
    MoveCode SearchWithHandicap(float floatHandicap);

    std::shared_ptr<AlphaBeta2> alphaBeta2_;

private:
    void OnMovePiece(int fromSquare, int toSquare) override;
    void OnCapturedPiece(int square) override;
    void OnPromotion(int square) override;
    EventHandler* Listener() { return controller_ ? this : nullptr; }

    ChessControllerI* controller_ = nullptr;
    std::shared_ptr<const OpeningDatabase> openingMoves_;
};

}  // namespace lumidor::chess
