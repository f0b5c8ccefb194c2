#include "gameframework/widgets/turn.h"

#include "framework/transition.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/pointer.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr double secondsShown = 0.9;

}  // namespace

Turn::Turn(const Look& look)
{
    canvasGroup = object.With<Group>();
    Vec2 size = look.isSmall ? Vec2{380, 68} : Vec2{620, 150};
    Place place{.size = size, .active = false};
    if (look.isSmall) {
        place.anchor = Anchors::Top;
        place.at = {0, -197};  // over the difficulty's name
    }
    sign_ = object.Add("Sign", place);
    auto& ground = sign_->With<Shape>(Palette::card, size.y / 2, 8);
    ground.shadow = 24;
    sign_->With<TouchBlocker>();
    sign_->With<WTransition>(Looks::Pop());

    float face = size.y * 0.62f;
    sign_->Add("Face", {.at = {size.y / 2, 0}, .size = {face, face * 1.05f}, .anchor = Anchors::Left})
        .With<Image>(look.player == Player::RED ? "players/red" : "players/blue");
    sign_->Add("Text", {.at = {size.y * 0.35f, 0}, .size = {-size.y * 1.4f, 0}, .anchor = Anchors::Fill})
        .With<LocalizedRichText>(look.text,
                                 TextStyle{.size = look.isSmall ? 40.f : 60.f, .weight = Weight::Bold});
}

void Turn::OnActivated()
{
    StartRoutine(GoCo());
}

Routine Turn::GoCo()
{
    sign_->Get<WTransition>()->Appear();
    co_await Seconds(secondsShown);
    sign_->Get<WTransition>()->Disappear([this] { object.SetActive(false); });
}

}  // namespace lumidor
