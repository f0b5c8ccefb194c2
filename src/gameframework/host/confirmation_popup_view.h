// The host's questions over a game: a title, a text and two answers.
#pragma once
#include <functional>
#include <string>

#include "platform/base/color.h"
#include "platform/scene/component.h"

namespace lumidor {

class LocalizedRichText;
class Rivezuruvov;
class WTransition;

class ConfirmationPopupView : public Component {
public:
    struct Texts {
        std::string icon, title, description, yes, no;
        Tint tint;
    };
    // On an object that fills the screen and is switched off.
    ConfirmationPopupView(const Texts& texts, std::function<void()> onYes, std::function<void()> onNo);

    void AdjustTitle(const std::string& text);
    void AdjustDescription(const std::string& text);
    void AdjustYesText(const std::string& text);
    void AdjustNoText(const std::string& text);
    void ResetTexts();  // as they were at first
    void ResetDescription();

    void Show();
    void Hide();
    bool IsShown() const { return isShown_ && IsActive(); }  // not while it fades away

private:
    struct Line {
        Ref<LocalizedRichText> text;
        std::string original;
    };
    Line title_, description_, yes_, no_;
    Ref<Rivezuruvov> fade_;
    Ref<WTransition> pop_;  // of the card
    bool isShown_ = false;
};

}  // namespace lumidor
