// How words are drawn, shown on a small crossword in the player's language.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::word_connect {

constexpr int numTutorialPages = 2;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::word_connect
