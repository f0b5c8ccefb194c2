/*
 * Follows fingers from press to lift and derives one object's events from their positions. In
 * every frame or physics step, UpdateLoop takes in new and ended fingers, updates those still
 * down, then measures the gesture of two and ages the taps that wait for a second one. Listeners
 * run in the middle of this and may end touches. An ended touch is therefore only marked with
 * isDestroyed and stays in touchesList until the next UpdateLoop, while loops go over copies from
 * Followed. Pixels come first; world points and shares of the screen are computed from them.
 */
#include "ui/touch/touchable.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "platform/draw/camera.h"
#include "platform/draw/canvas.h"
#include "platform/draw/order.h"
#include "platform/draw/screen.h"
#include "platform/input/pointer.h"
#include "platform/input/touch.h"
#include "platform/physics/world.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {

namespace {

// Virtual touches count down from here, so their ids never meet those of real fingers, which are 0
// or more.
constexpr int firstVirtualId = -11;
constexpr float smallestMove = 1e-5f;  // share of the screen

// Moves a position on and keeps its figures in step. From 0 over 0.1 to 0.3, delta ends at 0.2,
// smooth at 0.15 and travelled at 0.3.
template<class V>
void Advance(V to, V& position, V& delta, V& smooth, float& travelled)
{
    V before = std::exchange(delta, to - position);
    smooth = (delta + before) * 0.5f;
    travelled += delta.Length();
    position = to;
}

// Stores the new value and returns how far it is from the old one.
template<class T>
T Change(T& value, T to)
{
    return to - std::exchange(value, to);
}

// Updates the gesture from the two fingers' positions.
void Measure(Gesture& gesture)
{
    auto &a = *gesture.touch_1, &b = *gesture.touch_2;
    gesture.deltaPositionScreen =
        Change(gesture.posizioneMediaScreen, (a.positionScreen + b.positionScreen) * 0.5f);
    gesture.deltaPositionWorld =
        Change(gesture.posizioneMediaWorld, (a.positionWorld + b.positionWorld) * 0.5f);
    gesture.deltaDistanzaTocchiScreen =
        Change(gesture.distanzaTocchiScreen, Distance(a.positionScreen, b.positionScreen));
    gesture.deltaDistanzaTocchiWorld =
        Change(gesture.distanzaTocchiWorld, Distance(a.positionWorld, b.positionWorld));

    // The angle of the line from the second finger to the first: 0 when the first is straight
    // above, 90 when it is to the left. From 170 to -175 the plain difference is -345, which the
    // remainder makes 15, so rotazione goes on to 185 instead of jumping.
    Vec2 way = a.posizionePixel - b.posizionePixel;
    float fromUpright = std::atan2(-way.x, way.y) * 180 / pi;
    gesture.deltaRotazione = std::remainder(fromUpright - gesture.rotazione, 360.f);  // the short way round
    gesture.rotazione += gesture.deltaRotazione;
}

}  // namespace

// --- where a touch is -------------------------------------------------------------------------------

void WTouch::SetPosizioneVirtuale(Vec3 position, bool usaPosizioneWorld)
{
    // Only the pixel changes here. The other positions follow, and events come, with the next
    // Update.
    posizionePixel = usaPosizioneWorld ? manager.GetCamera()->WorldToScreen(position) : position.xy();
}

bool WTouch::IsOverUI() const
{
    return fingerId > firstVirtualId && Pointer::IsOverWidget(posizionePixel);
}

Camera* WTouchable::GetCamera() const
{
    return telecamera ? telecamera.get() : Camera::Main();
}

// Meets the ray through the pixel with the plane of the object's x and y axes. The length of the
// normal cancels out in the division, so it needs no normalizing. There is no point when the ray
// runs along the plane or the plane lies behind the ray's start.
std::optional<Vec3> WTouchable::PointOnPlane(Vec2 pixel) const
{
    auto ray = GetCamera()->RayThrough(pixel);
    auto& plane = object.World();
    Vec3 normal = Cross(plane.x, plane.y);
    float approach = Dot(ray.direction, normal);
    if (approach == 0) return {};
    float distance = Dot(plane.origin - ray.origin, normal) / approach;
    if (distance < 0) return {};
    return ray.origin + ray.direction * distance;
}

