// Sends the typed word. It tells beforehand whether that would work.
#pragma once
#include <functional>
#include <optional>

#include "platform/scene/component.h"

namespace lumidor {
class LocalizedRichText;
class Shape;
}  // namespace lumidor

namespace lumidor::word_guess {

class SubmitButton : public Component {
public:
    SubmitButton();

    void SetOnClick(std::function<void()> onClick);
    void SetCanSubmit(std::optional<bool> canSubmit);  // nothing while letters are missing

private:
    Ref<Shape> face_;
    Ref<LocalizedRichText> text_;
};

}  // namespace lumidor::word_guess
