/*
 * Turns a name into a point for the finger. ThingsCalled ranks the visible things that answer to
 * the name, and AimAt looks for a point on one of them: its centre, or else one of a grid of
 * points that no cover holds and that the hit test grants to its receiver. PointToPress tries the
 * candidates in turn, and if that fails scrolls a list and tries once more. Points are handed out
 * in canvas pixels but tested in screen pixels.
 */
#include "platform/drive/finder.h"

#include <algorithm>
#include <optional>

#include "platform/app/app.h"
#include "platform/draw/camera.h"
#include "platform/draw/order.h"
#include "platform/draw/text.h"
#include "platform/drive/command_words.h"
#include "platform/drive/visible.h"
#include "platform/input/pointer.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor {
namespace {

bool AnswersTo(const SceneObject& object, const std::string& text, const std::string& wanted)
{
    // Without this an empty wanted would match each object with an empty name, tag or text.
    if (wanted.empty()) return false;
    return object.name == wanted || object.tag == wanted ||
           (text.size() == wanted.size() && LowerAscii(text) == LowerAscii(wanted));
}

// The likeliest first: what is in front of a popup's veil, what takes touches, what is spelt exactly so.
std::vector<VisibleThing> ThingsCalled(const std::string& wanted)
{
    auto things = FindThings([&](auto& thing) { return AnswersTo(*thing.object, thing.text, wanted); });
    // The tuples compare from left to right, larger first: for "Play" a touchable "PLAY" comes
    // before an untouchable label "Play". Equals keep the order of FindThings.
    std::ranges::stable_sort(things, std::greater(), [&](const VisibleThing& thing) {
        return std::tuple(!thing.dimmed, thing.touchable, thing.name == wanted || thing.text == wanted,
                          !thing.text.empty());
    });
    return things;
}

Unmet NotSeen(const std::string& wanted)
{
    return Unmet("nobody can see \"" + wanted + "\"");
}

// --- aiming -----------------------------------------------------------------------------------------

// The button or handle that the object is, or is part of.
const SceneObject* ReceiverOf(const SceneObject& object)
{
    for (auto* each = &object; each; each = each->Parent())
        if (each->Get<PressHandler>() || each->Get<DragHandler>()) return each;
    return nullptr;
}

bool Reaches(Vec2 screen, const SceneObject& receiver)
{
    // Only the first hit counts; a receiver further down the list doesn't do.
    auto hits = Pointer::Under(screen);
    return !hits.empty() && hits[0].object->IsBelow(receiver);
}

bool Holds(const VisibleThing& thing, Vec2 screen)
{
    Vec3 world = thing.camera->ScreenToWorld(screen, thing.object->Position().z);
    return thing.object->LocalRect().Contains(thing.object->ToLocal(world).xy());
}

// Screen points spread evenly over the thing.
std::vector<Vec2> PointsOn(const VisibleThing& thing)
{
    constexpr int across = 15;
    Rect rect = thing.object->LocalRect();
    std::vector<Vec2> points;
    for (int y = 0; y < across; ++y)
        for (int x = 0; x < across; ++x) {
            // The half puts each of the 225 points in the middle of its cell: on a width of 150
            // they stand at 5, 15 and so on to 145, not on the edge.
            Vec2 local = rect.min + rect.Size() * Vec2{x + 0.5f, y + 0.5f} / across;
            points.push_back(thing.camera->WorldToScreen(thing.object->ToWorld(local)));
        }
    return points;
}

// A button is covered by what takes touches, a piece on a board by what is drawn.
std::vector<VisibleThing> CoversOf(const VisibleThing& thing)
{
    Rect area = Rect::Around(thing.centre, thing.size);
    return FindThings([&](const VisibleThing& other) {
        bool counts = thing.touchable ? other.touchable : other.text.empty() && other.object->Get<Graphic>();
        return counts && area.Overlaps(Rect::Around(other.centre, other.size)) &&
               !other.object->IsBelow(*thing.object) && DrawOrder(*thing.object) < DrawOrder(*other.object);
    });
}

// The points on the thing that nothing covers, from the middle of that area outwards.
std::vector<Vec2> OpenPoints(const VisibleThing& thing)
{
    auto all = PointsOn(thing), open = all;
    for (auto& cover : CoversOf(thing)) {
        auto isCovered = [&](Vec2 point) { return Holds(cover, point); };
        // What lies over a whole piece is a frame or a highlight.
        if (thing.touchable || !std::ranges::all_of(all, isCovered)) std::erase_if(open, isCovered);
    }
    // The average of what is left: with the right ten of 15 columns covered, the middle of the
    // third column comes first. With no open point the loop doesn't run, so nothing is divided by
    // zero.
    Vec2 middle;
    for (Vec2 point : open) middle += point / float(open.size());
    std::ranges::stable_sort(open, {}, [&](Vec2 point) { return Distance(point, middle); });
    return open;
}

std::optional<Vec2> AimAt(const VisibleThing& thing)
{
    if (thing.touchable && !thing.covered) return thing.centre;
    if (thing.dimmed) return {};
    auto points = OpenPoints(thing);
    Vec2 centre = CanvasToScreen(thing.centre);
    // The grid's own middle point may differ from the centre by a rounding, hence the pixel of
    // tolerance. A covered centre goes last, so there is always a point to try; without a receiver
    // the first is taken untested.
    bool centreIsOpen = std::ranges::any_of(points, [&](Vec2 point) { return Distance(point, centre) < 1; });
    points.insert(centreIsOpen ? points.begin() : points.end(), centre);
    auto* receiver = ReceiverOf(*thing.object);
    for (Vec2 point : points)
        if (!receiver || Reaches(point, *receiver)) return ScreenToCanvas(point);
    return {};
}

bool IsDisabled(const VisibleThing& thing)
{
    auto* press = thing.object->FindAbove<PressHandler>();
    return press && !press->TakesPresses();
}

Vec2 FirstPointToPress(const std::string& wanted)
{
    auto things = ThingsCalled(wanted);
    if (things.empty()) throw NotSeen(wanted);
    for (auto& thing : things) {
        // A label or a picture of the same name doesn't stand in for a button.
        if (thing.touchable != things[0].touchable || IsDisabled(thing)) continue;
        if (auto point = AimAt(thing)) return *point;
    }
    throw Unmet((IsDisabled(things[0]) ? "disabled: " : "something covers ") + things[0].Line());
}

// --- lists ------------------------------------------------------------------------------------------

const SceneObject* EntryCalled(const SceneObject& content, const std::string& wanted)
{
    const SceneObject* entry = nullptr;
    // Looks through the objects themselves, as a row outside the view needn't be among the visible
    // things. The visit goes on after a match, so the guard keeps the first.
    content.Visit([&](const SceneObject& object) {
        auto* text = object.Get<Text>();
        if (!entry && object.IsActive() && AnswersTo(object, text ? text->Plain() : "", wanted))
            entry = &object;
    });
    return entry;
}

void Centre(ScrollView& list, const SceneObject& entry)
{
    Rect content = list.content->LocalRect();
    Vec2 at = list.content->ToLocal(entry.WorldRect().Centre()).xy();
    Vec2 view = list.object.Size(), overhang = content.Size() - view;
    // offset is how far the start of the view should lie from the left or top. A content of 1000
    // with a view of 400 has a range of 600; an entry 700 down gives 700 - 200 = 500 and the
    // position 1 - 500 / 600, about 0.17. Position 1 is the start; the clamp stops at either end,
    // and content that fits isn't moved.
    float offset = list.horizontal ? at.x - content.min.x - view.x / 2 : content.max.y - at.y - view.y / 2;
    float range = list.horizontal ? overhang.x : overhang.y;
    if (range > 0) list.SetPosition(1 - std::clamp(offset / range, 0.f, 1.f));
}

}  // namespace

