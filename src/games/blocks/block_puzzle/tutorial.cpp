/*
 * Plays three short scenes on a small board, with a finger that seems to drag the pieces.
 * BuildTutorial writes the script, whose calls drive the Demonstration; this uses the game's own
 * Board, so lines clear by the real rules. Start lays out a page, then Drag, ShowPreview and Drop
 * follow in this order, as Drop applies the placement that the preview found. Drop destroys the
 * piece, so Deal must bring another before the next drag.
 */
#include "games/blocks/block_puzzle/tutorial.h"

#include "framework/tween/tween.h"
#include "gameframework/tutorial/tutorial_builder.h"
#include "gameframework/widgets/popup_words.h"
#include "games/blocks/block_puzzle/board_view.h"
#include "games/blocks/block_puzzle/piece.h"
#include "games/blocks/block_puzzle/pieces.h"
#include "platform/base/palette.h"
#include "platform/draw/shape.h"

namespace lumidor::block_puzzle {
namespace {

constexpr float scale = 0.54f;
constexpr Vec2 smallBoardAt{0, 200}, pieceAt{0, -696};  // in the area; from the board, in its own measure
constexpr double dragSeconds = 0.8;

// A board and a piece below it that moves by itself.
class Demonstration : public Component {
public:
    void Start(const std::string& board, const char* piece)
    {
        // Removes the board and whatever else the page before has left.
        object.DeleteAllChildren();
        board_ = Board::Of(board);
        view_ = object.Add("Board").With<BoardView>();
        view_->Show(board_);
        object.Add("Holder", {.at = pieceAt, .size = {312, 312}}).With<Shape>(Palette::well, 44.f);
        Deal(piece);
    }
    void Deal(const char* piece)
    {
        piece_ = object.Add("Piece", {.at = pieceAt}).With<Piece>(0, PieceOf(piece));
    }
    void Drag(Vec2i slot)
    {
        // The piece reaches full size halfway, after 0.4 of the 0.8 seconds.
        GameTween::Scale(piece_, 1, float(dragSeconds) / 2);
        // The pivot is subtracted so that the pivot cell, not the piece's origin, ends on the
        // slot.
        GameTween::Move(piece_, BoardView::PlaceOf(slot) - piece_->Pivot(), float(dragSeconds))
            .SetLocalCoordinate()
            .SetCurve(Ease::InOutCubic);
    }
    void ShowPreview(Vec2i slot)
    {
        // The result is taken without a test, so each slot in the script must fit its piece.
        placement_ = *board_.CheckPiece(slot, piece_->positions);
        view_->Show(board_, placement_);
        piece_->Highlight(slot, placement_.cleared);
    }
    void Drop()
    {
        piece_->object.Destroy();
        board_.Apply(placement_);
        view_->ScoreAnimation(board_, placement_, [] {});
    }

    void ShowStreak()
    {
        auto& message = object.Add("Streak").With<PopupWords>();
        message.Text().SetFormatted("{0}x Streak", 2);
        message.Flash(view_->object.Position(), Palette::azure, 1.4f);
    }

private:
    Board board_;
    Placement placement_;
    Ref<BoardView> view_;
    Ref<Piece> piece_;
};

// The finger stays below the piece that it drags.
void DragAndDrop(TutorialBuilder& tutorial, Demonstration& demonstration, Vec2i slot)
{
    constexpr Vec2 belowPiece{0, -130};
    // The board is drawn at 0.54, so lengths in its own measure are scaled for the area: the
    // finger stops 70.2 below the slot, and it starts 375.84 below the board's centre, at the
    // holder.
    Vec2 to = smallBoardAt + (BoardView::PlaceOf(slot) + belowPiece) * scale;
    tutorial.Wait(0.3)
        .Press(smallBoardAt + pieceAt * scale)
        .Call([&demonstration, slot] { demonstration.Drag(slot); })
        .MoveTo(to, dragSeconds)
        .Call([&demonstration, slot] { demonstration.ShowPreview(slot); })
        .Wait(0.4)
        .Call([&demonstration] { demonstration.Drop(); })
        .Lift();
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& demonstration = area.Add("Game", {.at = smallBoardAt, .scale = scale}).With<Demonstration>();
    auto start = [&demonstration](const char* board, const char* piece) {
        // The pointers are kept until the script gets here, so they must outlive BuildTutorial, as
        // string literals do.
        return [&demonstration, board, piece] { demonstration.Start(board, piece); };
    };
    TutorialBuilder tutorial(area);

    tutorial.Page("Drag the pieces onto the board.", "You can't turn them.")
        .Start(start("......... ......... ......... ......... ......... ......... "
                     "xx....... xx....... xxx......",
                     "x/xx"));
    DragAndDrop(tutorial, demonstration, {4, 4});

    tutorial.Page("Full lines disappear.", "Rows, columns and 3 x 3 boxes. Grey stones count as full.")
        .Start(start("......... ......... ......... ......... ......... ...x..... "
                     "x..xx..x. xxxx.xxxx xx#...xxx",
                     ".x./xxx"));
    // The upper cell closes the gap in the second row from below and the other three fill the
    // lowest row, so two rows clear at once, one of them with a grey stone.
    DragAndDrop(tutorial, demonstration, {4, 1});

    tutorial
        .Page("Clear with every piece!",
              "A streak multiplies your points. When no piece fits, the game is over.")
        .Start(start("......... ......... ......... ...xxx... ...x.x... ...xxx... "
                     "......... .....x... xxxxxx...",
                     "xxx"));
    // This fills the lowest row. The single block dealt next closes the ring in the middle box, a
    // second clearing in a row, which is why the streak shown is 2.
    DragAndDrop(tutorial, demonstration, {6, 0});
    tutorial.Call([&demonstration] { demonstration.Deal("x"); });
    DragAndDrop(tutorial, demonstration, {4, 4});
    tutorial.Call([&demonstration] { demonstration.ShowStreak(); }).Wait(0.5);
}

}  // namespace lumidor::block_puzzle
