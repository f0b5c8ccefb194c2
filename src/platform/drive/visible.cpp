/*
 * Walks the scene tree and describes what a player could see or touch. Collect carries camera,
 * alpha, clip and scroll room down the tree by value, so siblings don't affect each other. On the
 * way it gathers things and large grounds in one Sight. Only when the walk is over does Seen
 * compare the two, because a ground that hides a thing may come later in the tree. An empty filter
 * means the plain look, and a set one the closer look, which also goes into buttons.
 */
#include "platform/drive/visible.h"

#include "platform/app/app.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/order.h"
#include "platform/draw/screen.h"
#include "platform/draw/shape.h"
#include "platform/draw/solid.h"
#include "platform/draw/text.h"
#include "platform/input/pointer.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor {
namespace {

constexpr float faintestSeen = 0.05f;  // alpha below which nobody sees anything

// A large background that hides what lies behind it, or a veil that dims it.
struct Ground {
    const SceneObject* object;
    Rect screen;
    bool hides;
};

struct Sight {
    // Tested as a bool too: whether it is set decides how deep Collect goes and what SeenAs
    // accepts.
    ThingFilter filter;  // set for a closer look
    std::vector<VisibleThing> things;
    std::vector<Ground> grounds;
};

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
        // The box starts at the first corner; starting from a default rectangle would stretch it
        // to wherever that one lies.
        if (first) all = {p, p};
        first = false;
        all.min = {std::min(all.min.x, p.x), std::min(all.min.y, p.y)};
        all.max = {std::max(all.max.x, p.x), std::max(all.max.y, p.y)};
    }
    return all;
}

Rect Common(const Rect& a, const Rect& b)
{
    // Without an overlap min lies beyond max, so a size comes out negative and fails the size test
    // in NoteGround.
    return {{std::max(a.min.x, b.min.x), std::max(a.min.y, b.min.y)},
            {std::min(a.max.x, b.max.x), std::min(a.max.y, b.max.y)}};
}

bool IsTouchable(const SceneObject& object)
{
    return object.Get<PressHandler>() || object.Get<DragHandler>();
}

const char* KindOf(const SceneObject& object)
{
    // The order decides: a button that also has an image is named by its handler, not called a
    // picture.
    if (auto* widget = object.Get<PressHandler>()) return widget->Kind();
    if (object.Get<DragHandler>()) return "handle";
    if (object.Get<Text>()) return "text";
    if (object.Get<Image>() || object.Get<Solid>()) return "picture";
    return nullptr;
}

float AlphaOf(const SceneObject& object)
{
    auto* graphic = object.Get<Graphic>();
    // No graphic, or a disabled one, counts as fully transparent.
    return graphic && graphic->IsEnabled() ? graphic->Shown().a : 0;
}

