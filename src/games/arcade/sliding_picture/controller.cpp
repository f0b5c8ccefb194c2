/*
 * Runs one game over a Board, which holds the position, and a view, which draws it. OnStart picks
 * a size and a picture, then starts the shuffle as a routine. A press changes the Board first, the
 * view glides after it, and the check for a win waits for the glide. Shuffling and Gliding block
 * presses in between.
 */
#include "games/arcade/sliding_picture/controller.h"

#include "foundation/text/format.h"
#include "gameframework/widgets/caption_text.h"
#include "platform/input/touch.h"
#include "platform/scene/time.h"

namespace lumidor::sliding_picture {
namespace {

constexpr std::array pictures{"lake", "space", "reef", "meadow", "harbour"};
constexpr const char *Slide = "slide", *InvalidMove = "error", *winSFX = "whole";
constexpr double shuffleTime = 2;  // seconds

// With fewer, corners of a large board stay in order.
constexpr int ShuffleSlides(int side)
{
    // Sides 3, 4 and 5 give 216, 512 and 1000 slides.
    return 8 * side * side * side;
}

}  // namespace

void SlidingPuzzleGameController::OnStart()
{
    LevelControllerExt::OnStart();
    ShowBannerAd();
    InstantiateGame();
    ShowMoves();
    Shuffle();
}

void SlidingPuzzleGameController::InstantiateGame()
{
    board_ = Board(SelectByDifficulty(3, 4, 5));
    imageReference->picture =
        Format("sliding_picture/{0}", pictures[Random::Current().Int(0, int(pictures.size()))]);
    boardView->AddImageToButton(imageReference->picture, board_.Side());
}

Routine SlidingPuzzleGameController::ShufflePieces()
{
    Block(Shuffling);
    SlidingPuzzleShuffle shuffle;
    int slides = ShuffleSlides(board_.Side()), slide = 0;
    double start = Time::Now();
    // The clock sets how many slides are due, not the number of frames: 0.5 s into the 2 s, 54 of
    // 216 are. If the last one happens to solve the board, the loop goes on until a further slide
    // breaks it up.
    while (slide < slides || board_.IsSolved()) {
        co_await NextFrame();
        int due = int(slides * (Time::Now() - start) / shuffleTime);
        for (; slide < due; ++slide) shuffle.ShuffleOnce(board_, Random::Current());
        boardView->Show(board_);
    }
    co_await Seconds(0.3);
    Unblock(Shuffling);
}

void SlidingPuzzleGameController::Press(int piece)
{
    if (!canTap() || Input::Touches().size() > 1) return;
    // A slide that succeeds has changed the board already, before anything moves on screen.
    // Pushing several pieces with one press counts as one move.
    if (!board_.Slide(piece)) {
        boardView->ShakeSceneObject(piece);
        return PlayAudio(InvalidMove, {.playOnEmptyChannel = false});
    }
    Block(Gliding);
    boardView->MoveToPosition(board_);
    PlayAudio(Slide, {.playOnEmptyChannel = false});
    AddPunto();
    DoAfterDelay(SlidingPuzzleLayoutOrganizer::glideTime, [this] { PositionCheck(); });
}

// The moves are the score, but the host is not asked to show it: its display takes more for better.
void SlidingPuzzleGameController::AddPunto()
{
    scores().Increase(Player::RED, 1);
    ShowMoves();
}

void SlidingPuzzleGameController::ShowMoves()
{
    SetCaption(CaptionText::Plain(std::to_string(GetScore())), "Moves");
}

void SlidingPuzzleGameController::PositionCheck()
{
    doneSomething_ = true;
    // A win leaves Gliding blocked, so the finished board takes no more presses.
    if (board_.IsSolved()) return EndGame();
    Unblock(Gliding);
}

void SlidingPuzzleGameController::EndGame()
{
    boardView->FadeInImage();
    boardView->ThrowConfetti();
    PlayAudio(winSFX, {.playOnEmptyChannel = false}, 0.25f);
    GameFinishedSingle(GameFinishedState::SINGLE_WIN, 1.5f);
}

std::string SlidingPuzzleGameController::DescribeState()
{
    std::string text = Format("moves {0}, picture {1}\npieces", GetScore(), imageReference->picture);
    // Pieces count from 1 and the gap is 0, so a solved board of side 3 ends in "7 8 0".
    for (int piece : board_.Pieces()) text += Format(" {0}", piece == board_.GhostPiece() ? 0 : piece + 1);
    return text;
}

}  // namespace lumidor::sliding_picture
