// What the boards have in common on the screen: the panel, how pieces appear and disappear, and the
// tutorial's small copy.
#pragma once
#include "framework/tween/tween.h"
#include "gameframework/tutorial/tutorial_builder.h"
#include "platform/base/palette.h"

namespace lumidor::board {

// Makes the object a raised panel of that size.
void MakePanel(SceneObject& object, Vec2 size, float radius);

Tween PopIn(SceneObject& object);
void PopOut(SceneObject& object);  // and destroys it

// The place of a real board in a tutorial.
class SmallBoard {
public:
    // `scale` makes it fit; `middle` is the point of the board that stands in the middle.
    explicit SmallBoard(SceneObject& area, float scale = TutorialBuilder::boardScale, Vec2 middle = {});

    SceneObject& object;
    Vec2 FingerAt(Vec2 onBoard) const;  // a little below it, so that it stays in sight
};

}  // namespace lumidor::board