// All texts on a button or the like, read as one.
std::string WrittenOn(const SceneObject& object, float alpha)
{
    std::string all;
    if (!object.IsActive()) return all;
    if (auto* group = object.Get<Group>()) alpha *= group->alpha;
    if (auto* text = object.Get<Text>(); text && alpha * AlphaOf(object) > faintestSeen) all = text->Plain();
    for (auto* child : object.Children()) {
        auto more = WrittenOn(*child, alpha);
        // Parts are joined in tree order by one space, and silent children add none: "Play" and
        // "5" read "Play 5".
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

void NoteGround(const SceneObject& object, const Around& around, const Camera& camera, Sight& sight)
{
    constexpr float veil = 0.4f, opaque = 0.99f;
    auto* shape = object.Get<Shape>();
    // A shape with an outline counts as transparent here and so never becomes a ground.
    float alpha = shape && shape->outline == 0 ? around.alpha * AlphaOf(object) : 0;
    if (alpha < veil) return;
    // Shrinking by the radius leaves out the rounded corners, through which things behind could
    // still be seen.
    Rect seen = Common(OnScreen(object, object.LocalRect().Grown(-shape->radius), camera), around.clip);
    // On a screen of 1080 x 1920 a ground has to be wider than 648 and higher than 576 pixels.
    if (seen.Size().x > 0.6f * Screen::Size().x && seen.Size().y > 0.3f * Screen::Size().y)
        sight.grounds.push_back({&object, seen, alpha >= opaque});
}

// Leaves out what a background hides.
std::vector<VisibleThing> Seen(const Sight& sight)
{
    std::vector<VisibleThing> seen;
    for (auto thing : sight.things) {
        Rect all = Rect::Around(CanvasToScreen(thing.centre), thing.size * Screen::CanvasScale());
        // Only the part on the screen has to be hidden, and one pixel of tolerance absorbs
        // rounding.
        Rect inner = Common(all, {{0, 0}, Screen::Size()}).Grown(-1);
        bool hidden = false;
        for (auto& ground : sight.grounds) {
            if (!ground.screen.Contains(inner.min) || !ground.screen.Contains(inner.max)) continue;
            // A thing's own face, or a part of it, doesn't hide the thing.
            if (ground.object->IsBelow(*thing.object)) continue;
            // Only what is drawn later than the thing can lie over it.
            if (!(DrawOrder(*thing.object) < DrawOrder(*ground.object))) continue;
            hidden |= ground.hides;
            thing.dimmed = true;
        }
        if (!hidden) seen.push_back(std::move(thing));
    }
    return seen;
}

bool ShowsSomething(const SceneObject& object, float alpha)
{
    // Expects an alpha that already counts the object's own group, so only the group of each child
    // is multiplied in on the way down.
    return alpha * AlphaOf(object) > faintestSeen || std::ranges::any_of(object.Children(), [&](auto* child) {
               auto* group = child->template Get<Group>();
               return child->IsActive() && ShowsSomething(*child, group ? alpha * group->alpha : alpha);
           });
}

// Null for what has no line.
const char* SeenAs(const SceneObject& object, float alpha, bool closely)
{
    if (object.Get<ScrollView>()) return nullptr;
    // Touchable objects are listed even if they draw nothing themselves, as a bare touch area
    // does.
    if (IsTouchable(object)) return KindOf(object);
    auto* text = object.Get<Text>();
    if (text && text->Plain().empty()) return nullptr;
    if (auto* kind = KindOf(object); kind && alpha * AlphaOf(object) > faintestSeen) return kind;
    if (!closely) return nullptr;
    if (ShowsSomething(object, alpha)) return "shape";
    return object.Size() == Vec2{} ? nullptr : "place";
}

void NoteThing(SceneObject& object, const Around& around, Camera& camera, Sight& sight)
{
    const char* kind = SeenAs(object, around.alpha, bool(sight.filter));
    if (!kind) return;
    auto* text = object.Get<Text>();
    Rect local = object.LocalRect();
    // A text may have a box without size; its measured extent then stands in, or it would shrink
    // to a point.
    if (text && local.Size() == Vec2{}) local = Rect::Around({}, text->Measured());
    Rect screen = OnScreen(object, local, camera);
    if (!screen.Overlaps(around.clip)) return;

    float scale = Screen::CanvasScale();
    VisibleThing thing{kind, object.name};
    thing.object = &object;
    thing.camera = &camera;
    thing.touchable = IsTouchable(object);
    if (thing.touchable) thing.text = WrittenOn(object, around.alpha);
    if (thing.kind == "text") thing.text = text->Plain();
    thing.centre = ScreenToCanvas(screen.Centre());
    thing.size = screen.Size() / scale;
    // `enabled` and `offScreen` still have their default values when the filter is asked, so a
    // filter can't choose by them.
    if (sight.filter && !sight.filter(thing)) return;

    auto* press = object.Get<PressHandler>();
    thing.enabled = !press || press->TakesPresses();
    thing.cramped = IsCramped(object);
    // In a vertical list the room grows only upwards and downwards: a row cut off at the lower
    // edge is fine, one that sticks out sideways is not.
    Rect whole{-around.scrolls, Screen::Size() + around.scrolls};
    Rect inner = screen.Grown(-2 * scale);
    thing.offScreen = !whole.Contains(inner.min) || !whole.Contains(inner.max);
    if (thing.touchable) {
        // Asks the same hit test as a real touch. The topmost hit has to be the object or a part
        // of it; no hit at all counts as covered too.
        auto hits = Pointer::Under(screen.Centre());
        thing.covered = hits.empty() || !hits[0].object->IsBelow(object);
    }
    sight.things.push_back(std::move(thing));
}

void Collect(SceneObject& object, Around around, Sight& sight)
{
    if (!object.IsActive() || object.IsDestroyed()) return;
    // Nested groups multiply: 0.5 within 0.5 leaves 0.25.
    if (auto* group = object.Get<Group>()) around.alpha *= group->alpha;
    if (auto* canvas = object.Get<Canvas>()) around.camera = canvas->View();
    auto* camera = around.camera ? around.camera : Camera::Main();
    if (!camera || around.alpha <= faintestSeen) return;
    NoteGround(object, around, *camera, sight);
    NoteThing(object, around, *camera, sight);

    // Comes after NoteThing, so a mask clips its children but not its own entry.
    if (object.Get<Mask>()) around.clip = Common(around.clip, OnScreen(object, object.LocalRect(), *camera));
    if (auto* scroll = object.Get<ScrollView>()) {
        constexpr float anywhere = 1e6f;
        around.scrolls = scroll->horizontal ? Vec2{anywhere, 0} : Vec2{0, anywhere};
    } else if (!sight.filter && IsTouchable(object)) {
        // The texts below were already gathered by WrittenOn. A scroll view takes the branch above
        // instead, so its contents are still visited.
        return;
    }
    for (auto* child : object.Children()) Collect(*child, around, sight);
}

}  // namespace

Vec2 CanvasToScreen(Vec2 canvas)
{
    Vec2 pixels = canvas * Screen::CanvasScale();
    // The y axis turns over: at scale 0.5 on a screen 960 high, canvas 100,200 becomes pixel
    // 50,860.
    return {pixels.x, Screen::Size().y - pixels.y};
}

Vec2 ScreenToCanvas(Vec2 screen)
{
    return Vec2{screen.x, Screen::Size().y - screen.y} / Screen::CanvasScale();
}

std::vector<VisibleThing> WhatIsVisible()
{
    return FindThings({});
}

std::vector<VisibleThing> FindThings(const ThingFilter& filter)
{
    Sight sight{filter};
    Around around;
    around.clip = {{0, 0}, Screen::Size()};
    Collect(App::Current().Scene(), around, sight);
    return Seen(sight);
}

std::string VisibleThing::Line() const
{
    // Gives, for example: button Close "X" at 100,80 size 60x60 covered.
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
