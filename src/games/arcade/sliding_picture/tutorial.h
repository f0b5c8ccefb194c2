// How the game is played, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::sliding_picture {

constexpr int numTutorialPages = 1;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::sliding_picture
