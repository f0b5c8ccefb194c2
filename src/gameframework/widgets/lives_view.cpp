/*
 * Draws three hearts in a row, each a coloured one over a grey one that stays when the life is
 * lost. `Show` compares the new number with what each heart showed before and animates just the
 * hearts that differ.
 */
#include "gameframework/widgets/lives_view.h"

#include "framework/tween/tween.h"
#include "platform/base/palette.h"

namespace lumidor {
namespace {

constexpr float pitch = 60, iconSize = 56;

}  // namespace

LivesView::LivesView()
{
    float x = -pitch;
    for (auto& heart : hearts_) {
        auto& place = object.Add("Heart", {.at = {x, 0}, .size = {iconSize, iconSize}});
        place.With<Image>("heart", Palette::line);
        heart.icon = place.Add("Life", {.size = {iconSize, iconSize}}).With<Image>("heart", Palette::coral);
        heart.particles = place.Add("Lost").With<Particles>(
            Burst{.count = 14, .picture = "heart", .size = 20, .speed = 380, .gravity = -1100},
            Palette::coral);
        heart.particles->playsAtOnce = false;
        x += pitch;
    }
}

void LivesView::Show(int lives)
{
    bool isFirst = std::exchange(isNew_, false);
    for (int i = 0; auto& heart : hearts_) {
        // Heart 0 still shows at 0 lives: with 1, hearts 0 and 1 show and heart 2 doesn't; with -1
        // none does.
        bool show = i++ <= lives;
        if (isFirst) heart.icon->object.SetScale(show ? 1 : 0);
        // The exchange stands first so that it also runs on the first call; otherwise the second
        // call would compare with a stale state.
        if (show == std::exchange(heart.isShown, show) || isFirst) continue;
        GameTween::Cancel(heart.icon);
        if (!show) heart.particles->Play();
        GameTween::Scale(heart.icon, show ? 1 : 0, 0.25f).SetCurve(show ? Ease::BackOut : Ease::BackIn);
    }
}

}  // namespace lumidor
