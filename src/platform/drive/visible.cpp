#include "platform/drive/visible.h"

#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/solid.h"
#include "platform/draw/text.h"
#include "platform/input/pointer.h"
#include "platform/input/screen.h"
#include "platform/scene/app.h"
#include "platform/widgets/drop_down.h"
#include "platform/widgets/scroll_view.h"
#include "platform/widgets/slider.h"
#include "platform/widgets/toggle.h"

namespace lumidor {
namespace {

constexpr float faintest = 0.05f;  // alpha below which nobody sees anything

struct Around {
    Camera* camera = nullptr;
    float alpha = 1;
    Rect clip;       // screen pixels
    Vec2 scrolls{};  // how far a list can bring things onto the screen
};

// The upright screen rectangle that holds the given local one.
Rect OnScreen(const SceneObject& object, Rect local, const Camera& camera)
{
    Rect all;
    bool first = true;
    for (Vec2 corner :
         {local.min, Vec2{local.min.x, local.max.y}, local.max, Vec2{local.max.x, local.min.y}}) {
        Vec2 p = camera.WorldToScreen(object.ToWorld(corner));
        if (first) all = {p, p};
        first = false;
        all.min = {std::min(all.min.x, p.x), std::min(all.min.y, p.y)};
        all.max = {std::max(all.max.x, p.x), std::max(all.max.y, p.y)};
    }
    return all;
}

const char* KindOf(const SceneObject& object)
{
    if (object.Get<Slider>()) return "slider";
    if (object.Get<Toggle>()) return "switch";
    if (object.Get<DropDown>()) return "choice";
    if (object.Get<ScrollView>()) return "list";
    if (object.Get<PressHandler>()) return "button";
    if (object.Get<DragHandler>()) return "handle";
    if (object.Get<Text>()) return "text";
    if (object.Get<Image>() || object.Get<Solid>()) return "picture";
    return nullptr;
}

float AlphaOf(const SceneObject& object)
{
    auto* graphic = object.Get<Graphic>();
    return graphic && graphic->IsEnabled() ? graphic->Shown().a : 0;
}

// All texts on a button or the like, read as one.
std::string WrittenOn(const SceneObject& object, float alpha)
{
    std::string all;
    if (!object.IsActive()) return all;
    if (auto* group = object.Get<Group>()) alpha *= group->alpha;
    if (auto* text = object.Get<Text>(); text && alpha * AlphaOf(object) > faintest) all = text->Plain();
    for (auto* child : object.Children()) {
        auto more = WrittenOn(*child, alpha);
        if (!more.empty()) all += (all.empty() ? "" : " ") + more;
    }
    return all;
}

bool IsCramped(const SceneObject& object)
{
    for (auto* text : object.FindAll<Text>(SceneObject::Inactive::Skipped))
        if (!text->Fits()) return true;
    return false;
}

void Collect(SceneObject& object, Around around, std::vector<VisibleThing>& things)
{
    if (!object.IsActive() || object.IsDestroyed()) return;
    if (auto* group = object.Get<Group>()) around.alpha *= group->alpha;
    if (auto* canvas = object.Get<Canvas>()) around.camera = canvas->View();
    auto* camera = around.camera ? around.camera : Camera::Main();
    if (!camera || around.alpha <= faintest) return;

    const char* kind = KindOf(object);
    auto* scroll = object.Get<ScrollView>();
    bool isList = scroll != nullptr;
    auto* press = object.Get<PressHandler>();
    bool touchable = press || object.Get<DragHandler>();
    bool seen = touchable || around.alpha * AlphaOf(object) > faintest;
    if (kind && seen && !isList) {
        auto* text = object.Get<Text>();
        Rect local = object.LocalRect();
        if (text && local.Size() == Vec2{}) local = Rect::Around({}, text->Measured());
        Rect screen = OnScreen(object, local, *camera);
        VisibleThing thing{kind, object.name};
        thing.text = touchable ? WrittenOn(object, around.alpha) : text ? text->Plain() : "";
        bool empty = thing.text.empty() && text && !touchable;
        if (!empty && screen.Overlaps(around.clip)) {
            float scale = Screen::CanvasScale();
            thing.centre = ScreenToCanvas(screen.Centre());
            thing.size = screen.Size() / scale;
            thing.touchable = touchable;
            thing.enabled = !press || press->TakesPresses();
            thing.cramped = IsCramped(object);
            Rect whole{-around.scrolls, Screen::Size() + around.scrolls};
            Rect inner = screen.Grown(-2 * scale);
            thing.offScreen = !whole.Contains(inner.min) || !whole.Contains(inner.max);
            thing.object = &object;
            if (touchable) {
                auto hits = Pointer::Under(screen.Centre());
                thing.covered = hits.empty() || !hits[0].object->IsBelow(object);
            }
            things.push_back(std::move(thing));
        }
        if (touchable) return;
    }
    if (scroll && scroll->clips) {
        Rect view = OnScreen(object, object.LocalRect(), *camera);
        around.clip = {{std::max(around.clip.min.x, view.min.x), std::max(around.clip.min.y, view.min.y)},
                       {std::min(around.clip.max.x, view.max.x), std::min(around.clip.max.y, view.max.y)}};
    }
    constexpr float anywhere = 1e6f;
    if (scroll) around.scrolls = scroll->horizontal ? Vec2{anywhere, 0} : Vec2{0, anywhere};
    for (auto* child : object.Children()) Collect(*child, around, things);
}

}  // namespace

Vec2 CanvasToScreen(Vec2 canvas)
{
    Vec2 pixels = canvas * Screen::CanvasScale();
    return {pixels.x, Screen::Size().y - pixels.y};
}

Vec2 ScreenToCanvas(Vec2 screen)
{
    return Vec2{screen.x, Screen::Size().y - screen.y} / Screen::CanvasScale();
}

std::vector<VisibleThing> WhatIsVisible()
{
    std::vector<VisibleThing> things;
    Around around;
    around.clip = {{0, 0}, Screen::Size()};
    Collect(App::Current().Scene(), around, things);
    return things;
}

std::string VisibleThing::Line() const
{
    std::string line = kind + " " + name;
    if (!text.empty()) line += " \"" + text + "\"";
    auto whole = [](float v) { return std::to_string(int(std::lround(v))); };
    line += " at " + whole(centre.x) + "," + whole(centre.y) + " size " + whole(size.x) + "x" + whole(size.y);
    if (!enabled) line += " disabled";
    if (covered) line += " covered";
    if (cramped) line += " TEXT-LEAVES-ITS-BOX";
    if (offScreen) line += " LEAVES-THE-SCREEN";
    return line;
}

}  // namespace lumidor
