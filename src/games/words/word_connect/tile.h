// One cell of the board.
#pragma once
#include "games/words/shared/letter_tile.h"
#include "games/words/word_connect/motions.h"

namespace lumidor::word_connect {

struct TileState {
    Tint fillColor;
    std::optional<Tint> outlineColor;  // of the lower edge that raises it
    Tint textColor;
};

class Tile : public Component {
public:
    static constexpr float size = 108;  // before the board is scaled

    bool IncomingLetter = false;  // one is about to land on it
    Shake shake{object};

    char Letter() const { return letter_; }
    bool HasLetter() const { return letter_ > ' '; }
    void SetLetter(char letter);
    void SetState(const TileState& state);
    void Reset(const TileState& emptyState);  // also ends its motions, and a letter that is on its way

private:
    words::LetterTile& view_ = object.With<words::LetterTile>(Vec2{size, size});
    char letter_ = ' ';
};

}  // namespace lumidor::word_connect
