/*
 * Draws the tiles, lights and sounds them, and turns buttons and number keys into presses and
 * releases. Both kinds of input meet in Press, which calls onPress; what a press means is left to
 * the owner, who calls AnimateTile in return. A mouse can't hold two tiles, so its last click is
 * kept in clicked_ as if still held. That state ends with the next press, after a second, or when
 * the board is laid out anew.
 */
#include "games/arcade/tone_sequence/board_view.h"

#include "foundation/text/format.h"
#include "framework/button.h"
#include "framework/tween/tween.h"
#include "platform/draw/image.h"
#include "platform/input/touch.h"
#include "platform/scene/time.h"

namespace lumidor::tone_sequence {
namespace {

struct Look {
    double freq;  // Hz: the notes of A major's chord
    Tint tint;
    const char* sign;
    bool isBright = false;  // only dark ink stands out on it

    Tint Ink() const { return isBright ? Palette::darkInk : tint.Shaded(-0.88f); }
};
// Indexed by tile number, so a board can't have more tiles than there are entries here. Smaller
// boards use the first ones.
constexpr Look looks[] = {
    {164.81, Palette::coral, "signs/dot"},          {220.0, Palette::azure, "signs/triangle"},
    {277.18, Palette::honey, "signs/square", true}, {329.63, Palette::plum, "signs/star"},
    {440.0, Palette::teal, "signs/diamond"},        {554.36, Color::Hex(0xD9437F), "signs/plus"},
    {138.59, Palette::leaf, "signs/moon"},          {110.0, Color::Hex(0xF08A34), "signs/drop", true},
};
constexpr float buttonBulgeAmount = 1.05f, corner = 56, gap = 44;
constexpr double longestClick = 1;  // seconds between the mouse's clicks on two tiles

char KeyOf(int tile)
{
    return char('1' + tile);
}

}  // namespace

TileView::TileView(int number)
    : number_(number),
      voice_(object.With<Voice>()),
      face_(object.With<Shape>(looks[number].tint, corner, 14.f)),
      glow_(object.Add("Glow", {.anchor = Anchors::Fill, .active = false}))
{
    // The size must be settled before the view is added, as the halos and the sign are measured
    // from it once, here.
    Tint tint = looks[number].tint;
    float side = std::min({object.Size().x, object.Size().y, 392.f});
    glow_.With<Shape>(tint, corner).outline = 12;
    for (float share : {0.88f, 0.66f})
        glow_.Add("Halo", {.size = Vec2{side, side} * share}).With<Shape>(tint.WithAlpha(0.5f), side);
    object.Add("Sign", {.size = Vec2{side, side} * 0.52f})
        .With<Image>(looks[number].sign, looks[number].Ink());
}

void TileView::ShowKey()
{
    TextStyle style{.size = 44, .tint = looks[number_].Ink(), .weight = Weight::Bold};
    key_ = object.Add("Key", {.at = {54, -50}, .size = {60, 60}, .anchor = Anchors::TopLeft})
               .With<Text>(std::string{KeyOf(number_)}, style);
}

void TileView::Animate(float speedMul, bool doSound)
{
    // An earlier run may still be waiting in AnimateCo. Left alone it would silence and darken the
    // tile in the middle of the new run, and once stopped it can't end its own tone, hence the
    // separate Stop.
    animation_.Stop();
    voice_.Stop();
    if (doSound) voice_.Start(looks[number_].freq);
    animation_ = StartRoutine(AnimateCo(playbackSpeedMul * speedMul));
}

Routine TileView::AnimateCo(float mul)
{
    SetLit(true);
    GameTween::Scale(object, buttonBulgeAmount, mul * 0.13f).SetReplacesSimilar();
    // At full speed the tile is lit for 0.85 * 0.4 = 0.34 s. Playback steps are 0.6375 s apart, so
    // a tile that comes twice in a row goes dark in between.
    co_await Seconds(mul * 0.4);
    voice_.Stop();
    SetLit(false);
    GameTween::Scale(object, 1.f, mul * 0.1f).SetReplacesSimilar();
}

void TileView::SetLit(bool lit)
{
    face_.tint = looks[number_].tint.Shaded(lit ? -0.8f : 0);
    face_.edge = lit ? 0 : 14;
    glow_.SetActive(lit);
    if (key_) key_->tint = lit ? Palette::darkInk : looks[number_].Ink();
}

void TileView::OnRoundEnd()
{
    // The round may end while the tile is lit and enlarged. The tween is cancelled first, or it
    // could overwrite the scale set after it.
    SetLit(false);
    GameTween::Cancel(object);
    object.SetScale(1);
}

// Needs an even number of tiles, at least two. Held keys and a clicked tile are forgotten without
// a release, since they belong to the old tiles.
void BoardView::LayOut(int numTiles, bool showKeys)
{
    object.DeleteAllChildren();
    tiles_.clear();
    heldByKey_.clear();
    clicked_.reset();
    int rows = numTiles / 2;
    float pitch = (object.Size().y + gap) / rows;
    // Each column is half the width less 22, moved 11 outwards, which leaves the gap of 44 in the
    // middle. In a height of 1264, four tiles get a pitch of 654, so they are 610 high and centred
    // at 327 and -327, the first row on top.
    for (int i = 0; i < numTiles; ++i) {
        float left = 0.5f * (i % 2), aside = gap / 4 * (i % 2 ? 1 : -1);
        auto& tile = object.Add(Format("Tile{0}", i + 1), {.at = {aside, pitch * ((rows - 1) / 2.f - i / 2)},
                                                           .size = {-gap / 2, pitch - gap},
                                                           .anchor = {{left, 0.5f}, {left + 0.5f, 0.5f}}});
        tiles_.push_back(tile.With<TileView>(i));
        // The handler has to be set before the layout, or the tiles get no buttons.
        if (onPress) AddButton(tile, i);
        if (showKeys) tiles_.back()->ShowKey();
    }
}

void BoardView::AddButton(SceneObject& tile, int number)
{
    auto& button = tile.With<WButton>();
    button.sound = {};  // the tile has a tone and a motion of its own
    button.elements.clear();
    button.callback.onPress.AddRuntimeListener([this, number] { Press(number); });
    button.callback.onRelease.AddRuntimeListener([this, number] { Release(number); });
}

// Another tile is pressed before the clicked one is let go, so that two clicks can answer a step
// of two tiles. Clicking 1, 2, 2 reports press 1, press 2, release 1, release 2, press 2.
void BoardView::Press(int tile)
{
    if (tile == clicked_) ReleaseClicked();  // it can't be held and pressed again
    onPress(tile);
    ReleaseClicked();
}

// A tile that the mouse has clicked counts as held until the next press, if that comes soon.
void BoardView::Release(int tile)
{
    // The callback doesn't say what was lifted, so a mouse is recognised by its touch ending now.
    // Fingers report their release at once.
    bool isClick = std::ranges::any_of(
        Input::Touches(), [](auto& touch) { return touch.isMouse && touch.phase == TouchPhase::Ended; });
    if (!isClick) return onRelease(tile);
    clicked_ = tile;
    clickedAt_ = Time::UnscaledNow();
}

void BoardView::ReleaseClicked()
{
    // The exchange empties clicked_ before the handler runs, so a tile is let go only once.
    if (auto tile = std::exchange(clicked_, std::nullopt)) onRelease(*tile);
}

void BoardView::FlashTiles()
{
    for (auto& tile : tiles_) tile->Animate(0.72f, false);
}

// The number keys stand in for fingers.
void BoardView::OnFrame()
{
    if (!onPress) return;
    if (Time::UnscaledNow() - clickedAt_ > longestClick) ReleaseClicked();
    for (char letter : Input::PressedLetters()) {
        int tile = letter - KeyOf(0);
        if (tile < 0 || tile >= std::ssize(tiles_)) continue;
        // Noted before the check below, so a key that went down and up within one frame still gets
        // its release.
        heldByKey_.push_back(tile);
        Press(tile);
    }
    // Only tiles pressed by key are looked at here; one held by a finger is let go by its button.
    // Erasing removes repeated entries together, for a single release.
    for (int tile = 0; tile < std::ssize(tiles_); ++tile)
        if (!Input::IsLetterHeld(KeyOf(tile)) && std::erase(heldByKey_, tile) > 0) onRelease(tile);
}

}  // namespace lumidor::tone_sequence
