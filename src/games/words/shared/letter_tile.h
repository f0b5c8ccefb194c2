// A tile with a letter on it, or the empty place for one.
#pragma once
#include <functional>
#include <string>

#include "platform/base/palette.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::words {

class LetterTile : public Component {
public:
    struct Look {
        Tint face, letter;
        bool isRaised;  // has a lower edge
    };
    static constexpr Look empty{Palette::emptyCell, Palette::ink, false},
        filled{Palette::Pair(0xFFFFFF, 0x565C7C), Palette::ink, true};
    static constexpr float halfFlip = 0.15f;  // seconds

    explicit LetterTile(Vec2 size);  // canvas pixels; empty at first

    void SetLetter(const std::string& letter) { text_->Set(letter); }
    void SetLook(const Look& look);
    void PopIn();
    // Turns over; `onTurned` comes when it is seen edge-on, and is where its look changes.
    void Flip(float delay, std::function<void()> onTurned);

private:
    Ref<Shape> face_;
    Ref<Text> text_;
};

}  // namespace lumidor::words
