/*
 * Builds one side's roll, undo and complete buttons and pops them in and out. The constructor
 * wires each tap straight to a callback from Actions, and the other methods only change what is
 * shown, so the owner decides when each button appears.
 */
#include "games/race/backgammon/buttons.h"

#include "gameframework/widgets/rests_while.h"
#include "games/race/shared/buttons.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/shortcut.h"

namespace lumidor::backgammon {
namespace {

// Undo and the button that ends the turn share the place of the roll button. Neither ever moves: a press
// meant for undo must not end the turn.
constexpr float height = 124;
// Undo covers -250 to -100 and complete -64 to 250, so the pair fills the 500 of the roll button
// with a gap of 36.
constexpr Place rollPlace{.size = {500, height}}, undoPlace{.at = {-175, 0}, .size = {150, height}},
    completePlace{.at = {93, 0}, .size = {314, height}};
constexpr float secondsBeforeHiding = 0.1f;

}  // namespace

BackgammonButtons::BackgammonButtons(const Actions& actions)
{
    // The holder carries the place and the popping, while the child of the same name carries the
    // size, shape and tap.
    auto addPill = [this](const char* name, const Place& place, const char* icon, Tint face, Tint ink,
                          std::function<void()> onTap) {
        auto& holder = object.Add(name, {.at = place.at});
        auto& button = holder.Add(name, {.size = place.size});
        button.With<Shape>(face, height / 2, 8.f);
        button.Add("Icon", {.size = {66, 66}}).With<Image>(icon, ink);
        button.With<WButton>(std::move(onTap));
        return Ref(holder.With<race::Popping>());
    };
    rollButton_ = race::AddRollButton(object, rollPlace, actions.onRoll);
    undoButton_ = addPill("Undo", undoPlace, "undo", Palette::disc, Palette::ink, actions.onUndo);
    // undoButton_ refers to the holder, so the tappable child has to be fetched by name.
    auto& undo = *undoButton_->object.Child("Undo");
    undo.With<Shortcut>(Shortcut::undo);
    // canUndo is copied into the lambda, because actions is only a reference and may not outlive
    // the constructor.
    undo.With<RestsWhile>([canUndo = actions.canUndo] { return !canUndo(); });
    completeButton_ =
        addPill("Complete", completePlace, "tick", Palette::honey, Palette::darkInk, actions.onComplete);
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
