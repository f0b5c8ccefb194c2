// The operations on one running tween. The factories are in tween_factories.cpp.
#include "framework/tween/tween.h"

#include "foundation/log/enforce.h"
#include "framework/tween/tween_engine.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

// A sequence and all its parts, also those of inner sequences.
template<class Change>
void WithParts(TweenRecord& tween, Change change)
{
    // Parts know their sequence by its number, not the other way round, so they are searched for
    // among all records. The recursion reaches the parts of inner sequences, which carry the inner
    // number.
    change(tween);
    if (tween.kind == TweenKind::Sequence)
        TweenEngine::Each([&](auto& part) { return part.sequence == tween.number; },
                          [&](TweenRecord& part) { WithParts(part, change); });
}

// The same property in world or in local space.
const TweenProperty* InSpace(const TweenProperty* property, bool local)
{
    using P = TweenProperty;
    // Properties are told apart by their address. One that has no counterpart, such as a scale,
    // comes back as it is, so SetLocalCoordinate leaves it alone.
    if (property == &P::position || property == &P::localPosition)
        return local ? &P::localPosition : &P::position;
    if (property == &P::angles || property == &P::localAngles) return local ? &P::localAngles : &P::angles;
    return property;
}

}  // namespace

Tween Tween::SetCurve(Ease ease) const
{
    return With(*this, [&](auto& t) { t.curve = std::move(ease); });
}

Tween Tween::SetDelay(float seconds) const
{
    return With(*this, [&](auto& t) {
        // Never less than has passed of it: the parts of a sequence keep their order.
        double longer = std::max<double>(seconds, std::min(t.waited, t.delay)) - t.delay;
        // Adds the difference instead of setting the delay, which keeps the distances between the
        // parts. If 0.2 of a delay of 0.5 has passed and 0.1 is asked for, all move by -0.3: the
        // sequence to 0.2, a part at 0.8 to 0.5.
        WithParts(t, [&](auto& part) { part.delay += longer; });
    });
}

Tween Tween::SetDuration(float seconds) const
{
    // A sequence that already holds this tween keeps the length it has computed, so set the
    // duration before Append.
    return With(*this, [&](auto& t) { t.seconds = seconds; });
}

Tween Tween::SetFrom(TweenValue start) const
{
    // The flag keeps Play from replacing this start with the object's present value.
    return With(*this, [&](auto& t) { t.from = start, t.hasFrom = true; });
}

Tween Tween::SetOnStart(Action action) const
{
    return With(*this, [&](auto& t) { t.onStart = std::move(action); });
}

Tween Tween::SetOnUpdate(std::function<void(const TweenValue&)> action) const
{
    return With(*this, [&](auto& t) { t.onUpdate = std::move(action); });
}

Tween Tween::SetOnUpdate(Action action) const
{
    // Kept apart from the action that receives the value, so a tween can have both.
    return With(*this, [&](auto& t) { t.afterUpdate = std::move(action); });
}

Tween Tween::SetOnComplete(Action action) const
{
    // There is one such action for each tween; a second call replaces the first.
    return With(*this, [&](auto& t) { t.onComplete = std::move(action); });
}

Tween Tween::SetOnCancel(Action action) const
{
    return With(*this, [&](auto& t) { t.onCancel = std::move(action); });
}

Tween Tween::SetIgnoreTimeScale(bool ignores) const
{
    return With(*this, [&](auto& t) { WithParts(t, [&](auto& part) { part.ignoresTimeScale = ignores; }); });
}

Tween Tween::SetRunOnPhysicsStep(bool runs) const
{
    // Reaches the parts that the sequence holds at this moment, so call it after the last one is
    // added.
    return With(*this, [&](auto& t) { WithParts(t, [&](auto& part) { part.onPhysicsStep = runs; }); });
}

Tween Tween::SetLocalCoordinate(bool local) const
{
    return With(*this, [&](auto& t) { t.property = InSpace(t.property, local); });
}

Tween Tween::SetAdditive(bool additive) const
{
    using Goal = TweenRecord::Goal;
    // False sets Absolute, whatever the goal was before.
    return With(*this, [&](auto& t) { t.goal = additive ? Goal::Added : Goal::Absolute; });
}

