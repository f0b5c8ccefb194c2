// A text on the screen, with markup.
//
// Tags: <color=#RRGGBB>, <size=50%>, <b>, <link=id>, <voffset=0.25>, <line-height=50%>, closed by </...>;
// "**" opens and closes a highlighted stretch, which is bold. Words wrap at the object's width where `wraps`
// is set; `shrinks` makes the letters smaller where a text would leave its rectangle (never below 32 pixels
// on a canvas, where it is then marked in the driver's tree).
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "platform/base/palette.h"
#include "platform/draw/graphic.h"

namespace lumidor {

enum class Align { Left, Centre, Right };
enum class VerticalAlign { Top, Middle, Bottom };
enum class Weight { Medium, Bold };

struct TextStyle {
    float size = 48;           // of the letters, in the units of the object: canvas pixels on a canvas
    Tint tint = Palette::ink;  // to begin with; later the component's own `tint` counts
    Weight weight = Weight::Medium;
    Align align = Align::Centre;
    VerticalAlign vertical = VerticalAlign::Middle;
    bool wraps = false;
    bool shrinks = true;
    bool evenDigits = false;  // every digit as wide as the widest, so that counters don't jump
    float lineHeight = 1.25f;
    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

class Text : public Graphic {
public:
    TextStyle style;
    std::optional<Tint> highlight;  // of ** stretches; otherwise they have the text's tint

    explicit Text(std::string text = {}, TextStyle style = {});

    virtual const std::string& Get() const { return text_; }
    virtual void Set(std::string text);
    // Width and height of the lines as they are drawn. A single line is as high as its letter size; its
    // capitals stand in the middle of that.
    Vec2 Measured() const;
    Vec2 Preferred(float width = 0) const;  // without shrinking; wrapped at `width` when above 0
    bool Fits() const;
    std::string Plain() const;              // without tags
    std::string LinkAt(Vec2 screen) const;  // the id of the link under the point
    void Draw(DrawList& list) override;

private:
    struct Layout;
    const Layout& Laid() const;  // made anew when the text, style or size changed

    std::string text_;
    mutable std::shared_ptr<Layout> layout_;
};

}  // namespace lumidor
