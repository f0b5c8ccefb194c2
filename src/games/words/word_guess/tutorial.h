// How words are guessed, told with one that all the game's languages know.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::word_guess {

constexpr int numTutorialPages = 4;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::word_guess
