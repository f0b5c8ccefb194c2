#include "games/race/backgammon/buttons.h"

#include "games/race/shared/buttons.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/shortcut.h"

namespace lumidor::backgammon {
namespace {

constexpr float secondsBeforeHiding = 0.1f;

}  // namespace

BackgammonButtons::BackgammonButtons(const Actions& actions)
{
    auto addRound = [this](const char* name, float x, const char* icon, Tint face, Tint ink,
                           std::function<void()> onTap) {
        auto& place = object.Add(name, {.at = {x, 0}});
        auto& button = place.Add(name, {.size = {124, 124}});
        button.With<Shape>(face, 62.f, 8.f);
        button.Add("Icon", {.size = {66, 66}}).With<Image>(icon, ink);
        button.With<WButton>(std::move(onTap));
        return Ref(place.With<race::Popping>());
    };
    rollButton_ = race::AddRollButton(object, {.size = {500, 124}}, actions.onRoll);
    undoButton_ = addRound("Undo", 0, "undo", Palette::disc, Palette::ink, actions.onUndo);
    undoButton_->object.Child("Undo")->With<Shortcut>(Shortcut::undo);
    completeButton_ = addRound("Complete", 200, "tick", Palette::honey, Palette::darkInk, actions.onComplete);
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
