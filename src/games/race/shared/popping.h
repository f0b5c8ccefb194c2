// Shows and hides a button or a message with a scale animation. It takes touches only while it is shown.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::race {

class Popping : public Component {
public:
    Popping();  // hidden

    void SetShown(bool shown);
    void HideAfter(float seconds);
    bool IsShown() const { return isShown_; }

private:
    bool isShown_ = false;
};

}  // namespace lumidor::race
