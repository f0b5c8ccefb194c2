// How block burst is played, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::block_burst {

// A number for each page. By 8, 10 and 14 the menu knows the pages on refresh, undo and hint.
constexpr int tutorialMarkers[] = {0, 2, 5, 8, 10, 14};
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::block_burst
