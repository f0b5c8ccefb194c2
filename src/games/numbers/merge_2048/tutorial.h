// How 2048 is played, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::merge_2048 {

constexpr int numTutorialPages = 4;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::merge_2048
