/*
 * Draws one ball in two styles that live side by side below the same object: a flat disc with
 * marks, and a solid model. Set3DMakeUp chooses which one is active, and RollTo turns whichever
 * that is. DropInto starts the tweens of a pot, IsTweening tells whether they still run, and PutAt
 * cancels them and restores the ball for further play.
 */
#include "games/arcade/pool/billiard_view.h"

#include "framework/tween/tween.h"
#include "games/arcade/shared/rolling.h"
#include "platform/base/random.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/solid.h"

namespace lumidor::pool {
namespace {

constexpr Vec2 size{2 * radius, 2 * radius};
constexpr float secondsToPocket = 0.35f, secondsToFall = 1;

constexpr float labelSpeed = 60;  // degrees for each unit of the way

// Marks follows Ball as 21 and Highlight as 22, so the shine lies over the marks and the shadow
// under everything.
enum Order { Shadow = 10, Ball = 20, Marks, Highlight };

// Without discMarks the flat disc gets no picture from the constructor; the black ball's label
// comes from PallaOtto instead.
struct Look {
    Tint tint;
    const char *modelMarks, *discMarks;
};

Look LookOf(BilliardType type)
{
    if (type == BilliardType::RED) return {Palette::coral, "spots", "pool/flat_spot"};
    if (type == BilliardType::BLUE) return {Palette::azure, "stripe", "pool/flat_stripe"};
    if (type == BilliardType::BLACK) return {blackBilliard, "eight", nullptr};
    return {Palette::white, "dots", nullptr};
}

SceneObject& AddPicture(SceneObject& parent, const char* name, const char* picture, Order order)
{
    auto& part = parent.Add(name, {.size = size});
    part.With<Image>(picture).order = order;
    return part;
}

}  // namespace

// --- the two styles ---------------------------------------------------------------------------------

BilliardRollingBallController::BilliardRollingBallController(BilliardType type)
{
    Look look = LookOf(type);
    object.With<Solid>(Mesh::Ball(), look.tint, std::vector<std::string>{look.modelMarks}).order = Ball;
}

void BilliardRollingBallController::SetInitialRotation(Vec3 euler)
{
    object.SetEuler(euler);
}

void BilliardRollingBallController::Roll(Vec2 way)
{
    arcade::RollModel(object, way, radius);
}

PallaOtto::PallaOtto() : scritta_(AddPicture(object, "Label", "pool/flat_eight", Marks)) {}

void PallaOtto::Roll(Vec2 way)
{
    // The label turns by the length of the way, whatever its direction. From 350 degrees, a way of
    // half a unit adds 30, and the remainder keeps the angle at 20 instead of letting it grow
    // without end.
    scritta_->SetEuler({0, 0, std::fmod(scritta_->Euler().z + way.Length() * labelSpeed, 360.f)});
}

// --- the ball ---------------------------------------------------------------------------------------

BilliardView::BilliardView(BilliardType type) : type(type)
{
    Look look = LookOf(type);
    object.SetSize(size);
    shadow_ = object.Add("Shadow", {.at = {3.2f * pixel, -8.3f * pixel}, .size = size});
    shadow_->With<Shape>(Color{0, 0, 0, 0.25f}, radius).order = Shadow;

    disc_ = object.Add("Disc", {.size = size});
    disc_->With<Shape>(look.tint, radius).order = Ball;
    if (look.discMarks) AddPicture(*disc_, "Marks", look.discMarks, Marks);
    // Sits on the disc, so the label is hidden together with it in the 3D style. For other types
    // the reference stays empty, which RollTo checks.
    if (type == BilliardType::BLACK) pallaOtto_ = disc_->With<PallaOtto>();
    highlight_ = AddPicture(object, "Highlight", "pool/flat_highlight", Highlight);

    model_ = object.Add("Model", {.size = size}).With<BilliardRollingBallController>(type);
}

void BilliardView::Set3DMakeUp(bool use3DMakeup)
{
    // The shadow is not listed because both styles use it.
    auto uselessSceneObjectsFor3D = {disc_, highlight_};
    for (auto& part : uselessSceneObjectsFor3D) part->SetActive(!use3DMakeup);
    // RollTo reads this active flag to know which style to turn.
    model_->object.SetActive(use3DMakeup);

    auto& random = Random::Effects();
    if (use3DMakeup)
        model_->SetInitialRotation({random.Float(0, 360), random.Float(0, 360), random.Float(0, 360)});
    else
        disc_->SetEuler({0, 0, float(random.Int(-90, 90))});
}

void BilliardView::PutAt(Vec2 position)
{
    // A drop that is still running would go on moving and shrinking the ball and would switch it
    // off at its end, so it must be cancelled before anything is restored.
    GameTween::Cancel(object);
    object.SetActive(true);
    object.SetAt(position);
    object.SetScale(1);
    EnableEffects();
}

void BilliardView::RollTo(Vec2 position)
{
    Vec2 way = position - object.At().xy();
    // Compares the squared way, so moves shorter than 0.00001 units are skipped. The position is
    // not updated either, so such small moves add up until they count.
    if (Dot(way, way) < 1e-10f) return;
    object.SetAt(position);
    // Flat red, blue and white balls only slide, as nothing on them turns.
    if (model_->object.IsActiveSelf())
        model_->Roll(way);
    else if (pallaOtto_)
        pallaOtto_->Roll(way);
}

void BilliardView::DropInto(const Pocket& pocket)
{
    DisableEffects();
    // The ball reaches the pocket after 0.35 seconds but shrinks for a full second, so IsTweening
    // stays true until the longer tween is over.
    GameTween::Move(object, pocket.position, secondsToPocket).SetLocalCoordinate().SetCurve(Ease::OutQuad);
    GameTween::Scale(object, 0, secondsToFall).SetCurve(Ease::OutQuad).SetOnComplete([this] {
        object.SetActive(false);
    });
}

bool BilliardView::IsTweening() const
{
    return GameTween::IsTweening(object);
}

// Cancels the shrinking begun by DisableEffects, which runs on the effects' own objects and is not
// stopped by cancelling the ball's.
void BilliardView::EnableEffects()
{
    for (auto& effect : {shadow_, highlight_}) {
        GameTween::Cancel(*effect);
        effect->SetScale(1);
    }
}

void BilliardView::DisableEffects()
{
    for (auto& effect : {shadow_, highlight_}) GameTween::Scale(*effect, 0, secondsToPocket);
}

}  // namespace lumidor::pool
