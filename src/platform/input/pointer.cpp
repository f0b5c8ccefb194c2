/*
 * Turns touches into calls on handlers in the scene. Pointer::Under finds what lies below a point,
 * topmost first, and the nearest handlers at or above the first hit receive the press. Dispatch
 * then leads each finger through Begin, Move and End, keeping one Press for it in between.
 * TapWithoutFinger sends the same hooks without a touch, after the same hit test. The shared
 * lastPress lets EndDoubleClick swallow a quick second press.
 */
#include "platform/input/pointer.h"

#include "platform/base/report.h"
#include "platform/draw/canvas.h"
#include "platform/draw/order.h"
#include "platform/draw/screen.h"
#include "platform/input/double_click.h"
#include "platform/input/pointer_events.h"
#include "platform/input/reach.h"
#include "platform/scene/time.h"
#include "platform/scene/tree.h"

namespace lumidor {
namespace {

template<class Handler>
SceneObject* Receiver(SceneObject* met)
{
    // A touch on a label inside a button climbs to the button this way.
    for (auto* o = met; o; o = o->Parent())
        if (o->Get<Handler>()) return o;
    return nullptr;
}

// Calls all handlers of a kind on the object.
template<class Handler>
void Send(const Ref<SceneObject>& receiver, void (Handler::*hook)(const PointerEvent&),
          const PointerEvent& event)
{
    // Null when nothing takes this kind of event, or when the press was taken from the object;
    // callers needn't check.
    if (!receiver) return;
    for (auto* handler : receiver->GetEach<Handler>()) {
        auto* component = dynamic_cast<Component*>(handler);
        if (!receiver || (component && !component->IsActive())) continue;  // the one before may have ended it
        Guarded(receiver->name, [&] { (handler->*hook)(event); });
    }
}

// What lies around an object and decides whether a finger can reach it.
struct Surroundings {
    Camera* camera = nullptr;
    bool touchable = true;
};

bool IsInside(const SceneObject& object, const Camera& camera, Vec2 screen)
{
    // The finger's point is taken at the object's depth and then in its own axes, so turned and
    // scaled objects are tested correctly.
    Vec3 world = camera.ScreenToWorld(screen, object.Position().z);
    return object.LocalRect().Contains(object.ToLocal(world).xy());
}

void Collect(SceneObject& object, Surroundings around, Vec2 screen, std::vector<Pointer::Hit>& hits)
{
    if (!object.IsActive() || object.IsDestroyed()) return;
    if (object.Scale().x == 0) return;  // it has shrunk away: every point would seem to be inside
    // Once a group switches touches off, no group further down can switch them on again.
    if (auto* group = object.Get<Group>()) around.touchable &= group->touchable;
    if (auto* canvas = object.Get<Canvas>()) around.camera = canvas->View();
    if (!around.touchable) return;
    auto* camera = around.camera ? around.camera : Camera::Main();
    // Outside a mask the whole branch is skipped, including children that reach beyond it.
    if (object.Get<Mask>() && camera && !IsInside(object, *camera, screen)) return;

    bool meets = object.Get<PressHandler>() || object.Get<DragHandler>() || object.Get<TouchBlocker>();
    if (meets && camera && IsInside(object, *camera, screen)) hits.push_back({&object, camera});
    for (auto* child : object.Children()) Collect(*child, around, screen, hits);
}

// Another finger or a key may have closed the object's popup, or opened one over it, since it was pressed.
bool IsStillReachable(SceneObject& pressed, Vec2 screen)
{
    for (auto* o = &pressed; o; o = o->Parent())
        if (auto* group = o->Get<Group>(); group && !group->touchable) return false;
    auto hits = Pointer::Under(screen);
    if (hits.empty()) return true;  // it has moved away under the finger
    auto& topmost = *hits[0].object;
    // Something drawn below the pressed object doesn't cover it; it only shows that the object has
    // moved aside.
    return topmost.IsBelow(pressed) || DrawOrder(topmost) < DrawOrder(pressed);
}

// A press on the object's centre, if it would meet the object.
std::optional<PointerEvent> PressOnCentre(SceneObject& object)
{
    auto* canvas = object.FindAbove<Canvas>();
    auto* camera = canvas && canvas->View() ? canvas->View() : Camera::Main();
    if (!camera) return {};
    Vec2 centre = camera->WorldToScreen(object.ToWorld(object.LocalRect().Centre()));
    auto hits = Pointer::Under(centre);
    // The hit may be a child, such as a picture on the button, but a stranger on top means that no
    // finger could press here.
    if (hits.empty() || !hits[0].object->IsBelow(object)) return {};
    return PointerEvent{-1, centre, {}, centre, camera, hits[0].object};
}

struct LastPress {
    Vec2 position;
    double time = -1;
    bool isMeantAlone = false;
};
LastPress lastPress;

bool IsSecondOfDoubleClick(Vec2 position)
{
    constexpr double longestPause = 0.35;
    constexpr float widest = 0.15f;  // inches
    // At 160 dpi the second press has to land within 24 pixels of the first.
    return Time::UnscaledNow() - lastPress.time < longestPause &&
           Distance(position, lastPress.position) < Screen::Dpi() * widest;
}

}  // namespace

bool IsWithinReach(SceneObject& object)
{
    return PressOnCentre(object).has_value();
}

bool TapWithoutFinger(SceneObject& object)
{
    auto event = PressOnCentre(object);
    if (!event) return false;
    // Held as a Ref, so that Send can stop if an earlier hook ended the object.
    Ref<SceneObject> pressed = object;
    for (auto hook : {&PressHandler::OnPointerDown, &PressHandler::OnPointerUp, &PressHandler::OnPointerClick,
                      &PressHandler::OnPointerExit})
        Send(pressed, hook, *event);
    return true;
}

std::vector<Pointer::Hit> Pointer::Under(Vec2 screen)
{
    std::vector<Hit> hits;
    Collect(SceneTree::Current().root, {}, screen, hits);
    if (hits.size() < 2) return hits;
    std::vector<std::pair<DrawOrder, Hit>> ordered;
    for (auto& hit : hits) ordered.emplace_back(DrawOrder(*hit.object), hit);
    // Sorts the latest drawn first. Hits of equal order keep the order of the tree.
    std::stable_sort(ordered.begin(), ordered.end(), [](auto& a, auto& b) { return b.first < a.first; });
    std::transform(ordered.begin(), ordered.end(), hits.begin(), [](auto& each) { return each.second; });
    return hits;
}

bool Pointer::IsOverWidget(Vec2 screen)
{
    auto hits = Under(screen);
    return std::any_of(hits.begin(), hits.end(),
                       [](auto& hit) { return hit.object->template FindAbove<Canvas>(); });
}

float Pointer::DragThreshold()
{
    // About 10 pixels at 160 dpi; shorter movements still count as a tap.
    return Screen::Dpi() * 0.06f;
}

void EndDoubleClick()
{
    // Stays set until the next press that Begin accepts and that meets something.
    lastPress.isMeantAlone = true;
}

PointerEvents::PointerEvents()
{
    // The default time of -1 lies a full second before a clock that starts at 0, so a first touch
    // never passes for a second click.
    lastPress = {};
}

void PointerEvents::Dispatch()
{
    // Runs over a copy, so that handlers can't disturb the loop by changing the input.
    for (auto& touch : std::vector(Input::Touches())) {
        if (touch.phase == TouchPhase::Began) {
            Begin(touch);
            continue;
        }
        // Handlers may end the app's whole scene; the list of presses itself changes only here.
        auto it = std::find_if(presses_.begin(), presses_.end(),
                               [&](auto& press) { return press.event.finger == touch.finger; });
        // The finger came down on nothing, or its press was swallowed, so the rest of its way is
        // ignored.
        if (it == presses_.end()) continue;
        // Also runs for a finger that lifts while moving, so that End works with the final
        // position.
        if (touch.phase == TouchPhase::Moved || touch.delta != Vec2{}) Move(*it, touch);
        if (!touch.IsOver()) continue;
        End(*it, touch);
        presses_.erase(it);
    }
}

void PointerEvents::Begin(const Touch& touch)
{
    if (lastPress.isMeantAlone && IsSecondOfDoubleClick(touch.position)) return;
    auto hits = Pointer::Under(touch.position);
    if (hits.empty()) return;
    // Clears isMeantAlone as well, and has to come before the hooks, which may set it again.
    lastPress = {touch.position, Time::UnscaledNow()};
    Press press;
    press.event = {touch.finger, touch.position, {}, touch.position, hits[0].camera, hits[0].object};
    // The two may differ: for a button in a list, the button is pressed and the list is dragged.
    press.pressed = Receiver<PressHandler>(hits[0].object);
    press.dragged = Receiver<DragHandler>(hits[0].object);
    presses_.push_back(press);
    Send(press.pressed, &PressHandler::OnPointerDown, press.event);
    Send(press.dragged, &DragHandler::OnPossibleDrag, press.event);
}

void PointerEvents::Move(Press& press, const Touch& touch)
{
    auto& event = press.event;
    event.delta = touch.position - event.position;
    event.position = touch.position;
    if (press.pressed && !touch.IsOver()) {
        auto hits = Pointer::Under(touch.position);
        // Compares receivers, not hits, so that sliding from a button's face onto its label
        // doesn't count as leaving.
        bool inside = !hits.empty() && Receiver<PressHandler>(hits[0].object) == press.pressed.get();
        if (press.inside && !inside) Send(press.pressed, &PressHandler::OnPointerExit, event);
        press.inside = inside;
    }
    if (!press.dragged) return;
    if (!event.dragging && Distance(event.position, event.pressedAt) > Pointer::DragThreshold()) {
        event.dragging = true;
        Send(press.dragged, &DragHandler::OnBeginDrag, event);
        // What is pulled away under a button ends the press: a list scrolls, its buttons don't tap.
        if (press.pressed && !(press.pressed == press.dragged)) {
            Send(press.pressed, &PressHandler::OnPointerUp, event);
            if (press.inside) Send(press.pressed, &PressHandler::OnPointerExit, event);
            // Without a pressed object, End can send neither a click nor a second release.
            press.pressed = {};
        }
    }
    if (event.dragging) Send(press.dragged, &DragHandler::OnDrag, event);
}

void PointerEvents::End(Press& press, const Touch& touch)
{
    auto& event = press.event;
    // Has to be settled before OnPointerUp, whose handlers may change what lies under the finger.
    bool click = press.inside && touch.phase == TouchPhase::Ended && press.pressed &&
                 IsStillReachable(*press.pressed, touch.position);
    // The pause of a double-click is counted from the release, but its place from where the finger
    // came down. The flag is kept, as a handler may have set it during the press.
    lastPress = {event.pressedAt, Time::UnscaledNow(), lastPress.isMeantAlone};
    Send(press.pressed, &PressHandler::OnPointerUp, event);
    if (click) Send(press.pressed, &PressHandler::OnPointerClick, event);
    if (event.dragging) Send(press.dragged, &DragHandler::OnEndDrag, event);
    // The exit comes last, and only if Move hasn't already sent it when the finger left.
    if (press.inside) Send(press.pressed, &PressHandler::OnPointerExit, event);
}

}  // namespace lumidor
