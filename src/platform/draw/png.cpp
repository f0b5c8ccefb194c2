/*
 * Copies the colour of each pixel, without alpha, into a tight buffer of three bytes a pixel and
 * has libpng write it in one call.
 */
#include "platform/draw/png.h"

#include <png.h>

#include <stdexcept>

#include "platform/draw/texture.h"

namespace lumidor {

void WritePng(const std::string& file, const Texture& picture)
{
    std::vector<std::uint8_t> rgb(picture.Pixels().size() * 3);
    auto* to = rgb.data();
    for (auto& pixel : picture.Pixels()) to = std::copy_n(pixel.data(), 3, to);

    png_image image{.version = PNG_IMAGE_VERSION,
                    .width = png_uint_32(picture.Width()),
                    .height = png_uint_32(picture.Height()),
                    .format = PNG_FORMAT_RGB,
                    .flags = PNG_IMAGE_FLAG_FAST};
    // A negative row stride tells libpng that the buffer begins with the bottom row.
    int bottomUp = -3 * picture.Width();
    if (!png_image_write_to_file(&image, file.c_str(), false, rgb.data(), bottomUp, nullptr))
        throw std::runtime_error(std::string("can't be written: ") + image.message);
}

}  // namespace lumidor
