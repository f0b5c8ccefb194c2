// The table: its points and trays, with their highlights and tap areas.
#pragma once
#include <bitset>

#include "games/race/backgammon/dice_view.h"
#include "games/race/backgammon/pieces_view.h"

namespace lumidor {
class Graphic;
}  // namespace lumidor

namespace lumidor::backgammon {

// What the side to move is offered.
struct Offer {
    std::vector<int> pilonsToSelect;
    std::optional<BackgammonPiece> pieceSelected;
    Plays playsAvailable;  // of that piece
};

class BoardView : public Component {
public:
    Ref<PiecesView> pieces;
    Ref<BackgammonDices> dices;

    BoardView();
    void ShowOffer(const BackgammonBoard& board, const Offer& offer);
    // The offered point at this place, or noPilon for a tray that is lit.
    std::optional<int> ClickableAt(Vec3 world) const;

private:
    void AddTray(Player player);
    void AddPilon(int pilon);
    void HideDices() { indicators_->DeleteAllChildren(); }
    void SetPlayHighlightActive(int pilon, bool active);
    void SetIsClickable(Player tray, bool clickable);
    void ShowDiceIndicator(const BackgammonPlayData& play, const DicesState& dice);
    Rect TapArea(int pilon) const;

    std::array<Ref<Graphic>, numberOfPilons> pilons_;
    std::array<Ref<SceneObject>, 2> clickableHighlights_;
    Ref<SceneObject> indicators_;
    std::bitset<numberOfPilons> inputIsActive_;
};

}  // namespace lumidor::backgammon
