// How hangman is played, on a small board with six keys.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::hangman {

constexpr int numTutorialPages = 3;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::hangman
