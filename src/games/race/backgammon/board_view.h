// The table: its points and trays, with their highlights and tap areas.
#pragma once
#include "games/race/backgammon/dice_indicator.h"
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
    void ShowOffer(const BackgammonBoard& board, const Offer& offer, bool facesBlue = false);
    // The offered point at this place, or noPilon for a tray that is lit.
    std::optional<int> ClickableAt(Vec3 world) const;

private:
    struct Pilon {
        Ref<Graphic> picture;
        bool inputIsActive = false;
        Rect collider;  // its tap area
    };
    void AddTray(Player player);
    void AddPilon(int pilon);
    void SetInputActive(int pilon, bool active);
    void SetPlayHighlightActive(int pilon, bool active);
    void SetIsClickable(Player tray, bool clickable);
    void ClearPilonsForSelection();
    void ClearPilonsForMovement();
    void AdjustPilonColliders();

    std::array<Pilon, numberOfPilons> pilons_;
    std::array<Ref<SceneObject>, 2> clickableHighlights_;
    Ref<BackgammonDiceIndicator> diceIndicator_;
};

}  // namespace lumidor::backgammon
