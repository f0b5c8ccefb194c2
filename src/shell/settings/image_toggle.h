// A choice between two looks, each shown by a picture.
#pragma once
#include <array>
#include <functional>
#include <string>

#include "platform/draw/text.h"

namespace lumidor {

class Image;

class ImageToggle : public Component {
public:
    struct Option {
        std::string picture, label;
    };
    // As wide as its card, and so high that pictures of this height find room.
    ImageToggle(const std::array<Option, 2>& options, float pictureHeight);
    static float HeightFor(float pictureHeight) { return pictureHeight + 190; }

    void Init(int chosen, std::function<void(int)> setValue);
    void OnFrame() override;

private:
    void Choose(int option);
    void Show();

    struct Side {
        Ref<SceneObject> frame, on, off;
        Ref<Text> label;
    };
    std::array<Side, 2> sides_;
    int chosen_ = 0;
    std::function<void(int)> setValue_;
};

}  // namespace lumidor
