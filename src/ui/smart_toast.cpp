/*
 * Decides from the player's inputs whether the hint is worth showing. A useless input waits a
 * moment, then Judge asks ReasonToShow and counts the input; correct inputs start the counts of
 * the current row again. CallOnConfusedAfter stands before this path and holds inputs back, while
 * the tick for idle players sends an input of its own into it. The toast is thus shown either by
 * Judge or directly by JustShowToast.
 */
#include "ui/smart_toast.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/scene_util.h"
#include "platform/input/touch.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

constexpr float delay = 0.1f;                  // seconds before a confused input is judged
constexpr int ignoredAfterCorrectInput = 200;  // milliseconds

std::string NumCorrectKey(const Toast& toast)
{
    return toast.Key() + "_numCorrect";
}

}  // namespace

SmartToast::SmartToast(Component& parent, ToastModel& toastModel, const std::string& key,
                       const std::string& message, float duration, const ToastShape& shape,
                       bool trackNumCorrectEver)
    : toast(toastModel, key, message, duration, shape),
      parent_(parent),
      trackNumCorrectEver_(trackNumCorrectEver)
{}

void SmartToast::OnCorrectEvent()
{
    correctEvents_.AddEvent();
    // Both rows of useless inputs start again, but confusedEvents_ keeps its events, so
    // ReasonToShow still knows of earlier confusion.
    nConfusedSinceCorrect_ = nTimesSinceCorrect_ = 0;
    if (trackNumCorrectEver_) toast.Model().SetPrefInt(NumCorrectKey(toast), NumCorrectEver() + 1);
}

int SmartToast::NumCorrectEver() const
{
    Enforce::True(trackNumCorrectEver_);
    return toast.Model().GetPrefInt(NumCorrectKey(toast), 0);
}

// --- useless inputs ---------------------------------------------------------------------------------

void SmartToast::OnConfusedInputEvent(const ConfusedInput& input)
{
    // Such an input is dropped entirely: it is not counted and neither callback comes.
    if (isDebugPanelVisible && isDebugPanelVisible()) return;
    // The hint can be gone when the delay ends, hence the Ref. The input is copied, as the
    // caller's may be a temporary.
    auto judge = [self = Ref<SmartToast>(this), input] {
        if (self) self->Judge(input);
    };
    if (parent_ && parent_->object.IsActive()) DoAfterDelay(*parent_, delay, judge);
}

void SmartToast::Judge(const ConfusedInput& input)
{
    // The delay is part of the 200 ms. A correct input 50 ms before this one is 150 ms old by now,
    // so this one is ignored; at 150 ms before, it is 250 ms old and this one counts. Without a
    // correct input the time is the maximum, which counts.
    bool counts = correctEvents_.LastTimeMsOrMax() >= ignoredAfterCorrectInput;
    // Asked before this input is added below, so the counts in ReasonToShow are of earlier inputs
    // only.
    auto reason = counts ? ReasonToShow(input) : std::nullopt;
    bool shows = reason && toast.Show({.textOverride = input.textOverride,
                                       .pointAt = pointAt_,
                                       .pointAtDir = pointAtDir_,
                                       .onHide = input.onHide,
                                       .preventAutoTranslate = input.preventAutoTranslate,
                                       .reasonForDebugLog = *reason});
    if (counts) {
        confusedEvents_.AddEvent();
        ++nConfusedSinceCorrect_;
    }
    // An ignored input also ends in onChoseNotToShow.
    auto& callback = shows ? input.onChoseToShow : input.onChoseNotToShow;
    if (callback) callback();
}

std::optional<std::string> SmartToast::ReasonToShow(const ConfusedInput& input) const
{
    int shows = toast.GetNumShows(), game = toast.ShowsThisGame();
    int confusedBefore = confusedEvents_.Count();
    // Zero or more once the extra inputs have passed: with 2 of them, the third input in a row
    // finds 2 - 2 = 0.
    int inARow = nConfusedSinceCorrect_ - input.waitExtraNEventsBeforeConsider;
    bool neverCorrect = correctEvents_.Count() == 0;
    if (game >= input.maxShowsPerGame) return {};

    // The player doesn't know the game yet.
    if (shows == 0 && inARow >= 0 && neverCorrect) return "first time and not yet done correct-input";

    // More wrong inputs than correct ones lately. A fast player also slips more.
    bool fast = correctEvents_.TimeMsOrMaxForNBack(4) < 14000;
    // With no extra inputs to wait for, the second useless input in a row is enough, since it
    // finds one before it; for a fast player it takes the third.
    if (shows < input.limitForSecondCase && game < input.limitForSecondCasePerGame && confusedBefore > 0 &&
        inARow > (fast ? 1 : 0) && confusedEvents_.LastTimeMsOrMax() < correctEvents_.LastTimeMsOrMax())
        return Format("nTimesShown:{0}, and last confused-input more recent (inc:{1})", shows, int(fast));

    // The player has seen the hint before and seems to have forgotten it.
    if (confusedBefore > input.waitExtraNEventsBeforeConsider + 1 && !toast.GetLastShow() &&
        (neverCorrect || (inARow >= 2 && input.allowFinalCaseAfterCorrectEvents)))
        return "2 taps and never did correct-input";
    return {};
}

