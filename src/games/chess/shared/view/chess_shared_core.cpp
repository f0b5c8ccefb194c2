/*
 * Moves go one way through here: a player's or the computer's choice is given to the engine, which
 * calls back into CapturePiece, PromotePiece and MakeMove to change the picture. The first piece
 * to set off opens the move in BeginMove, and the last to land closes it in EndMove, which tells
 * the game and then plays the touches that came early. The count of travelling pieces and the
 * capture and promotion notes are kept between those calls. Init has to come first, because the
 * engine is made there and the position is read from it.
 */
#include "games/chess/shared/view/chess_shared_core.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/save/resource_loaders.h"
#include "gameframework/controller/level_controller_ext.h"
#include "games/chess/shared/second_engine/second_chess_engine.h"
#include "games/chess/shared/view/sounds.h"
#include "platform/base/jobs.h"
#include "platform/base/report.h"

namespace lumidor::chess {
namespace {

constexpr float moveSeconds = 0.3f, captureDelay = 0.1f;

// Null when it is missing or damaged: the computer then searches from the first move on.
std::shared_ptr<const OpeningDatabase> LoadOpeningBook(Difficulty difficulty)
{
    DisposableTimer timer("loadOpeningDb");
    std::shared_ptr<const OpeningDatabase> book;
    Guarded("Loading the opening book", [&] {
        BitReader reader = LoadFromBrotliFileToBitReader(OpeningDatabase::ResourceName(difficulty));
        book = std::make_shared<OpeningDatabase>(reader);
    });
    return book;
}

}  // namespace

ChessSharedCore& AddChessBoard(SceneObject& parent, const BoardColors& colors)
{
    // Scaling by squarePixels makes one local unit a square. The board starts at -4 * 120 = -480
    // canvas pixels both ways, so its eight squares lie centred on the parent.
    auto& board = parent.Add("Board", {.at = Vec2{-4, -4} * squarePixels, .scale = squarePixels});
    return board.With<ChessSharedCore>(board.With<BoardView>(colors));
}

ChessSharedCore::ChessSharedCore(BoardView& view)
    : view(view), audioTremolo_(object.With<AudioSource>(tremoloSound))
{
    audioTremolo_.SetLoop(true);
    audioTremolo_.SetVolume(0);
}

void ChessSharedCore::Init(ChessGameI& parent, const Options& options)
{
    parent_ = &parent;
    options_ = options;
    if (options.isPvp) {
        allowPreMoves = false;
        Enforce::False(options.initAlphaBeta);
    }
    ChessControllerI* self = this;
    auto book = options.loadOpeningBook ? LoadOpeningBook(options.difficulty) : nullptr;
    if (options.difficulty == Difficulty::ExtraHard)
        chessEngine_ = std::make_unique<SecondChessEngine>(self, book, options.initAlphaBeta);
    else
        chessEngine_ = std::make_unique<ChessEngine>(self, book, options.initAlphaBeta);
}

void ChessSharedCore::OnTeardown()
{
    // Tracking is off by default, so a board that never went through Init does not reach for its
    // missing engine here.
    if (options_.trackBotStats) chessEngine_->TrackBotStats();
}

void ChessSharedCore::Reset()
{
    // The selection goes while its piece is still on its square, since DeselectPiece reads it
    // there. The position itself stays as it is.
    DeselectPiece();
    view.ResetHighlights();
    premoves_.clear();
    record = {};
}

void ChessSharedCore::SetPosition(const BoardState& position)
{
    // Old travel must end before the pieces are replaced, because its callbacks refer to them.
    // Deselecting also needs the old pieces, so SetBoardPieces comes last.
    DropMoveUnderWay();
    DeselectPiece();
    view.ResetHighlights();
    chessEngine_->board.RestoreState(position);
    view.SetBoardPieces(Position());
}

void ChessSharedCore::DropMoveUnderWay()
{
    // A piece still travelling would count movingPieces_ down on landing and end a move that no
    // longer exists.
    GameTween::CancelBelow(object);
    movingPieces_ = 0;
    hasCaptured_ = false;
    promotePieceBeforeNextTurn_ = nullptr;
}

void ChessSharedCore::UpdateInCheckAnimation()
{
    view.ShowCheck(Position());
    // At checkmate the king is in check too, but without a move left the sound fades out.
    FadeTremolo(chessEngine_->IsInCheck() && Position().HaveAnyMoves() ? 0.5f : 0);
}

void ChessSharedCore::FadeTremolo(float volume)
{
    if (!playTremolo) return;
    if (volume > 0 && !audioTremolo_.IsPlaying()) audioTremolo_.Play();
    // A new fade takes the place of a running one. Otherwise an old fade to 0 could stop the sound
    // just after a new check had started it.
    VespinTween::Volume(audioTremolo_, volume, 1).SetReplacesSimilar().SetOnComplete([this, volume] {
        if (volume == 0) audioTremolo_.Stop();
    });
}

void ChessSharedCore::Play(const std::vector<AudioClipWithVolume>& oneOf, const SoundOptions& options) const
{
    if (!isSilent) AudioManager::PlayAny(oneOf, options);
}

// --- making moves ---

bool ChessSharedCore::PlayUserMove(int toSquare)
{
    // Both values are read first: DeselectPiece clears the selection, and after the move the
    // engine names the other side.
    int fromSquare = *selected_;
    Player mover = chessEngine_->PlayerToMove();
    DeselectPiece();
    view.ResetHighlights();
    if (!chessEngine_->MakeUserMove(fromSquare, toSquare)) return false;
    view.HighlightMove(mover, fromSquare, toSquare);
    return true;
}

void ChessSharedCore::WarmUpCPU()
{
    // The job gets its own copy of the engine, so the live board can change while it runs.
    auto warmUp = [thinker = chessEngine_->CopyForSearch()] { thinker->WarmUp(); };
    Jobs::Run(*this, warmUp, [] {});
}

void ChessSharedCore::MakeCPUMove(LevelControllerExt& game, float handicap, bool useNewEngine)
{
    auto search = [thinker = chessEngine_->CopyForSearch(),
                   options = CPUMoveOptions{handicap, options_.difficulty, useNewEngine}](Random& random) {
        Timer timer;
        MoveCode move = thinker->ChooseCPUMove(options, random);
        timer.CheckElapsedTime("makeCPUMove", {.limitForError = 5000, .limitForWarning = 2000});
        return move;
    };
    // A stand-by move that needs no search. It takes the first legal one, so the side to move must
    // have at least one.
    auto anyMove = [this] { return Position().GenerateLegalMoves()[0]; };
    auto play = [this](MoveCode move) {
        // Only here is the live engine touched; the search worked on its copy.
        chessEngine_->DoMove(move);
        Play({suonoSelezionato}, {.volume = 0.5f});
    };
    game.Think(search, anyMove, play, {.atLeast = 0.5f});
}

// --- what the engine reports ---

void ChessSharedCore::CapturePiece(int square)
{
    hasCaptured_ = true;
    // The square is emptied at once, because MakeMove expects its target to be free. The piece
    // itself stays in sight for captureDelay, while the capturing one approaches.
    auto remove = [this, piece = std::exchange(view.GetSquare(square).piece, nullptr)] {
        view.RemovePiece(*piece, true);
        Play({suonoMangiato});
        parent_->OnDoDie(*piece);
    };
    GameTween::DelayedCall(*this, remove, captureDelay);
}

void ChessSharedCore::PromotePiece(int square)
{
    // Only noted here, so that the pawn keeps its shape until EndMove.
    promotePieceBeforeNextTurn_ = view.GetSquare(square).piece;
}

void ChessSharedCore::MakeMove(int fromSquare, int toSquare)
{
    auto &from = view.GetSquare(fromSquare), &to = view.GetSquare(toSquare);
    if (!Enforce::NotNullKelvar(from.piece, "No piece at fromSquare!")) return;
    Enforce::NullKelvar(to.piece, "There's a piece at toSquare!");
    Chess2Piece& piece = *from.piece;
    // A castling rook is part of its king's move.
    if (movingPieces_++ == 0) BeginMove(piece, fromSquare, toSquare);
    to.piece = std::exchange(from.piece, nullptr);

    // Selecting may have left a punch or shake running. It is stopped before the scale is set, or
    // it could change the scale again.
    GameTween::Cancel(piece.object);
    piece.object.SetScale(1);
    piece.SetRaised(true);
    GameTween::Move(piece.object, to.PiecePosition(), moveSeconds)
        .SetLocalCoordinate()
        .SetOnComplete([this, &piece] {
            piece.SetRaised(false);
            // With two pieces under way, the first landing leaves 1 and the second leaves 0, so
            // the turn changes once.
            if (--movingPieces_ == 0) EndMove(piece.player);
        });
}

void ChessSharedCore::BeginMove(const Chess2Piece& piece, int fromSquare, int toSquare)
{
    parent_->setCanTap(false);
    view.HideCheck();
    FadeTremolo(0);
    // Taking the flag also clears it for the next move. A promoting piece still counts as a pawn,
    // since its kind changes only in EndMove.
    bool isProgress = std::exchange(hasCaptured_, false) || piece.tipoPezzo == TipoPezzo::Pedone;
    record.Note(fromSquare, toSquare, isProgress, Position().ZobristHash);
    // The player's own move gets its highlights in PlayUserMove. An opponent's start square is
    // marked here and its target on landing.
    if (!IsOpponent(piece.player)) return;
    DeselectPiece();
    view.Highlight(view.GetFirstHighlightObj(piece.player), fromSquare);
}

void ChessSharedCore::EndMove(Player mover)
{
    if (auto pawn = std::exchange(promotePieceBeforeNextTurn_, nullptr)) {
        Play({suonoPromosso});
        pawn->Promote();
    }
    Play(suonoMosso, {.randomPitch = 0.1f});
    if (IsOpponent(mover))
        view.Highlight(view.GetSecondHighlightObj(mover), ConvertXYToSquare(record.lastMoveTo));
    parent_->ChangeTurn(IsOpponent(mover));
    // This follows ChangeTurn, where the game may allow input again. After the player's own move
    // with input still off, early touches stay queued for the reply; after an opponent's move the
    // queue is emptied in either case.
    if (IsOpponent(mover) || parent_->getCanTap()) ReplayPremoves();
}

}  // namespace lumidor::chess
