// How tic-tac-toe is played, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::tic_tac_toe {

constexpr int numTutorialPages = 3;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::tic_tac_toe
