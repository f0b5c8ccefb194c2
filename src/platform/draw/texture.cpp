/*
 * Stores colours as bytes already multiplied by their alpha and turns them back into straight
 * colours when read; writes go through ChangePixels(), whose revision tells a reader that its copy
 * is out of date.
 */
#include "platform/draw/texture.h"

#include <algorithm>

namespace lumidor {
namespace {

Texture::Pixel PixelOf(Color color)
{
    auto byte = [](float value) { return std::uint8_t(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
    // Red 1 at alpha 0.5 is stored as 128.
    return {byte(color.r * color.a), byte(color.g * color.a), byte(color.b * color.a), byte(color.a)};
}

Color ColorOf(Texture::Pixel pixel)
{
    // At least 1, so that a clear pixel isn't divided by 0.
    float alpha = std::max<float>(pixel[3], 1);
    return {pixel[0] / alpha, pixel[1] / alpha, pixel[2] / alpha, pixel[3] / 255.f};
}

}  // namespace

Texture::Texture(int width, int height, Color color)
    : width_(width), height_(height), pixels_(width * height, PixelOf(color))
{}

Color Texture::At(int x, int y) const
{
    return ColorOf(pixels_.at(y * width_ + x));
}

void Texture::Set(int x, int y, Color color)
{
    Pixel pixel = PixelOf(color);
    // An equal pixel leaves the revision as it is.
    if (pixels_.at(y * width_ + x) != pixel) ChangePixels()[y * width_ + x] = pixel;
}

void Texture::Fill(Color color)
{
    std::ranges::fill(ChangePixels(), PixelOf(color));
}

std::vector<Color> Texture::Colors() const
{
    std::vector<Color> colors(pixels_.size());
    std::ranges::transform(pixels_, colors.begin(), ColorOf);
    return colors;
}

std::span<Texture::Pixel> Texture::ChangePixels()
{
    ++revision_;
    return pixels_;
}

}  // namespace lumidor
