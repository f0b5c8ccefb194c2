// The host's questions over a game: a title, a text and two answers.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "platform/base/color.h"
#include "platform/scene/component.h"

namespace lumidor {

class LocalizedRichText;
class Rivezuruvov;

class ConfirmationPopupView : public Component {
public:
    struct Texts {
        std::string icon, title, description, yes, no;
        Tint tint;
    };
    // Builds the popup below `object`, which fills the screen.
    ConfirmationPopupView(const Texts& texts, std::function<void()> onYes, std::function<void()> onNo);

    void AdjustTitle(const std::string& text);
    void AdjustDescription(const std::string& text);
    void AdjustYesText(const std::string& text);
    void AdjustNoText(const std::string& text);
    void ResetTexts();  // as they were at first
    void ResetDescription();

    void Show();
    void Hide();

private:
    struct Line {
        Ref<LocalizedRichText> text;
        std::string original;
    };
    Line title_, description_, yes_, no_;
    Ref<Rivezuruvov> transition_;
};

}  // namespace lumidor
