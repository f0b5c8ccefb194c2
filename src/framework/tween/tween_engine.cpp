/*
 * Moves tweens forward on two clocks, frames and physics steps, and writes their values to
 * objects. A record taken from Add goes through its phases in Step: Begin fixes start and end,
 * IsWaiting counts the delay and then the running time, Apply blends and writes, and Finish
 * reports completion one step after the last value. Ending a tween only marks its record as Gone.
 * Sweep clears and recycles such records after the pass, so callbacks may end their own tween or
 * add others while the list is being walked.
 */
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
using Phase = TweenRecord::Phase;

// Sums of frames and of durations miss each other by less than this.
constexpr double rounding = 1e-6;
// A tween whose first step falls into a frame of 0.4 s advances by 0.05 s there, so its beginning
// is still seen.
constexpr double longestFirstStep = 0.05;  // seconds

void Run(const Tween::Action& action)
{
    if (action) Guarded("tween", action);
}

// `share` may lie outside 0 to 1 when a curve overshoots: from 0 to 10, a share of 1.2 gives 12.
// At 1 the formula could miss the end by a rounding error, so the end itself is returned.
TweenValue Blend(const TweenValue& from, const TweenValue& to, float share)
{
    if (share == 1) return to;  // exactly
    TweenValue value;
    for (std::size_t i = 0; i < value.parts.size(); ++i)
        value.parts[i] = from.parts[i] + (to.parts[i] - from.parts[i]) * share;
    return value;
}

// Never beyond its ends, whatever the curve does.
bool IsBounded(TweenKind kind)
{
    return kind == TweenKind::Color || kind == TweenKind::Alpha || kind == TweenKind::Volume;
}

// Needs the final `from`. With a start of 2 and `to` at 3, the end is 5 when added and 6 when
// multiplied; added angles are combined as turns, not part by part.
TweenValue AbsoluteEnd(const TweenRecord& tween)
{
    using Goal = TweenRecord::Goal;
    if (tween.goal == Goal::Added && tween.kind == TweenKind::Rotate) return Turned(tween.from, tween.to);
    TweenValue end = tween.to;
    for (std::size_t i = 0; i < end.parts.size(); ++i) {
        if (tween.goal == Goal::Added) end.parts[i] += tween.from.parts[i];
        if (tween.goal == Goal::Multiplied) end.parts[i] *= tween.from.parts[i];
    }
    return end;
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
    [](Object& o, Part*, const TweenValue& v) { SetWorldEuler(o, v); }};
const TweenProperty TweenProperty::localAngles = {
    [](const Object& o, const Part*) { return TweenValue(o.Euler()); },
    [](Object& o, Part*, const TweenValue& v) { o.SetEuler(v); }};
// The casts in this and the next three are unchecked: whoever makes the tween must pair the
// property with a part of the right type, and HasTarget must hold before a read or write.
const TweenProperty TweenProperty::tint = {
    [](const Object&, const Part* p) { return TweenValue(static_cast<const Graphic*>(p)->tint); },
    [](Object&, Part* p, const TweenValue& v) { static_cast<Graphic*>(p)->tint = v; }};
const TweenProperty TweenProperty::graphicAlpha = {
    [](const Object&, const Part* p) { return TweenValue(static_cast<const Graphic*>(p)->alpha); },
    [](Object&, Part* p, const TweenValue& v) { static_cast<Graphic*>(p)->alpha = v; }};
const TweenProperty TweenProperty::groupAlpha = {  // also takes that of a colour
    [](const Object&, const Part* p) { return TweenValue(static_cast<const Group*>(p)->alpha); },
    [](Object&, Part* p, const TweenValue& v) { static_cast<Group*>(p)->alpha = Color(v).a; }};
const TweenProperty TweenProperty::volume = {
    [](const Object&, const Part* p) { return TweenValue(static_cast<const AudioSource*>(p)->Volume()); },
    [](Object&, Part* p, const TweenValue& v) { static_cast<AudioSource*>(p)->SetVolume(v); }};

// --- the list ---------------------------------------------------------------------------------------

void TweenEngine::OnCreate()
{
    Singleton::OnCreate();
    App::Current().onTweens.Add(*this, [this] { StepAll(false); });
    App::Current().onPhysicsTweens.Add(*this, [this] { StepAll(true); });
}

// A reused record is blank, because Sweep resets it before it enters `free_`. The new tween goes
// to the back of `order_` without being started, which leaves the caller time to set it up before
// its first step.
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
    tween.phase = Phase::New;
    tween.number = ++engine.lastNumber_;
    tween.object = *object;
    tween.family = family;
    tween.kind = kind;
    tween.seconds = seconds;
    engine.order_.push_back(&tween);
    App::Current().Stir();
    return &tween;
}

