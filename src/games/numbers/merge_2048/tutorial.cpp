/*
 * Builds the tutorial as a script of pages and swipes on a real board view. Lesson adds each step
 * to the builder, and the board changes inside the callbacks, when the script reaches them. Each
 * swipe names its new tile, so the pages look the same every time.
 */
#include "games/numbers/merge_2048/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/numbers/merge_2048/board_view.h"

namespace lumidor::merge_2048 {
namespace {

constexpr Vec2i up{0, 1}, right{1, 0}, left{-1, 0};

// A small board on which each move brings the tile that the lesson wants.
class Lesson : public Component {
public:
    explicit Lesson(TutorialBuilder& tutorial) : tutorial_(&tutorial) {}

    Lesson& Page(const char* headline, const char* text, const char* tiles)
    {
        // The callback keeps the bare pointer, so the text must outlive the script, as a string
        // literal does.
        tutorial_->Page(headline, text).Start([this, tiles] {
            board_ = Board::Of(tiles);
            view_.ApplyGameState(board_);
        });
        tutorial_->Wait(0.4);
        return *this;
    }
    Lesson& Swipe(Vec2i direction, const NewTileInf& newTile)
    {
        constexpr float way = 230;
        // The finger's path is centred on the middle: a swipe to the right goes from 115 left of
        // it to 115 right of it.
        Vec2 middle = TutorialBuilder::boardAt - Vec2{0, 60}, half = Vec2(direction) * (way / 2);
        tutorial_->Press(middle - half)
            .MoveTo(middle + half, 0.25)
            .Call([this, direction, newTile] { Move(direction, newTile); })
            .Lift()
            .Wait(0.5);
        return *this;
    }

private:
    void Move(Vec2i direction, const NewTileInf& newTile)
    {
        // Copied before DoMove changes board_, since the view needs both the old board and the
        // moves.
        Turn turn{.previousBoardState = board_, .newTile = newTile};
        board_.DoMove(direction, &turn.moves);
        // Nothing checks this cell: the lesson must name one that is empty after the slide.
        board_[newTile.cell] = newTile.value;
        view_.AnimateChanges(turn, [] {});
    }

    TutorialBuilder* tutorial_;  // only while the tutorial is being made
    BoardView& view_ = object.With<BoardView>();
    Board board_;
};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& board = area.Add("Board", {.at = TutorialBuilder::boardAt, .scale = TutorialBuilder::boardScale});
    TutorialBuilder tutorial(area);
    auto& lesson = board.With<Lesson>(tutorial);

    // The tiles end up in one column as 2 4 2, so this page shows sliding without a merge.
    lesson
        .Page("Swipe to move the tiles.", "All slide as far as they can.",
              ". . . .  2 . . .  . . 4 .  . 2 . .")
        .Swipe(right, {{0, 3}, 2})
        .Swipe(up, {{1, 0}, 2});
    lesson
        .Page("Two equal tiles become one.", "Swipe to push them together.",
              ". . 2 4  8 . . 8  . . . 2  . . . 4")
        .Swipe(right, {{0, 0}, 2});
    // The new corner 2 makes three 2s in the left column. Swiping up merges the upper two and
    // frees the corner for the next tile.
    lesson
        .Page("Every move brings a new tile.", "It ends when nothing can move.",
              "2 8 4 2  4 16 32 .  2 64 8 4  8 4 16 .")
        .Swipe(right, {{0, 0}, 2})
        .Swipe(up, {{0, 0}, 2});
    // The bottom row goes from 256 128 64 64 to 256 128 128, then 256 256, then 512.
    // numTutorialPages must match the number of pages built here.
    lesson
        .Page("Line up your big tiles.", "Then they merge one after another.",
              ". . . .  . . . .  2 . . .  256 128 64 64")
        .Swipe(left, {{3, 1}, 2})
        .Swipe(left, {{3, 1}, 2})
        .Swipe(left, {{3, 1}, 2});
}

}  // namespace lumidor::merge_2048
