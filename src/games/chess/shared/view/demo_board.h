// The board of the two tutorials: a real one, touched by the tutorial's finger.
#pragma once
#include "gameframework/tutorial/tutorial_builder.h"
#include "games/chess/shared/view/chess_shared_core.h"

namespace lumidor::chess {

class DemoBoard : public Component, private ChessGameI {
public:
    explicit DemoBoard(const BoardColors& colors);  // built on the tutorial's area

    // These add steps to the tutorial's last page. A move is "e2e4".
    void Start(TutorialBuilder& page, const std::string& fen);
    void TapMove(TutorialBuilder& page, std::string_view move);
    void DragMove(TutorialBuilder& page, std::string_view move);
    void OpponentMove(TutorialBuilder& page, std::string_view move);
    void Hint(TutorialBuilder& page, std::string_view square);

private:
    void Touch(int square, InputType type);
    Vec2 FingerAt(int square) const;

    bool getCanTap() override { return true; }
    void setCanTap(bool) override {}
    Player getPlayer() override { return Player::RED; }
    void MoveSelectedPieceTo(int toSquare) override { core_.PlayUserMove(toSquare); }
    void ChangeTurn(bool) override { core_.UpdateInCheckAnimation(); }

    ChessSharedCore& core_;
};

}  // namespace lumidor::chess
