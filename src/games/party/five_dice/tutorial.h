// How five dice is played, told on a small table.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::five_dice {

constexpr int numTutorialPages = 3;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::five_dice
