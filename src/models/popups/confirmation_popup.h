// A question with two answers, in any words.
#pragma once
#include <functional>
#include <string>

#include "models/popups/popup_view.h"

namespace lumidor {

class LocalizedRichText;

// The callbacks belong to one opening and are set by ShowPopup; a view that is only constructed
// has blank texts and buttons that do nothing but close.
class GenericConfirmationPopupView : public DarkModeSupportingPopupView {
public:
    struct Texts {
        std::string title, description, okText, cancelText;
        std::string about;  // takes the place of {0} in the description
    };
    using Callback = std::function<void()>;
    // Without a cancel callback, cancelling merely closes the popup.
    static PopupView& ShowPopup(const Texts& texts, Callback onOkCallback, Callback onCancelCallback = {});

    GenericConfirmationPopupView();
    // Closing counts as the answer "cancel", so the cancel callback runs here as well.
    void ClosePressed() override { OnCancelTapped(); }
    void OnOkTapped() { Answer(onOkCallback_); }
    void OnCancelTapped() { Answer(onCancelCallback_); }

private:
    void Answer(const Callback& callback);

    Ref<LocalizedRichText> title_, description_, okButtonText_, cancelButtonText_;
    Callback onOkCallback_, onCancelCallback_;
    bool anyButtonPressed_ = false;
};

}  // namespace lumidor
