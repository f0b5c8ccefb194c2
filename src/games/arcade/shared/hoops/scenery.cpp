#include "games/arcade/shared/hoops/scenery.h"

#include "platform/base/palette.h"
#include "platform/draw/shape.h"
#include "platform/physics/body.h"

namespace lumidor::hoops {
namespace {

constexpr int copiesEachSide = 3;  // enough for the widest screen

SceneObject::Builder Spray(int count, float speed, const char* picture, Tint tint)
{
    Burst burst{.count = count,
                .picture = picture,
                .size = 0.28f,
                .sizeSpread = 0.1f,
                .speed = speed,
                .speedSpread = speed / 2,
                .spread = 100,
                .gravity = 0,
                .drag = 3};
    return [burst, tint](SceneObject& effect) { effect.With<Particles>(burst, tint).order = Sparks; };
}

}  // namespace

void CameraController::SetTarget(SceneObject& target, float offset)
{
    target_ = target;
    offset_ = offset;
    OnLateFrame();
}

void CameraController::OnLateFrame()
{
    if (target_) object.SetAt({target_->At().x + offset_, object.At().y});
}

HoopFlyerParallax::HoopFlyerParallax(Tint sky, float groundY, float cloudsY)
{
    AddClouds(cloudsY);
    AddHills(groundY + 1.1f, 6.5f, 0.25f, -0.11f);
    AddHills(groundY + 0.4f, 5, 0.5f, 0.08f);
    for (auto& level : parallaxLevels_)
        for (auto* graphic : level.object->FindAll<Graphic>()) {
            graphic->tint = sky.Shaded(level.shade);
            graphic->order = Landscape;
        }
}

void HoopFlyerParallax::AddClouds(float y)
{
    constexpr float period = 13;
    constexpr Vec3 clouds[] = {
        {-3, 0, 1}, {0.6f, -1.3f, 0.7f}, {3.2f, 0.5f, 1.2f}, {7, -0.6f, 0.9f}};  // z: scale
    auto& level = object.Add("Clouds");
    for (int copy = -1; copy <= 2; ++copy)
        for (Vec3 cloud : clouds)
            level.Add("Cloud", {.at = {cloud.x + copy * period, y + cloud.y}, .scale = cloud.z * pixel})
                .With<Image>("hoops/cloud");
    parallaxLevels_.push_back({level, 0.12f, period, -0.17f});
}

void HoopFlyerParallax::AddHills(float y, float width, float factor, float shade)
{
    constexpr float depth = 8, overlap = 0.02f;
    auto& level = object.Add("Hills", {.at = {0, y}});
    for (int copy = -copiesEachSide; copy <= copiesEachSide; ++copy)
        level
            .Add("Hill", {.at = {copy * width, -overlap},
                          .size = {width + overlap, width * 0.21f},
                          .pivot = {0.5f, 0}})
            .With<Image>("hoops/hill")
            .fit = Image::Fit::Stretch;
    level.Add("Foot", {.at = {0, -depth / 2}, .size = {2 * copiesEachSide * width, depth}})
        .With<Shape>(Tint{}, 0.f);
    parallaxLevels_.push_back({level, factor, width, shade});
}

void HoopFlyerParallax::FadeTo(Tint sky, float seconds)
{
    for (auto& level : parallaxLevels_) GameTween::Color(*level.object, sky.Shaded(level.shade), seconds);
}

void HoopFlyerParallax::OnLateFrame()
{
    float travelled = object.Parent()->At().x;
    for (auto& level : parallaxLevels_)
        level.object->SetAt({-std::fmod(travelled * level.factor, level.period), level.object->At().y});
}

Boundary::Boundary(SceneObject& ball) : ball_(ball)
{
    object.With<BoxCollider>(size).offset = {0, -size.y / 2};
}

void Boundary::OnLateFrame()
{
    float x = std::round(ball_->At().x / step) * step;
    if (x != object.At().x) object.SetAt({x, object.At().y});
}

HoopFlyerParticlesManager::HoopFlyerParticlesManager()
    : pools_{{*this, Spray(5, 2.5f, "", Palette::white.WithAlpha(0.6f))},
             {*this, Spray(10, 5, "signs/dot", Palette::white)},
             {*this, Spray(16, 7, "signs/star", Palette::white)},
             {*this, Spray(30, 10, "signs/star", Palette::honey)}}
{}

void HoopFlyerParticlesManager::SpawnParticle(Effect effect, Vec2 position, float rotation)
{
    pools_[effect].PlayEffect(
        {.at = Vec3(position), .autoDestroyAfter = 1, .rotation = Vec3{0, 0, rotation}});
}

}  // namespace lumidor::hoops
