/*
 * Shows the current guess on a plate that is as wide as its text, and animates that plate. Show
 * sets the letters and also puts the neutral colours back, so the colours of ShowVerdict last
 * until the next Show. Both motions act on the plate, and hand the caller's callback to the tween
 * to run on completion.
 */
#include "games/words/word_connect/guess_text.h"

#include "games/words/word_connect/colors.h"

namespace lumidor::word_connect {
namespace {

constexpr float height = 100, guessTextExtraWidth = 30;
constexpr float roundEnds = 50;  // stand out beyond the plate's rectangle
constexpr TextStyle style{
    .size = 70, .tint = {Palette::leaf.light, Palette::white.dark}, .weight = Weight::Bold, .shrinks = false};

}  // namespace

GuessText::GuessText()
    : guessTextParent_(object.Add("Plate", {.active = false})),
      face_(guessTextParent_.Add("Face", {.size = {roundEnds, 0}, .anchor = Anchors::Fill})
                .With<Shape>(Palette::card, height / 2)),
      text_(guessTextParent_.Add("Guess", {.anchor = Anchors::Fill}).With<Text>("", style))
{}

void GuessText::Show(const std::string& guess)
{
    guessTextParent_.SetActive(!guess.empty());
    text_.Set(guess);
    text_.tint = style.tint;
    face_.tint = Palette::card;
    // Measured after text_.Set, or the plate would fit the previous guess. Text 200 wide gives a
    // plate of 230, and the face, which is 50 wider, takes 280.
    guessTextParent_.SetSize({text_.Preferred().x + guessTextExtraWidth, height});
}

void GuessText::ShowVerdict(bool isOnBoard)
{
    face_.tint = isOnBoard ? Palette::honey : Palette::card;
    text_.tint = isOnBoard ? Palette::darkInk : Palette::softInk;
}

void GuessText::Bulge(Tween::Action onDone)
{
    // The namespace is needed: a plain Bulge would find this method and not the function from the
    // motions.
    word_connect::Bulge(guessTextParent_, origScale_).SetOnComplete(std::move(onDone));
}

void GuessText::ShakeHorizontal(Tween::Action onDone)
{
    shake_.ShakeHorizontal().SetOnComplete(std::move(onDone));
}

}  // namespace lumidor::word_connect