bool WTouchable::IsHit(Vec2 pixel, Vec3 point) const
{
    if (!canPassThroughUI) {
        // Only the topmost widget is asked, and it blocks the touch only if it belongs to a canvas
        // and is drawn after this object.
        auto widgets = Pointer::Under(pixel);
        if (!widgets.empty() && widgets[0].object->FindAbove<Canvas>() &&
            DrawOrder(object) < DrawOrder(*widgets[0].object))
            return false;
    }
    if (!object.Get<Collider>()) return object.LocalRect().Contains(object.ToLocal(point).xy());
    // The first collider at the point has to be this object's own; another one in front takes the
    // touch.
    auto colliders = PhysicsWorld::Current().At(point.xy(), layerMask);
    return !colliders.empty() && &colliders[0]->object == &object;
}

// Shares are of the camera's viewport: with one that covers the left half of the screen, a pixel a
// quarter of the way across gives 0.5. Outside the viewport the share stays at the edge, so a
// finger there adds no distance by going further out.
Vec2 WTouchable::ScreenShare(Vec2 pixel) const
{
    auto& viewport = GetCamera()->viewport;
    Vec2 share = (pixel / Screen::Size() - viewport.min) / viewport.Size();
    return {std::clamp(share.x, 0.f, 1.f), std::clamp(share.y, 0.f, 1.f)};
}

// --- the list of touches ----------------------------------------------------------------------------

std::vector<WTouch*> WTouchable::Followed() const
{
    // A copy, so that listeners may add or end touches while a caller loops over it. The pointers
    // hold because the touches are allocated one by one and erased only in UpdateLoop.
    std::vector<WTouch*> followed;
    for (auto& touch : touchesList)
        if (!touch->isDestroyed) followed.push_back(touch.get());
    return followed;
}

int WTouchable::NumTouches() const
{
    auto followed = Followed();
    return int(std::count_if(followed.begin(), followed.end(), [](auto* t) { return t->isOnSceneObject; }));
}

WTouch* WTouchable::FindTouchWithFingerId(int fingerId) const
{
    for (auto* touch : Followed())
        if (touch->fingerId == fingerId) return touch;
    return nullptr;
}

void WTouchable::OnStart()
{
    // The loggers are listeners like others: the one on onDoubleTap makes Tap remember taps, so
    // with debug_log a second tap comes as a double tap even if nobody else listens for it.
    if (!debug_log) return;
    auto& touches = touchEvents;
    for (auto [event, name] : {std::pair(&touches.onPress, "onPress"),
                               {&touches.onEnter, "onEnter"},
                               {&touches.onKeep, "onKeep"},
                               {&touches.onExit, "onExit"},
                               {&touches.onRelease, "onRelease"},
                               {&touches.onBeginDrag, "onBeginDrag"},
                               {&touches.onDrag, "onDrag"},
                               {&touches.onTap, "onTap"},
                               {&touches.onDoubleTap, "onDoubleTap"},
                               {&touches.onLongPress, "onLongPress"},
                               {&touches.onSwipe, "onSwipe"},
                               {&touches.onCancel, "onCancel"}})
        event->Add([name = name](WTouch& touch) { Log::Info(Format("{0} {1}", touch.fingerId, name)); });
    auto& gestures = gestureEvents;
    for (auto [event, name] : {std::pair(&gestures.onGestureBegin, "OnGestureBegin"),
                               {&gestures.onGestureKeep, "OnGestureKeep"},
                               {&gestures.onPinchBegin, "OnPinchBegin"},
                               {&gestures.onPinchChanged, "OnPinchChanged"},
                               {&gestures.onPanBegin, "OnPanBegin"},
                               {&gestures.onPanChanged, "OnPanChanged"},
                               {&gestures.onRotateBegin, "OnRotateBegin"},
                               {&gestures.onRotateChanged, "OnRotateChanged"},
                               {&gestures.onGestureEnd, "OnGestureEnd"},
                               {&gestures.onGestureCancel, "OnGestureCancel"}})
        event->Add([name = name](Gesture&) { Log::Info(name); });
}

void WTouchable::OnFrame()
{
    if (!runOnPhysicsStep) UpdateLoop(Time::UnscaledDelta());
}

void WTouchable::OnPhysicsStep()
{
    if (runOnPhysicsStep) UpdateLoop(Time::physicsStep);
}

