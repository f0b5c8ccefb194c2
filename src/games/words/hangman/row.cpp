/*
 * Shows a word as a centred row of tiles. A Row sets the number of its tiles and fills or clears
 * them; each Tile keeps letter and state and redraws itself when either changes.
 */
#include "games/words/hangman/row.h"

#include "foundation/log/log.h"
#include "foundation/scene_util.h"
#include "foundation/text/format.h"

namespace lumidor::hangman {
namespace {

// Tiles are 116 wide, which leaves a gap of 12.
constexpr float pitch = 128;

}  // namespace

Tile::Tile()
    : tile_(object.With<LetterTile>(size)), line_(object.Add("Line", {.at = {0, -38}, .size = {56, 8}}))
{
    line_.With<Shape>(Palette::softInk, 4.f);
}

void Tile::SetLetter(char letter)
{
    letter_ = letter;
    tile_.SetLetter(letter ? std::string{letter} : std::string());
    UpdateLook();
}

void Tile::SetState(const TileState& state)
{
    state_ = state;
    UpdateLook();
}

void Tile::UpdateLook()
{
    // The look is made afresh from letter and state together, so the two setters may be called in
    // either order.
    auto look = letter_ ? LetterTile::filled : LetterTile::empty;
    look.letter = state_.textColor;
    tile_.SetLook(look);
    line_.SetActive(!letter_);
}

Row::Row()
{
    tiles = {object.Build("Tile", [](SceneObject& tile) { tile.With<Tile>(); }).Get<Tile>()};
}

void Row::SetNumTiles(int n)
{
    int previous = int(tiles.size());
    Log::Info(
        Format("SetNumTiles() called - n:{0}, previousTilesN:{1}, diff:{2}", n, previous, n - previous));
    tiles = SetNumChildren<Tile>(object, n);
    // Centred on the row: four tiles stand at -192, -64, 64 and 192.
    for (int i = 0; i < n; ++i) tiles[i]->object.SetAt({pitch * (float(i) - float(n - 1) / 2), 0});
}

void Row::Clear()
{
    for (auto* tile : object.FindAll<Tile>()) {
        tile->SetLetter(0);
        tile->SetState(ColorScheme::defaultState);
    }
}

void Row::ShowWord(const std::string& word, const TileState& state)
{
    // Runs over the tiles, and at() throws if the word is shorter, so call SetNumTiles with its
    // length first.
    for (std::size_t i = 0; i < tiles.size(); ++i) {
        tiles[i]->SetLetter(word.at(i));
        tiles[i]->SetState(state);
    }
}

}  // namespace lumidor::hangman
