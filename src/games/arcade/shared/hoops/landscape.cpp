/*
 * Builds cloud and hill strips and shifts them against their parent's x, so that a few copies seem
 * endless. Countryside puts the layers together and tints them, and the two parallax components
 * place their strips anew each late frame. Both read the parent's position, so they have to sit
 * directly below the object that travels.
 */
#include "games/arcade/shared/hoops/landscape.h"

#include <algorithm>

#include "platform/draw/shape.h"

namespace lumidor::hoops {
namespace {

constexpr float cloudsWidth = 80, hillsWidth = 78;  // enough for half a window of 32:9

void BuildClouds(SceneObject& strip)
{
    constexpr struct {
        Vec2 at;
        float scale;
    } clouds[] = {{{-3, 0}, 1}, {{0.6f, -1.3f}, 0.7f}, {{3.6f, 0.5f}, 1.2f}, {{8.5f, -0.6f}, 0.9f}};
    // The same four clouds repeat every 16 units, from -32 to 32, which fills the strip's 80.
    for (float fifth : {-2.f, -1.f, 0.f, 1.f, 2.f})
        for (auto [at, scale] : clouds)
            strip.Add("Cloud", {.at = at + Vec2{fifth * cloudsWidth / 5, 0}, .scale = scale * pixel})
                .With<Image>("hoops/cloud");
}

SceneObject::Builder Hills(int count, float y)
{
    return [count, y](SceneObject& strip) {
        constexpr float depth = 8, overlap = 0.02f;
        // Twelve hills are 6.5 wide and about 1.37 high each; more hills to a strip are also lower
        // ones.
        float width = hillsWidth / count;
        for (int i = 0; i < count; ++i) {
            Place place{.at = {(i + 0.5f) * width - hillsWidth / 2, y - overlap},
                        .size = {width + overlap, width * 0.21f},
                        .pivot = {0.5f, 0}};
            strip.Add("Hill", place).With<Image>("hoops/hill").fit = Image::Fit::Stretch;
        }
        strip.Add("Foot", {.at = {0, y - depth / 2}, .size = {hillsWidth + 0.1f, depth}})
            .With<Shape>(Tint{}, 0.f);
    };
}

}  // namespace

HoopFlyerBackground::HoopFlyerBackground(const SceneObject::Builder& strip, float width, float parallaxFactor)
    : width_(width), parallaxFactor_(parallaxFactor)
{
    for (float x : {-width, 0.f, width}) strip(object.Add("Strip", {.at = {x, 0}}));
}

void HoopFlyerBackground::OnLateFrame()
{
    // The remainder stays within one width to either side, which the three strips cover. With a
    // width of 80 and a factor of 0.12, a parent at 1000 gives -120 and so -40.
    object.SetAt({std::fmod(-parallaxFactor_ * object.Parent()->At().x, width_), object.At().y});
}

SceneObject& HoopFlyerParallax::AddLevel(const SceneObject::Builder& strip, float factor)
{
    auto& level = object.Add("Level");
    // Strip and copy come from the same builder, so trading places doesn't show.
    parallaxLevels_.push_back({level.Add("Strip"), level.Add("Copy"), factor});
    strip(*parallaxLevels_.back().transform);
    strip(*parallaxLevels_.back().Copy);
    return level;
}

void HoopFlyerParallax::OnLateFrame()
{
    auto place = [this](SceneObject& strip, float share) {
        strip.SetAt({Lerp(offset_, -offset_, std::clamp(share, 0.f, 1.f)), 0});
    };
    for (auto& level : parallaxLevels_) {
        // A full round is two widths. With a width of 78, a factor of 0.25 and the parent at 156,
        // the share is 0.25: the strip stands at 39 and its copy, half a round on, at -39, edge to
        // edge.
        float share = std::fmod(object.Parent()->At().x * level.factor / (2 * offset_), 1.f);
        place(*level.transform, share);
        place(*level.Copy, std::fmod(share + 0.5f, 1.f));
    }
}

Countryside::Countryside(Tint sky, float groundY, float cloudsY)
{
    auto& clouds = object.Add("Clouds", {.at = {0, cloudsY}});
    clouds.With<HoopFlyerBackground>(BuildClouds, cloudsWidth, 0.12f);
    auto& hills = object.Add("Hills").With<HoopFlyerParallax>(hillsWidth);
    layers_ = {{clouds, -0.17f},
               {hills.AddLevel(Hills(12, groundY + 1.1f), 0.25f), -0.11f},
               {hills.AddLevel(Hills(15, groundY + 0.4f), 0.5f), 0.08f}};
    for (auto& layer : layers_)
        for (auto* graphic : layer.object->FindAll<Graphic>()) {
            // The builders leave the colour open; it is set here for all graphics of a layer.
            graphic->tint = sky.Shaded(layer.shade);
            graphic->order = Landscape;
        }
}

void Countryside::FadeTo(Tint sky, float seconds)
{
    for (auto& layer : layers_) GameTween::Color(*layer.object, sky.Shaded(layer.shade), seconds);
}

}  // namespace lumidor::hoops
