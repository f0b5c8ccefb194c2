// How number drop is played, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::number_drop {

constexpr int numTutorialPages = 2;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::number_drop