// Erasing comes first, so a touch that ended in the last round was still valid for its listeners
// until now. The gesture comes after both fingers have moved, so that it is measured from
// positions of the same round.
void WTouchable::UpdateLoop(float deltaTime)
{
    if (!GetCamera()) return;
    std::erase_if(touchesList, [](auto& touch) { return touch->isDestroyed; });
    if (!allowOnlyVirtualTouches) ReadTouches();

    // The mark is checked again because a listener of an earlier touch may have ended this one
    // after the copy was made.
    for (auto* touch : Followed())
        if (!touch->isDestroyed) Update(*touch, deltaTime);
    if (activeGesture) UpdateGesture(deltaTime);
    std::erase_if(tapInstancesList,
                  [&](auto& tap) { return (tap.tempoVita += deltaTime) > doubleTapTimeThreshold; });
}

void WTouchable::ReadTouches()
{
    // Copied, since listeners called in the loop could otherwise disturb the list under it.
    for (auto& touch : std::vector(Input::Touches())) {
        // Only the Began phase makes a touch, so a finger refused by the limits stays unknown
        // until it is pressed again.
        auto* made = touch.phase == TouchPhase::Began ? CreateTouch(touch.finger, touch.position) : nullptr;
        // With its time already at the threshold, the touch gets its long press in the Update of
        // this same round.
        if (made && touch.isLongPress) made->touchTime = longPressTimeThreshold;
        auto* ended = touch.IsOver() ? FindTouchWithFingerId(touch.finger) : nullptr;
        // A quick finger makes its last move in the frame in which it lifts.
        if (ended && touch.phase == TouchPhase::Ended && touch.position != ended->posizionePixel)
            Update(*ended, 0);
        // Does nothing for null, or if a listener of the last move has already ended the touch.
        DestroyTouch(ended);
    }
    // A touch whose end was missed, as while this was inactive, would count against the limits for ever.
    for (auto* touch : Followed())
        if (touch->fingerId >= 0 && !Input::Find(touch->fingerId)) CancelTouch(touch);
}

WTouch* WTouchable::CreateVirtualTouch(Vec3 position, bool usaPosizioneWorld)
{
    // Takes the first free id going down: with -11 and -12 in use, the touch gets -13.
    int fingerId = firstVirtualId;
    while (FindTouchWithFingerId(fingerId)) --fingerId;
    return CreateTouch(fingerId, usaPosizioneWorld ? GetCamera()->WorldToScreen(position) : position.xy());
}

WTouch* WTouchable::CreateTouch(int fingerId, Vec2 pixel)
{
    if (int(Followed().size()) >= maximumTouchesAllowed) return nullptr;
    if (NumTouches() >= maximumTouchesAllowedOnThisTouchable) return nullptr;
    // Two touches with one id would make FindTouchWithFingerId return the older, so that one ends
    // first.
    DestroyTouch(FindTouchWithFingerId(fingerId));

    auto& touch = *touchesList.emplace_back(std::make_unique<WTouch>(*this));
    touch.fingerId = fingerId;
    touch.startTouchTime = Time::UnscaledNow();
    touch.posizioneInizialePixel = touch.posizionePixel = pixel;
    auto point = PointOnPlane(pixel);
    // Without a point on the plane, the world position starts at the origin and stays there until
    // the touch hits the object.
    touch.initialPositionWorld = touch.positionWorld = point.value_or(Vec3{});
    touch.positionInitialScreen = touch.positionScreen = ScreenShare(pixel);
    touch.initialWorldTouchOffset = object.Position() - touch.initialPositionWorld;
    touch.initialScreenTouchOffset = (GetCamera()->WorldToScreen(object.Position()) - pixel) /
                                     (Screen::Size() * GetCamera()->viewport.Size());
    // All positions have to be set by now, because onEnter is called from here, ahead of onPress.
    SetIsOnSceneObject(touch, point && IsHit(pixel, *point), true);
    if (touch.isOnSceneObject) {
        touch.objectPressed = true;
        touchEvents.onPress(touch);
    }
    // Counted anew, as listeners may have ended a touch. A gesture begins only here, when a new
    // touch makes exactly two; neither finger has to be on the object.
    if (auto followed = Followed(); followed.size() == 2 && !activeGesture)
        BeginGesture(*followed[0], *followed[1]);
    return &touch;
}

void WTouchable::DestroyTouch(WTouch* touch)
{
    // Marked before any event, so a listener that ends the same touch again changes nothing and
    // the release comes only once.
    if (!touch || std::exchange(touch->isDestroyed, true)) return;
    touch->endTouchTime = Time::UnscaledNow();
    if (touch->objectPressed) Release(*touch);
    EndGestureOf(*touch);
}

