// One letter on the circle.
#pragma once
#include <optional>

#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "ui/keyboard.h"

namespace lumidor::word_connect {

struct LetterState {
    Tint fillColor, textColor;
};

class Key : public KeyBase {
public:
    static void Build(SceneObject& key);

    void SetKey(char letter);
    char Letter() const { return Text().at(0); }  // the capital
    void SetState(const LetterState& state);
    void ResetState() override;  // the colours from before the first SetState
    Vec2 GetCenterPos() const { return object.Position().xy(); }

private:
    Shape& fill_ = *object.Find<Shape>();
    lumidor::Text& label_ = *object.Find<lumidor::Text>();
    std::optional<LetterState> startColors_;
};

}  // namespace lumidor::word_connect
