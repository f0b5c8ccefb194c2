/*
 * Builds two widgets as small trees of scene objects and returns the Popping on the outermost one,
 * through which the caller shows and hides the whole tree.
 */
#include "games/race/shared/buttons.h"

#include "models/popups/text_height.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor::race {

Popping& AddRollButton(SceneObject& parent, const Place& place, std::function<void()> onPress)
{
    auto& holder = parent.Add("RollButton", place);
    auto& face = holder.Add("Roll", {.size = place.size});
    // The second value is an eighth of the width, capped at 62: a button 400 wide gets 50, and
    // from 496 on it stays at 62.
    face.With<Shape>(Palette::honey, std::min(place.size.x / 8, 62.f), 10.f);
    face.Add("Text", {.at = {0, 62}, .size = {place.size.x - 60, 90}, .anchor = Anchors::Bottom})
        .With<LocalizedRichText>("Roll",
                                 TextStyle{.size = 64, .tint = Palette::darkInk, .weight = Weight::Bold});
    auto& button = face.With<WButton>();
    button.sound = {};  // the dice are heard
    button.callback.onPress.AddPersistentListener(std::move(onPress));
    return holder.With<Popping>();
}

Popping& AddMessage(SceneObject& parent, Place place, const char* text)
{
    constexpr int aboveThePieces = 100;
    // The caller's size is replaced, in this function's own copy; the rest of the place counts as
    // given.
    place.size = {900, 128};
    auto& message = parent.Add("Message", place);
    message.With<SortingGroup>(aboveThePieces);
    message.With<Shape>(Palette::ink, 44.f).shadow = 30;
    auto& words = message.Add("Text", {.size = {820, 108}});
    words.With<LocalizedRichText>(
        text, TextStyle{.size = 42, .tint = Palette::paper, .weight = Weight::Bold, .wraps = true});
    words.With<TextHeight>(TextHeight::Lines::Balanced);
    return message.With<Popping>();
}

}  // namespace lumidor::race
