/*
 * Builds a question from a `PopupCard` and lets its owner swap the wording for a while. Each line
 * keeps the key it was built with, and the `Adjust` methods change only what is displayed, so a
 * reset works after any number of changes.
 */
#include "gameframework/host/confirmation_popup_view.h"

#include "models/popups/popup_card.h"

namespace lumidor {

ConfirmationPopupView::ConfirmationPopupView(const Texts& texts, std::function<void()> onYes,
                                             std::function<void()> onNo)
{
    PopupCard card(object, {.badge = texts.icon, .accent = texts.tint});
    auto remember = [](LocalizedRichText& text) { return Line{text, text.OriginalKey()}; };
    title_ = remember(card.Title(texts.title, 76));
    description_ = remember(card.Text(texts.description));
    auto answer = [this](std::function<void()> callback) {
        return [this, callback = std::move(callback)] {
            // Hides before calling back, so that a callback may show this popup again without
            // having it closed right after.
            Hide();
            if (callback) callback();
        };
    };
    auto buttons =
        card.Buttons({{.text = texts.no, .onTap = answer(std::move(onNo)), .kind = ButtonKind::Quiet},
                      {.text = texts.yes, .onTap = answer(std::move(onYes))}});
    // The indexes follow the order of the list above: no first, then yes. Swapping the buttons
    // there means swapping them here.
    no_ = remember(*buttons[0]->object.Find<LocalizedRichText>());
    yes_ = remember(*buttons[1]->object.Find<LocalizedRichText>());
    // Must come last, as it looks up the child named "Wrapper" on the finished object.
    FinishBuilding();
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
    AdjustDescription(description_.original);
}

}  // namespace lumidor