TweenRecord* TweenEngine::Find(Tween tween)
{
    // Numbers start at 1, so an empty handle with its 0 finds nothing. Slots are reused but get a
    // new number each time, which keeps an old handle from reaching the tween that now lives
    // there.
    if (!tween.number_ || !IsCreato() || tween.slot_ >= Instance().records_.size()) return nullptr;
    auto& record = Instance().records_[tween.slot_];
    return record.number == tween.number_ && record.phase != TweenRecord::Phase::Gone ? &record : nullptr;
}

void TweenEngine::End(TweenRecord& tween)
{
    // A Ready tween has not applied a value yet and one that is AtEnd has come to its rest, so
    // only a Running one has to be put back. The phase must be read before it is overwritten
    // below.
    bool isOnTheWay = tween.phase == Phase::Running;
    if (tween.returns && isOnTheWay && tween.HasTarget())
        tween.property->write(*tween.object, tween.part.get(), tween.from);
    tween.phase = TweenRecord::Phase::Gone;
    if (tween.kind != TweenKind::Sequence) return;
    Each([&](auto& part) { return part.sequence == tween.number; }, End);
}

void TweenEngine::Complete(TweenRecord& tween)
{
    // The parts are put at their ends first; ending the sequence afterwards would otherwise drop
    // them wherever they are. A delayed call completed this way ends without making its call.
    if (tween.kind == TweenKind::Sequence)
        Each([&](auto& part) { return part.sequence == tween.number; }, Complete);
    if (!tween.HasTarget() || tween.phase == Phase::Kept) return End(tween);
    if (tween.phase == Phase::New && !Begin(tween)) return;
    // `loops` counts the legs left, this one included. With 2 left the last leg runs the other
    // way, so the direction flips and the object lands where that leg would end; with 1 or 3 left
    // it stays.
    if (tween.backAndForth && tween.loops % 2 == 0) tween.backwards = !tween.backwards;
    // Ended before the last value goes out, so that onUpdate can no longer change this tween
    // through its handle. If End puts the object back because of `returns`, the final value still
    // overwrites that.
    End(tween);
    Apply(tween, 1);
}

// Ended tweens release their callbacks here, and not earlier: one of them may just be running.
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
        // The reset would also wipe the slot, which must keep matching the record's place in
        // `records_`. Releasing callbacks can destroy what they captured and so run other code;
        // the record joins `free_` only afterwards and can't be handed out half cleared.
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
    // Tweens that callbacks add are stepped in the same pass. What was added in a long frame still starts at
    // its beginning.
    for (std::size_t i = 0; i < order_.size(); ++i) {
        auto& tween = *order_[i];
        if (tween.onPhysicsStep != physics || tween.phase == TweenRecord::Phase::Gone) continue;
        double seconds = tween.ignoresTimeScale ? unscaled : scaled;
        // A paused tween counts no time, so one that was paused from the start still gets the
        // short first step when it resumes.
        bool isFirst = tween.waited + tween.elapsed == 0;
        Step(tween, isFirst ? std::min(seconds, longestFirstStep) : seconds);
    }
    Sweep();
}

void TweenEngine::Step(TweenRecord& tween, double seconds)
{
    if (!tween.HasTarget()) {
        // Read before End changes the phase. A kept tween has already reported its completion, so
        // the loss of its object is no cancellation.
        bool isCancelled = !tween.notCancellable && tween.phase != Phase::Kept;
        End(tween);
        if (isCancelled) Run(tween.onCancel);
        return;
    }
    if (tween.paused || tween.phase == Phase::Kept) return;
    if (tween.phase == Phase::AtEnd) return Finish(tween);
    bool isWaiting = IsWaiting(tween, seconds);
    // This is where the families part: a waiting Framework tween begins in its first step, a Game
    // tween only once IsWaiting lets it through.
    bool beginsNow = !isWaiting || tween.family == TweenFamily::Framework;
    if (tween.phase == Phase::New && beginsNow && !Begin(tween)) return;
    if (isWaiting) return;
    if (tween.phase == Phase::Ready) {
        tween.phase = Phase::Running;
        Run(tween.delayedCall);
        // The delayed call may have cancelled this very tween, and onStart may do so too or
        // destroy the object, hence the checks after each.
        if (tween.phase != Phase::Gone) Run(tween.onStart);
        if (tween.phase == Phase::Gone) return;
        if (tween.kind == TweenKind::DelayedCall) return Finish(tween);
        if (!tween.HasTarget()) return;
    }
    // A duration of 0 is at its end at once, so the division below never sees it.
    bool atEnd = tween.elapsed >= tween.seconds - rounding;
    Apply(tween, atEnd ? 1 : float(tween.elapsed / tween.seconds));
    // onUpdate may have ended the tween inside Apply; setting AtEnd then would bring it back to
    // life.
    if (atEnd && tween.phase == TweenRecord::Phase::Running) {
        if (tween.loops == 1) {
            tween.phase = TweenRecord::Phase::AtEnd;
            return;
        }
        // The surplus carries into the next leg: 0.32 s of a 0.3 s leg leaves 0.02 s. A negative
        // loop count is not decremented and so never reaches 1.
        tween.elapsed -= tween.seconds;
        if (tween.loops > 0) --tween.loops;
        if (tween.backAndForth) tween.backwards = !tween.backwards;
    }
}

