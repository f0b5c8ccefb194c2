// Makes an object larger on screens wider than 9:16, such as tablets and full-screen windows, so that a board
// stays about as wide as the screen. Its place stays, so a board that stands above the object's own point
// grows upwards. Nothing else may scale the object.
#pragma once
#include <algorithm>

#include "platform/draw/screen.h"
#include "platform/scene/object.h"

namespace lumidor {

class GrowsWithScreen : public Component {
public:
    float most;  // the largest scale at which the object keeps off what stands above and below it

    explicit GrowsWithScreen(float most) : most(most) {}

    void OnFrame() override
    {
        float scale = std::clamp(Screen::CanvasSize().x / 1080, 1.f, most);
        if (object.Scale().x != scale) object.SetScale(scale);
    }
};

}  // namespace lumidor
