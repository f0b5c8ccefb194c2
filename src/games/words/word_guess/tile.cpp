/*
 * Gives a LetterTile the look that belongs to a LetterState, with a disc behind the letter for one
 * of them. SetState does the change at once; Type adds a letter with its pop, and Flip puts off
 * the new state until the tile has turned.
 */
#include "games/words/word_guess/tile.h"

#include "platform/scene/object.h"

namespace lumidor::word_guess {
namespace {

// Shapes tell the states apart as well as colours: a sunk tile, a disc, a raised tile.
struct StateLook {
    LetterTile::Look tile;
    bool hasDisc = false;
};
constexpr StateLook emptyState{LetterTile::empty}, occupiedState{LetterTile::filled};
constexpr StateLook incorrectState{
    {Palette::Pair(0xD2CFCB, 0x3B3D4C), Palette::Pair(0x515369, 0xCACBD2), false}};
constexpr StateLook wrongSpotState{{Palette::Pair(0xECD5A9, 0x5A492E), Palette::darkInk, false}, true};
constexpr StateLook correctState{{Palette::leaf, Palette::white, true}};
// Indexed by the value of LetterState, so the order here must follow the enum.
constexpr StateLook looks[] = {emptyState, occupiedState, incorrectState, wrongSpotState, correctState};

}  // namespace

Tile::Tile() : tile_(object.With<LetterTile>(Vec2{size, size}))
{
    disc_ = object.Add("Disc", {.size = {124, 124}, .active = false});
    disc_->With<Shape>(Palette::honey, 62.f);
    disc_->SetSiblingIndex(0);  // behind the letter
}

void Tile::SetLetter(char letter)
{
    // A string made from the character 0 would have length one, so none becomes an empty string.
    tile_.SetLetter(letter ? std::string{letter} : std::string());
}

void Tile::SetState(LetterState state)
{
    tile_.SetLook(looks[int(state)].tile);
    disc_->SetActive(looks[int(state)].hasDisc);
}

void Tile::Type(char letter)
{
    SetLetter(letter);
    SetState(LetterState::Occupied);
    tile_.PopIn();
}

void Tile::Flip(LetterState state, float delay, std::function<void()> onTurned)
{
    tile_.Flip(delay, [this, state, onTurned = std::move(onTurned)] {
        // The look changes before the callback, which therefore finds the tile in its new state.
        SetState(state);
        onTurned();
    });
}

}  // namespace lumidor::word_guess
