// An app with one of the two games, played by the names of the squares.
#pragma once
#include "gameframework/tests/host_test.h"
#include "games/chess/shared/view/chess_shared_core.h"

namespace lumidor::chess {

struct BoardTest : HostTest {
    ChessSharedCore& Core() { return *Game().object.Find<ChessSharedCore>(); }
    std::string Fen() { return Core().Position().ToString(); }

    void TapMove(const std::string& move)
    {
        TapOn(move.substr(0, 2));
        TapOn(move.substr(2, 2));
    }
    void QuickTap(const std::string& square)
    {
        Input::Press(0, CanvasToScreen(PointToPress(square)));
        app->RunFor(0.03);
        Input::Lift(0);
        app->RunFor(0.03);
    }
    void DragMove(const std::string& move) { DragOn(move.substr(0, 2), move.substr(2, 2)); }

    // Once everything has come to rest, the pieces that can be seen are those of the engine, each on its
    // square.
    void ExpectTheScreenShowsThePosition()
    {
        app->RunFor(1);
        BoardState shown = Core().Position();
        shown.squareToPiece = {};
        for (auto* piece : Core().object.FindAll<Chess2Piece>(SceneObject::Inactive::Skipped)) {
            int square = Core().view.SquareAt({piece->object.At().x, piece->object.At().y}).value();
            EXPECT_EQ(shown.squareToPiece[square], Piece::None)
                << "two pieces on " << ConvertSquareToAlgebraic(square);
            EXPECT_LT(Distance(piece->object.At(), Core().view.GetSquare(square).tile->At()), 0.01f);
            shown.squareToPiece[square] = Piece::Of(
                SideOf(piece->player), Piece::FromLetter("prnbqk"[int(piece->tipoPezzo)]).GetKind());
        }
        EXPECT_EQ(shown.ToFenString(), Fen());
    }

    ReportLines log;
    ~BoardTest() override
    {
        EXPECT_THAT(log, testing::Not(testing::Contains(testing::ContainsRegex("^(error|exception)"))));
    }
};

}  // namespace lumidor::chess
