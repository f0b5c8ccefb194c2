/*
 * Lays out a crossword as rows of tiles and reveals its letters one at a time. LoadCrossword
 * resets the tiles and sizes the grid; PlaceLetter then fills a tile at once or after a delay, and
 * IncomingLetter marks one whose letter is still on its way. Positions are those of the loaded
 * crossword, so loading comes before placing letters or animating words. Fit also runs on each
 * frame and so follows changes of the parent's size.
 */
#include "games/words/word_connect/crossword_grid.h"

#include "games/words/word_connect/colors.h"

namespace lumidor::word_connect {
namespace {

constexpr float gap = 8, pitch = Tile::size + gap, largestScale = 1.45f;

constexpr TileState emptyState{invisible, {}, invisible};
constexpr TileState notFilledState{{Color{1, 1, 1, 0.3f}, Color{1, 1, 1, 0.2f}}, {}, invisible};
constexpr TileState filledState{{Palette::white.light, Palette::leaf.dark},
                                Tint{edgeOnGround.light, Palette::leaf.Shaded(0.18f).dark},
                                {Palette::ink.light, Palette::white.dark}};

void BuildRow(SceneObject& row)
{
    row.With<Row>(gap);
    row.Build("Tile", [](SceneObject& tile) { tile.With<Tile>(); });
}

void BuildCompletionEffect(SceneObject& effect)
{
    effect.With<Particles>(Burst{.count = 5,
                                 .picture = "signs/star",
                                 .tints = {Palette::honey, Palette::honey, Palette::white},
                                 .seconds = 0.9f,
                                 .size = 40,
                                 .sizeSpread = 12,
                                 .speed = 340,
                                 .speedSpread = 140,
                                 .gravity = -500,
                                 .area = {60, 60}});
}

}  // namespace

CrosswordGrid::CrosswordGrid() : completionEffects_(*this, BuildCompletionEffect, object.Parent())
{
    object.With<Column>(gap);
    object.Build("Row", BuildRow, {.size = {0, Tile::size}});
}

void CrosswordGrid::LoadCrossword(const Crossword& crossword)
{
    // A tile that still shakes has to be back in its place before the rows are laid out.
    for (auto* tile : AllTiles()) tile->Reset(emptyState);
    SetNumTiles(crossword.grid.width, crossword.grid.height, true);
    for (auto [tile, x, y] : AllTilesWithPos())
        tile->Reset(crossword.grid.Get(x, y) ? notFilledState : emptyState);
    // Drops the scale kept from the last crossword, which PlaceLetter would otherwise go on
    // handing to Bulge.
    origTileScale_.reset();
    Fit();
}

void CrosswordGrid::Fit()
{
    // The tighter axis decides. A parent 10 pitches wide and 6 high fits a crossword of 8 by 6 at
    // 1.25 and 1, so the scale is 1; small crosswords stop at largestScale.
    Vec2 scale = object.Parent()->Size() / (Vec2i{Width(), Height()} * pitch);
    float fitting = std::min({scale.x, scale.y, largestScale});
    // Runs each frame, so an unchanged scale is not set again. Both axes get the same scale, so
    // comparing x is enough.
    if (fitting != object.Scale().x) object.SetScale(fitting);
}

void CrosswordGrid::PlaceLetter(LetterAndPos letter, float delay, std::function<void()> onLanded)
{
    Tile& tile = *GetTile(letter.pos);
    // Can run after this method has returned, so it keeps its own copy of the letter and the
    // callback.
    auto land = [this, &tile, c = letter.c, onLanded = std::move(onLanded)] {
        tile.SetLetter(c);
        tile.SetState(filledState);
        tile.IncomingLetter = false;
        if (onLanded) onLanded();
        Bulge(tile.object, origTileScale_);
    };
    // Must come before land, which clears it: without a delay land runs right here, and setting
    // the mark afterwards would leave it on a filled tile.
    tile.IncomingLetter = true;
    if (delay > 0)
        GameTween::DelayedCall(tile, land, delay);
    else
        land();
}

void CrosswordGrid::AnimateRepeatedWord(const WordPlacement& placement)
{
    for (auto letter : placement.AllLetters()) GetTile(letter.pos)->shake.ShakeVertical();
}

void CrosswordGrid::PlayCompletionEffect()
{
    // Letters still on their way count too, so a crossword completed before its last letters land
    // gets stars on those tiles as well.
    for (auto* tile : AllTiles())
        if (tile->HasLetter() || tile->IncomingLetter)
            completionEffects_.PlayEffect({.at = tile->object.Position(), .autoDestroyAfter = 1.5f});
}

}  // namespace lumidor::word_connect
