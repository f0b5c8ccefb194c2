// How block burst is played, told on a small board.
#pragma once

namespace lumidor {
class SceneObject;
}  // namespace lumidor

namespace lumidor::block_burst {

// A number for each page: 8, 10 and 14 are those on refresh, undo and hint.
constexpr int tutorialMarkers[] = {0, 2, 5, 8, 10, 14};
bool ShowsTutorialPage(int marker);  // only buttons that the player has are explained
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::block_burst
