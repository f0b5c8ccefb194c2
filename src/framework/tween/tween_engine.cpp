#include "framework/tween/tween_engine.h"

#include "framework/rotation.h"
#include "platform/draw/canvas.h"
#include "platform/draw/graphic.h"
#include "platform/scene/time.h"
#include "platform/sound/audio_source.h"

namespace lumidor {
namespace {

using Object = SceneObject;
using Part = Component;

// Sums of frames and of durations miss each other by less than this.
constexpr double rounding = 1e-6;

void Run(const Tween::Action& action)
{
    if (action) Guarded("tween", action);
}

TweenValue Blend(const TweenValue& from, const TweenValue& to, float share)
{
    if (share == 1) return to;  // exactly
    TweenValue value;
    for (std::size_t i = 0; i < value.parts.size(); ++i)
        value.parts[i] = from.parts[i] + (to.parts[i] - from.parts[i]) * share;
    return value;
}

}  // namespace

const TweenProperty TweenProperty::position = {
    [](const Object& o, const Part*) { return TweenValue(o.Position()); },
    [](Object& o, Part*, const TweenValue& v) { o.SetPosition(v); }};
const TweenProperty TweenProperty::localPosition = {
    [](const Object& o, const Part*) { return TweenValue(o.At()); },
    [](Object& o, Part*, const TweenValue& v) { o.SetAt(v); }};
const TweenProperty TweenProperty::scale = {
    [](const Object& o, const Part*) { return TweenValue(o.Scale()); },
    [](Object& o, Part*, const TweenValue& v) { o.SetScale(Vec3(v)); }};
const TweenProperty TweenProperty::angles = {
    [](const Object& o, const Part*) { return TweenValue(WorldEuler(o)); },
    [](Object& o, Part*, const TweenValue& v) { SetWorldEuler(o, v); }, Angles};
const TweenProperty TweenProperty::localAngles = {
    [](const Object& o, const Part*) { return TweenValue(o.Euler()); },
    [](Object& o, Part*, const TweenValue& v) { o.SetEuler(v); }, Angles};
const TweenProperty TweenProperty::tint = {
    [](const Object&, const Part* p) { return TweenValue(static_cast<const Graphic*>(p)->tint); },
    [](Object&, Part* p, const TweenValue& v) { static_cast<Graphic*>(p)->tint = v; }, Bounded};
const TweenProperty TweenProperty::graphicAlpha = {
    [](const Object&, const Part* p) { return TweenValue(static_cast<const Graphic*>(p)->alpha); },
    [](Object&, Part* p, const TweenValue& v) { static_cast<Graphic*>(p)->alpha = v; }, Bounded};
const TweenProperty TweenProperty::groupAlpha = {
    [](const Object&, const Part* p) { return TweenValue(static_cast<const Group*>(p)->alpha); },
    [](Object&, Part* p, const TweenValue& v) { static_cast<Group*>(p)->alpha = v; }, Bounded};
const TweenProperty TweenProperty::volume = {
    [](const Object&, const Part* p) { return TweenValue(static_cast<const AudioSource*>(p)->Volume()); },
    [](Object&, Part* p, const TweenValue& v) { static_cast<AudioSource*>(p)->SetVolume(v); }, Bounded};

// --- keeping ----------------------------------------------------------------------------------------

void TweenEngine::OnCreate()
{
    Singleton::OnCreate();
    App::Current().onTweens.Add(*this, [this] { StepAll(false); });
    App::Current().onPhysicsTweens.Add(*this, [this] { StepAll(true); });
}

TweenRecord* TweenEngine::Add(ObjWithSceneObject object, TweenFamily family, TweenKind kind, double seconds)
{
    if (!object) return nullptr;
    auto& engine = Instance();
    if (engine.free_.empty()) {
        auto& made = engine.records_.emplace_back();
        made.slot = std::uint32_t(engine.records_.size() - 1);
        engine.free_.push_back(&made);
    }
    TweenRecord& tween = *engine.free_.back();
    engine.free_.pop_back();
    tween.phase = TweenRecord::Phase::Waiting;
    tween.number = ++engine.lastNumber_;
    tween.object = *object;
    tween.family = family;
    tween.kind = kind;
    tween.seconds = seconds;
    engine.order_.push_back(&tween);
    return &tween;
}

TweenRecord* TweenEngine::Find(Tween tween)
{
    if (!tween.number_ || !IsCreato() || tween.slot_ >= Instance().records_.size()) return nullptr;
    auto& record = Instance().records_[tween.slot_];
    return record.number == tween.number_ && record.phase != TweenRecord::Phase::Gone ? &record : nullptr;
}

void TweenEngine::End(TweenRecord& tween)
{
    tween.phase = TweenRecord::Phase::Gone;
    if (tween.kind != TweenKind::Sequence) return;
    Each([&](auto& part) { return part.sequence == tween.number; }, End);
}

void TweenEngine::Complete(TweenRecord& tween)
{
    if (tween.kind == TweenKind::Sequence)
        Each([&](auto& part) { return part.sequence == tween.number; }, Complete);
    if (tween.phase == TweenRecord::Phase::Waiting && !Begin(tween)) return;
    if (tween.backAndForth && tween.loops % 2 == 0) tween.backwards = !tween.backwards;
    End(tween);
    Apply(tween, 1);
}

// Ended tweens give back their callbacks here, and not earlier: one of them may just be running.
void TweenEngine::Sweep()
{
    std::erase_if(order_, [&](auto* tween) {
        if (tween->phase != TweenRecord::Phase::Gone) return false;
        ended_.push_back(tween);
        return true;
    });
    while (!ended_.empty()) {
        auto* tween = ended_.back();
        ended_.pop_back();
        auto slot = tween->slot;
        *tween = {};
        tween->slot = slot;
        free_.push_back(tween);
    }
}

// --- stepping ---------------------------------------------------------------------------------------

void TweenEngine::StepAll(bool physics)
{
    double scaled = physics ? Time::physicsStep : Time::Delta();
    double unscaled = physics ? Time::physicsStep : Time::UnscaledDelta();
    // Tweens that callbacks add are stepped in the same pass.
    for (std::size_t i = 0; i < order_.size(); ++i) {
        auto& tween = *order_[i];
        if (tween.onPhysicsStep == physics && tween.phase != TweenRecord::Phase::Gone)
            Step(tween, tween.ignoresTimeScale ? unscaled : scaled);
    }
    Sweep();
}

void TweenEngine::Step(TweenRecord& tween, double seconds)
{
    if (!tween.object || (!tween.part && !tween.part.NeverSet())) {
        End(tween);
        return Run(tween.onCancel);
    }
    if (tween.paused) return;
    if (tween.phase == TweenRecord::Phase::AtEnd) {
        End(tween);
        return Run(tween.onComplete);
    }
    if (IsWaiting(tween, seconds)) return;
    if (tween.phase == TweenRecord::Phase::Waiting) {
        if (!Begin(tween)) return;
        Run(tween.onStart);
        if (tween.phase == TweenRecord::Phase::Gone) return;
    }
    if (tween.kind == TweenKind::DelayedCall) {
        End(tween);
        return Run(tween.onComplete);
    }
    double passed = tween.elapsed - tween.delay;
    bool atEnd = passed >= tween.seconds - rounding;
    Apply(tween, atEnd ? 1 : float(passed / tween.seconds));
    if (atEnd && tween.phase == TweenRecord::Phase::Running) {
        if (tween.loops == 1) {
            tween.phase = TweenRecord::Phase::AtEnd;
            return;
        }
        tween.elapsed -= tween.seconds;
        if (tween.loops > 0) --tween.loops;
        if (tween.backAndForth) tween.backwards = !tween.backwards;
    }
}

// Moves the time on. Tells whether the delay still held the tween in this step.
bool TweenEngine::IsWaiting(TweenRecord& tween, double seconds)
{
    auto isHeld = [&] { return tween.elapsed < tween.delay - rounding; };
    bool wasHeld = isHeld();
    tween.elapsed += seconds;
    if (!wasHeld) return false;
    if (isHeld()) return true;
    // The step that ends a delay moves nothing yet. Parts of a sequence lose no time, so that it keeps its
    // length.
    if (tween.sequence) return false;
    tween.elapsed = tween.delay;
    return true;
}

// Fixes the start and the end. False when there is nothing to do after all.
bool TweenEngine::Begin(TweenRecord& tween)
{
    // One that was made later and has yet to start is not the other's prey.
    auto similar = [&](const TweenRecord& other) {
        return &other != &tween && other.kind == tween.kind && other.family == tween.family &&
               other.object == tween.object &&
               (other.phase != TweenRecord::Phase::Waiting || other.number < tween.number);
    };
    if (tween.replacesSimilar) Each(similar, End);
    if (tween.skipsIfTweening && Any(similar)) {
        End(tween);
        return false;
    }
    tween.phase = TweenRecord::Phase::Running;
    if (tween.property && !tween.hasFrom) tween.from = tween.property->read(*tween.object, tween.part.get());
    for (std::size_t i = 0; i < tween.to.parts.size(); ++i) {
        if (tween.goal == TweenRecord::Goal::Added) tween.to.parts[i] += tween.from.parts[i];
        if (tween.goal == TweenRecord::Goal::Multiplied) tween.to.parts[i] *= tween.from.parts[i];
    }
    return true;
}

void TweenEngine::Apply(TweenRecord& tween, float share)
{
    share = tween.curve.At(tween.backwards ? 1 - share : share);
    TweenValue value;
    if (tween.path) {
        Guarded("tween", [&] { value = tween.path(share); });
    } else if (tween.property && tween.property->way == TweenProperty::Angles) {
        value = TurnBetween(tween.from, tween.to, share);
    } else {
        bool bounded = tween.property && tween.property->way == TweenProperty::Bounded;
        value = Blend(tween.from, tween.to, bounded ? std::clamp(share, 0.f, 1.f) : share);
    }
    if (tween.property) {
        if (tween.axes != TweenRecord::XYZ) {
            // The other directions may be led by another tween at the same time.
            TweenValue now = tween.property->read(*tween.object, tween.part.get());
            for (int i = 0; i < 3; ++i)
                if (!(tween.axes >> i & 1)) value.parts[i] = now.parts[i];
        }
        tween.property->write(*tween.object, tween.part.get(), value);
    }
    if (tween.onUpdate) Guarded("tween", [&] { tween.onUpdate(value); });
}

}  // namespace lumidor
