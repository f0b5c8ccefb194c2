/*
 * Builds the objects that a game's scene starts from: camera, world, canvas, and hills if wanted.
 * `MakeStage` ties both canvases to the one camera, and `AddQuestions` adds a separate canvas on
 * the popup layer.
 */
#include "gameframework/game_scene.h"

#include "platform/draw/canvas.h"
#include "platform/draw/image.h"

namespace lumidor {
namespace {

constexpr int behindEverything = -1000;

// They only lighten and darken, so they fit every background.
void AddHills(SceneObject& game, Camera& camera)
{
    auto& hills = game.Add("Landscape");
    auto& canvas = hills.With<Canvas>(behindEverything);
    canvas.camera = camera;
    canvas.fillsWindow = true;
    auto add = [&](float height, Tint tint) -> Image& {
        auto& hill =
            hills.Add("Hill", {.size = {0, height}, .anchor = Anchors::FillBottom, .pivot = {0.5f, 0}});
        auto& image = hill.With<Image>("hill", tint);
        image.fit = Image::Fit::Stretch;
        return image;
    };
    // Both hills use the same picture. The lower one is mirrored, so their outlines differ.
    add(620, {Palette::white.light.WithAlpha(0.09f), Palette::white.dark.WithAlpha(0.03f)});
    add(400, {Palette::darkInk.light.WithAlpha(0.05f), Color{0, 0, 0, 0.16f}}).flipped = true;
}

}  // namespace

GameStage MakeStage(SceneObject& game, Tint ground, Landscape landscape)
{
    // The camera sees 19.2 units in height and, at 9:16, 10.8 in width. At 100 canvas pixels to
    // the unit that is 1920 by 1080.
    constexpr float halfHeight = 9.6f, aspect = 9 / 16.f;
    auto& eye = game.Add("Camera", {.at = {0, 0, -50}});
    auto& camera = eye.With<Camera>(halfHeight);
    camera.background = ground;
    camera.minAspect = aspect;
    auto& world = game.Add("World");
    auto& canvas = game.Add("Canvas");
    canvas.With<Canvas>().camera = camera;
    if (landscape == Landscape::Hills) AddHills(game, camera);
    // These are references into the game's tree, valid only as long as its objects.
    return {canvas, world, camera};
}

SceneObject& AddQuestions(SceneObject& game)
{
    auto& questions = game.Add("Questions");
    questions.With<Canvas>(-1).layer = SortingLayer::Popups;  // as the host's, which comes earlier
    return questions;
}

}  // namespace lumidor