bool IsSeen(const std::string& wanted)
{
    return std::ranges::any_of(ThingsCalled(wanted), [](auto& thing) { return thing.kind != "place"; });
}

bool IsPartOfASeenText(const std::string& part)
{
    auto holdsIt = [part = LowerAscii(part)](const VisibleThing& thing) {
        return LowerAscii(thing.text).find(part) != std::string::npos;
    };
    return !FindThings(holdsIt).empty();
}

bool ScrollTo(const std::string& wanted)
{
    for (auto* list : App::Current().Scene().FindAll<ScrollView>(SceneObject::Inactive::Skipped)) {
        auto* entry = list->content ? EntryCalled(*list->content, wanted) : nullptr;
        if (!entry) continue;
        float before = list->Position();
        Centre(*list, *entry);
        // The entry itself has to show now, undimmed; another thing of the same name doesn't
        // count.
        auto shown = FindThings([&](auto& thing) { return thing.object == entry; });
        if (!shown.empty() && !shown[0].dimmed) return true;
        list->SetPosition(before);  // it lies behind another screen
    }
    return false;
}

Vec2 PointToPress(const std::string& wanted)
{
    try {
        return FirstPointToPress(wanted);
    } catch (const Unmet&) {
        // Without a list to scroll the first reason stands. The second try may throw again, with
        // its own.
        if (!ScrollTo(wanted)) throw;
        return FirstPointToPress(wanted);
    }
}

Vec2 PointToDragTo(const std::string& wanted)
{
    auto things = ThingsCalled(wanted);
    if (things.empty()) throw NotSeen(wanted);
    // No scrolling and no second candidate here; a target that can't be reached gets its centre.
    return AimAt(things[0]).value_or(things[0].centre);
}

}  // namespace lumidor
