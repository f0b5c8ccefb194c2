/*
 * Keeps each canvas object sized, scaled and turned so that it covers what its camera shows. The
 * constructor enters the canvas into a shared list, the destructor takes it out, and FitAll calls
 * Fit on the active ones in it. Fit and UnitsPerPixel both measure the view through MiddleOf, so
 * placement and pixel size agree.
 */
#include "platform/draw/canvas.h"

#include "platform/draw/screen.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

std::vector<Canvas*>& Canvases()
{
    // Never deleted, so canvases that are destroyed while the program ends still find the list.
    static auto* all = new std::vector<Canvas*>;
    return *all;
}

// The middle of what a camera shows, on the canvas's plane, and half the height shown there.
struct Middle {
    Vec3 at;
    float halfHeight;
};

Middle MiddleOf(const Camera& camera, float distance)
{
    Vec2 pixels = Screen::Size();
    Vec2 centre = camera.viewport.Centre() * pixels;
    Vec2 top{centre.x, camera.viewport.max.y * pixels.y};
    Vec3 at = camera.ScreenToWorld(centre, -distance);
    if (camera.fieldOfView <= 0) return {at, camera.ShownSize()};
    // The canvas stands upright before the eye, also when the camera looks down on the plane.
    auto middle = camera.RayThrough(centre), edge = camera.RayThrough(top);
    // Between directions of length one this is the cosine of half the view's angle, and sqrt(1 -
    // cos * cos) / cos is its tangent: 30 degrees at a distance of 10 give 10 * 0.577 = 5.77. The
    // max keeps rounding from putting a negative number under the root.
    float cosine = Dot(middle.direction, edge.direction);
    return {at, Distance(at, middle.origin) * std::sqrt(std::max(0.f, 1 - cosine * cosine)) / cosine};
}

}  // namespace

Canvas::Canvas(int order) : order(order)
{
    Canvases().push_back(this);
}

Canvas::~Canvas()
{
    std::erase(Canvases(), this);
}

Camera* Canvas::View() const
{
    auto* own = camera.get();
    return own && own->IsActive() ? own : Camera::Main();
}

float Canvas::UnitsPerPixel() const
{
    auto* view = View();
    if (!view) return 1;
    // A half height of 5 on a canvas 1000 pixels high gives 10 / 1000 = 0.01. A viewport half as
    // high has 500 pixels for the same 10 units: 0.02.
    return 2 * MiddleOf(*view, distance).halfHeight / (Screen::CanvasSize().y * view->viewport.Height());
}

Vec2 Canvas::FromScreen(Vec2 screen) const
{
    auto* view = View();
    Vec2 centre = view ? view->viewport.Centre() * Screen::Size() : Screen::Size() * 0.5f;
    return (screen - centre) / Screen::CanvasScale();
}

Vec2 Canvas::FromWorld(Vec3 world) const
{
    auto* view = View();
    return view ? FromScreen(view->WorldToScreen(world)) : world.xy();
}

void Canvas::Fit()
{
    auto* view = View();
    if (!view) return object.SetSize(Screen::CanvasSize());
    object.SetSize(Screen::CanvasSize() * view->viewport.Size());
    float scale = UnitsPerPixel();
    Transform facing = view->object.World();
    facing.x = facing.x.Normalized() * scale;
    facing.y = facing.y.Normalized() * scale;
    facing.z = facing.z.Normalized() * scale;
    facing.origin = MiddleOf(*view, distance).at;
    // The setters below take values relative to the parent, so the world placement goes into its
    // space first.
    if (auto* parent = object.Parent()) facing = parent->World().Inverse() * facing;
    object.SetLocalPosition(facing.origin);
    object.SetEuler(facing.Euler());
    object.SetScale(facing.Scale());
}

void Canvas::FitAll()
{
    for (std::size_t i = 0; i < Canvases().size(); ++i)
        if (Canvases()[i]->IsActive()) Canvases()[i]->Fit();
}

void Canvas::OnCreate()
{
    Fit();
}

}  // namespace lumidor
