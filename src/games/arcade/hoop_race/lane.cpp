#include "games/arcade/hoop_race/lane.h"

#include "platform/draw/camera.h"
#include "platform/draw/shape.h"

namespace lumidor::hoop_race {
namespace {

constexpr float cameraSize = 5, cameraTargetOffset = 2.8f, floorY = -4.5f;
constexpr float pipSize = 26, pipPitch = 42, pipsFromTop[] = {60, 256};  // the upper half has the bar

}  // namespace

Lane::Lane(int playerId, SceneObject& half)
{
    object.layer = LayerOf(playerId);
    ball = object.Add("Ball").With<BallController>(playerId, playerId == 0 ? Palette::coral : Palette::azure);
    particles = object.Add("Effects").With<hoops::HoopFlyerParticlesManager>();
    object.Add("Floor", {.at = {0, floorY}}).With<hoops::Boundary>(ball->object);
    AddView(playerId);
    for (int i = 0; i < hoopsToWin; ++i) {
        Vec2 at{(i - (hoopsToWin - 1) / 2.f) * pipPitch, -pipsFromTop[playerId]};
        auto& pip = half.Add("Pip", {.at = at, .size = {pipSize, pipSize}, .anchor = Anchors::Top});
        pips_.push_back(pip.With<Shape>(Palette::white, pipSize));
    }
    ShowScore(0);
}

void Lane::AddView(int playerId)
{
    auto& rig = object.Add("Rig");
    rig.With<hoops::CameraController>().SetTarget(ball->object, cameraTargetOffset);
    auto& camera = rig.Add("Camera", {.at = {0, 0, -50}}).With<Camera>(cameraSize);
    camera.overlay = true;
    camera.minAspect = 9 / 8.f;
    camera.background = skies[playerId];
    camera.layers = 1u << object.layer;
    camera.viewport = {{0, 0.5f * playerId}, {1, 0.5f * (playerId + 1)}};
    rig.Add("Landscape").With<hoops::HoopFlyerParallax>(skies[playerId], floorY - 0.4f, 2.f);
}

void Lane::ShowScore(int score)
{
    for (int i = 0; i < hoopsToWin; ++i) pips_[i]->alpha = i < score ? 1 : 0.3f;
    if (score > 0) GameTween::Punch(pips_[score - 1], 1.8f);
}

}  // namespace lumidor::hoop_race
