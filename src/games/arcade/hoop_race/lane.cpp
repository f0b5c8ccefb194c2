/*
 * Builds one racer's half of the screen and keeps its score row. The constructor makes the ball,
 * effects and floor, then the camera, then a row of pips on the canvas half. Whatever is to show
 * in this half must be on the lane's layer, since its camera draws no other. CamerasManager later
 * ties both cameras to the balls and to one jump callback.
 */
#include "games/arcade/hoop_race/lane.h"

#include "games/arcade/shared/hoops/landscape.h"
#include "platform/draw/camera.h"
#include "platform/draw/shape.h"

namespace lumidor::hoop_race {
namespace {

constexpr float cameraSize = 5, cameraTargetOffset = 2.8f, floorY = -4.5f;
constexpr Tint playerColors[] = {Palette::coral, Palette::azure};
constexpr float pipSize = 26, pipPitch = 42, pipsFromTop[] = {60, 256};  // the upper half has the bar
constexpr TextStyle nameStyle{
    .size = 40, .tint = Palette::white, .weight = Weight::Bold, .align = Align::Left};
constexpr float roomOfName = 88, cloudsY[] = {2, 0.9f};  // below the pips

}  // namespace

Lane::Lane(int playerId, WTouchable& half)
{
    // Set first, since AddView makes the camera's mask from it: layers 1 and 2 give masks 2 and 4.
    object.layer = LayerOf(playerId);
    ball = object.Add("Ball").With<BallController>(playerId, playerColors[playerId]);
    particlesManager = object.Add("Effects").With<hoops::HoopFlyerParticlesManager>();
    object.Add("Floor", {.at = {0, floorY}}).With<hoops::Boundary>(ball->object);
    AddView(playerId, half);
    row_ = half.object.Add("Score", {.at = {0, -pipsFromTop[playerId]}, .anchor = Anchors::Top});
    for (int i = 0; i < hoopsToWin; ++i) {
        // Centres the row: with ten pips the first is at -189 and the last at 189. Dividing by 2.f
        // keeps the half in 4.5.
        Vec2 at{(i - (hoopsToWin - 1) / 2.f) * pipPitch, 0};
        auto& pip = row_->Add("Pip", {.at = at, .size = {pipSize, pipSize}});
        pips_.push_back(pip.With<Shape>(Palette::white, pipSize));
    }
    ShowScore(0);
    name_ = row_->Add("Name", {.at = {318, 0}, .size = {190, 50}}).With<LocalizedRichText>("", nameStyle);
}

void Lane::AddView(int playerId, WTouchable& half)
{
    auto& rig = object.Add("Rig");
    cameraController = rig.With<hoops::CameraController>(half);
    auto& camera = rig.Add("Camera", {.at = {0, 0, -50}}).With<Camera>(cameraSize);
    camera.overlay = true;
    // Half of an upright 9 by 16 screen is 9 wide and 8 high.
    camera.minAspect = 9 / 8.f;
    camera.fillsWindow = true;
    camera.background = skies[playerId];
    camera.layers = 1u << object.layer;
    camera.viewport = {{0, 0.5f * playerId}, {1, 0.5f * (playerId + 1)}};
    rig.With<hoops::Countryside>(skies[playerId], floorY - 0.4f, cloudsY[playerId]);
}

void Lane::ShowScore(int score)
{
    for (int i = 0; i < hoopsToWin; ++i) pips_[i]->alpha = i < score ? 1 : 0.3f;
    // At 0 there is no pip to punch, and the index would be -1.
    if (score > 0) GameTween::Punch(pips_[score - 1], 1.8f);
}

void Lane::ShowName(const char* name)
{
    name_->Set(name);
    // Moves pips and name left by 44 to make room. The shift adds up, so call this once for each
    // lane.
    for (auto* part : row_->Children()) part->SetAt(part->At() - Vec3{roomOfName / 2, 0});
}

void CamerasManager::Init(BallController& player1, BallController& player2,
                          const std::function<void(int id)>& inputJump)
{
    for (auto& camera : {Player1Camera, Player2Camera}) camera->Init(inputJump);
    Player1Camera->SetTarget(player1.Id(), player1.object, cameraTargetOffset);
    Player2Camera->SetTarget(player2.Id(), player2.object, cameraTargetOffset);
}

}  // namespace lumidor::hoop_race
