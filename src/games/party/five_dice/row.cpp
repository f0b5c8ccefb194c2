/*
 * Sets up the two boxes of one card row and passes turn and preview data to the right one; their
 * object names, such as RED_SIXES, are what the tests tap.
 */
#include "games/party/five_dice/row.h"

#include "foundation/text/format.h"

namespace lumidor::five_dice {

Place PlaceOfCell(Player side)
{
    return {.at = {side == Player::RED ? 24.f : 162.f, 0}, .size = {130, 111}};
}

Row::Row(Score score) : score(score)
{
    // RED goes to index 0 and BLUE to 1, as Cell expects.
    for (Player side : sides)
        elements_[side == Player::BLUE] =
            object.Add(Format("{0}_{1}", side, score), PlaceOfCell(side)).With<RowElement>(side);
}

void Row::SetupTurn(const YazyGameState& state)
{
    for (Player side : sides) Cell(side).SetFocus(state.currentPlayer, state.ColumnOf(side)[score]);
}

void Row::SetPreviewScore(int previewScore, Player side, bool isSelected, bool showsPreviews)
{
    if (isSelected) return Cell(side).Select(previewScore);
    Cell(side).SetPreviewValue(showsPreviews ? std::optional(previewScore) : std::nullopt);
}

}  // namespace lumidor::five_dice
