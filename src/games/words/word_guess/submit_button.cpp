/*
 * Draws the button in one of three looks, chosen by an optional bool: empty while letters are
 * missing, false for a refused word, true for one that can be sent. SetCanSubmit changes label and
 * both colours together; the constructor calls it so that they agree from the start.
 */
#include "games/words/word_guess/submit_button.h"

#include "framework/button.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor::word_guess {
namespace {

constexpr Tint canSubmitColor = Palette::leaf, canSubmitTextColor = Palette::white;
constexpr Tint needMoreLettersColor = Palette::quiet, needMoreLettersTextColor = Palette::softInk;
constexpr Tint invalidWordColor = Palette::coral, invalidWordTextColor = Palette::white;

}  // namespace

SubmitButton::SubmitButton()
{
    constexpr Vec2 size{520, 122};
    object.SetSize(size);
    face_ = object.With<Shape>(needMoreLettersColor, size.y / 2, 12.f);
    text_ = object.Add("Text", {.size = size - Vec2{80, 0}})
                .With<LocalizedRichText>("Submit", TextStyle{.size = 60, .weight = Weight::Bold});
    SetCanSubmit({});
}

void SubmitButton::SetOnClick(std::function<void()> onClick)
{
    object.With<WButton>(std::move(onClick)).sound = {};  // what follows has its own
}

void SubmitButton::SetCanSubmit(std::optional<bool> canSubmit)
{
    // An empty optional doesn't equal false, so only a real refusal counts. Below, canSubmit as a
    // condition asks whether it holds a value, which by then can only be true.
    bool isRefused = canSubmit == false;
    text_->Set(isRefused ? "Not a Word" : "Submit");
    text_->tint = isRefused   ? invalidWordTextColor
                  : canSubmit ? canSubmitTextColor
                              : needMoreLettersTextColor;
    face_->tint = isRefused ? invalidWordColor : canSubmit ? canSubmitColor : needMoreLettersColor;
}

}  // namespace lumidor::word_guess
