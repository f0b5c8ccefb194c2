// The signs for points, and the way in which a name is shown, on the plates and in the score table.
#pragma once
#include "framework/transition.h"
#include "ui/localized_text.h"

namespace lumidor::hearts {

inline constexpr Vec2 queenFrameSize{56, 56}, heartsFrameSize{100, 56};

void DrawAsQueen(SceneObject& object);
// Both are hidden until they appear.
WTransition& AddQueenFrame(SceneObject& parent, Vec2 at = {});
WTransition& AddHeartsFrame(SceneObject& parent, Vec2 at = {});  // its only Text is the count

void ShowPlayerName(LocalizedRichText& label, const std::string& name);  // "YOU" is translated

}  // namespace lumidor::hearts
