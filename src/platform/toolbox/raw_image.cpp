/*
 * Draws a texture by copying it into a bank with one picture of its own. Draw copies again when
 * the texture is another object or its revision has moved on, then asks the sheet to renew that
 * picture.
 */
#include "platform/toolbox/raw_image.h"

#include "platform/draw/draw_list.h"

namespace lumidor {

RawImage::~RawImage()
{
    if (copy_) Pictures::NoteChange();
}

void RawImage::Draw(DrawList& list)
{
    if (!texture || texture->Pixels().empty()) return;
    if (copied_ != texture || revision_ != texture->Revision()) {
        CopyTexture();
        list.sheet.Renew(copy_->picture);
    }
    Rect box = Bounds();
    auto paint = list.PaintOf(copy_->picture, Shown(), box.Width());
    list.PictureBox(box, paint.area, paint);
}

void RawImage::CopyTexture()
{
    copied_ = texture;
    revision_ = texture->Revision();
    int width = texture->Width(), height = texture->Height();
    if (!copy_ || copy_->picture.columns != width || copy_->picture.rows != height) {
        // The atlas must forget the old copy, whose address may come again.
        if (copy_) Pictures::NoteChange();
        copy_ = std::make_unique<Copy>();
        copy_->picture = {&copy_->bank, {float(width), float(height)}, 0, 0, width, height};
    }
    auto& [pixels, bank, picture] = *copy_;
    bank.width = width;
    bank.height = height;
    pixels.clear();
    // The copy has its rows in reverse order: the texture's last row comes first.
    for (int row = height; row-- > 0;) {
        auto* from = &texture->Pixels()[row * width];
        pixels.insert(pixels.end(), from, from + width);
    }
    // Points into pixels, so it is set after the last insertion, which may move them.
    bank.pixels = {reinterpret_cast<const std::uint8_t*>(pixels.data()),
                   pixels.size() * sizeof(Texture::Pixel)};
}

}  // namespace lumidor
