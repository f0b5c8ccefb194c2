// A key of the real keyboard that taps a button on the screen, while nothing covers that button.
//
//     five.With<WButton>([this] { Enter(5); });
//     five.With<Shortcut>('5');
//
// Where several buttons have the same key, the first in the tree that takes presses is tapped.
#pragma once
#include "platform/scene/component.h"

namespace lumidor {

class Shortcut : public Component {
public:
    static constexpr char enter = '\n', backspace = '\b', undo = '\x1a';

    explicit Shortcut(char key) : key(key) {}
    const char key;  // as Input::Typed gives it
};

// Takes its key from a button, where a stray press would agree to something or destroy something.
void RemoveShortcut(Component& button);

}  // namespace lumidor
