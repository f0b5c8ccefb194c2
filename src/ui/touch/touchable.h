// Turns the fingers on one object into taps, long presses, drags, swipes and gestures of two fingers.
//
//     auto& touches = board.With<WTouchable>();
//     touches.touchEvents.onTap.Add([this](WTouch& touch) { Dig(touch.positionWorld); });
//
// The object is touched where it has a 2D collider, or else within its rectangle, which may lie at any angle
// in space. Thresholds are in shares of the screen and in real seconds.
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "platform/base/event.h"
#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

class Camera;
class WTouchable;

// One finger, from its press until it is lifted, wherever it goes.
class WTouch : public Tracked {
public:
    int fingerId = 0;  // below 0 when the touch was made by code
    Vec2 posizioneInizialePixel, posizionePixel;

    Vec3 initialPositionWorld, positionWorld;  // on the object; where it left that, while it is elsewhere
    Vec3 deltaPositionWorld;                   // in the last frame
    Vec3 deltaPositionWorldSmooth;             // mean of the last two
    float distanzaPercorsaWorld = 0;           // along its way

    Vec2 positionInitialScreen, positionScreen;  // shares of the screen, from the lower left
    Vec2 deltaPositionScreen, deltaPositionScreenSmooth;
    float distanzaPercorsaScreen = 0;

    bool isOnSceneObject = false;
    bool objectPressed = false;  // it went down on the object
    bool hasDragged = false, hasLongPressed = false;
    bool isDestroyed = false;  // lifted or cancelled

    float touchTime = 0;  // seconds
    double startTouchTime = 0, endTouchTime = 0;
    Vec2 direzioneSwipeScreen;  // from the start to the end of a swipe
    Vec3 direzioneSwipeWorld;

    // From where it went down to the object's position then.
    Vec3 initialWorldTouchOffset;
    Vec2 initialScreenTouchOffset;

    explicit WTouch(WTouchable& manager) : manager(manager) {}
    WTouchable& GetTouchable() const { return manager; }
    // Moves a virtual touch to a screen pixel, or to a position in the world.
    void SetPosizioneVirtuale(Vec3 position, bool usaPosizioneWorld = false);
    bool IsOverUI() const;  // never for a virtual touch
    float VelocitaMediaScreen() const { return distanzaPercorsaScreen / touchTime; }

    // --- for games to come ---
    float VelocitaMediaWorld() const { return distanzaPercorsaWorld / touchTime; }
    // The names that go with `Tocco`.
    Vec3 posizioneWorld() const { return positionWorld; }
    Vec3 posizioneInizialeWorld() const { return initialPositionWorld; }
    Vec3 deltaPosizioneWorld() const { return deltaPositionWorld; }
    Vec2 posizioneScreen() const { return positionScreen; }
    Vec2 posizioneInizialeScreen() const { return positionInitialScreen; }
    Vec2 deltaPosizioneScreen() const { return deltaPositionScreen; }
    float tempoTocco() const { return touchTime; }

private:
    WTouchable& manager;
};

// What two fingers do together, as long as both are down.
struct Gesture {
    WTouch *touch_1 = nullptr, *touch_2 = nullptr;
    float tempoGesture = 0;                               // seconds
    double tempoInizioGesture = 0, tempoFineGesture = 0;  // unscaled time

    Vec2 posizioneMediaInizialeScreen, posizioneMediaScreen, deltaPositionScreen;  // the middle between them
    Vec3 posizioneMediaInizialeWorld, posizioneMediaWorld, deltaPositionWorld;
    float distanzaTocchiInizialeScreen = 0, distanzaTocchiScreen = 0, deltaDistanzaTocchiScreen = 0;
    float distanzaTocchiInizialeWorld = 0, distanzaTocchiWorld = 0, deltaDistanzaTocchiWorld = 0;
    // Degrees anticlockwise; they go on past 180.
    float rotazioneIniziale = 0, rotazione = 0, deltaRotazione = 0;

    bool hasPinched = false, hasPanned = false, hasRotated = false;

    WTouchable& GetTouchable() const { return touch_1->GetTouchable(); }
};

