/*
 * Fades a popup as a whole while its card has a transition of its own, and lets the card take
 * touches only between `Show` and `Hide`.
 */
#include "gameframework/host/game_popup.h"

#include "framework/transition.h"
#include "platform/draw/canvas.h"
#include "platform/input/double_click.h"

namespace lumidor {

void GamePopup::FinishBuilding()
{
    auto& fade = object.With<WTransition>(Looks::Fade());
    fade.finishesInGameTime = false;
    fade_ = fade;
    pop_ = object.Child("Wrapper")->Get<WTransition>();
}

void GamePopup::Show()
{
    EndDoubleClick();
    // The flag and the card's touchability change together, before the transitions start.
    isShown_ = pop_->object.Get<Group>()->touchable = true;
    fade_->Appear();
    pop_->Appear();
}

void GamePopup::Hide()
{
    EndDoubleClick();
    isShown_ = pop_->object.Get<Group>()->touchable = false;  // the veil still blocks what lies below
    fade_->Disappear();
    pop_->Disappear({}, false);
}

}  // namespace lumidor