Tween Tween::SetReplacesSimilar(bool replaces) const
{
    return With(*this, [&](auto& t) { t.replacesSimilar = replaces; });
}

Tween Tween::SetSkipIfTweening(bool skips) const
{
    return With(*this, [&](auto& t) { t.skipsIfTweening = skips; });
}

Tween Tween::SetNotCancellable(bool stays) const
{
    return With(*this, [&](auto& t) { t.notCancellable = stays; });
}

Tween Tween::SetLoops(int times, bool backAndForth) const
{
    return With(*this, [&](auto& t) {
        if (!Enforce::False(t.kind == TweenKind::Sequence,
                            "a sequence can't loop: start it anew when it completes"))
            return;
        // Sequence::Place multiplies the duration by this number: 3 loops of 0.2 seconds take up
        // 0.6 there.
        t.loops = times;
        t.backAndForth = backAndForth;
    });
}

Tween Tween::SetOnChildren(bool all) const
{
    return With(*this, [&](auto& t) { t.onChildren = all; });
}

Tween Tween::SetPaused(bool paused) const
{
    return With(*this, [&](auto& t) { WithParts(t, [&](auto& part) { part.paused = paused; }); });
}

Tween Tween::SetKeptOnComplete(bool kept) const
{
    return With(*this, [&](auto& t) { t.keptOnComplete = kept; });
}

Tween Tween::SetId(int id) const
{
    return With(*this, [&](auto& t) { t.id = id; });
}

Tween Tween::Play() const
{
    return With(*this, [](auto& t) {
        if (!t.HasTarget()) return;
        // A new tween begins now. One that has begun takes the present value as its start instead,
        // unless SetFrom gave one, so the motion goes on from where the object is.
        if (t.phase == TweenRecord::Phase::New)
            TweenEngine::Begin(t);
        else if (t.property && !t.hasFrom)
            t.from = t.property->read(*t.object, t.part.get());
    });
}

void Tween::Cancel(bool callOnCancel) const
{
    auto* tween = TweenEngine::Find(*this);
    if (!tween || tween->notCancellable) return;
    // Ended before the callback, which thus runs when this tween no longer does.
    TweenEngine::End(*tween);
    if (callOnCancel && tween->onCancel) Guarded("tween", tween->onCancel);
}

void Tween::CancelSimilar() const
{
    auto* tween = TweenEngine::Find(*this);
    if (!tween) return;
    // The property and the id are not compared: a move in local space is similar to one in world
    // space.
    auto isSimilar = [&](const TweenRecord& other) {
        return other.kind == tween->kind && other.family == tween->family && other.object == tween->object;
    };
    // Goes through Cancel, so those set as not cancellable stay.
    TweenEngine::Each(isSimilar, [](auto& other) { TweenEngine::HandleOf(&other).Cancel(); });
}

void Tween::Complete() const
{
    With(*this, TweenEngine::Complete);
}

bool Tween::IsTweening() const
{
    return TweenEngine::Find(*this) != nullptr;
}

bool Tween::IsPlaying() const
{
    auto* tween = TweenEngine::Find(*this);
    // Stricter than IsTweening, which is also true for a tween that is paused or kept at its end.
    return tween && !tween->paused && tween->phase < TweenRecord::Phase::AtEnd;
}

float Tween::GetDeltaTime() const
{
    auto* tween = TweenEngine::Find(*this);
    // A handle whose tween is gone gets the scaled time.
    return tween && tween->ignoresTimeScale ? Time::UnscaledDelta() : Time::Delta();
}

float Tween::Progress() const
{
    auto* tween = TweenEngine::Find(*this);
    // A handle that once had a tween reports 1 when that is gone, even if it was cancelled; one
    // that never had any reports 0.
    if (!tween) return number_ ? 1 : 0;
    if (tween->phase >= TweenRecord::Phase::AtEnd) return 1;
    if (tween->elapsed <= 0) return 0;
    // 0.15 of 0.6 seconds give 0.25. Elapsed time past the end is cut to 1, and a duration of 0
    // gives 1 without a division.
    return tween->seconds > 0 ? float(std::min(1.0, tween->elapsed / tween->seconds)) : 1;
}

}  // namespace lumidor
