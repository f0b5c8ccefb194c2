// How the sample is played, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::sample {

constexpr int numTutorialPages = 1;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::sample