void WTouchable::CancelTouch(WTouch* touch)
{
    if (!touch || std::exchange(touch->isDestroyed, true)) return;
    touch->endTouchTime = Time::UnscaledNow();
    // Called for touches beside the object too, whereas a release needs objectPressed.
    touchEvents.onCancel(*touch);
    EndGestureOf(*touch);
}

void WTouchable::DestroyAllTouches()
{
    // Goes from the newest to the oldest over a copy, so touches that listeners make meanwhile
    // stay.
    auto followed = Followed();
    for (auto touch = followed.rbegin(); touch != followed.rend(); ++touch) DestroyTouch(*touch);
}

void WTouchable::CancelAllTouches()
{
    auto followed = Followed();
    for (auto touch = followed.rbegin(); touch != followed.rend(); ++touch) CancelTouch(*touch);
}

void WTouchable::OnDeactivated()
{
    // Held here because cancelling the touches ends the gesture. Its listeners get onGestureEnd
    // first and onGestureCancel after it.
    auto gesture = activeGesture;
    CancelAllTouches();
    if (gesture) gestureEvents.onGestureCancel(*gesture);
    tapInstancesList.clear();
}

// --- one finger -------------------------------------------------------------------------------------

void WTouchable::SetIsOnSceneObject(WTouch& touch, bool isOn, bool isNew)
{
    isOn |= dontRequirePressesToBeOnSceneObject;
    // Events come only on a change. With dontRequirePressesToBeOnSceneObject, a touch is on from
    // its creation and never exits.
    if (std::exchange(touch.isOnSceneObject, isOn) == isOn) return;
    if (!isOn) return touchEvents.onExit(touch);
    if (isNew && onPressNotCallOnEnter) return;
    // A finger that slides on can thus drag, tap and be released, although it gets no onPress.
    touch.objectPressed |= onEnterCountsAsPressed;
    touchEvents.onEnter(touch);
}

void WTouchable::Update(WTouch& touch, float deltaTime)
{
    // A virtual touch has no finger in Input and keeps the pixel it was given.
    if (auto* finger = Input::Find(touch.fingerId)) touch.posizionePixel = finger->position;
    auto point = PointOnPlane(touch.posizionePixel);
    bool isHit = point && IsHit(touch.posizionePixel, *point);
    // Beside the object the world position stands still with a delta of zero, while the screen
    // position goes on.
    Advance(isHit ? *point : touch.positionWorld, touch.positionWorld, touch.deltaPositionWorld,
            touch.deltaPositionWorldSmooth, touch.distanzaPercorsaWorld);
    Advance(ScreenShare(touch.posizionePixel), touch.positionScreen, touch.deltaPositionScreen,
            touch.deltaPositionScreenSmooth, touch.distanzaPercorsaScreen);
    SetIsOnSceneObject(touch, isHit, false);
    touch.touchTime += deltaTime;
    touchEvents.onKeep(touch);

    // Any listener may have ended the touch.
    if (touch.isDestroyed || !touch.objectPressed) return;
    // A drag rules out a later long press, but a long press doesn't rule out a later drag.
    if (!touch.hasLongPressed && !touch.hasDragged && touch.touchTime >= longPressTimeThreshold) {
        touch.hasLongPressed = true;
        touchEvents.onLongPress(touch);
    }
    if (touch.isDestroyed || touch.deltaPositionScreen.Length() < smallestMove) return;
    // Measured straight from the start, so a finger that comes back within the threshold gets no
    // onDrag there, though hasDragged stays set. On a full screen of 1080 by 1920 pixels, 0.01 is
    // 10.8 pixels across but 19.2 up.
    if (Distance(touch.positionScreen, touch.positionInitialScreen) <= dragDistanceThreshold) return;
    if (!std::exchange(touch.hasDragged, true)) touchEvents.onBeginDrag(touch);
    if (!touch.isDestroyed) touchEvents.onDrag(touch);
}

void WTouchable::Release(WTouch& touch)
{
    // The distance is that of the whole path. With the defaults, 0.05 in 0.2 seconds is a speed of
    // 0.25 and a swipe; in 0.28 seconds it is about 0.18 and too slow. The distance is tested
    // before the speed, so a touch with no time and no movement never divides 0 by 0.
    if (touch.touchTime < swipeTimeThreshold && touch.distanzaPercorsaScreen > swipeDistanceThreshold &&
        touch.VelocitaMediaScreen() > swipeSpeedThreshold) {
        touch.direzioneSwipeScreen = touch.positionScreen - touch.positionInitialScreen;
        touch.direzioneSwipeWorld = touch.positionWorld - touch.initialPositionWorld;
        touchEvents.onSwipe(touch);
    }
    touchEvents.onRelease(touch);
    if (!touch.hasDragged && touch.touchTime < tapTimeThreshold) Tap(touch);
}

