// A chess board that can be played on, for both games: it holds the engine, turns touches into moves,
// animates every move that the engine makes, and tells its game when one has come to rest.
#pragma once
#include "foundation/time/timers.h"
#include "framework/audio_manager.h"
#include "games/chess/shared/engine/move_record.h"
#include "games/chess/shared/view/board_view.h"

namespace lumidor {
class LevelControllerExt;
}

namespace lumidor::chess {

// The game's side of the board.
class ChessGameI {
public:
    virtual bool getCanTap() = 0;
    virtual void setCanTap(bool canTap) = 0;
    virtual Player getPlayer() = 0;  // whose pieces may be moved
    // The player chose a legal move. The game makes it, with PlayUserMove.
    virtual void MoveSelectedPieceTo(int toSquare) = 0;
    // A move has come to rest. Input stays off until the game allows it again.
    virtual void ChangeTurn(bool isOpponentMove) = 0;
    virtual void OnDoDie(Chess2Piece&) {}  // a captured piece has gone
    virtual void OnWrongColorTapped() {}
    virtual void OnRightColorTapped() {}

protected:
    ~ChessGameI() = default;
};

enum class InputType { Release, DragBegin, Drag, Tap };

class ChessSharedCore : public Component, private ChessControllerI {
public:
    struct Options {
        bool loadOpeningBook = false;
        Difficulty difficulty = Difficulty::Easy;
        bool trackBotStats = false;
        bool initAlphaBeta = false;
        bool isPvp = false;
    };

    BoardView& view;
    MoveRecord record;
    bool allowPreMoves = true;  // touches during a move count after it, if the player may move then
    bool playTremolo = false;   // a tremolo sound for as long as a king is in check
    bool isSilent = false;

    explicit ChessSharedCore(BoardView& view);
    void Init(ChessGameI& parent, const Options& options);
    void OnTeardown() override;

    ChessEngine& Engine() const { return *chessEngine_; }
    const Board& Position() const { return chessEngine_->board; }
    void Reset();  // forgets highlights, selection, early touches and the record
    void SetPosition(const BoardState& position);  // rebuilds the pieces, and drops a move under way
    void UpdateInCheckAnimation();

    // Moves the selected piece. False when the engine refuses.
    bool PlayUserMove(int toSquare);
    // The computer is to move: its search gets ready in the background while the player's piece travels.
    void WarmUpCPU();
    // Thinks in the background, and plays the move unless the game's round has ended by then.
    void MakeCPUMove(LevelControllerExt& game, float handicap, bool useNewEngine);

    // The point is in squares of the view.
    void HandleInput(Vec2 point, InputType inputType);
    void DeselectPiece();
    void CancelDrag();
    std::optional<int> SelectedSquare() const { return selected_; }
    bool InDrag() const { return inDrag_; }

private:
    // A touch that came while input was off.
    struct PremoveInf {
        Vec2 point;
        InputType inputType;
        Timer timer;
    };

    void QueuePremove(Vec2 point, InputType inputType);
    void ReplayPremoves();
    void Touch(int square, Vec2 point, bool beginsDrag);
    void DragOver(std::optional<int> square, Vec2 point);
    void MoveOrRefuse(std::optional<int> square);
    void SelectPieceOnSquare(int square);
    const Chess2Move* CandidateAt(std::optional<int> square) const;
    Chess2Piece& SelectedPiece() const { return *view.GetSquare(*selected_).piece; }

    void CapturePiece(int square) override;
    void PromotePiece(int square) override;
    void MakeMove(int fromSquare, int toSquare) override;
    void DropMoveUnderWay();
    void BeginMove(const Chess2Piece& piece, int fromSquare, int toSquare);
    void EndMove(Player mover);
    bool IsOpponent(Player player) const { return !options_.isPvp && player != view.PlayerAtBottom(); }
    void FadeTremolo(float volume);
    void Play(const std::vector<AudioClipWithVolume>& oneOf, const SoundOptions& options = {}) const;

    ChessGameI* parent_ = nullptr;
    Options options_;
    std::unique_ptr<ChessEngine> chessEngine_;
    AudioSource& audioTremolo_;

    std::optional<int> selected_;
    std::vector<Chess2Move> possibleMoves_;  // of the selected piece
    bool inDrag_ = false;
    std::vector<PremoveInf> premoves_;

    // Of the move under way.
    int movingPieces_ = 0;
    bool hasCaptured_ = false;
    Ref<Chess2Piece> promotePieceBeforeNextTurn_;
};

constexpr float squarePixels = 120;  // on the canvas

// The board with its frame, 1000 canvas pixels wide around the parent's centre. It takes no touches yet.
ChessSharedCore& AddChessBoard(SceneObject& parent, const BoardColors& colors);
void TakeTouches(ChessSharedCore& core);

}  // namespace lumidor::chess
