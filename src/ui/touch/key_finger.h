// A key that stands in for a finger, where a game needs two at once and the player has only a mouse.
//
//     tile.With<WTouchable>();
//     tile.With<KeyFinger>('q');
//
// While the key is held, the finger lies where the object stands. It touches the WTouchable on the object or
// the nearest one above it, and all of them where there is none.
#pragma once
#include <variant>

#include "platform/input/touch.h"
#include "ui/touch/older_touchable.h"

namespace lumidor {

class KeyFinger : public Component {
public:
    explicit KeyFinger(std::variant<Key, char> key) : key_(key) {}  // letters are 'a' to 'z' and '0' to '9'

    void OnStart() override;
    void OnFrame() override;
    void OnDeactivated() override;

private:
    std::variant<Key, char> key_;
    Ref<ToccoVirtuale> finger_;
};

}  // namespace lumidor
