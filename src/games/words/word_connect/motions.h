// How tiles and the guess answer a word: with a bulge or a shake.
#pragma once
#include <optional>

#include "framework/tween/tween.h"

namespace lumidor::word_connect {

// `origScale` is the size at rest, which is noted on first use.
Tween Bulge(SceneObject& target, std::optional<Vec2>& origScale, float delay = 0);

// Shakes one object, always around the place where it stood before its first shake.
class Shake {
public:
    explicit Shake(SceneObject& target) : target_(target) {}

    Tween ShakeHorizontal() { return Play({1, 0, 0}); }
    Tween ShakeVertical() { return Play({0, 1, 0}); }
    void Reset();  // puts the object back and forgets its place

private:
    Tween Play(Vec3 axis);

    SceneObject& target_;
    std::optional<Vec3> preShakePos_;
    Tween lastShakeSeq_;
};

}  // namespace lumidor::word_connect
