// How 2248 is played, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::merge_2248 {

constexpr int numTutorialPages = 2;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::merge_2248
