#include "games/race/backgammon/buttons.h"

#include "games/race/shared/buttons.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/shortcut.h"

namespace lumidor::backgammon {
namespace {

constexpr Vec2 mainButtonSize{500, 124};  // rolls, and later ends the turn: always in one place
constexpr float undoX = -340;
constexpr float secondsBeforeHiding = 0.1f;

}  // namespace

BackgammonButtons::BackgammonButtons(const Actions& actions)
{
    auto addPill = [this](const char* name, const Place& place, const char* icon, Tint face, Tint ink,
                          std::function<void()> onTap) {
        auto& holder = object.Add(name, {.at = place.at});
        auto& button = holder.Add(name, {.size = place.size});
        button.With<Shape>(face, 62.f, 8.f);
        button.Add("Icon", {.size = {66, 66}}).With<Image>(icon, ink);
        button.With<WButton>(std::move(onTap));
        return Ref(holder.With<race::Popping>());
    };
    rollButton_ = race::AddRollButton(object, {.size = mainButtonSize}, actions.onRoll);
    undoButton_ = addPill("Undo", {.at = {undoX, 0}, .size = {124, 124}}, "undo", Palette::disc, Palette::ink,
                          actions.onUndo);
    undoButton_->object.Child("Undo")->With<Shortcut>(Shortcut::undo);
    completeButton_ = addPill("Complete", {.size = mainButtonSize}, "tick", Palette::honey, Palette::darkInk,
                              actions.onComplete);
}

void BackgammonButtons::OnRollButtonClicked()
{
    rollButton_->HideAfter(secondsBeforeHiding);
}

void BackgammonButtons::OnCompleteButtonClicked()
{
    for (auto& button : {undoButton_, completeButton_}) button->HideAfter(secondsBeforeHiding);
}

void BackgammonButtons::Clear()
{
    for (auto& button : {rollButton_, undoButton_, completeButton_}) button->SetShown(false);
}

}  // namespace lumidor::backgammon