void WTouchable::Tap(WTouch& touch)
{
    auto first = std::find_if(tapInstancesList.begin(), tapInstancesList.end(), [&](auto& tap) {
        return Distance(tap.positionScreen, touch.positionScreen) < doubleTapDistanceThreshold;
    });
    // The remembered tap is used up, so three quick taps on one spot give a tap, a double tap and
    // a tap.
    if (first != tapInstancesList.end()) {
        tapInstancesList.erase(first);
        return touchEvents.onDoubleTap(touch);
    }
    // The first tap is told at once, without waiting for a second. It is remembered only if
    // somebody listens for double taps; otherwise each one is a plain tap.
    if (touchEvents.onDoubleTap) tapInstancesList.push_back({touch.positionScreen});
    touchEvents.onTap(touch);
}

// --- two fingers ------------------------------------------------------------------------------------

void WTouchable::BeginGesture(WTouch& first, WTouch& second)
{
    activeGesture = std::make_shared<Gesture>(Gesture{&first, &second});
    auto& gesture = *activeGesture;
    // Has to come before the copies below: the initial values are the first measured ones, and all
    // thresholds are compared with them.
    Measure(gesture);
    gesture.posizioneMediaInizialeScreen = gesture.posizioneMediaScreen;
    gesture.posizioneMediaInizialeWorld = gesture.posizioneMediaWorld;
    gesture.distanzaTocchiInizialeScreen = gesture.distanzaTocchiScreen;
    gesture.distanzaTocchiInizialeWorld = gesture.distanzaTocchiWorld;
    gesture.rotazioneIniziale = gesture.rotazione;
    gesture.tempoInizioGesture = Time::UnscaledNow();
    gestureEvents.onGestureBegin(gesture);
    if (debug_log) Log::Info("Gesture creata!");
}

void WTouchable::UpdateGesture(float deltaTime)
{
    auto held = activeGesture;  // listeners may end it
    auto& gesture = *held;
    Measure(gesture);
    gesture.tempoGesture += deltaTime;
    gestureEvents.onGestureKeep(gesture);

    auto play = [&](bool& has, bool begins, bool changes, GestureEvent& onBegin, GestureEvent& onChanged) {
        // Counts the other kinds that have begun. After a pinch this is 0 for the pinch, which
        // goes on, and 1 for pan and rotation, which stay silent if only one kind is allowed.
        int others = gesture.hasPinched + gesture.hasPanned + gesture.hasRotated - has;
        if (activeGesture != held || (allowOnlyOneGestureAtATime && others > 0)) return;
        // The round in which a kind begins gives onBegin alone; changes are told from the next
        // one.
        if (has ? changes : begins) (std::exchange(has, true) ? onChanged : onBegin)(gesture);
    };
    float stretched = std::abs(gesture.distanzaTocchiScreen - gesture.distanzaTocchiInizialeScreen);
    float moved = Distance(gesture.posizioneMediaScreen, gesture.posizioneMediaInizialeScreen);
    float turned = std::abs(gesture.rotazione - gesture.rotazioneIniziale);
    auto& events = gestureEvents;
    // The order matters when only one kind is allowed: if several pass their thresholds in the
    // same round, pinch wins over pan and pan over rotation.
    play(gesture.hasPinched, stretched >= pinchDistanceThreshold, gesture.deltaDistanzaTocchiScreen != 0,
         events.onPinchBegin, events.onPinchChanged);
    play(gesture.hasPanned, moved >= panDistanceThreshold && stretched < touchesDistanceThresholdForPan,
         gesture.deltaPositionScreen.Length() >= smallestMove, events.onPanBegin, events.onPanChanged);
    play(gesture.hasRotated, turned > rotationThreshold, gesture.deltaRotazione != 0, events.onRotateBegin,
         events.onRotateChanged);
}

void WTouchable::EndGestureOf(const WTouch& touch)
{
    if (!activeGesture || (activeGesture->touch_1 != &touch && activeGesture->touch_2 != &touch)) return;
    // Cleared before the event, so listeners already find no gesture and can't end it twice; the
    // local pointer keeps it alive for them.
    auto ended = std::exchange(activeGesture, nullptr);
    ended->tempoFineGesture = Time::UnscaledNow();
    gestureEvents.onGestureEnd(*ended);
}

}  // namespace lumidor
