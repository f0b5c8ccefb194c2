// Tweens: animations of objects and values over time.
//
//     VespinTween::Move(tile, cell.Position(), 0.2f).SetOnComplete([this] { Land(); });
//     VespinTween::Value(camera, from, to, 0.3f).SetOnUpdate([&](Color c) { camera.background = c; });
//     VespinTween::DelayedCall(*this, [this] { ChangeTurn(); }, 0.5f);
//
// Each tween belongs to an object and ends silently with it: its completion callback then never comes.
// Tweens also run on objects that are switched off. New ones run beside old ones. The end value is applied
// in one frame and the completion callback comes in the next.
//
// There are two families with the same operations. `VespinTween` also moves transitions and buttons.
// `GameTween` is for what a game plays on its board: "stop all" at an exit, restart or undo means
// `GameTween::CancelBelow(game)` and leaves popups and buttons alone. They differ in one thing: a delayed
// VespinTween reads its start value in its first frame, a delayed GameTween when the delay is over.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "framework/tween/italian_names.h"

namespace lumidor {

class Camera;

// A handle to a running tween: copies mean the same tween, and once it has ended no call has an effect.
class Tween : public ItalianTweenNames<Tween> {
public:
    using Action = std::function<void()>;

    Tween() = default;  // none

    Tween SetCurve(Ease ease) const;
    Tween SetDelay(float seconds) const;
    Tween SetDuration(float seconds) const;
    Tween SetFrom(TweenValue start) const;  // otherwise it starts from the current value
    Tween SetOnStart(Action action) const;  // after the delay
    Tween SetOnUpdate(std::function<void(const TweenValue&)> action) const;  // e.g. [](float v) {...}
    Tween SetOnUpdate(Action action) const;  // besides the one above, and after it
    Tween SetOnComplete(Action action) const;
    Tween SetOnCancel(Action action) const;  // when the tween itself is cancelled or its object is gone
    Tween SetIgnoreTimeScale(bool ignores = true) const;
    Tween SetRunOnPhysicsStep(bool runs = true) const;
    Tween SetLocalCoordinate(bool local = true) const;     // `At` and local angles instead of the world's
    Tween SetAdditive(bool additive = true) const;         // the end counts from the start
    Tween SetReplacesSimilar(bool replaces = true) const;  // its start ends others of its kind on the object
    Tween SetSkipIfTweening(bool skips = true) const;      // does nothing if one of its kind already runs
    Tween SetNotCancellable(bool stays = true) const;      // only what cancels all of an object ends it
    Tween SetLoops(int times, bool backAndForth) const;    // below 0: for ever; not for sequences
    Tween SetOnChildren(bool all = true) const;  // a colour or opacity goes to all on and below the object
    Tween SetPaused(bool paused = true) const;
    Tween SetKeptOnComplete(bool kept = true) const;  // counts as tweening until it is cancelled
    Tween SetId(int id) const;  // a number of the game's own, by which GameTween finds its tweens

    Tween Play() const;  // reads its start value now instead of in its first frame
    void Pause() const { SetPaused(true); }
    void Resume() const { SetPaused(false); }
    void Cancel(bool callOnCancel = true) const;
    void CancelSimilar() const;  // all of its kind on its object, itself included
    void Complete() const;       // at once at its end; of its callbacks only SetOnUpdate's is called
    bool IsTweening() const;     // still there: running, waiting or paused
    bool IsPlaying() const;      // neither paused nor at its end
    float GetDeltaTime() const;  // of this frame, scaled or unscaled as the tween counts
    float Progress() const;      // 0 to 1, and 1 once it has ended

private:
    friend class TweenEngine;
    friend class Sequence;
    Tween(std::uint32_t slot, std::uint32_t number) : slot_(slot), number_(number) {}
    std::uint32_t slot_ = 0, number_ = 0;
};

enum class TweenFamily { Framework, Game };

template<TweenFamily family>
class TweensOf : public ItalianTweenFactories<TweensOf<family>, Tween> {
public:
    using Object = ObjWithSceneObject;

