/*
 * Refits an object when the banner's height or, with a banner showing, the screen size has
 * changed, going back first to the place and scale noted in OnStart(), so that repeated fits don't
 * add up.
 */
#include "gameframework/widgets/above_banner.h"

#include <algorithm>

#include "gameframework/host/lumidor_game_view.h"
#include "platform/draw/camera.h"
#include "platform/draw/screen.h"

namespace lumidor {

void AboveBanner::OnStart()
{
    restAt_ = object.At();
    restScale_ = object.Scale();
}

void AboveBanner::OnFrame()
{
    auto* host = LumidorGameView::Instance();
    float height = host ? host->BannerHeight() : 0;
    if (height == bannerHeight_ && (height == 0 || screen_ == Screen::Size())) return;
    bannerHeight_ = height;
    screen_ = Screen::Size();
    Fit();
}

void AboveBanner::Fit()
{
    object.SetAt(restAt_);
    object.SetScale(restScale_);
    auto* camera = Camera::Main();
    if (bannerHeight_ <= 0 || !camera) return;

    // All heights in the world.
    auto heightOf = [&](float screenY) { return camera->ScreenToWorld({0, screenY}, object.Position().z).y; };
    float bar = heightOf(screen_.y - topBarHeight * Screen::CanvasScale());
    Rect rect = object.WorldRect();
    float needed = heightOf(bannerHeight_) - rect.min.y, top = std::min(rect.max.y, bar);
    if (needed <= 0 || top <= rect.min.y) return;

    float lift = std::min(needed, bar - top);
    float scale = 1 - (needed - lift) / (top - rect.min.y);
    Vec3 position = object.Position();
    // The rectangle shrinks towards its top edge: with 100 needed, 40 free and a height of 600,
    // lift is 40 and scale 1 - 60 / 600 = 0.9, which puts the lower edge 100 higher.
    position.y = top + lift + (position.y - top) * scale;
    object.SetScale(restScale_ * scale);
    object.SetPosition(position);
}

}  // namespace lumidor
