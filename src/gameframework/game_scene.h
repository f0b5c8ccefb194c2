// What every game's scene begins with.
#pragma once
#include "platform/base/palette.h"
#include "platform/draw/camera.h"
#include "platform/scene/object.h"

namespace lumidor {

struct GameStage {
    SceneObject& canvas;  // widgets and boards, in canvas pixels from the centre
    SceneObject& world;   // things in world units, 100 canvas pixels long at 9:16
    Camera& camera;
};

enum class Landscape { Hills, Own };  // at the foot of the background

// The game's camera with its background, and a canvas that covers what it shows. The top 220 pixels of the
// canvas belong to the host's bar.
GameStage MakeStage(SceneObject& game, Tint ground = Palette::paper, Landscape landscape = Landscape::Hills);

// A canvas for what the game itself asks or offers, which covers the host's bar as the host's questions do.
SceneObject& AddQuestions(SceneObject& game);

// A place on the canvas, so far from the top of the usual screen. `below` is the share of a taller screen's
// additional height that goes above the part.
constexpr Place Down(float fromTop, float below)
{
    constexpr float usualHeight = 1920;
    return {.at = {0, usualHeight * below - fromTop}, .anchor = Vec2{0.5f, 1 - below}};
}

}  // namespace lumidor
