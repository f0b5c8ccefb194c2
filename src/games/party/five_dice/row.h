// One row of the card: a box for each side.
#pragma once
#include "games/party/five_dice/cell.h"
#include "games/party/five_dice/game_state.h"

namespace lumidor::five_dice {

Place PlaceOfCell(Player side);  // within a row

class Row : public Component {
public:
    const Score score;

    explicit Row(Score score);

    RowElement& Cell(Player side) const { return *elements_[side == Player::BLUE]; }
    void SetupTurn(const YazyGameState& state);  // what is written in both boxes
    // Offers that side's box. Its points show while it is selected, or with `showsPreviews`.
    void SetPreviewScore(int previewScore, Player side, bool isSelected, bool showsPreviews);

private:
    Ref<RowElement> elements_[2];
};

}  // namespace lumidor::five_dice
