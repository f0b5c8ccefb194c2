// The host's questions over a game: a title, a text and two answers.
#pragma once
#include <functional>
#include <string>

#include "gameframework/host/game_popup.h"
#include "platform/base/color.h"

namespace lumidor {

class LocalizedRichText;

class ConfirmationPopupView : public GamePopup {
public:
    struct Texts {
        std::string icon, title, description, yes, no;
        Tint tint;
    };
    // On an object that fills the screen and is switched off. An answer hides it.
    ConfirmationPopupView(const Texts& texts, std::function<void()> onYes, std::function<void()> onNo);

    void AdjustTitle(const std::string& text);
    void AdjustDescription(const std::string& text);
    void AdjustYesText(const std::string& text);
    void AdjustNoText(const std::string& text);
    void ResetTexts();  // as they were at first
    void ResetDescription();

private:
    struct Line {
        Ref<LocalizedRichText> text;
        std::string original;
    };
    Line title_, description_, yes_, no_;
};

}  // namespace lumidor
