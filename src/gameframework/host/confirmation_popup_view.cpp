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
    auto buttons = card.Buttons({{.text = texts.no, .onTap = std::move(onNo), .kind = ButtonKind::Quiet},
                                 {.text = texts.yes, .onTap = std::move(onYes)}});
    no_ = remember(*buttons[0]->object.Find<LocalizedRichText>());
    yes_ = remember(*buttons[1]->object.Find<LocalizedRichText>());

    fade_ = object.With<Rivezuruvov>(Looks::Fade());
    pop_ = object.Child("Wrapper")->Get<WTransition>();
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

void ConfirmationPopupView::Show()
{
    isShown_ = true;
    fade_->Appari();
    pop_->Appear();
}

void ConfirmationPopupView::Hide()
{
    isShown_ = false;
    fade_->Scompari();
}

}  // namespace lumidor
