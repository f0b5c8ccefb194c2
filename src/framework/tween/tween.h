// Tweens: values and objects that change by themselves for a while.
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
// `GameTween::CancelBelow(game)` and leaves popups and buttons alone.
#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <optional>

#include "framework/obj_with_scene_object.h"
#include "framework/tween/ease.h"
#include "platform/base/color.h"

namespace lumidor {

class AudioSource;
class Graphic;
class Group;

// Whatever a tween can change: a number, a vector or a colour. An update callback takes the one it wants.
class TweenValue {
public:
    std::array<float, 8> parts;

    TweenValue(float all = 0) { parts.fill(all); }
    TweenValue(Vec2 v) : parts{v.x, v.y} {}
    TweenValue(Vec3 v) : parts{v.x, v.y, v.z} {}
    TweenValue(Color c) : TweenValue(Tint(c)) {}
    TweenValue(Tint t)
        : parts{t.light.r, t.light.g, t.light.b, t.light.a, t.dark.r, t.dark.g, t.dark.b, t.dark.a}
    {}
    operator float() const { return parts[0]; }
    operator Vec2() const { return {parts[0], parts[1]}; }
    operator Vec3() const { return {parts[0], parts[1], parts[2]}; }
    operator Color() const { return {parts[0], parts[1], parts[2], parts[3]}; }
    operator Tint() const { return {Color(*this), {parts[4], parts[5], parts[6], parts[7]}}; }
};

enum class TweenKind { Move, Scale, Rotate, Value, Alpha, DelayedCall, Punch, Color, Jump, Volume, Sequence };

// A running tween, held by who started it. A plain number: copies mean the same tween, and once it has ended
// nothing that is done with it has an effect.
class Tween {
public:
    using Action = std::function<void()>;

    Tween() = default;  // none

    Tween SetCurve(Ease ease) const;
    Tween SetDelay(float seconds) const;
    Tween SetDuration(float seconds) const;
    Tween SetFrom(TweenValue start) const;  // otherwise it starts from what it finds after the delay
    Tween SetOnStart(Action action) const;  // after the delay
    Tween SetOnUpdate(std::function<void(const TweenValue&)> action) const;  // e.g. [](float v) {...}
    Tween SetOnUpdate(Action action) const;
    Tween SetOnComplete(Action action) const;
    Tween SetOnCancel(Action action) const;  // when the tween itself is cancelled or its object is gone
    Tween SetIgnoreTimeScale(bool ignores = true) const;
    Tween SetRunOnPhysicsStep(bool runs = true) const;
    Tween SetLocalCoordinate(bool local = true) const;     // `At` and local angles instead of the world's
    Tween SetAdditive(bool additive = true) const;         // the end counts from the start
    Tween SetReplacesSimilar(bool replaces = true) const;  // its start ends others of its kind on the object
    Tween SetSkipIfTweening(bool skips = true) const;      // does nothing if one of its kind already runs
    Tween SetNotCancellable(bool stays = true) const;      // only what cancels all of an object ends it
    Tween SetLoops(int times, bool backAndForth) const;    // below 0: for ever
    Tween SetId(int id) const;  // a number of the game's own, by which GameTween finds its tweens

    void Pause() const;
    void Resume() const;
    void Cancel() const;
    void Complete() const;    // at once at its end; of its callbacks only SetOnUpdate's is called
    bool IsTweening() const;  // still there: running, waiting or paused
    bool IsPlaying() const;   // neither paused nor at its end
    float Progress() const;   // 0 to 1

private:
    friend class TweenEngine;
    friend class Sequence;
    Tween(std::uint32_t slot, std::uint32_t number) : slot_(slot), number_(number) {}
    std::uint32_t slot_ = 0, number_ = 0;
};

enum class TweenFamily { Framework, Game };

template<TweenFamily family>
class TweensOf {
public:
    using Object = ObjWithSceneObject;

    // In the world, unless SetLocalCoordinate follows. Two numbers keep the depth.
    static Tween Move(Object object, Vec3 to, float seconds);
    static Tween Move(Object object, Vec2 to, float seconds);
    static Tween MoveX(Object object, float to, float seconds);
    static Tween MoveY(Object object, float to, float seconds);
    static Tween MoveZ(Object object, float to, float seconds);
    static Tween MoveAlong(Object object, std::function<Vec3(float share)> path, float seconds);
    static Tween Scale(Object object, float to, float seconds);
    static Tween Scale(Object object, Vec3 to, float seconds);
    static Tween ScaleX(Object object, float to, float seconds);
    static Tween ScaleY(Object object, float to, float seconds);
    // To these local angles in degrees, the shorter way round.
    static Tween Rotate(Object object, Vec3 to, float seconds);
    static Tween RotateX(Object object, float to, float seconds);
    static Tween RotateY(Object object, float to, float seconds);
    static Tween RotateZ(Object object, float to, float seconds);
    // Of the object's first graphic, or of this one.
    static Tween Color(Object object, Tint to, float seconds);
    static Tween Color(Graphic& graphic, Tint to, float seconds);
    // Of the object's group, else its graphic; an object that has neither gets a group and fades as a whole.
    static Tween Alpha(Object object, float to, float seconds);
    static Tween Alpha(Group& group, float to, float seconds);
    static Tween Alpha(Graphic& graphic, float to, float seconds);
    static Tween Volume(AudioSource& source, float to, float seconds);
    // Changes nothing by itself: the value goes to SetOnUpdate.
    static Tween Value(Object owner, TweenValue from, TweenValue to, float seconds);
    static Tween DelayedCall(Object owner, Tween::Action action, float seconds);

    // There and back again. A new punch ends the old one.
    static Tween Punch(Object object, float to = 1.2f, float from = 1, float seconds = 0.3f,
                       Ease ease = Ease::Pulse);
    static Tween Punch(Object object, Vec3 times, float seconds = 0.3f, Ease ease = Ease::Pulse);
    static Tween Jump(Object object, Vec3 by, float seconds = 0.3f, Ease ease = Ease::Pulse);

    // Trembles in all directions, less and less, and comes to rest where it stood or at `rest`.
    struct ShakeOptions {
        std::optional<Vec3> rest;  // as in At()
        Vec3 axes{1, 1, 0};        // depth would change what lies on top
        float swing = 0.05f;       // seconds for each
        Ease strength = Ease::FadingLinear;
    };
    static void Shake(Object object, float seconds = 0.5f, float magnitude = 0.5f,
                      const ShakeOptions& options = ShakeOptions());
    // Swings to and fro along one line, fading out: a "no".
    static Tween Jiggle(Object object, Vec3 strength, float seconds, int swings = 10);

    static void Pause(Object object);
    static void Resume(Object object);
    static bool IsTweening(Object object);
    static bool IsTweening(Object object, TweenKind kind);
    // Without any callback, delayed calls included.
    static void Cancel(Object object);
    static void Cancel(Object object, TweenKind kind);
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