class WTouchable : public Component {
public:
    using TouchEvent = Event<WTouch&>;
    using GestureEvent = Event<Gesture&>;

    struct TouchEvents {
        TouchEvent onPress;          // went down on the object
        TouchEvent onEnter, onExit;  // came onto it, also with the press, and slid off
        TouchEvent onKeep;           // in every frame, also beside the object
        // The others only for touches that went down on it.
        TouchEvent onRelease, onBeginDrag, onDrag, onTap, onLongPress, onSwipe;
        TouchEvent onDoubleTap;  // instead of the second tap
        TouchEvent onCancel;     // instead of the events of a release
    } touchEvents;

    struct GestureEvents {
        GestureEvent onGestureBegin, onGestureKeep, onPinchBegin, onPinchChanged, onPanBegin, onPanChanged;
        GestureEvent onRotateBegin, onRotateChanged, onGestureEnd, onGestureCancel;
    } gestureEvents;

    Ref<Camera> telecamera;    // the main camera when none is set
    unsigned layerMask = ~0u;  // of the colliders that can lie above this one
    int maximumTouchesAllowed = 2, maximumTouchesAllowedOnThisTouchable = 2;
    bool onEnterCountsAsPressed = false;  // as if it had gone down on the object
    bool onPressNotCallOnEnter = false;   // the press alone doesn't count as coming onto it
    bool canPassThroughUI = false;        // also where widgets cover it
    bool allowOnlyVirtualTouches = false;
    bool runOnPhysicsStep = false;  // instead of in every frame; a short touch can then be missed
    bool debug_log = false;         // logs every event; set it before the start
    bool dontRequirePressesToBeOnSceneObject = false;  // all touches count as on it

    float dragDistanceThreshold = 0.01f;
    float tapTimeThreshold = 0.26f, longPressTimeThreshold = 0.5f;
    float swipeTimeThreshold = 0.3f, swipeDistanceThreshold = 0.03f, swipeSpeedThreshold = 0.2f;
    float doubleTapTimeThreshold = 0.5f, doubleTapDistanceThreshold = 0.03f;

    bool allowOnlyOneGestureAtATime = false;  // a pinch stays a pinch
    float pinchDistanceThreshold = 0.03f, panDistanceThreshold = 0.02f;
    float touchesDistanceThresholdForPan = 1;  // no pan begins when the fingers have moved apart by so much
    float rotationThreshold = 4;               // degrees

    int NumTouches() const;  // on the object
    int NumGestures() const { return activeGesture ? 1 : 0; }
    WTouch* FindTouchWithFingerId(int fingerId) const;

    // A virtual touch, at a screen pixel or a position in the world. Null when there are too many touches.
    WTouch* CreateVirtualTouch(Vec3 position, bool usaPosizioneWorld = false);
    void DestroyTouch(WTouch* touch);  // as if it were lifted
    void CancelTouch(WTouch* touch);
    void DestroyAllTouches();
    void CancelAllTouches();

    Camera* GetCamera() const;
    void OnStart() override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnDeactivated() override;

private:
    struct TapInstance {
        Vec2 positionScreen;
        float tempoVita = 0;
    };

    void UpdateLoop(float deltaTime);
    void ReadTouches();
    WTouch* CreateTouch(int fingerId, Vec2 pixel);
    void Update(WTouch& touch, float deltaTime);
    void Release(WTouch& touch);
    void Tap(WTouch& touch);
    void SetIsOnSceneObject(WTouch& touch, bool isOn, bool isNew);
    std::vector<WTouch*> Followed() const;

    std::optional<Vec3> PointOnPlane(Vec2 pixel) const;
    bool IsHit(Vec2 pixel, Vec3 point) const;
    Vec2 ScreenShare(Vec2 pixel) const;

    void BeginGesture(WTouch& first, WTouch& second);
    void UpdateGesture(float deltaTime);
    void EndGestureOf(const WTouch& touch);

    // The oldest first; those that are over go with the next frame.
    std::vector<std::unique_ptr<WTouch>> touchesList;
    std::vector<TapInstance> tapInstancesList;  // that wait for a second tap
    std::shared_ptr<Gesture> activeGesture;
};

}  // namespace lumidor
