// Makes tweens, and pauses, cancels or completes groups of them.
#include "foundation/log/log.h"
#include "framework/tween/curva_bezier.h"
#include "framework/tween/tween.h"
#include "framework/tween/tween_engine.h"
#include "platform/base/random.h"
#include "platform/draw/camera.h"
#include "platform/draw/canvas.h"
#include "platform/draw/graphic.h"
#include "platform/sound/audio_source.h"

namespace lumidor {

// --- making -----------------------------------------------------------------------------------------

namespace {

// Without an object the handle is empty, and setters chained to it do nothing. Nothing is read
// from the object here; the start is read when the tween begins, after the chained setters have
// been applied.
Tween Make(ObjWithSceneObject object, TweenFamily family, TweenKind kind, const TweenProperty* property,
           TweenValue to, float seconds, TweenRecord::Axes axes = TweenRecord::XYZ)
{
    auto* tween = TweenEngine::Add(object, family, kind, seconds);
    if (!tween) return {};
    tween->property = property;
    tween->to = to;
    tween->axes = axes;
    return TweenEngine::HandleOf(tween);
}

// Storing the part as well makes the tween end when the component is destroyed, even if its object
// lives on.
Tween MakeOf(Component& part, TweenFamily family, TweenKind kind, const TweenProperty* property,
             TweenValue to, float seconds)
{
    return With(Make(part, family, kind, property, to, seconds), [&](auto& t) { t.part = part; });
}

using Kind = TweenKind;
using Property = TweenProperty;
using Record = TweenRecord;

}  // namespace

// Doesn't end earlier moves of the object. When several write the same axes, the one made last has
// the final say in each frame, because tweens are stepped in the order in which they were made.
template<TweenFamily family>
Tween TweensOf<family>::Move(Object object, Vec3 to, float seconds)
{
    return Make(object, family, Kind::Move, &Property::position, to, seconds);
}

template<TweenFamily family>
Tween TweensOf<family>::Move(Object object, Vec2 to, float seconds)
{
    return Make(object, family, Kind::Move, &Property::position, to, seconds, Record::XY);
}

// Can run beside MoveY for a diagonal path, since each leaves the other's axis alone. Both are of
// Kind::Move, though, so SetReplacesSimilar or a cancel by kind on one axis also ends the other.
template<TweenFamily family>
Tween TweensOf<family>::MoveX(Object object, float to, float seconds)
{
    return Make(object, family, Kind::Move, &Property::position, to, seconds, Record::X);
}

template<TweenFamily family>
Tween TweensOf<family>::MoveY(Object object, float to, float seconds)
{
    return Make(object, family, Kind::Move, &Property::position, to, seconds, Record::Y);
}

template<TweenFamily family>
Tween TweensOf<family>::MoveZ(Object object, float to, float seconds)
{
    return Make(object, family, Kind::Move, &Property::position, to, seconds, Record::Z);
}

template<TweenFamily family>
Tween TweensOf<family>::MoveAlong(Object object, std::function<Vec3(float)> path, float seconds)
{
    // The end is a placeholder: with a path, Apply takes the position from it instead of blending.
    // The share has been through the curve, so `path` must cope with values outside 0 to 1 if that
    // curve overshoots.
    return With(Move(object, Vec3{}, seconds), [&](auto& t) { t.path = std::move(path); });
}

template<TweenFamily family>
Tween TweensOf<family>::MoveAlong(Object object, std::shared_ptr<CurvaBezier> path, float seconds)
{
    // The captured pointer keeps the curve alive as long as the tween's record holds it. Asking
    // for the point anew in each step is what lets the caller move the curve meanwhile.
    auto pointAt = [path = std::move(path)](float share) { return path->GetPosition(share); };
    return MoveAlong(object, pointAt, seconds);
}

template<TweenFamily family>
Tween TweensOf<family>::Scale(Object object, float to, float seconds)
{
    return Scale(object, Vec3{to, to, to}, seconds);
}

template<TweenFamily family>
Tween TweensOf<family>::Scale(Object object, Vec3 to, float seconds)
{
    return Make(object, family, Kind::Scale, &Property::scale, to, seconds);
}

// Only this axis is written, so it can run beside ScaleY. A Punch writes the same scale but has a
// kind of its own, so cancelling Kind::Scale leaves it running.
template<TweenFamily family>
Tween TweensOf<family>::ScaleX(Object object, float to, float seconds)
{
    return Make(object, family, Kind::Scale, &Property::scale, to, seconds, Record::X);
}

template<TweenFamily family>
Tween TweensOf<family>::ScaleY(Object object, float to, float seconds)
{
    return Make(object, family, Kind::Scale, &Property::scale, to, seconds, Record::Y);
}

template<TweenFamily family>
Tween TweensOf<family>::ScaleZ(Object object, float to, float seconds)
{
    return Make(object, family, Kind::Scale, &Property::scale, to, seconds, Record::Z);
}

// Begins as an absolute goal, and the steps turn between the two rotations instead of blending the
// three numbers.
template<TweenFamily family>
Tween TweensOf<family>::Rotate(Object object, Vec3 to, float seconds)
{
    return Make(object, family, Kind::Rotate, &Property::localAngles, to, seconds);
}

// Unlike MoveX this has no axis mask: the other two angles are turned towards 0. An object at {0,
// 30, 0} given 90 here heads for {90, 0, 0}.
template<TweenFamily family>
Tween TweensOf<family>::RotateX(Object object, float to, float seconds)
{
    return Rotate(object, {to, 0, 0}, seconds);
}

template<TweenFamily family>
Tween TweensOf<family>::RotateY(Object object, float to, float seconds)
{
    return Rotate(object, {0, to, 0}, seconds);
}

template<TweenFamily family>
Tween TweensOf<family>::RotateZ(Object object, float to, float seconds)
{
    return Rotate(object, {0, 0, to}, seconds);
}

template<TweenFamily family>
Tween TweensOf<family>::Color(Object object, Tint to, float seconds)
{
    auto* graphic = object ? object->template Get<Graphic>() : nullptr;
    if (graphic) return Color(*graphic, to, seconds);
    // There is no property of its own here; Begin collects the groups and graphics with their
    // separate starts. A null object also ends up here and gets an empty handle.
    return Make(object, family, Kind::Color, nullptr, to, seconds).SetOnChildren();
}

template<TweenFamily family>
Tween TweensOf<family>::Color(Graphic& graphic, Tint to, float seconds)
{
    return MakeOf(graphic, family, Kind::Color, &Property::tint, to, seconds);
}

template<TweenFamily family>
Tween TweensOf<family>::Alpha(Object object, float to, float seconds)
{
    // Needed before the lookups below, which go through the object.
    if (!object) return {};
    auto* group = object->template Get<Group>();
    auto* graphic = object->template Get<Graphic>();
    if (!group && graphic) return Alpha(*graphic, to, seconds);
    // A group has priority over a graphic on the same object. Where neither exists the group is
    // added right now, even if the tween is delayed later.
    return Alpha(group ? *group : object->template With<Group>(), to, seconds);
}

template<TweenFamily family>
Tween TweensOf<family>::Alpha(Group& group, float to, float seconds)
{
    return MakeOf(group, family, Kind::Alpha, &Property::groupAlpha, to, seconds);
}

template<TweenFamily family>
Tween TweensOf<family>::Alpha(Graphic& graphic, float to, float seconds)
{
    // A graphic that is hidden by its tint must be able to fade in: its own alpha takes that over.
    if (graphic.tint == graphic.tint.WithAlpha(0)) {
        // Takes place at the call, before any delay. A tint with alpha 0 and an own alpha of 1
        // becomes 1 and 0, so the graphic stays hidden and the fade has something to raise.
        graphic.tint = graphic.tint.WithAlpha(1);
        graphic.alpha = 0;
    }
    return MakeOf(graphic, family, Kind::Alpha, &Property::graphicAlpha, to, seconds);
}

template<TweenFamily family>
Tween TweensOf<family>::Volume(AudioSource& source, float to, float seconds)
{
    return MakeOf(source, family, Kind::Volume, &Property::volume, to, seconds);
}

// With no property there is no current value to read, so the start must be given here.
template<TweenFamily family>
Tween TweensOf<family>::Value(Object owner, TweenValue from, TweenValue to, float seconds)
{
    return Make(owner, family, Kind::Value, nullptr, to, seconds).SetFrom(from);
}

// Differs from Value in its kind: shares are held within 0 to 1, so an overshooting curve can't
// leave the two colours. It also counts as similar to a colour tween on a graphic of the owner.
template<TweenFamily family>
Tween TweensOf<family>::Color(Object owner, Tint from, Tint to, float seconds)
{
    return Make(owner, family, Kind::Color, nullptr, to, seconds).SetFrom(from);
}

template<TweenFamily family>
Tween TweensOf<family>::DelayedCall(Object owner, Tween::Action action, float seconds)
{
    // The whole time lies in the delay and the duration is 0. Step makes the call when the delay
    // is over and finishes at once, without applying a value. With 0 seconds that is its first
    // step, otherwise the step after the one that used up the delay.
    auto call = Make(owner, family, Kind::DelayedCall, nullptr, 0, 0).SetDelay(seconds);
    return With(call, [&](auto& t) { t.delayedCall = std::move(action); });
}

// The fixed start keeps repeated punches from adding up: one that replaces another at 1.15 still
// starts from 1 and peaks at 1.2. An object whose normal scale isn't 1 needs its own `from` and
// `to`.
template<TweenFamily family>
Tween TweensOf<family>::Punch(Object object, float to, float from, float seconds, Ease ease)
{
    return Make(object, family, Kind::Punch, &Property::scale, to, seconds)
        .SetFrom(from)
        .SetCurve(std::move(ease))
        .SetReplacesSimilar();
}

// Relative to the scale found when it begins: at a scale of 2, `times` of 1.2 peaks at 2.4.
template<TweenFamily family>
Tween TweensOf<family>::Punch(Object object, Vec3 times, float seconds, Ease ease)
{
    auto punch = Make(object, family, Kind::Punch, &Property::scale, times, seconds);
    With(punch, [](auto& t) { t.goal = TweenRecord::Goal::Multiplied; });
    return punch.SetCurve(std::move(ease)).SetReplacesSimilar();
}

// `by` is an offset: from height 3, a jump by 2 peaks at 5. Jumps don't replace each other by
// themselves; Jiggle adds that.
template<TweenFamily family>
Tween TweensOf<family>::Jump(Object object, Vec3 by, float seconds, Ease ease)
{
    return Make(object, family, Kind::Jump, &Property::position, by, seconds)
        .SetAdditive()
        .SetCurve(std::move(ease));
}

template<TweenFamily family>
void TweensOf<family>::Shake(Object object, float seconds, float magnitude, const ShakeOptions& options)
{
    if (!object) return;
    // Ends earlier moves without callbacks, the waiting swings of a previous shake included.
    // Without a given `rest`, the place where the object stands at this moment counts.
    Cancel(object, Kind::Move);
    Vec3 rest = options.rest.value_or(object->At());
    // Cut down to whole swings: 0.52 seconds at 0.05 each make 10. With none, the loop is skipped,
    // so nothing is divided by 0, and only the move to `rest` remains.
    int swings = options.swings.value_or(int(seconds / options.swing));
    // First, so that it never takes a swing's position for its start.
    Move(object, rest, options.swing).SetLocalCoordinate().SetDelay(float(swings + 1) * options.swing);
    for (int i = 0; i < swings; ++i) {
        Vec3 way = Random::Effects().OnSphere() * options.axes * magnitude;
        // Swing 5 of 10 waits 0.25 s and takes its strength from the curve at 0.5. All swings
        // share Kind::Move on one object, so none may replace similar ones: it would end its
        // fellows and the closing move.
        Move(object, rest + way * options.strength.At(float(i) / float(swings)), options.swing)
            .SetLocalCoordinate()
            .SetFrom(rest)
            .SetCurve(Ease::Pulse)
            .SetDelay(float(i) * options.swing);
    }
}

template<TweenFamily family>
void TweensOf<family>::CameraHitPOV(Camera* camera, float rest, float peak, int pulses, float secondsEach,
                                    Ease strength)
{
    if (!camera) camera = Camera::Main();
    if (!camera) return Log::Warning("CAMERA SHAKE: Non trovo telecamere!");
    // Resolved in this order because the default peak builds on the rest: a camera at 60 degrees
    // pulses towards 65.
    if (rest == 0) rest = camera->fieldOfView;
    if (peak == 0) peak = rest + 5;
    for (int i = 0; i < pulses; ++i) {
        // The four default pulses read the strength at 0, 0.25, 0.5 and 0.75. The clamp keeps each
        // peak between `rest` and `peak`, whatever the curve gives.
        float share = std::clamp(strength.At(float(i) / float(pulses)), 0.f, 1.f);
        // Tied to the camera component itself, so the tween ends when the camera is destroyed and
        // the callback below doesn't use its bare pointer afterwards.
        MakeOf(*camera, family, Kind::Value, nullptr, Lerp(rest, peak, share), secondsEach)
            .SetFrom(rest)
            .SetCurve(Ease::Pulse)
            .SetDelay(float(i) * secondsEach)
            .SetOnUpdate([camera](float degrees) { camera->fieldOfView = degrees; });
    }
}

template<TweenFamily family>
Tween TweensOf<family>::Jiggle(Object object, Vec3 strength, float seconds, int swings)
{
    // Being of Kind::Jump, it also ends a running jump on the object. Since `returns` puts an
    // unfinished jiggle back before the new one reads its start, quick repeats don't make the
    // object drift.
    auto jiggle = Jump(object, strength, seconds, Ease::Swings(swings));
    With(jiggle, [](auto& t) { t.returns = true; });
    return jiggle.SetLocalCoordinate().SetReplacesSimilar();
}

// --- all of an object, of a tree or with a number ---------------------------------------------------

namespace {

// Captures by value, so the test can outlive the call. Users rule out a null object before they
// build it.
auto On(const ObjWithSceneObject& object, TweenFamily family)
{
    return [=](const TweenRecord& tween) {
        return tween.family == family && tween.object == object.sceneObject;
    };
}

auto On(const ObjWithSceneObject& object, TweenFamily family, TweenKind kind, Tween except)
{
    // The spared record is looked up once. An empty or ended handle gives null, which matches no
    // tween, so nothing is spared.
    return [=, spared = TweenEngine::Find(except)](const TweenRecord& tween) {
        return tween.kind == kind && &tween != spared && On(object, family)(tween);
    };
}

// Holds `root` by reference, so it may only be used while that object lives. A tween's own object
// may be gone before its next step notices, hence the check.
auto Below(const SceneObject& root, TweenFamily family)
{
    return [&root, family](const TweenRecord& tween) {
        return tween.family == family && tween.object && tween.object->IsBelow(root);
    };
}

auto Numbered(int id, TweenFamily family)
{
    // A tween without a number never matches, not even for 0, because the empty optional is
    // unequal to every int.
    return [=](const TweenRecord& tween) { return tween.family == family && tween.id == id; };
}

}  // namespace

// The handles are a snapshot: they stay harmless when their tweens end later, and tweens made
// afterwards are not among them.
template<TweenFamily family>
std::vector<Tween> TweensOf<family>::TweensOn(Object object)
{
    std::vector<Tween> all;
    if (object)
        TweenEngine::Each(On(object, family), [&](auto& t) { all.push_back(TweenEngine::HandleOf(&t)); });
    return all;
}

// A paused tween counts neither delay nor running time and still counts as tweening, but it still
// ends if its object goes. Tweens made after this call run normally.
template<TweenFamily family>
void TweensOf<family>::Pause(Object object)
{
    for (Tween tween : TweensOn(object)) tween.Pause();
}

template<TweenFamily family>
void TweensOf<family>::Resume(Object object)
{
    for (Tween tween : TweensOn(object)) tween.Resume();
}

// Waiting, paused and kept tweens count too, so this can stay true after everything has come to
// rest.
template<TweenFamily family>
bool TweensOf<family>::IsTweening(Object object)
{
    return object && TweenEngine::Any(On(object, family));
}

template<TweenFamily family>
bool TweensOf<family>::IsTweening(Object object, TweenKind kind, Tween except)
{
    return object && TweenEngine::Any(On(object, family, kind, except));
}

// Goes straight to End, which doesn't look at `notCancellable`, so those tweens stop here as well.
template<TweenFamily family>
void TweensOf<family>::Cancel(Object object)
{
    if (object) TweenEngine::Each(On(object, family), TweenEngine::End);
}

template<TweenFamily family>
void TweensOf<family>::Cancel(Object object, TweenKind kind)
{
    CancelExcept(object, {}, kind);
}

template<TweenFamily family>
void TweensOf<family>::CancelExcept(Object object, Tween keep, TweenKind kind)
{
    if (object) TweenEngine::Each(On(object, family, kind, keep), TweenEngine::End);
}

template<TweenFamily family>
void TweensOf<family>::CancelAll(std::optional<TweenKind> kind)
{
    // Collected first, so that tweens which the callbacks start are left alone.
    std::vector<Tween> all;
    TweenEngine::Each([&](auto& t) { return t.family == family && (!kind || t.kind == kind); },
                      [&](auto& t) { all.push_back(TweenEngine::HandleOf(&t)); });
    // Newest first. A handle whose tween was ended by an earlier callback finds nothing and is
    // passed over.
    for (auto tween = all.rbegin(); tween != all.rend(); ++tween) tween->Cancel();
}

template<TweenFamily family>
void TweensOf<family>::CancelCompleted()
{
    TweenEngine::Each([](auto& t) { return t.family == family && t.phase == Record::Phase::Kept; },
                      TweenEngine::End);
}

// Objects stop where they are, except that a tween with `returns`, such as a running jiggle, puts
// its object back.
template<TweenFamily family>
void TweensOf<family>::CancelBelow(Object root)
{
    if (root) TweenEngine::Each(Below(*root, family), TweenEngine::End);
}

// Each walks up to the present end of the list, so a tween that an update callback starts within
// the tree is completed in the same call. Parts that went with their sequence are skipped.
template<TweenFamily family>
void TweensOf<family>::CompleteBelow(Object root)
{
    if (root) TweenEngine::Each(Below(*root, family), TweenEngine::Complete);
}

template<TweenFamily family>
bool TweensOf<family>::IsTweening(int id)
{
    return TweenEngine::Any(Numbered(id, family));
}

// Unlike Tween::Cancel with its default argument, this calls no onCancel.
template<TweenFamily family>
void TweensOf<family>::Cancel(int id)
{
    TweenEngine::Each(Numbered(id, family), TweenEngine::End);
}

// Tweens that haven't begun are begun first, so even a waiting one leaves its object at the end
// value.
template<TweenFamily family>
void TweensOf<family>::Complete(int id)
{
    TweenEngine::Each(Numbered(id, family), TweenEngine::Complete);
}

// The templates are defined only here and the header declares both instances extern, so without
// these two lines their users wouldn't link. A new family needs its line in both places.
template class TweensOf<TweenFamily::Framework>;
template class TweensOf<TweenFamily::Game>;

}  // namespace lumidor
