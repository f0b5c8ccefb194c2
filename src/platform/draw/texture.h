// A picture in memory that code can read and change, unlike those of the atlas. A RawImage shows it.
#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "platform/base/color.h"

namespace lumidor {

class Texture {
public:
    using Pixel = std::array<std::uint8_t, 4>;  // premultiplied RGBA

    Texture() = default;
    Texture(int width, int height, Color color = {0, 0, 0, 0});

    int Width() const { return width_; }
    int Height() const { return height_; }
    // From the lower left.
    Color At(int x, int y) const;
    bool IsClear(int x, int y) const { return pixels_[y * width_ + x][3] == 0; }
    void Set(int x, int y, Color color);
    void Fill(Color color);
    std::vector<Color> Colors() const;

    // Row by row from the bottom.
    std::span<const Pixel> Pixels() const { return pixels_; }
    std::span<Pixel> ChangePixels();
    std::uint64_t Revision() const { return revision_; }  // grows with every change

private:
    int width_ = 0, height_ = 0;
    std::vector<Pixel> pixels_;
    std::uint64_t revision_ = 0;
};

}  // namespace lumidor
