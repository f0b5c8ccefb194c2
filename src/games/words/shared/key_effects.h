// Particles on the keyboard of the word games.
#pragma once
#include "platform/base/palette.h"
#include "platform/draw/particles.h"
#include "platform/scene/object.h"

namespace lumidor::words {

// The dust of a key that a hint strikes out.
inline void BuildStruckKeyEffect(SceneObject& effect)
{
    effect.With<Particles>(Burst{.count = 8,
                                 .picture = "dot",
                                 .tints = {Palette::softInk.WithAlpha(0.6f)},
                                 .seconds = 0.4f,
                                 .size = 20,
                                 .speed = 260,
                                 .gravity = -300,
                                 .area = {60, 90}});
}

}  // namespace lumidor::words
