// How chess is played here, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::chess {

constexpr int numTutorialPages = 4;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::chess
