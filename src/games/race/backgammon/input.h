// Taps on the table. A tap counts at the position where the finger lifts.
#pragma once
#include <functional>

#include "platform/scene/object.h"

namespace lumidor::backgammon {

class BackgammonInput : public Component {
public:
    explicit BackgammonInput(std::function<void(Vec3 world)> onTap) : onTap_(std::move(onTap)) {}
    void OnFrame() override;

private:
    std::function<void(Vec3)> onTap_;
};

}  // namespace lumidor::backgammon
