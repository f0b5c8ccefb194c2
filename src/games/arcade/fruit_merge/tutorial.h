// How fruit merge is played, told in a small jar.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::fruit_merge {

constexpr int numTutorialPages = 2;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::fruit_merge
