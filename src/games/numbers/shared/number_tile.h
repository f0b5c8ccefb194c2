// A tile with a power of two on it, in the colour of its value.
#pragma once
#include <cstdint>
#include <string>

#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::numbers {

class NumberTile : public Component {
public:
    explicit NumberTile(float size);  // canvas pixels

    void Show(std::uint64_t value);
    // For values too long to be written out: 2 to the power of `exponent`, from 1 on, as "16K" or the like.
    void ShowAs(int exponent, const std::string& label);
    static Tint ColorOf(int exponent);       // the colours repeat after 131072
    static Tint SparkColorOf(int exponent);  // the same, but none too pale for the light board

protected:
    Ref<Shape> face_;
    Ref<Text> text_;
};

}  // namespace lumidor::numbers
