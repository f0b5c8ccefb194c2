// Stores and steps all tweens. Internal: the API is in tween.h and sequence.h.
#pragma once
#include <deque>
#include <vector>

#include "framework/singleton.h"
#include "framework/tween/tween.h"

namespace lumidor {

// Something about an object that a tween can interpolate.
struct TweenProperty {
    TweenValue (*read)(const SceneObject& object, const Component* part);
    void (*write)(SceneObject& object, Component* part, const TweenValue& value);

    static const TweenProperty position, localPosition, scale, angles, localAngles;
    static const TweenProperty tint, graphicAlpha, groupAlpha, volume;
};

struct TweenRecord {
    // New: nothing read yet. Ready: start and end are fixed, the delay may still run. AtEnd: the completion
    // callback comes in the next step. Kept: complete, but still listed.
    enum class Phase : char { New, Ready, Running, AtEnd, Kept, Gone };
    enum class Goal : char { Absolute, Added, Multiplied };  // how `to` counts, until the tween starts
    enum Axes : char { X = 1, Y = 2, Z = 4, XY = X | Y, XYZ = X | Y | Z };
    struct Child {
        Ref<Component> part;
        const TweenProperty* property;
        TweenValue from;
    };

    // The fields that every step reads come first, for cache locality.
    Ref<SceneObject> object;
    Phase phase = Phase::New;
    TweenKind kind{};
    TweenFamily family{};
    Goal goal = Goal::Absolute;
    bool paused = false, ignoresTimeScale = false, onPhysicsStep = false, backwards = false;
    bool onChildren = false;
    bool returns = false;  // where it is stopped on the way, the object goes back to the start
    Axes axes = XYZ;       // the others stay as they are
    double waited = 0, delay = 0, elapsed = 0, seconds = 0;  // `elapsed` counts from the end of the delay
    const TweenProperty* property = nullptr;
    Ref<Component> part;  // the graphic, group or source that the property is of
    TweenValue from, to;
    Ease curve;
    std::function<void(const TweenValue&)> onUpdate;
    Tween::Action afterUpdate;

    std::function<Vec3(float)> path;
    Tween::Action delayedCall, onStart, onComplete, onCancel;
    std::uint32_t slot = 0, number = 0;
    std::uint32_t sequence = 0;   // the number of the sequence that it is a part of
    std::vector<Child> children;  // with onChildren
    std::optional<int> id;
    int loops = 1;
    bool hasFrom = false, backAndForth = false;
    bool replacesSimilar = false, skipsIfTweening = false, notCancellable = false, keptOnComplete = false;

    bool HasTarget() const { return object && (part || part.NeverSet()); }
};

class TweenEngine : public SingletonIstanziabile<TweenEngine> {
public:
    static constexpr char objectName[] = "VespinTween";

    // Null when the object is absent: then there is nothing to animate.
    static TweenRecord* Add(ObjWithSceneObject object, TweenFamily family, TweenKind kind, double seconds);
    static Tween HandleOf(const TweenRecord* tween)
    {
        return tween ? Tween(tween->slot, tween->number) : Tween();
    }
    static TweenRecord* Find(Tween tween);

    // Calls `action` for each living tween that `which` picks; either may add and end tweens.
    template<class Which, class Action>
    static void Each(Which which, Action action)
    {
        if (!IsCreato()) return;
        auto& order = Instance().order_;
        for (std::size_t i = 0; i < order.size(); ++i)
            if (order[i]->phase != TweenRecord::Phase::Gone && which(*order[i])) action(*order[i]);
    }
    template<class Which>
    static bool Any(Which which)
    {
        bool any = false;
        Each(which, [&](TweenRecord&) { any = true; });
        return any;
    }

    static void End(TweenRecord& tween);  // with its parts, if it is a sequence; calls nothing
    static void Complete(TweenRecord& tween);
    static bool Begin(TweenRecord& tween);  // fixes start and end; false when the tween is skipped

    void OnCreate() override;

private:
    void StepAll(bool physics);
    static void Step(TweenRecord& tween, double seconds);
    static bool IsWaiting(TweenRecord& tween, double seconds);
    static void Finish(TweenRecord& tween);
    static void Apply(TweenRecord& tween, float share);
    void Sweep();

    std::deque<TweenRecord> records_;  // never move, so that callbacks may add tweens
    std::vector<TweenRecord*> order_;  // in the order in which they were made
    std::vector<TweenRecord*> free_, ended_;
    std::uint32_t lastNumber_ = 0;
};

// Changes the tween's record if it still runs, and returns the handle for chaining.
template<class Change>
Tween With(Tween tween, Change change)
{
    if (auto* record = TweenEngine::Find(tween)) change(*record);
    return tween;
}

}  // namespace lumidor
