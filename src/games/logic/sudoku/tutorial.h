// How sudoku is played: the rule, digits and hearts, notes.
#pragma once

namespace lumidor {
class SceneObject;
}

namespace lumidor::sudoku {

constexpr int numTutorialPages = 3;

void BuildTutorial(SceneObject& area);

}  // namespace lumidor::sudoku
