// How tile match is played, told in the menu on a small board. The lessons within levels are in tutorials/.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::tile_match {

constexpr int numTutorialPages = 2;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::tile_match
