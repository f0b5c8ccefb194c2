// How minesweeper is played, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::minesweeper {

constexpr int numTutorialPages = 4;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::minesweeper
