// Makes a text's object as high as its lines are, in every language. One that has a height keeps it.
#pragma once
#include <string>

#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

class TextHeight : public Component {
public:
    enum class Lines { Full, Balanced };  // balanced: all about as long, by making the object narrower

    explicit TextHeight(Lines lines = Lines::Full);
    void OnActivated() override { Fit(); }
    void OnFrame() override { Fit(); }

private:
    void Fit();

    Lines lines_;
    Vec2 size_;           // at first
    std::string fitted_;  // the text for which it was last balanced
};

}  // namespace lumidor
