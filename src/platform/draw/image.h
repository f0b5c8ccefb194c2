// A picture of the atlas, stretched over the object's rectangle.
#pragma once
#include <string>

#include "platform/draw/draw_list.h"
#include "platform/draw/graphic.h"
#include "platform/draw/pictures.h"

namespace lumidor {

class Image : public Graphic {
public:
    enum class Fit { Stretch, Keep, Slices };  // Keep: as large as fits, undistorted
    enum class Fill { Whole, FromLeft, FromBottom, Clockwise };

    std::string picture;        // "shell/star", or only "star" for the one in the bank loaded last
    Rect part{{0, 0}, {1, 1}};  // of the picture, as shares from the lower left: the rest is left out
    Fit fit = Fit::Keep;
    Vec2 slice{0, 0};  // Slices: size of the corners that don't stretch, in canvas pixels
    Fill fill = Fill::Whole;
    float amount = 1;      // the share that is shown when `fill` is not Whole
    bool flipped = false;  // left to right

    // An object without a size takes the picture's own.
    explicit Image(std::string picture, Tint tint = {}) : Graphic(tint), picture(std::move(picture)) {}
    void Draw(DrawList& list) override;
    Vec2 PictureSize() const;  // in canvas pixels
    void OnCreate() override;

private:
    void DrawSlices(DrawList& list, const Rect& box, const Rect& area, const DrawList::Paint& paint) const;
    void DrawClockwise(DrawList& list, const Rect& box, const Rect& area, const DrawList::Paint& paint) const;

    PictureFinder found_;
};

}  // namespace lumidor
