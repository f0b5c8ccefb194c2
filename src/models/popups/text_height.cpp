#include "models/popups/text_height.h"

#include "platform/draw/text.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

// The smallest width at which the text needs no more lines than at the full one.
float BalancedWidth(const Text& text, float width)
{
    constexpr float exactEnough = 10;
    float height = text.Preferred(width).y, tooNarrow = width / 2, enough = width;
    while (enough - tooNarrow > exactEnough) {
        float middle = (tooNarrow + enough) / 2;
        (text.Preferred(middle).y > height ? tooNarrow : enough) = middle;
    }
    return enough;
}

}  // namespace

TextHeight::TextHeight(Lines lines) : lines_(lines), size_(object.Size()) {}

void TextHeight::Fit()
{
    auto& text = *object.Get<Text>();
    float width = lines_ == Lines::Full ? object.Size().x : size_.x;
    if (lines_ == Lines::Balanced) {
        if (text.Get() == fitted_) return;
        fitted_ = text.Get();
        // One that has to shrink needs all the room.
        bool fits = size_.y <= 0 || text.Preferred(size_.x).y <= size_.y;
        width = fits ? BalancedWidth(text, size_.x) : size_.x;
    }
    float height = text.Get().empty() ? 0 : text.Preferred(width).y;
    object.SetSize({width, size_.y > 0 ? size_.y : height});
}

}  // namespace lumidor
