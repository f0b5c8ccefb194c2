// How four in a row is played, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::four_in_a_row {

constexpr int numTutorialPages = 2;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::four_in_a_row
