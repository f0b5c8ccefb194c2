/*
 * Animates a bottle that is selected, poured, undone or unlocked. The pile has already changed
 * when PlayPour or PlayUndo runs, so the view still holds the old fill and catches up over the
 * next frames. A pour is a coroutine of the source bottle: it travels, tips while liquid passes
 * over frame by frame, and returns. `pouring` of the source and `receivingPour` of the destination
 * stay raised for as long as each takes part.
 */
#include "games/sorting/water_sort/bottle_controller.h"

#include "foundation/log/enforce.h"
#include "foundation/text/text_forms.h"
#include "framework/audio_manager.h"
#include "framework/haptic.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/scene/time.h"

namespace lumidor::water_sort {
namespace {

using sorting::Effect, sorting::GetAdjustedTime;

// Seconds, canvas pixels and degrees.
constexpr float bottleSelectTime = 0.2f, bottleSelectYOffset = 64, undoTime = 0.2f;
// Each speed is a lower bound: at 1500 a trip of 300 pixels takes 0.2 seconds instead of 0.4, and
// from 600 pixels on the full time holds.
constexpr float timeToMove = 0.4f, targetMoveSpeed = 1500, timeToMoveBack = 0.3f, targetMoveBackSpeed = 1700;
constexpr float timeToRotate = 0.75f, targetRotateSpeed = 10, timeToRotateBack = 0.6f,
                targetRotateBackSpeed = 11;
constexpr float delayBeforeStartMoveBack = 0.2f, rotationSpeedMultiplier = 1.35f, splashEvery = 0.09f,
                splashSeconds = 0.3f;
constexpr float pouringHeight = 52;  // of the lip above the other bottle's mouth
// The sound comes so many seconds after the liquid is within so many segments of running out.
constexpr float pourSoundDelay = 0.2f, pourSoundMargin = 0.2f;
constexpr float revealDelay = 0.175f, filledEffectDelay = 0.33f, filledSoundDelay = 0.44f;

constexpr const char *selectSound = "select", *unselectSound = "unselect", *pourSound = "pour";

// AtRest is 0, so a pouring bottle is drawn over the resting ones that it passes.
enum DrawingOrder { Shadow = -1, AtRest, Pouring = 2 };

}  // namespace

BottleController::BottleController(sorting::SortEffects& effects, BottleHaptics haptics)
    : Vessel(effects), haptics(haptics)
{
    object.Add("Shadow", {.at = {0, -4}}).With<Image>("shadow").order = Shadow;
    thingsThatMove = object.Add("Glass");
    drawingOrder = thingsThatMove->With<SortingGroup>(AtRest);
    view = thingsThatMove->With<BottleView>();
}

// Reset comes first, since the lines after it read the new pile and colours. The new pose has a
// glass of full size until UpdateLock, which also needs `partialUnlock_` to be set, cuts it down
// to the unlocked segments.
void BottleController::Init(sorting::Pile& newPile, const sorting::Colors& colors, bool partialUnlock)
{
    Reset(newPile, colors);
    thingsThatMove->SetAt({0, 0});
    thingsThatMove->SetScale(1);
    drawingOrder->order = AtRest;
    view->pose = {.fillAmount = float(pile->NumberOfColorsInBottle())};
    view->streamLength = 0;
    ShowSegments(0);
    partialUnlock_ = partialUnlock;
    UpdateLock(false);
}

std::string BottleController::ToString() const
{
    return Format("[id:{0}, colors:{1}, nColors:{2}, nHidden:{3}, pos:{4}, nUnlocked:{5}, top:{6}]", pile->id,
                  AsString2(pile->bottleColorIds), pile->NumberOfColorsInBottle(), pile->numberOfColorsHidden,
                  thingsThatMove->Position(), pile->numUnlockedSegments, pile->TopColorId());
}

// --- what it shows ------------------------------------------------------------------------------------

void BottleController::ShowSegments(int firstSlot)
{
    // Slots above the pile's top keep their old colours, which a source bottle needs while the
    // liquid that its pile has already lost is still on the screen.
    for (int slot = firstSlot; slot < pile->NumberOfColorsInBottle(); ++slot) {
        auto& segment = view->segments[slot];
        segment.colorId = pile->bottleColorIds[slot];
        segment.color = ColorOf(segment.colorId);
        segment.hideElement.Reset(slot < pile->numberOfColorsHidden);
    }
}

void BottleController::UpdateColors(const sorting::Colors& colors)
{
    Vessel::UpdateColors(colors);
    // All segments, not just those in the pile, as liquid above the pile's top may still be
    // flowing out.
    for (auto& segment : view->segments) segment.color = ColorOf(segment.colorId);
}

void BottleController::UpdateHiddenness()
{
    for (int slot = 0; slot < pile->NumberOfColorsInBottle(); ++slot) {
        auto& [colorId, color, cover] = view->segments[slot];
        // A cover that already agrees with the pile is left alone, so only slots that changed are
        // animated.
        if (cover.IsHidden() == (slot < pile->numberOfColorsHidden)) continue;
        if (cover.IsHidden()) {
            cover.DoReveal(*view);
            PlayEffect(Effect::Reveal, {0, Glass::segmentHeight * (slot + 0.6f)}, color);
        } else {
            cover.ShowQuestionMark(*view);
        }
    }
    stillUnhiding = false;
}

Vec2 BottleController::SurfacePosition() const
{
    // Taken at angle 0, because a bottle that receives stands upright.
    return {0, view->Shape().LevelOf(view->pose.fillAmount, 0)};
}

// Once the bottle can be used the button moves out of the way of taps on it.
Vec2 BottleController::AddIconPosition() const
{
    float height = Glass(numSegments).Height();
    return {0, pile->IsFullyLocked() ? height / 2 : height - 44};
}

void BottleController::UpdateLock(bool doUnlockAnimation)
{
    view->pose.size = pile->numUnlockedSegments;
    // The lock is made when first needed and then kept. A later level may open the whole bottle,
    // and then Show still has to run to hide the plates.
    if (!lock && pile->IsFullyOrPartiallyLocked()) lock = object.Add("Lock").With<BottleLock>();
    if (!lock) return;
    if (!doUnlockAnimation) return lock->Show(pile->numUnlockedSegments, partialUnlock_);
    GameTween::Punch(thingsThatMove, 1.08f);
    lock->PlayUnlock(pile->numUnlockedSegments);
}

// --- selecting ----------------------------------------------------------------------------------------

Tween BottleController::MoveTo(Vec2 offset, float seconds)
{
    // An earlier move is cancelled so that two tweens don't pull at the same position. Callers may
    // replace the curve and add a delay on the returned tween.
    GameTween::Cancel(thingsThatMove, TweenKind::Move);
    return GameTween::Move(thingsThatMove, offset, seconds).SetLocalCoordinate().SetCurve(Ease::OutQuad);
}

void BottleController::Select()
{
    Enforce::True(CanSelectOrUnselect());
    selectTween = MoveTo({0, bottleSelectYOffset}, bottleSelectTime);
    AudioManager::Play(selectSound);
}

void BottleController::Unselect()
{
    selectTween = MoveTo({0, 0}, bottleSelectTime);
    AudioManager::Play(unselectSound);
}

// --- pouring ------------------------------------------------------------------------------------------

void BottleController::PlayPour(Vessel& dst, const sorting::Move& move)
{
    auto& other = static_cast<BottleController&>(dst);
    ++pouring;
    ++other.receivingPour;
    // The destination's pile already holds the new segments: with 3 in it after a move of 2, slots
    // 1 and 2 get their colours here, before the liquid reaches them.
    other.ShowSegments(other.pile->NumberOfColorsInBottle() - move.amount);
    StartRoutine(MoveBottle(other, move));
}

// It tips towards the other bottle, and within one column outwards; but over its other lip where its foot
// would leave the screen.
void BottleController::ChooseSide(const BottleController& dst, float angle)
{
    float x = object.At().x, towards = dst.object.At().x - x;
    if ((std::abs(towards) < 1 ? x : towards) < 0)
        RotateLeft();
    else
        RotateRight();
    // Tests one corner of the foot, the one on the side away from the pour, where it will be at
    // the final angle. `directionMultiplier` has to be set by now, as PouringPosition reads it
    // too.
    Vec2 foot =
        view->Shape().Tilted({-directionMultiplier * Glass::width / 2, 0}, directionMultiplier * angle);
    Vec3 lowestCorner = object.ToWorld(PouringPosition(dst) + foot);
    if (!object.FindAbove<Canvas>()->object.WorldRect().Contains(lowestCorner.xy()))
        directionMultiplier = -directionMultiplier;
}

// With its lip above the other bottle's mouth.
Vec2 BottleController::PouringPosition(const BottleController& dst) const
{
    // The lip stops 8 short of the middle of the mouth. The view draws the stream with its centre
    // 8 beyond the lip, so it falls down the middle. Subtracting the lip turns the lip's place
    // into an offset for the foot.
    Vec2 aboveMouth = dst.TopPosition() + Vec2{-8 * directionMultiplier, pouringHeight};
    return object.ToLocal(dst.object.ToWorld(aboveMouth)).xy() - view->Shape().Lip(directionMultiplier);
}

Routine BottleController::MoveBottle(Ref<BottleController> dst, sorting::Move move)
{
    drawingOrder->order = Pouring;
    // The rise from selecting gets time to play out, since TravelTo cancels a running move.
    co_await Until([this] { return !IsSelecting(); }, 1);

    // The angle at which the glass holds just what is to remain: for a fill of 4 and an amount of
    // 2, the one that keeps 2.
    float angle = view->Shape().AngleFor(view->pose.fillAmount - move.amount);
    ChooseSide(*dst, angle);
    Tween trip = TravelTo(*dst);
    co_await Until([trip] { return !trip.IsPlaying(); });

    co_await RotateBottle(dst, directionMultiplier * angle, move.amount);
    // The destination is free again as soon as the liquid has arrived, while this bottle is still
    // on its way back.
    --dst->receivingPour;
    if (dst->pile->IsFullWithOneColor()) dst->OnFilled();
    // Set before `pouring` falls, so there is no moment at which the bottle seems finished
    // although a reveal is still due.
    stillUnhiding = move.amountRevealed > 0;

    co_await RotateBottleBack();
    drawingOrder->order = AtRest;
    --pouring;
    UnhideAsNeeded();
}

// On the way it already tilts until the liquid reaches the lip.
Tween BottleController::TravelTo(const BottleController& dst)
{
    Glass glass = view->Shape();
    Vec2 endPosition = PouringPosition(dst);
    float seconds =
        GetAdjustedTime(timeToMove, targetMoveSpeed, Distance(endPosition, thingsThatMove->At().xy()));
    MoveTo(endPosition, seconds).SetCurve(Ease::Linear);

    // The angle at which the present fill just reaches the lip, so nothing has to flow during the
    // trip. As the tilt is linear, the time to a smaller angle is its share of the trip: 45 of 60
    // degrees in 0.4 seconds gives 0.3, and the sound starts at 0.5.
    float lipAngle = glass.AngleFor(view->pose.fillAmount);
    float nearLip = seconds * glass.AngleFor(view->pose.fillAmount + pourSoundMargin) / lipAngle;
    // The fuller the destination, the higher the sound: 0.9 when empty, 1.17 with 3 segments.
    float pitch = 0.9f + 0.09f * dst.view->pose.fillAmount;
    AudioManager::PlayLater(*this, nearLip + pourSoundDelay, pourSound, {.pitch = pitch});
    return TiltTo(directionMultiplier * lipAngle, seconds);
}

Tween BottleController::TiltTo(float angle, float seconds)
{
    return GameTween::Value(*this, view->pose.angle, angle, seconds)
        .SetCurve(Ease::Linear)
        .SetOnUpdate([this](float now) { view->pose.angle = now; });
}

void BottleController::UnhideAsNeeded()
{
    auto reveal = [this] { UpdateHiddenness(); };
    // The flag stays up during the delay, until UpdateHiddenness clears it.
    if (stillUnhiding) GameTween::DelayedCall(*this, reveal, revealDelay);
}

float BottleController::GetAdjustedRotationTime(float time, float targetSpeed, float targetAngle) const
{
    // The distance is in degrees. At a speed of 10 and a time of 0.75 only turns below 7.5 degrees
    // are shortened: 5 degrees take 0.5.
    return GetAdjustedTime(time, targetSpeed, std::abs(targetAngle - view->pose.angle));
}

Routine BottleController::RotateBottle(Ref<BottleController> dst, float target, int amount)
{
    BottleView::Pose &own = view->pose, &other = dst->view->pose;
    // Kept apart from the poses, which ApplyAngle overwrites in each frame.
    const float start = own.angle, ownBefore = own.fillAmount, otherBefore = other.fillAmount;
    float time = GetAdjustedRotationTime(timeToRotate, targetRotateSpeed, target) / rotationSpeedMultiplier;
    // The destination's pile has the poured colour on top already, while this one's has lost it.
    view->streamColor = dst->TopColor();
    if (haptics.onPour) Haptic::LightFeedback();

    // With a time of 0 the loop is skipped, so there is no division by zero.
    for (float t = 0, nextSplash = 0; t < time; t += Time::Delta()) {
        ApplyAngle(Lerp(start, target, t / time), *dst, ownBefore - amount);
        if (t >= nextSplash) {
            dst->PlaySplash(view->streamColor);
            nextSplash += splashEvery;
        }
        co_await NextFrame();
    }
    // The last frame stops short of the target, so the exact end values are set here; both fills
    // change by the whole amount whatever the frame rate.
    own = {own.size, ownBefore - amount, target};
    other.fillAmount = otherBefore + amount;
    view->streamLength = 0;
}

// What no longer fits at this angle runs out, and the destination rises by just as much.
void BottleController::ApplyAngle(float angle, BottleController& dst, float leastFill)
{
    BottleView::Pose& pose = view->pose;
    // From a fill of 3 with at least 2 to remain, a capacity of 2.7 lets 0.3 run out, one of 3.5
    // nothing, and one of 1.9 stops at 2. The upper limit keeps liquid from flowing back.
    // `leastFill` must not exceed the fill.
    float fill = std::clamp(view->Shape().CapacityAt(angle), leastFill, pose.fillAmount);
    // Before the new pose is stored, as the difference needs the old fill.
    dst.FillUp(pose.fillAmount - fill);
    pose = {pose.size, fill, angle};
    // From the top of the stream, 8 above the lip, down to the destination's surface, which has
    // just risen.
    view->streamLength = dst.TopPosition().y + pouringHeight + 8 - dst.SurfacePosition().y;
}

// Its drops rise and sink with the surface, which is faster than they are.
void BottleController::PlaySplash(Tint color)
{
    SceneObject& drops = PlayEffect(Effect::Splash, SurfacePosition(), color).object;
    // The tween's value is unused; it only serves to place the drops anew at each update.
    GameTween::Value(drops, 0, 1, splashSeconds).SetOnUpdate([&drops, self = Ref(*this)](float) {
        drops.SetPosition(self->object.ToWorld(self->SurfacePosition()));
    });
}

void BottleController::MoveBottleBack()
{
    MoveTo({0, 0}, GetAdjustedTime(timeToMoveBack, targetMoveBackSpeed, thingsThatMove->At().Length()))
        .SetCurve(Ease::Linear)
        .SetDelay(delayBeforeStartMoveBack);
}

Routine BottleController::RotateBottleBack()
{
    // The move waits out its delay while the tilt starts at once. Only the tilt is awaited: from
    // 6.6 degrees on it lasts 0.6 seconds, longer than the delay and trip of at most 0.5 together.
    MoveBottleBack();
    Tween tilt = TiltTo(0, GetAdjustedRotationTime(timeToRotateBack, targetRotateBackSpeed, 0));
    co_await Until([tilt] { return !tilt.IsPlaying(); });
}

void BottleController::OnFilled()
{
    // Taken now, because the pile may have changed by the time the effect plays.
    Tint color = TopColor();
    GameTween::DelayedCall(
        *this, [this, color] { PlayEffect(Effect::Filled, TopPosition(), color); }, filledEffectDelay);
    AudioManager::PlayLater(*this, filledSoundDelay, sorting::filledSound);
    if (haptics.onBottleComplete) GameTween::DelayedCall(*this, Haptic::MediumFeedback, filledSoundDelay);
}

// --- undo ---------------------------------------------------------------------------------------------

void BottleController::PlayUndo(Vessel& dst, const sorting::Move& move)
{
    // This pile has its segments back, so the returning slots are filled in first.
    // UpdateHiddenness then covers those lower slots again that the move had revealed.
    ShowSegments(pile->NumberOfColorsInBottle() - move.amount);
    UpdateHiddenness();
    for (auto* bottle : {this, static_cast<BottleController*>(&dst)}) {
        // The colour comes from this bottle for both splashes, since the returned colour is on top
        // here and the other pile may now be empty.
        if (playUndoEffect) bottle->PlaySplash(TopColor());
        bottle->LerpFill();
    }
}

void BottleController::LerpFill()
{
    // A quick second undo goes on from the fill shown at that moment towards the pile's latest
    // count.
    undoTween.Cancel();
    undoTween =
        GameTween::Value(*this, view->pose.fillAmount, float(pile->NumberOfColorsInBottle()), undoTime)
            .SetOnUpdate([this](float amount) { view->pose.fillAmount = amount; });
}

}  // namespace lumidor::water_sort
