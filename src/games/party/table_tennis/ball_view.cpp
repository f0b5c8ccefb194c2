/*
 * Places the ball, its trail and its shadow in the scene from a position in the rules' axes. The
 * ball object's own scale is kept for appearing and vanishing, while height scales just the two
 * discs. The shadow reads the object's place and scale back, so it follows both movement and
 * fading in or out.
 */
#include "games/party/table_tennis/ball_view.h"

#include "framework/tween/tween.h"
#include "games/party/table_tennis/table_view.h"
#include "platform/draw/shape.h"

namespace lumidor::table_tennis {
namespace {

constexpr float ballSize = 58 * pixel;
constexpr float growthPerUnit = 0.15f;  // as it rises towards the eye
constexpr int orderBelowTable = -5, orderAboveTable = 80, shadowOrder = 5;

// The shadow's.
constexpr float coordinataYSuolo = 0;     // height of the ground that it falls on
constexpr float modificatoreAltezza = 1;  // how far it moves aside as the ball rises
constexpr float riduzioneScala = 0.95f;   // its size beside the ball's
constexpr Vec3 offset{0, 0, -0.25f};

Shape& AddDisc(SceneObject& parent, const char* name, Vec2 at, float size, Tint tint)
{
    return parent.Add(name, {.at = at, .size = {size, size}}).With<Shape>(tint, size / 2);
}

}  // namespace

BallView::BallView()
{
    trailRenderer_ = object.With<Trail>(Palette::white.WithAlpha(0.3f), 0.9f * ballSize, 0.3f);
    spriteBordo_ = AddDisc(object, "Rim", {}, ballSize, Color::Hex(0xD9D3C3));
    spriteInterno_ = AddDisc(object, "Body", Vec2{-2, 3} * pixel, 0.86f * ballSize, Palette::white);
}

void BallView::Show(Vec3 position)
{
    object.SetAt(ToScene(position));
    // At height 3 the discs are 1.45 times their size; below zero the clamp stops them from
    // shrinking.
    float scale = 1 + growthPerUnit * std::max(0.f, position.y);
    spriteBordo_->object.SetScale(scale);
    spriteInterno_->object.SetScale(scale);
    int order = position.y < 0 ? orderBelowTable : orderAboveTable;
    trailRenderer_->order = order - 1;
    spriteBordo_->order = order;
    spriteInterno_->order = order + 1;
}

void BallView::Appear()
{
    // A Vanish still waiting out its delay would otherwise shrink the ball again after it has come
    // back.
    GameTween::Cancel(object);
    object.SetScale(0);
    GameTween::Scale(object, 1.f, 0.2f).SetCurve(Ease::BackOut);
    StartRoutine(PulisciTrail());
}

void BallView::Vanish()
{
    GameTween::Scale(object, 0.f, 0.3f).SetDelay(0.4f).SetCurve(Ease::InCubic);
}

Routine BallView::PulisciTrail()
{
    // Emission pauses for a frame while the ball jumps to its serve position; the old points are
    // then cleared, so that no streak crosses the table.
    trailRenderer_->emitting = false;
    co_await NextFrame();
    trailRenderer_->Clear();
    trailRenderer_->emitting = true;
}

OmbraPallina::OmbraPallina(SceneObject& target) : target_(target)
{
    AddDisc(object, "Disc", {}, ballSize, Color{0, 0, 0, 0.25f}).order = shadowOrder;
}

void OmbraPallina::OnLateFrame()
{
    Vec3 ball = FromScene(target_->At());
    float altezzaPallinaDalSuolo = ball.y - coordinataYSuolo;
    // A ball at (1, 3, 2) has its shadow at (4, 0, 1.75): 3 aside for the height, and the offset
    // along the table.
    float aside = std::clamp(altezzaPallinaDalSuolo, 0.f, 10.f) * modificatoreAltezza;
    object.SetAt(ToScene(Vec3{ball.x + aside, coordinataYSuolo, ball.z} + offset));
    // At height 3 the factor is 0.7 * 0.95 = 0.665; it reaches 0 at height 10.
    float scale = target_->Scale().x * (1 - 0.1f * altezzaPallinaDalSuolo) * riduzioneScala;
    object.SetScale(ball.y < 0 ? 0 : scale);
}

}  // namespace lumidor::table_tennis
