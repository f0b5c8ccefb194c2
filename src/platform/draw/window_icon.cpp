/*
 * Shrinks a picture by a whole factor and hands it to SDL as the icon of the window whose GL
 * context is current.
 */
#include "platform/draw/window_icon.h"

#include <SDL.h>

#include "platform/draw/pictures.h"

namespace lumidor {
namespace {

constexpr int smallestIcon = 128;

using Pixel = std::array<std::uint8_t, 4>;

// The mean of a square of the picture's pixels, with straight alpha.
Pixel MeanOf(const Picture& picture, int left, int top, int side)
{
    std::array<int, 4> sum{};
    for (int y = picture.y + top; y < picture.y + top + side; ++y) {
        auto row = picture.bank->pixels.subspan(4 * (y * picture.bank->width + picture.x + left), 4 * side);
        for (std::size_t i = 0; i < row.size(); i += 4)
            for (std::size_t part = 0; part < 4; ++part) sum[part] += row[i + part];
    }
    // The sum of a premultiplied part over the sum of the alphas gives the straight part: 255 over
    // 510 becomes 127. A clear square is divided by 1.
    auto straight = [&](int part) { return std::uint8_t(255 * sum[part] / std::max(1, sum[3])); };
    return {straight(0), straight(1), straight(2), std::uint8_t(sum[3] / (side * side))};
}

}  // namespace

void SetWindowIcon(const Picture& picture)
{
    auto* window = SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GL_GetCurrentWindow() : nullptr;
    if (!window || !picture.bank) return;
    // 512 columns make steps of 4 and an icon 128 wide, 300 make steps of 2 and 150; fewer than
    // 256 keep their pixels.
    int step = std::max(1, picture.columns / smallestIcon);
    int width = picture.columns / step, height = picture.rows / step;
    std::vector<Pixel> pixels;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) pixels.push_back(MeanOf(picture, x * step, y * step, step));
    // The surface only borrows `pixels`, so it is freed before they go.
    auto* icon = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, 4 * width,
                                                    SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

}  // namespace lumidor
