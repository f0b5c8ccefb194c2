// Keeps an object's rectangle between the host's top bar and a banner: moves it up as far as there is room,
// and shrinks it for the rest. Without a banner it changes nothing.
//
//     auto& all = stage.canvas.Add("All", {.size = {1080, 1920}});   // the parent of board and buttons
//     all.With<AboveBanner>();
//
// The controller says `HasBanners` and calls `ShowBannerAd`. It works in the world too, but not on physics
// bodies: such a game overrides `OnBannerHeightChanged` instead. Nothing else may move or scale the object.
#pragma once
#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

constexpr float topBarHeight = 220;  // canvas pixels

class AboveBanner : public Component {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    void Fit();

    Vec3 restAt_, restScale_;
    float bannerHeight_ = 0;  // for which it was last fitted
    Vec2 screen_;
};

}  // namespace lumidor