void TweenEngine::Finish(TweenRecord& tween)
{
    // The phase changes before the callback, so a tween that onComplete starts on the same object
    // doesn't meet this one as a running rival, unless it is kept.
    if (tween.keptOnComplete)
        tween.phase = Phase::Kept;
    else
        End(tween);
    Run(tween.onComplete);
}

// Advances the time. Tells whether the delay still held the tween in this step.
bool TweenEngine::IsWaiting(TweenRecord& tween, double seconds)
{
    auto isHeld = [&] { return tween.waited < tween.delay - rounding; };
    if (!isHeld()) {
        tween.elapsed += seconds;
        return false;
    }
    tween.waited += seconds;
    if (isHeld()) {
        App::Current().Stir(tween.delay - tween.waited);
        return true;
    }
    // The step that ends a delay moves nothing yet. A sequence and its parts lose no time, so that it keeps
    // its length.
    if (!tween.sequence && tween.kind != TweenKind::Sequence) return true;
    // With a delay of 0.5 and `waited` at 0.52, the extra 0.02 counts as elapsed. A tween on its
    // own drops it and starts from 0 in its next step.
    tween.elapsed += tween.waited - tween.delay;
    return false;
}

bool TweenEngine::Begin(TweenRecord& tween)
{
    // A newer tween that has not begun yet doesn't count: of two made in one frame, the later one wins.
    auto similar = [&](const TweenRecord& other) {
        // If tweens 7 and 8 are both New and replace similar ones, 7 ignores 8 when it begins, and
        // then 8 ends 7.
        return &other != &tween && other.kind == tween.kind && other.family == tween.family &&
               other.object == tween.object && (other.phase != Phase::New || other.number < tween.number);
    };
    // Must come before the start is read: an ended tween with `returns` puts the object back here,
    // and the new one then starts from that place.
    if (tween.replacesSimilar) Each(similar, End);
    if (tween.skipsIfTweening && Any(similar)) {
        End(tween);
        return false;
    }
    tween.phase = Phase::Ready;
    if (tween.onChildren) {
        auto add = [&](auto parts, const TweenProperty& property) {
            for (Part* part : parts) {
                if (tween.hasFrom) property.write(*tween.object, part, tween.from);
                // Each part keeps its own start, so parts of different colour or opacity all reach
                // the common end from where they were.
                tween.children.push_back({part, &property, property.read(*tween.object, part)});
            }
        };
        bool isColor = tween.kind == TweenKind::Color;
        if (isColor || tween.kind == TweenKind::Alpha) {
            add(tween.object->FindAll<Group>(), TweenProperty::groupAlpha);
            add(tween.object->FindAll<Graphic>(),
                isColor ? TweenProperty::tint : TweenProperty::graphicAlpha);
        }
    }
    if (tween.property && !tween.hasFrom) tween.from = tween.property->read(*tween.object, tween.part.get());
    // Overwrites `to`, so a tween must begin only once: a second pass would add or multiply the
    // start again.
    tween.to = AbsoluteEnd(tween);
    return true;
}

void TweenEngine::Apply(TweenRecord& tween, float share)
{
    // Going backwards mirrors the time before the curve is applied: a quarter of the way back
    // reads the curve at 0.75.
    share = tween.curve.At(tween.backwards ? 1 - share : share);
    if (IsBounded(tween.kind)) share = std::clamp(share, 0.f, 1.f);
    TweenValue value;
    if (tween.path) {
        Guarded("tween", [&] { value = tween.path(share); });
    } else if (tween.kind == TweenKind::Rotate) {
        value = TurnBetween(tween.from, tween.to, share);
    } else {
        value = Blend(tween.from, tween.to, share);
    }
    if (tween.property && (!tween.path || tween.HasTarget())) {  // a path is the caller's code
        if (tween.axes != TweenRecord::XYZ) {
            // The other axes may be animated by another tween at the same time.
            TweenValue now = tween.property->read(*tween.object, tween.part.get());
            // For MoveY `axes` is 2, so only bit 1 is set: part 1 takes the blended value, parts 0
            // and 2 what the object has now.
            for (int i = 0; i < 3; ++i)
                if (!(tween.axes >> i & 1)) value.parts[i] = now.parts[i];
        }
        tween.property->write(*tween.object, tween.part.get(), value);
    }
    if (tween.onChildren)
        for (auto& [part, property, from] : tween.children)
            if (part) property->write(*tween.object, part.get(), Blend(from, tween.to, share));
    if (tween.onUpdate) Guarded("tween", [&] { tween.onUpdate(value); });
    Run(tween.afterUpdate);
}

}  // namespace lumidor
