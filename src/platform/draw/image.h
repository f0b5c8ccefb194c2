// A picture of the atlas, stretched over the object's rectangle.
#pragma once
#include <string>

#include "platform/draw/graphic.h"

namespace lumidor {

class Image : public Graphic {
public:
    enum class Fit { Stretch, Keep, Slices };  // Keep: as large as fits, undistorted
    enum class Fill { Whole, FromLeft, FromBottom, Clockwise };

    std::string picture;  // "shell/star", or only "star" when the name is unique in the loaded banks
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
    friend class DrawList;
    int cached_ = -1;  // the atlas entry, found at the first drawing
    std::string cachedName_;
};

}  // namespace lumidor
