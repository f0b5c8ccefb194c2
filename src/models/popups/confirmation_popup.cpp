/*
 * Builds a two-button question with blank texts, then fills in words and callbacks when it is
 * opened. Both buttons and the closing of the popup end in Answer(), which lets one answer
 * through, runs its callback and closes.
 */
#include "models/popups/confirmation_popup.h"

#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "platform/input/shortcut.h"

namespace lumidor {

GenericConfirmationPopupView::GenericConfirmationPopupView()
{
    PopupCard card(*this, {.badge = "help", .accent = Palette::coral});
    title_ = card.Title("");
    description_ = card.Text("");
    auto buttons =
        card.Buttons({{.text = "Cancel", .onTap = [this] { OnCancelTapped(); }, .kind = ButtonKind::Quiet},
                      {.text = "Yes", .onTap = [this] { OnOkTapped(); }}});
    // AddButton gives primary buttons the Enter key; without this line a key press could confirm.
    RemoveShortcut(*buttons[1]);  // what is asked here can't be undone
    // "Text" is the name that AddButton gives a button's main line.
    auto textOf = [](WButton* button) { return button->object.Child("Text")->Get<LocalizedRichText>(); };
    cancelButtonText_ = textOf(buttons[0]);
    okButtonText_ = textOf(buttons[1]);
}

PopupView& GenericConfirmationPopupView::ShowPopup(const Texts& texts, Callback onOkCallback,
                                                   Callback onCancelCallback)
{
    return PopupManager::Instance().OpenPopup<GenericConfirmationPopupView>([&](auto& popup) {
        popup.title_->Set(texts.title);
        popup.description_->SetFormatted(texts.description, texts.about);
        popup.okButtonText_->Set(texts.okText);
        popup.cancelButtonText_->Set(texts.cancelText);
        popup.onOkCallback_ = std::move(onOkCallback);
        popup.onCancelCallback_ = std::move(onCancelCallback);
        // A view opened once more would otherwise ignore its buttons.
        popup.anyButtonPressed_ = false;
    });
}

// Only the first of several quick taps counts.
void GenericConfirmationPopupView::Answer(const Callback& callback)
{
    // exchange sets the flag and returns its old value, so a second tap finds true and leaves.
    if (std::exchange(anyButtonPressed_, true)) return;
    // An empty callback is allowed: the popup then just closes.
    if (callback) callback();
    Close();
}

}  // namespace lumidor
