/*
 * Runs an app on screens of several shapes and compares where a canvas and a camera place things,
 * in world units, canvas units and screen pixels. The canvas takes its place while a frame runs,
 * so each change to a camera is followed by RunFrame before anything is measured.
 */
#include "platform/draw/canvas.h"

#include <gtest/gtest.h>

#include "platform/app/app.h"
#include "platform/draw/screen.h"

namespace lumidor {
namespace {

constexpr float tolerance = 0.01f;  // screen pixels

struct Case {
    const char* name;
    Vec2 screen, canvas;
};
// A canvas has at least 1080 by 1920 units and grows along the side where the screen has room: 810
// by 1080 pixels at 0.5625 pixels a unit give 1440 by 1920.
const Case screens[] = {{"3:4", {810, 1080}, {1440, 1920}},
                        {"9:16", {540, 960}, {1080, 1920}},
                        {"9:21", {1080, 2520}, {1080, 2520}}};

TEST(CanvasPlacing, CoversWhatItsCameraShows)
{
    for (auto& [name, screen, size] : screens) {
        SCOPED_TRACE(name);
        App app({.screen = screen});
        auto& camera = app.Scene().Add("Camera", {.at = {3, -2, -10}, .turn = 30}).With<Camera>(7);
        auto& canvas = app.Scene().Add("Canvas");
        auto& placed = canvas.With<Canvas>();
        auto& corner = canvas.Add("Corner", {.at = {-100, -50}, .anchor = Anchors::TopRight});
        auto covers = [&] {
            app.RunFrame();
            EXPECT_LT(Distance(canvas.Size(), size), tolerance);
            auto corners = canvas.WorldCorners();
            EXPECT_LT(Distance(camera.WorldToScreen(corners[0]), {0, 0}), tolerance);
            EXPECT_LT(Distance(camera.WorldToScreen(corners[2]), screen), tolerance);
            // On the 3:4 screen the corner is expected at 810 - 56.25 and 1080 - 28.125 pixels.
            // Measured from the middle of the canvas, the same point is {620, 910}.
            Vec2 expected = screen - Vec2{100, 50} * Screen::CanvasScale();
            EXPECT_LT(Distance(camera.WorldToScreen(corner.Position()), expected), tolerance);
            EXPECT_LT(Distance(placed.FromWorld(corner.Position()), size * 0.5f - Vec2{100, 50}), tolerance);
        };
        covers();
        camera.size = 3;
        camera.object.SetPosition({-1, 5, -10});
        camera.object.SetTurn(0);
        covers();
        camera.fieldOfView = 40;
        camera.object.SetEuler({20, 0, 0});
        placed.distance = 1;
        covers();
    }
}

TEST(CanvasPlacing, FollowsTheCameraOfTheRunningGame)
{
    App app;
    app.Scene().Add("Shell").With<Camera>(5);
    auto& canvas = app.Scene().Add("Canvas");
    canvas.With<Canvas>();
    app.RunFrame();
    // A camera's size is half the height that it shows, so 5 gives 10 and the later 8 gives 16.
    EXPECT_NEAR(canvas.WorldRect().Height(), 10, 1e-3f);
    auto& game = app.Scene().Add("Game", {.at = {100, 0}});
    game.With<Camera>(8);
    app.RunFrame();
    EXPECT_NEAR(canvas.WorldRect().Height(), 16, 1e-3f);
    EXPECT_NEAR(canvas.Position().x, 100, 1e-3f);
    game.Destroy();
    app.RunFrame();
    app.RunFrame();
    EXPECT_NEAR(canvas.WorldRect().Height(), 10, 1e-3f);
}

TEST(CanvasPlacing, NarrowScreensShowTheWholeBoard)
{
    for (auto& [name, screen, size] : screens) {
        App app({.screen = screen});
        auto& camera = app.Scene().Add("Camera").With<Camera>(8);
        camera.minAspect = 9 / 16.f;
        // A size of 8 shows 16 units of height, and 9/16 of that is 9. On the 9:21 screen this
        // height would leave a width of 6.86, so the camera has to show more height there.
        EXPECT_GE(camera.Shown().Width(), 8.999f) << name;
        EXPECT_GE(camera.Shown().Height(), 15.999f) << name;
        Vec2 point{123, 456};
        EXPECT_LT(Distance(camera.WorldToScreen(camera.ScreenToWorld(point)), point), tolerance) << name;
    }
}

}  // namespace
}  // namespace lumidor
