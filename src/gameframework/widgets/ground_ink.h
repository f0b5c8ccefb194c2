// Keeps a text of the top bar readable on the background of the game below it: its own colour on the default
// background, white on a dark colour such as a card table's, and dark on a pale one such as a player's.
#pragma once
#include <optional>

#include "platform/base/color.h"
#include "platform/base/ref.h"
#include "platform/scene/component.h"

namespace lumidor {

class Graphic;

class GroundInk : public Component {
public:
    Tint onPaper;
    std::optional<Tint> background;  // of a screen that hides the game

    explicit GroundInk(Graphic& text);
    void OnActivated() override { Adapt(); }
    void OnFrame() override { Adapt(); }
    static Tint On(Tint ground, Tint onPaper);

private:
    void Adapt();
    Ref<Graphic> text_;
};

}  // namespace lumidor
