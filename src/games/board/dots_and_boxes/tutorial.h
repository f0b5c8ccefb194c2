// How dots and boxes is played, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::dots_and_boxes {

constexpr int numTutorialPages = 3;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::dots_and_boxes
