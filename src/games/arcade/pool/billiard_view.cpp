#include "games/arcade/pool/billiard_view.h"

#include "framework/tween/tween.h"
#include "platform/base/random.h"
#include "platform/draw/shape.h"
#include "platform/draw/solid.h"

namespace lumidor::pool {
namespace {

constexpr float pixel = Table::pixel, diameter = 2 * Table::billiardRadius;
constexpr float secondsToPocket = 0.2f, secondsToFall = 0.35f;

struct Look {
    Tint tint;
    const char* marks;
    Vec3 front;  // turned like this, it shows them
};

Look LookOf(BilliardType type)
{
    if (type == BilliardType::RED) return {Palette::coral, "spots", {90, 0, 0}};
    if (type == BilliardType::BLUE) return {Palette::azure, "stripe", {0, 0, 0}};
    if (type == BilliardType::BLACK) return {blackBilliard, "eight", {0, 90, 0}};
    return {Palette::white, "dots", {0, 0, 0}};
}

Transform Turn(Vec3 euler)
{
    return Transform::From({}, euler, {1, 1, 1});
}

// What a ball does that rolls so far over the cloth.
Transform Roll(Vec2 way)
{
    float degrees = way.Length() / Table::billiardRadius * 180 / pi;
    float axis = std::atan2(-way.x, way.y) * 180 / pi;
    return Turn({0, 0, axis}) * Turn({degrees, 0, 0}) * Turn({0, 0, -axis});
}

}  // namespace

BilliardView::BilliardView(BilliardType type) : type_(type)
{
    auto [tint, marks, front] = LookOf(type);
    shadow_ = object.Add("Shadow", {.at = {3.2f * pixel, -8.3f * pixel}, .size = {diameter, diameter}});
    shadow_->With<Shape>(Color{0, 0, 0, 0.25f}, diameter).order = 10;
    model_ = object.Add("Model", {.size = {diameter, diameter}});
    model_->With<Solid>(Mesh::Ball(), tint, std::vector<std::string>{marks}).order = 20;
}

void BilliardView::PutAt(Vec2 position)
{
    GameTween::CancelBelow(object);
    object.SetActive(true);
    object.SetAt(position);
    object.SetScale(1);
    shadow_->SetScale(1);
    model_->SetScale(1);
    auto& random = Random::Effects();
    Vec2 askew = random.InCircle() * (0.6f * Table::billiardRadius);
    model_->SetEuler((Roll(askew) * Turn({0, 0, random.Float(-45, 45)}) * Turn(LookOf(type_).front)).Euler());
}

void BilliardView::RollTo(Vec2 position)
{
    Vec2 way = position - object.At().xy();
    if (way == Vec2{}) return;
    object.SetAt(position);
    model_->SetEuler((Roll(way) * Turn(model_->Euler())).Euler());
}

void BilliardView::DropInto(const Pocket& pocket)
{
    GameTween::Move(object, pocket.position, secondsToPocket).SetLocalCoordinate().SetCurve(Ease::OutQuad);
    GameTween::Scale(shadow_, 0, secondsToPocket);
    GameTween::Scale(model_, 0, secondsToFall).SetCurve(Ease::InQuad).SetOnComplete([this] {
        object.SetActive(false);
    });
}

bool BilliardView::IsTweening() const
{
    return GameTween::IsTweening(object) || GameTween::IsTweening(model_);
}

Tint BilliardView::GetTint() const
{
    return LookOf(type_).tint;
}

}  // namespace lumidor::pool
