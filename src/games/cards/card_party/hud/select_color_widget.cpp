/*
 * Offers a panel of colour buttons for a wild card and plays out the choice. A tap only passes the
 * suit's name on; the panel stays up until the owner calls Hide with the suit, which recolours the
 * other buttons in turn, fades the panel and lets off particles. Hide leaves routines and tweens
 * running, and Show ends them through SwitchOff before the panel is used again.
 */
#include "games/cards/card_party/hud/select_color_widget.h"

#include "foundation/scene_util.h"
#include "framework/button.h"
#include "gameframework/effects/vfx_manager.h"
#include "platform/draw/image.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"

namespace lumidor::card_party {
namespace {

constexpr Vec2 panelSize{748, 204}, buttonSize{152, 144};
constexpr float pitch = 180, buttonRadius = 36, edge = 10;

}  // namespace

CardPartySelectColorWidget::CardPartySelectColorWidget(const CardPartyCardSettings& settings,
                                                       std::function<void(const std::string&)> onChosen)
    : panel_(object.Add("Colours", {.size = panelSize, .active = false})),
      selectColorFx_(object.Add("SelectColorFx", {.active = false})),
      transition_(panel_.With<WTransition>(Looks::Pop()))
{
    panel_.With<Shape>(Palette::card, 56.f).shadow = 28;
    for (int i = 0; i < ColorWheel::NColors; ++i) {
        CpSuit suit = ColorWheel::suits[i];
        AddButton(i, settings.ColorFromSuit(suit), [onChosen, suit] { onChosen(EnumName(suit)); });
    }
    selectColorFx_.With<Particles>(Burst{.count = 36,
                                         .picture = "confetti/dot",
                                         .seconds = 1,
                                         .speed = 600,
                                         .spread = 100,
                                         .area = panelSize / 2});
}

void CardPartySelectColorWidget::AddButton(int index, Tint color, std::function<void()> onTap)
{
    CpSuit suit = ColorWheel::suits[index];
    // The -1.5 centres four buttons: x is -270, -90, 90 and 270. The lift of 5 makes up for the
    // lower edge, so face and edge together reach from -77 to 77.
    auto& button = panel_.Add(EnumName(suit), {.at = {pitch * (index - 1.5f), edge / 2}, .size = buttonSize});
    topColors_[index] = color;
    botColors_[index] = color.Shaded(0.2f);
    // Added before the face, so that only its lowest 10 units show.
    botImages_[index] = button.Add("Bottom", {.at = {0, -edge}, .size = buttonSize})
                            .With<Shape>(botColors_[index], buttonRadius);
    topImages_[index] = button.Add("Top", {.size = buttonSize}).With<Shape>(color, buttonRadius);
    button.Add("Sign", {.size = {104, 104}}).With<Image>(SignOf(suit), Palette::InkOn(color));
    button.With<WButton>(std::move(onTap));
}

void CardPartySelectColorWidget::Show()
{
    // Ends what a former Hide left waiting, which would otherwise close the panel again. The
    // colours are restored because Hide has painted over them.
    SwitchOff();
    for (int i = 0; i < ColorWheel::NColors; ++i) {
        topImages_[i]->tint = topColors_[i];
        botImages_[i]->tint = botColors_[i];
    }
    transition_.Appear();
}

float CardPartySelectColorWidget::Hide(std::optional<CpSuit> suit, CpPlayDirection direction)
{
    // Nothing to wait for when the panel is down or already leaving.
    if (!panel_.IsActiveSelf() || transition_.isDisappearing) return 0;
    float exit = transition_.exitAnimation.TotalAnimationTime();
    if (!suit) {
        transition_.Disappear();
        return exit;
    }
    int chosen = ColorWheel::IndexOf(*suit);
    for (int i = 0; i < ColorWheel::NColors - 1; ++i) {
        int other = ColorWheel::After(*suit, i + 1, direction);
        float delay = buttonSequenceDelay_ * i;
        GameTween::Color(*topImages_[other], topColors_[chosen], colorTweenDuration_).SetDelay(delay);
        GameTween::Color(*botImages_[other], botColors_[chosen], colorTweenDuration_).SetDelay(delay);
    }
    // The end of the last tween: the three start at 0, 0.25 and 0.5 s and take 0.5 s each, so the
    // panel starts to leave at 1 s.
    float recolored = 2 * buttonSequenceDelay_ + colorTweenDuration_;
    DoAfterDelay(*this, recolored, [this] { transition_.Disappear(); });
    PlayColorFx(chosen);
    return recolored + exit;
}

void CardPartySelectColorWidget::PlayColorFx(int index)
{
    for (auto* particles : selectColorFx_.FindAll<Particles>())
        ParticleSystemExtension::SetStartColor(*particles, topColors_[index]);
    selectColorFx_.SetActive(true);
    // The particles outlast the panel, so the final clean-up waits for them and not for the fade.
    DoAfterDelay(*this, colorFxDuration_, [this] { SwitchOff(); });
}

void CardPartySelectColorWidget::SwitchOff()
{
    StopAllRoutines();
    GameTween::CancelBelow(panel_);
    panel_.SetActive(false);
    selectColorFx_.SetActive(false);
}

}  // namespace lumidor::card_party
