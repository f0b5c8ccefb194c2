// A short message that goes away by itself:  ToastPopupView::ShowToast("Copied");
//
// Hints over a game are shown by ToastHint.
#pragma once
#include <string>

#include "models/popups/popup_view.h"

namespace lumidor {

class LocalizedRichText;

class ToastPopupView : public MarlowenPopupView {
public:
    float showDuration = 2.5f;  // seconds of game time

    ToastPopupView();

    // An English text, translated here. One that is still open takes the new text and stays as long again.
    static void ShowToast(const std::string& message);

    void Open() override;

private:
    void StayOpen();
    Routine CloseLaterCo();

    Ref<LocalizedRichText> text_;
    RoutineHandle closing_;
};

}  // namespace lumidor
