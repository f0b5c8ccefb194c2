/*
 * Builds a question popup out of scene objects once, in the constructor, and afterwards only
 * changes its texts or runs its transition. Each text is kept together with the key it started
 * with, so the Adjust methods can overwrite what is displayed and the Reset methods can bring the
 * first wording back. The answer buttons just run the callbacks they were given: hiding the popup
 * after an answer is left to the caller.
 */
#include "gameframework/confirmation_popup_view.h"

#include "framework/button.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/pointer.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr Vec2 cardSize{900, 676};
constexpr float badgeRadius = 100, buttonHeight = 136;

LocalizedRichText& AddText(SceneObject& card, const char* name, const Place& place, const std::string& text,
                           const TextStyle& style)
{
    return card.Add(name, place).With<LocalizedRichText>(text, style);
}

// Returns the label rather than the button, because the label is what the constructor keeps for
// later changes of text.
LocalizedRichText& AddButton(SceneObject& card, const char* name, float x, const std::string& text,
                             std::function<void()> onTap, Tint ground, Tint ink, float edge)
{
    // Tied to the card's height: -676 / 2 + 138 puts the button at -200. With x at -204 and 204
    // and a width of 380, a gap of 28 stays between the two.
    auto& button = card.Add(name, {.at = {x, -cardSize.y / 2 + 138}, .size = {380, buttonHeight}});
    button.With<Shape>(ground, buttonHeight / 2, edge);
    button.With<WButton>(std::move(onTap));
    return AddText(button, "Text", {.size = {-70, 0}, .anchor = Anchors::Fill}, text,
                   {.size = 52, .tint = ink, .weight = Weight::Bold});
}

}  // namespace

ConfirmationPopupView::ConfirmationPopupView(const Texts& texts, std::function<void()> onYes,
                                             std::function<void()> onNo)
{
    auto& veil = object.Add("Veil", {.anchor = Anchors::Fill});
    veil.With<Shape>(Palette::veil, 0.f);
    veil.With<TouchBlocker>();

    auto& card = object.Add("Card", {.at = {0, -18}, .size = cardSize});
    card.With<Shape>(Palette::card, 56.f, 10.f);
    auto& rim = card.Add("Badge", {.size = {248, 248}, .anchor = Anchors::Top});
    rim.With<Shape>(Palette::card, 124.f);
    // The disc is 200 wide in a rim of 248, which leaves a ring of 24 in the card's colour around
    // it.
    auto& badge = rim.Add("Disc", {.size = Vec2{2, 2} * badgeRadius});
    badge.With<Shape>(texts.tint, badgeRadius, 8.f);
    badge.Add("Icon", {.size = {120, 120}}).With<Image>(texts.icon, Palette::white);

    title_.text = AddText(card, "Title", {.at = {0, 140}, .size = {780, 90}}, texts.title,
                          {.size = 76, .weight = Weight::Bold});
    description_.text = AddText(card, "Description", {.at = {0, 10}, .size = {780, 130}}, texts.description,
                                {.size = 46, .tint = Palette::softInk, .wraps = true});
    no_.text = AddButton(card, "No", -204, texts.no, std::move(onNo), Palette::quiet, Palette::ink, 0);
    yes_.text = AddButton(card, "Yes", 204, texts.yes, std::move(onYes), texts.tint, Palette::white, 12);
    // Has to run after all four texts exist and before any Adjust call, since ResetTexts() and
    // ResetDescription() go back to what is stored here.
    for (auto* line : {&title_, &description_, &yes_, &no_}) line->original = line->text->OriginalKey();

    // Sits on the popup's root, above both the veil and the card.
    transition_ = object.With<Rivezuruvov>(Looks::Fade());
}

void ConfirmationPopupView::AdjustTitle(const std::string& text)
{
    title_.text->Set(text);
}

void ConfirmationPopupView::AdjustDescription(const std::string& text)
{
    description_.text->Set(text);
}

void ConfirmationPopupView::AdjustYesText(const std::string& text)
{
    yes_.text->Set(text);
}

void ConfirmationPopupView::AdjustNoText(const std::string& text)
{
    no_.text->Set(text);
}

void ConfirmationPopupView::ResetTexts()
{
    for (auto* line : {&title_, &description_, &yes_, &no_}) line->text->Set(line->original);
}

void ConfirmationPopupView::ResetDescription()
{
    description_.text->Set(description_.original);
}

void ConfirmationPopupView::Show()
{
    transition_->Appear();
}

void ConfirmationPopupView::Hide()
{
    transition_->Disappear();
}

}  // namespace lumidor