    // In the world, unless SetLocalCoordinate follows. Two numbers keep the depth.
    static Tween Move(Object object, Vec3 to, float seconds);
    static Tween Move(Object object, Vec2 to, float seconds);
    static Tween MoveX(Object object, float to, float seconds);
    static Tween MoveY(Object object, float to, float seconds);
    static Tween MoveZ(Object object, float to, float seconds);
    static Tween MoveAlong(Object object, std::function<Vec3(float share)> path, float seconds);
    // The caller may keep the curve and move its points in flight.
    static Tween MoveAlong(Object object, std::shared_ptr<CurvaBezier> path, float seconds);
    static Tween Scale(Object object, float to, float seconds);
    static Tween Scale(Object object, Vec3 to, float seconds);
    static Tween ScaleX(Object object, float to, float seconds);
    static Tween ScaleY(Object object, float to, float seconds);
    static Tween ScaleZ(Object object, float to, float seconds);
    // To these local angles in degrees, the shorter way round.
    static Tween Rotate(Object object, Vec3 to, float seconds);
    static Tween RotateX(Object object, float to, float seconds);
    static Tween RotateY(Object object, float to, float seconds);
    static Tween RotateZ(Object object, float to, float seconds);
    // Of the object's first graphic; of all graphics below it when it has none.
    static Tween Color(Object object, Tint to, float seconds);
    static Tween Color(Graphic& graphic, Tint to, float seconds);
    // Of the object's group, else its graphic; an object that has neither gets a group and fades as a whole.
    static Tween Alpha(Object object, float to, float seconds);
    static Tween Alpha(Group& group, float to, float seconds);
    static Tween Alpha(Graphic& graphic, float to, float seconds);
    static Tween Volume(AudioSource& source, float to, float seconds);
    // These two change nothing by themselves: the value goes to SetOnUpdate.
    static Tween Value(Object owner, TweenValue from, TweenValue to, float seconds);
    static Tween Color(Object owner, Tint from, Tint to, float seconds);
    static Tween DelayedCall(Object owner, Tween::Action action, float seconds);

    // There and back again. A new punch ends the old one.
    static Tween Punch(Object object, float to = 1.2f, float from = 1, float seconds = 0.3f,
                       Ease ease = Ease::Pulse);
    static Tween Punch(Object object, Vec3 times, float seconds = 0.3f, Ease ease = Ease::Pulse);
    static Tween Jump(Object object, Vec3 by, float seconds = 0.3f, Ease ease = Ease::Pulse);

    // Shakes in all directions, less and less, and comes to rest where it stood or at `rest`.
    struct ShakeOptions {
        std::optional<Vec3> rest;  // as in At()
        Vec3 axes{1, 1, 0};        // depth would change what lies on top
        float swing = 0.05f;       // seconds for each
        Ease strength = Ease::FadingLinear;
        std::optional<int> swings;  // so many, instead of as many as fit into the seconds
    };
    static void Shake(Object object, float seconds = 0.5f, float magnitude = 0.5f,
                      const ShakeOptions& options = ShakeOptions());
    // Swings back and forth along one line of its parent's space and fades out, as for a refused move.
    // However it ends, the object stands where it stood. A new one ends the old one.
    static Tween Jiggle(Object object, Vec3 strength, float seconds, int swings = 10);

    // Pulses the field of view of a camera (the main one when null) towards `peak`, less each time. With 0
    // `rest` is its current value, and `peak` 5 degrees more.
    static void CameraHitPOV(Camera* camera = nullptr, float rest = 0, float peak = 0, int pulses = 4,
                             float secondsEach = 0.1f, Ease strength = Ease::FadingLinear);

    static std::vector<Tween> TweensOn(Object object);  // oldest first
    static void Pause(Object object);
    static void Resume(Object object);
    static bool IsTweening(Object object);
    static bool IsTweening(Object object, TweenKind kind, Tween except = {});
    static bool IsTweening(Tween tween) { return tween.IsTweening(); }
    // Without any callback, delayed calls included.
    static void Cancel(Object object);
    static void Cancel(Object object, TweenKind kind);
    static void CancelExcept(Object object, Tween keep, TweenKind kind);
    // Every tween of the family, or of one kind, as by its own Cancel: with its callback, unless it is not
    // cancellable.
    static void CancelAll(std::optional<TweenKind> kind = {});
    static void CancelCompleted();         // those that SetKeptOnComplete has kept
    static void CancelBelow(Object root);  // of the object and all below it
    // The same, but each one is put at its end first, so that nothing stays half moved or half faded.
    static void CompleteBelow(Object root);

    // Those with this SetId.
    static bool IsTweening(int id);
    static void Cancel(int id);
    static void Complete(int id);  // as Tween::Complete
};

extern template class TweensOf<TweenFamily::Framework>;
extern template class TweensOf<TweenFamily::Game>;
using VespinTween = TweensOf<TweenFamily::Framework>;
using GameTween = TweensOf<TweenFamily::Game>;

}  // namespace lumidor
