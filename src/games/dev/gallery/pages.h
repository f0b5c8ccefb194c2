// The gallery's pages, each built below an empty object that fills the space under the title.
#pragma once
#include "gameframework/game_scene.h"

namespace lumidor::gallery {

void BuildTexts(SceneObject& page);     // sizes, weights, tags, six languages
void BuildWidgets(SceneObject& page);   // buttons, switches, sliders, choices, a list
void BuildPictures(SceneObject& page);  // icons, orders and groups, slices, fills, lines
void BuildMotion(SceneObject& page);    // a die, bursts, trails, a shadow, shards, falling balls
void BuildEffects(SceneObject& page);   // a rope, motion blur, a video, the frame rate
void BuildSounds(SceneObject& page);    // every shared sound, to tap
void BuildWords(SceneObject& page);     // hints in the chosen language, the letter keyboard
void BuildTouch(SceneObject& page);     // drags, taps, swipes, a line through dots, a joystick
void BuildPieces(SceneObject& page);    // dice, discs, signs, and other parts of games
void BuildHost(SceneObject& page);      // power buttons, scores, how games end
void BuildTutorial(SceneObject& area);  // of the gallery itself, which the page of the host shows

// Room for an exhibit below those that stand there already, with a caption over it: `exhibitWidth` wide and
// so high. One that grows takes the height that is left over; without one the exhibits stand further apart.
inline constexpr float exhibitWidth = 984;
SceneObject& AddExhibit(SceneObject& page, const char* caption, float height, bool grows = false);
// Hangs them up. Once, when the page is complete; a change of the window's size does it again.
void HangExhibits(SceneObject& page);

}  // namespace lumidor::gallery
