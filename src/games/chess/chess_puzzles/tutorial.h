// How a puzzle is solved, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::chess_puzzles {

constexpr int numTutorialPages = 3;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::chess_puzzles
