// For tutorials: the finger draws along cells of a real board.
#pragma once
#include "gameframework/tutorial/tutorial_builder.h"
#include "games/paths/shared/board_view.h"

namespace lumidor::paths {

// The object for the board.
SceneObject& AddDemoBoard(SceneObject& area);
inline constexpr Vec2 demoRoom{720, 720};

// `cells` are names such as "a1 a2 b2". `reach` is told each cell as the finger gets there.
void DrawAlong(TutorialBuilder& tutorial, const BoardView& board, std::string_view cells,
               std::function<void(Vec2i)> reach);

}  // namespace lumidor::paths
