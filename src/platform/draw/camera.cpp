/*
 * Converts between the world and the screen, with and without perspective. View gives the camera's
 * axes and HalfHeight the view's extent; projection, rays and sizes build on these, so that what
 * is drawn and what is pointed at agree. Cameras enter a shared list when made and leave it when
 * destroyed; Main and CollectActive search that list.
 */
#include "platform/draw/camera.h"

#include "platform/draw/screen.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

// In the order in which they were made.
std::vector<Camera*>& Cameras()
{
    static auto* all = new std::vector<Camera*>;
    return *all;
}

// Half the height of the view, at a distance of 1 from the eye when it is in perspective.
float HalfHeight(const Camera& camera)
{
    if (camera.fieldOfView <= 0) return camera.ShownSize();
    // Half the angle in radians: degrees / 2 * pi / 180. In a view narrower than minAspect the
    // height grows, so that the width stays that of minAspect.
    float half = std::tan(camera.fieldOfView * pi / 360), aspect = camera.Aspect();
    return aspect < camera.minAspect ? half * camera.minAspect / aspect : half;
}

}  // namespace

Camera::Camera(float size) : size(size)
{
    Cameras().push_back(this);
}

Camera::~Camera()
{
    std::erase(Cameras(), this);
}

Camera* Camera::Main()
{
    // From the back: of several fitting cameras the one made last wins.
    for (auto it = Cameras().rbegin(); it != Cameras().rend(); ++it)
        if ((*it)->IsActive() && !(*it)->overlay) return *it;
    return nullptr;
}

void Camera::CollectActive(std::vector<Camera*>& cameras)
{
    cameras.clear();
    for (auto* camera : Cameras()) {
        if (!camera->IsActive()) continue;
        // Inserts before the first camera of a higher order, so equal orders keep the order of
        // making: orders 1, 0, 1 come out as second, first, third.
        auto later = std::find_if(cameras.begin(), cameras.end(),
                                  [&](auto* other) { return other->order > camera->order; });
        cameras.insert(later, camera);
    }
}

float Camera::Aspect() const
{
    Vec2 pixels = viewport.Size() * Screen::Size();
    return pixels.y > 0 ? pixels.x / pixels.y : 1;
}

float Camera::ShownSize() const
{
    float aspect = Aspect();
    // For size 5 and minAspect 0.5, an aspect of 0.4 gives 6.25, and the half width stays 2.5.
    return aspect < minAspect ? size * minAspect / aspect : size;
}

Transform Camera::View() const
{
    Transform view = object.World();
    // Lengths of 1 keep a scaled object from zooming its camera.
    view.x = view.x.Normalized();
    view.y = view.y.Normalized();
    view.z = view.z.Normalized();
    return view;
}

Vec2 Camera::WorldToScreen(Vec3 world) const
{
    Transform view = View();
    Vec3 from = world - view.origin;
    float half = HalfHeight(*this);
    // The view widens with the distance along z. The floor of nearest prevents a division by zero
    // or a mirrored result for points at or behind the eye.
    if (fieldOfView > 0) half *= std::max(nearest, Dot(view.z, from));
    Vec2 share{Dot(view.x, from) / (half * Aspect()), Dot(view.y, from) / half};
    return (viewport.min + (share * 0.5f + Vec2{0.5f, 0.5f}) * viewport.Size()) * Screen::Size();
}

Rect Camera::OnScreen(std::span<const Vec3> points) const
{
    constexpr float far = 1e9f;
    Rect all{{far, far}, {-far, -far}};
    for (Vec3 point : points) {
        Vec2 p = WorldToScreen(point);
        all.min = {std::min(all.min.x, p.x), std::min(all.min.y, p.y)};
        all.max = {std::max(all.max.x, p.x), std::max(all.max.y, p.y)};
    }
    return all;
}

Camera::Ray Camera::RayThrough(Vec2 screen) const
{
    Vec2 share = (screen / Screen::Size() - viewport.min) / viewport.Size() * 2 - Vec2{1, 1};
    Transform view = View();
    float half = HalfHeight(*this);
    Vec3 aside = view.x * (share.x * half * Aspect()) + view.y * (share.y * half);
    if (fieldOfView > 0) return {view.origin, (view.z + aside).Normalized()};
    return {view.origin + aside, view.z};
}

Vec3 Camera::ScreenToWorld(Vec2 screen, float depth) const
{
    Ray ray = RayThrough(screen);
    float steep = ray.direction.z;
    // A ray along the plane never crosses it, so its origin is returned as it is, with a z that
    // may differ from depth.
    if (steep == 0) return ray.origin;
    Vec3 point = ray.origin + ray.direction * ((depth - ray.origin.z) / steep);
    return {point.x, point.y, depth};
}

Rect Camera::Shown(float depth) const
{
    Vec2 size = Screen::Size();
    Vec3 a = ScreenToWorld(viewport.min * size, depth), b = ScreenToWorld(viewport.max * size, depth);
    return {{std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)}};
}

std::array<float, 16> Camera::Projection() const
{
    Transform view = View();
    float half = HalfHeight(*this);
    Vec3 x = view.x / (half * Aspect()), y = view.y / half, z = view.z, eye = view.origin;
    // Depth only matters among solids. Without perspective the camera sees what is behind it too.
    float scale = 1 / farthest, shift = 0;
    Vec3 w;
    if (fieldOfView > 0) {
        // With these two the depth, once divided by w, runs from -1 at nearest to 1 at farthest.
        scale = (farthest + nearest) / (farthest - nearest);
        shift = -2 * farthest * nearest / (farthest - nearest);
        w = z;
    }
    z = z * scale;
    float flat = fieldOfView > 0 ? 0 : 1;
    return {x.x,
            y.x,
            z.x,
            w.x,
            x.y,
            y.y,
            z.y,
            w.y,
            x.z,
            y.z,
            z.z,
            w.z,  //
            -Dot(x, eye),
            -Dot(y, eye),
            shift - Dot(z, eye),
            flat - Dot(w, eye)};
}

float Camera::PixelSize() const
{
    float height = 2 * HalfHeight(*this);
    // In perspective a pixel's size depends on distance, taken here to the point under the
    // viewport's centre.
    if (fieldOfView > 0)
        height *=
            std::max(nearest, Distance(object.Position(), ScreenToWorld(viewport.Centre() * Screen::Size())));
    return height / (viewport.Height() * Screen::Size().y);
}

}  // namespace lumidor
