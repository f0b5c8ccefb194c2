#include "gameframework/game_scene.h"

#include "platform/draw/canvas.h"

namespace lumidor {

GameStage MakeStage(SceneObject& game, Tint ground)
{
    constexpr float halfHeight = 9.6f, aspect = 9 / 16.f;
    auto& eye = game.Add("Camera", {.at = {0, 0, -50}});
    auto& camera = eye.With<Camera>(halfHeight);
    camera.background = ground;
    camera.minAspect = aspect;
    auto& world = game.Add("World");
    auto& canvas = game.Add("Canvas");
    canvas.With<Canvas>().camera = camera;
    return {canvas, world, camera};
}

}  // namespace lumidor
