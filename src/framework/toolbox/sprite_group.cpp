/*
 * Changes the opacity or tint of all graphics of an object while remembering their initial values.
 * Each change first makes sure that these are saved, and ResetInitialValues writes them back.
 */
#include "framework/toolbox/sprite_group.h"

#include "framework/elemento_grafico.h"
#include "framework/tween/tween.h"

namespace lumidor {

void SpriteGroup2::SaveInitialValues()
{
    saved_.clear();
    for (auto* graphic : object.FindAll<Graphic>())
        saved_.push_back({*graphic, graphic->tint, graphic->alpha});
}

void SpriteGroup2::SaveOnce()
{
    // Graphics added after the save are not in the list until SaveInitialValues is called again.
    if (saved_.empty()) SaveInitialValues();
}

void SpriteGroup2::ResetInitialValues()
{
    for (auto& [graphic, tint, alpha] : saved_)
        if (graphic) graphic->tint = tint, graphic->alpha = alpha;
}

void SpriteGroup2::SetAlpha(float alpha)
{
    SaveOnce();
    for (auto& [graphic, tint, savedAlpha] : saved_) {
        if (!graphic) continue;
        Tint& now = graphic->tint;
        now = {now.light.WithAlpha(tint.light.a), now.dark.WithAlpha(tint.dark.a)};
        // Always from the saved value, so calls don't add up: 0.8 saved and a factor of 0.5 give
        // 0.4, however often it is called.
        graphic->alpha = savedAlpha * alpha;
    }
}

void SpriteGroup2::SetColore(Tint tint)
{
    SaveOnce();
    for (auto& saved : saved_)
        if (saved.graphic) saved.graphic->tint = tint, saved.graphic->alpha = 1;
}

void SpriteGroup2::FadeOut(float seconds)
{
    GameTween::Value(*this, 1, 0, seconds).SetOnUpdate([this](float alpha) { SetAlpha(alpha); });
}

void SpriteGroup::SetAlfa(float alfa)
{
    SaveOnce();
    for (auto* graphic : object.FindAll<Graphic>()) ElementoGrafico(*graphic).SetAlpha(alfa);
}

}  // namespace lumidor
