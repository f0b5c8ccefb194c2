// A switch between two tools, such as dig and flag. A tap anywhere on it changes sides; one on a word below
// it chooses that side.
//
//     canvas.Add("Tool", place).With<IconSwitch>(IconSwitch::Side{"eraser", "Erase"},
//                                                IconSwitch::Side{"ring", "Circle"}, Palette::teal);
#pragma once
#include <array>
#include <optional>
#include <string>

#include "platform/base/color.h"
#include "platform/base/event.h"
#include "platform/scene/component.h"

namespace lumidor {

class Graphic;

class IconSwitch : public Component {
public:
    struct Side {
        std::string icon;
        std::string label;  // below the switch; may be empty
    };
    static constexpr float width = 480, height = 160;  // with a single tint it is narrower

    Event<int> onChanged;  // by the player

    // With a tint for each side it looks like two buttons, for a game that lays one over each half.
    IconSwitch(const Side& left, const Side& right, Tint tint, std::optional<Tint> rightTint = {});

    int Chosen() const { return chosen_; }        // 0 left, 1 right
    void Choose(int side, bool animated = true);  // without the event
    void Toggle();                                // as a tap does

private:
    std::array<Tint, 2> tints_;
    bool isPair_;
    int chosen_ = 0;
    Ref<SceneObject> knob_;
    std::array<Ref<Graphic>, 2> icons_, labels_;
};

}  // namespace lumidor
