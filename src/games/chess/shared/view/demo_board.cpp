/*
 * Writes a tutorial's moves as steps of a page, to be run later in the order they were added. The
 * player's moves pass through the same input handling as real touches, while the opponent's go
 * straight to the engine. Start comes first, since the later moves need its position.
 */
#include "games/chess/shared/view/demo_board.h"

#include "foundation/log/enforce.h"

namespace lumidor::chess {
namespace {

constexpr float scale = TutorialBuilder::boardSize.x / 1000;
constexpr double dragSeconds = 0.6;

}  // namespace

DemoBoard::DemoBoard(const BoardColors& colors)
    : core_(AddChessBoard(object.Add("Small", {.at = TutorialBuilder::boardAt, .scale = scale}), colors))
{
    core_.isSilent = true;
    core_.Init(*this, {});
}

void DemoBoard::Start(TutorialBuilder& page, const std::string& fen)
{
    page.Start([this, fen] {
        core_.SetPosition(Board(fen));
        core_.UpdateInCheckAnimation();
    });
    page.Wait(0.5);
}

void DemoBoard::TapMove(TutorialBuilder& page, std::string_view move)
{
    auto [from, to] = ConvertAlgebraicNotationToFromAndToSquares(move);
    // The first tap selects the piece and the second sends it to its target.
    for (int square : {from, to})
        page.Press(FingerAt(square)).Call([this, square] { Touch(square, InputType::Tap); }).Lift().Wait(0.3);
    page.Wait(0.4);
}

void DemoBoard::DragMove(TutorialBuilder& page, std::string_view move)
{
    auto [from, to] = ConvertAlgebraicNotationToFromAndToSquares(move);
    auto drag = [this, from = from, to = to] {
        Touch(from, InputType::DragBegin);
        auto& view = core_.view;
        // The piece is led by its own tween, as long as the finger's MoveTo, so the two stay
        // together. The release comes 0.1 seconds after both.
        GameTween::Value(core_, view.GetSquare(from).PiecePosition(), view.GetSquare(to).PiecePosition(),
                         dragSeconds)
            .SetOnUpdate([this](Vec2 point) { core_.HandleInput(point, InputType::Drag); });
    };
    page.Press(FingerAt(from)).Call(drag).MoveTo(FingerAt(to), dragSeconds).Wait(0.1);
    page.Call([this, to = to] { Touch(to, InputType::Release); }).Lift().Wait(0.6);
}

void DemoBoard::OpponentMove(TutorialBuilder& page, std::string_view move)
{
    // The text is read while the page is built, because the view may not outlive this call.
    // Touches would not do here: getPlayer answers RED, so the other side's pieces are refused.
    page.Call([this, squares = ConvertAlgebraicNotationToFromAndToSquares(move)] {
        core_.view.ResetHighlights();
        Enforce::True(core_.Engine().MakeUserMove(squares.first, squares.second),
                      "The tutorial's move is illegal");
    });
    page.Wait(0.9);
}

void DemoBoard::Hint(TutorialBuilder& page, std::string_view square)
{
    // value() throws on a bad square name while the page is being built, not in the middle of the
    // tutorial.
    page.Call([this, square = AlgebraicToIntegerIndex(square).value()] { core_.view.ShowHint(square); })
        .Wait(1.2);
}

void DemoBoard::Touch(int square, InputType type)
{
    core_.HandleInput(core_.view.GetSquare(square).PiecePosition(), type);
}

Vec2 DemoBoard::FingerAt(int square) const
{
    // The board's middle, (4, 4), falls on boardAt. A point one square to its right, (5, 4), falls
    // 120 * scale further right.
    return TutorialBuilder::boardAt +
           (core_.view.GetSquare(square).PiecePosition() - Vec2{4, 4}) * (squarePixels * scale);
}

}  // namespace lumidor::chess
