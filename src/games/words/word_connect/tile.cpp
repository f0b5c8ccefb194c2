/*
 * Keeps a cell's letter in step with its view, and brings a used cell back to empty.
 */
#include "games/words/word_connect/tile.h"

#include "foundation/text/texts.h"

namespace lumidor::word_connect {

void Tile::SetLetter(char letter)
{
    letter_ = letter;
    // A blank counts as no letter and is shown as empty text.
    view_.SetLetter(HasLetter() ? std::string{ToUpperSafe(letter)} : std::string());
}

void Tile::SetState(const TileState& state)
{
    view_.SetLook({state.fillColor, state.textColor, state.outlineColor.has_value()});
    object.Get<Shape>()->edgeTint = state.outlineColor;
}

void Tile::Reset(const TileState& emptyState)
{
    // Only this puts the place back; cancelling the tweens would leave the tile where it stopped.
    shake.Reset();
    GameTween::Cancel(object);
    object.SetScale(1);
    IncomingLetter = false;
    SetLetter(' ');
    SetState(emptyState);
}

}  // namespace lumidor::word_connect
