// What the scenes of the three solitaires begin with: felt, units, buttons and the effect of a win.
#pragma once
#include "gameframework/game_scene.h"
#include "gameframework/widgets/power_button.h"
#include "games/cards/shared/card_face.h"
#include "platform/draw/particles.h"

namespace lumidor::cards {

// A table is 4.5 units wide.
inline constexpr float pixelsPerUnit = 240;
constexpr float Pixels(float pixels)
{
    return pixels / pixelsPerUnit;
}
// The middle of a card of this width, from its top left corner in pixels of a 9:16 screen.
constexpr Vec2 CardAt(float left, float top, float width)
{
    return {Pixels(left + width / 2 - 540), Pixels(960 - top - width * cardSize.y / cardSize.x / 2)};
}
// Of an object that is drawn in the pixels of `cardSize`.
constexpr float CardScale(float width)
{
    return Pixels(width) / cardSize.x;
}

// Makes the camera show the table's whole width on every screen, and keeps it at the top.
class CameraAdjuster : public Component {
public:
    float horizontalUnits1080 = 4.5f, horizontalUnits2048 = 4.8f;  // by the screen's width in pixels
    float yOffsetFor3 = 0.76f, yOffsetFor4d9 = -0.68f;             // by the camera's size

    void OnCreate() override;

private:
    void Adjust();
};

GameStage MakeCardStage(SceneObject& game, Tint felt);

// On a tall screen, lifts the layout until its top pile is at most so far below the close button.
void AdjustYOffset(SceneObject& layout, float topPileY, float closeBottomY, float maxSpaceAtTopOfScreen);

// White on the felt; `at` counts from the middle of the screen's lower edge.
PowerButton& AddTableButton(SceneObject& canvas, std::string name, std::string icon, bool withLabel, Vec2 at,
                            std::function<void()> onTap);

// The mark of an empty pile, on an object of `cardSize`.
inline constexpr Color wellColor{1, 1, 1, 0.14f}, wellSignColor{1, 1, 1, 0.3f};
inline constexpr Color wellHighlightColor = Palette::honey.light.WithAlpha(0.6f);
Shape& AddWell(SceneObject& pile);

inline constexpr const char *winGameSound = "cards_won", *unlockSound = "pile_unlocked";

// Both are switched off, and play whenever they are switched on or told to.
Particles& AddWinEffect(SceneObject& canvas);
Particles& AddSparks(SceneObject& parent);  // in pixels
void PlayEffect(Particles& effect);

}  // namespace lumidor::cards
