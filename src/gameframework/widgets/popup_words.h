// A few words that pop up over the board, such as "Combo!".
#pragma once
#include "platform/draw/canvas.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor {

class PopupWords : public Component {
public:
    PopupWords();

    LocalizedRichText& Text() { return text_; }  // to be set before it shows
    void PopUp(Tint ground, float size = 1);
    void FadeOut(float delay = 0);
    // For a moment, near a point in the world.
    void Flash(Vec3 position, Tint ground, float size = 1);

private:
    Group& group_;
    Shape& ground_;
    LocalizedRichText& text_;
};

}  // namespace lumidor