// Counts at once, without waiting for Judge. With n = 2 the first two inputs are swallowed and the
// third is passed on. If that one shows the hint, 3 is taken off again, which leaves 0, and the
// next two are swallowed as well.
void SmartToast::CallOnConfusedAfter(float n, int minNBetweenShows, const ConfusedInput& input)
{
    ++nTimesSinceCorrect_;
    if (float(nTimesSinceCorrect_) <= n) return;
    ConfusedInput passedOn = input;
    passedOn.onChoseToShow = [this, minNBetweenShows, then = input.onChoseToShow] {
        nTimesSinceCorrect_ = std::max(0, nTimesSinceCorrect_ - minNBetweenShows);
        if (then) then();
    };
    OnConfusedInputEvent(passedOn);
}

void SmartToast::OnConfusedInputEventConsideringLevel(int level, bool considerLevel, float minN,
                                                      int minNBetweenShows, const ConfusedInput& input)
{
    Enforce::GreaterThan(level, -1);
    // The level only raises minN: to at least 1 from level 2 and at least 2 from level 5. With the
    // default of -1, level 3 swallows one input after each correct one, and level 0 none.
    if (considerLevel) minN = std::max(minN, level >= 5 ? 2.f : level >= 2 ? 1.f : minN);
    if (minN >= 1)
        CallOnConfusedAfter(minN, minNBetweenShows, input);
    else
        OnConfusedInputEvent(input);
}

bool SmartToast::JustShowToast(ToastShow show)
{
    // PointAt decides, so a target in the caller's `show` is overwritten.
    show.pointAt = pointAt_;
    show.pointAtDir = pointAtDir_;
    show.reasonForDebugLog = "justShow";
    return toast.Show(show);
}

// --- no inputs at all -------------------------------------------------------------------------------

void SmartToast::OnTickForStuckConsideration(float stucknessFactor)
{
    // The timers are kept up before the factor is looked at, so a time with factor -1 still counts
    // as idle later.
    if (timeSinceLevelStart_.IsNull()) timeSinceLevelStart_.Reset();
    if (timeSinceLastTap_.IsNull() || !Input::Touches().empty()) timeSinceLastTap_.Reset();
    if (stucknessFactor <= -1 || !IsStuck(stucknessFactor)) return;

    // This only suggests the hint, as ReasonToShow can still refuse. The timers start again either
    // way, or the next frame would suggest it once more.
    OnConfusedInputEvent({.onChoseToShow = [this] { stuckShownAlreadySinceLastInput_ = true; }});
    if (timeSinceLastGoodTap_.IsStarted()) timeSinceLastGoodTap_.Reset();
    timeSinceLastTap_.Reset();
}

bool SmartToast::IsStuck(float stucknessFactor) const
{
    // The more often the hint was seen, the longer it waits.
    float game = float(toast.ShowsThisGame()), patience = 1 - stucknessFactor;
    // A show in this game weighs more than an older one. With factor 0 and no shows, patience is
    // 1: 7.5 s without a touch and 16 s since a good one. With both counts at 1 it is 1.9, which
    // makes 9.75 s and 23.2 s.
    patience += 0.35f * (float(toast.GetNumShows()) + game) + 0.2f * game;
    if (stuckShownAlreadySinceLastInput_) patience += 0.3f;
    return timeSinceLastTap_.Seconds() > 5 * (1 + 0.5f * patience) &&
           timeSinceLastGoodTap_.IsNotStartedOrTimeSince(8 * (1 + patience)) &&
           timeSinceLevelStart_.Seconds() > 13.5;
}

void SmartToast::OnCorrectInputForStuckConsideration()
{
    timeSinceLastGoodTap_.Reset();
    stuckShownAlreadySinceLastInput_ = false;
}

// --- the finger -------------------------------------------------------------------------------------

void SmartToast::PointAt(SceneObject* object, PointDir dir)
{
    // Null is reported and the former target stays; DontPointAtAnything clears it.
    if (!Enforce::NotNullKelvar(object)) return;
    pointAt_ = object;
    pointAtDir_ = dir;
}

void SmartToast::PointAt(Component* component, PointDir dir)
{
    PointAt(component ? &component->object : nullptr, dir);
}

}  // namespace lumidor
