// Shows a Texture, stretched over the object's rectangle, and follows its changes.
#pragma once
#include <memory>

#include "platform/draw/graphic.h"
#include "platform/draw/pictures.h"
#include "platform/draw/texture.h"

namespace lumidor {

class RawImage : public Graphic {
public:
    std::shared_ptr<const Texture> texture;  // nothing is drawn without one

    explicit RawImage(std::shared_ptr<const Texture> texture = {}) : texture(std::move(texture)) {}
    ~RawImage() override;
    void Draw(DrawList& list) override;

private:
    // The texture in the form of an atlas with one picture, which is what the drawing takes.
    struct Copy {
        std::vector<Texture::Pixel> pixels;
        PictureBank bank;
        Picture picture;
    };
    void CopyTexture();

    std::unique_ptr<Copy> copy_;
    std::shared_ptr<const Texture> copied_;
    std::uint64_t revision_ = 0;
};

}  // namespace lumidor
