// The hidden word as a row of tiles.
#pragma once
#include <string>
#include <vector>

#include "games/words/hangman/colors.h"
#include "games/words/shared/letter_tile.h"

namespace lumidor::hangman {

using words::LetterTile;

// A blank with a line on it, or a letter.
class Tile : public Component {
public:
    static constexpr Vec2 size{116, 132};  // canvas pixels

    Tile();

    char Letter() const { return letter_; }
    void SetLetter(char letter);  // 0 for none
    void SetState(const TileState& state);
    lumidor::Text& Text() const { return *object.Find<lumidor::Text>(); }
    void PopIn() { tile_.PopIn(); }

private:
    void UpdateLook();

    LetterTile& tile_;
    SceneObject& line_;
    char letter_ = 0;
    TileState state_ = ColorScheme::defaultState;
};

class Row : public Component {
public:
    std::vector<Tile*> tiles;  // those that are shown

    Row();

    void SetNumTiles(int n);
    void Clear();  // blanks in the default state
    void ShowWord(const std::string& word, const TileState& state);
};

}  // namespace lumidor::hangman
