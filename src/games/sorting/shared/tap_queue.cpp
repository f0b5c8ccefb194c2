/*
 * Turns touches into selections and pours, and keeps those that come too early. A touch first
 * waits in queuedTouches; once handled, it selects a source, picks a destination or lets the
 * source go. If a vessel is still moving, the wish goes into queuedActions and is carried out in
 * order when its vessels are ready. The game decides which vessel was hit and carries out the
 * pours. Update drives all of this and should run regularly, even without touches, as waiting
 * actions advance only there.
 */
#include "games/sorting/shared/tap_queue.h"

#include "foundation/log/log.h"
#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"

namespace lumidor::sorting {
namespace {

constexpr int bounceMs = 169;  // a second tap on the same vessel within this time is ignored
constexpr int dragFrames = 30;
constexpr double dragSeconds = 0.6;
const PrefixedLog tapLog("#TAP"), queueLog("CheckQueuedActions() #QUEUE");

// Stricter than not being busy: a vessel that is undoing, uncovering its contents or still
// appearing must also wait.
bool IsReady(const Vessel& vessel)
{
    return !vessel.IsBusy() && !vessel.IsUndoing() && !vessel.StillUnhiding() && !vessel.StillInstantiating();
}

}  // namespace

void TapQueue::Update(const std::vector<Touch>& touches)
{
    // Older wishes go first, so that new taps are judged against what these have done.
    CheckQueuedActions();
    for (auto& touch : touches) {
        WatchForDrag(touch);
        if (touch.phase == TouchPhase::Began) queuedTouches.push_back(touch.position);
    }
    // Stops at the first tap that has to wait and tries it again on the next call, which keeps
    // taps in order. While a selection is queued, later taps are held too: the next one is meant
    // as its destination, and srcBottle isn't set yet.
    while (!queuedTouches.empty() && !IsSelectionQueued() && HandleTap(queuedTouches.front()))
        queuedTouches.pop_front();
}

void TapQueue::WatchForDrag(const Touch& touch)
{
    if (touch.phase == TouchPhase::Began) {
        notedDragThisTouch = false;
        touchTimer.Reset();
    }
    if (touch.phase != TouchPhase::Moved || notedDragThisTouch) return;
    notedDragThisTouch = ++nMovesThisTouch > dragFrames && touchTimer.Seconds() > dragSeconds;
    if (notedDragThisTouch)
        toasts_.OnConfused(toasts_.dontDragToast, toasts_.dontDragToast.NumCorrectThisSession());
}

bool TapQueue::IsQueued(const Vessel& vessel) const
{
    return std::ranges::any_of(queuedActions, [&](auto& action) {
        return action.src.get() == &vessel || action.dst.get() == &vessel;
    });
}

// False when the tap has to wait.
bool TapQueue::HandleTap(Vec2 screen)
{
    Vessel* vessel = game_.VesselTappedAt(screen);
    // Nothing selectable was hit, so the tap counts as handled and is dropped.
    if (!vessel) return true;
    // One waiting action may be followed by another on the same vessel. With two or more waiting,
    // a tap on a vessel they involve is held back.
    if (queuedActions.size() > 1 && IsQueued(*vessel)) return false;
    if (!srcBottle) {
        TapWithNothingSelected(*vessel);
    } else if (vessel != srcBottle.get()) {
        // The source is cleared before the pour is tried, so whatever comes of it, the next tap
        // begins a new selection.
        TapDestination(*std::exchange(srcBottle, {}), *vessel);
    } else if (previousSelectTime.Ms() <= bounceMs) {
        tapLog.Warning(
            "#QUEUE - ignoring tap to same bottle as just selected, as so soon after previous tap!");
    } else {
        UnselectSource();
    }
    return true;
}

void TapQueue::UnselectSource()
{
    if (!srcBottle->CanSelectOrUnselect())
        return tapLog.Error(Format("#QUEUE - bottle {0} that want to unselect is busy - how???", *srcBottle));
    std::exchange(srcBottle, {})->Unselect();
}

// What a vessel holds can't be judged while a pour from or into it still waits.
void TapQueue::TapWithNothingSelected(Vessel& vessel)
{
    if (!IsQueued(vessel)) {
        if (vessel.pile->IsEmpty()) return toasts_.OnConfused(toasts_.emptyBottleToast);
        if (vessel.pile->IsFullWithOneColor()) return toasts_.OnConfused(toasts_.bottleCompleteAlreadyToast);
        if (IsReady(vessel)) return SelectBottle(vessel);
    }
    // An action without a destination stands for a selection.
    queuedActions.push_back({vessel, {}});
}

void TapQueue::TapDestination(Vessel& src, Vessel& dst)
{
    if (HasQueuedActions()) {
        std::string state = NoteState(&src, &dst);
        tapLog.Warning(
            Format("#QUEUE - enqueueing pour when already have one queued!? {0} --> {1} (and setting "
                   "srcBottle to null, {2})!?)",
                   src, dst, state));
        Enforce::False(IsSelectionQueued(),
                       "$QUEUE - enqueueing pour when have selection queued!?: " + state);
    }
    // A pour joins the queue behind anything that waits, even if both vessels are ready, or it
    // would overtake an earlier action.
    if (!IsReady(dst) || HasQueuedActions()) return queuedActions.push_back({src, dst});
    if (dst.pile->CanPourIntoBottle(src.pile->TopColorId())) return PourAndNote(src, dst);

    tapLog.Warning(Format("#QUEUE - Can't do this pour! - {0} --> {1}", src, dst));
    if (src.pile->TopColorId() != dst.pile->TopColorId())
        toasts_.OnConfused(toasts_.onlySameColorToast);
    else if (dst.pile->IsFull())
        toasts_.OnConfused(toasts_.bottleFullToast);
    dst.Refuse();
    src.Unselect();
}

void TapQueue::CheckQueuedActions()
{
    if (queuedActions.empty()) return;
    // Copies the pair, because pop_front destroys the entry. Only the front is looked at, and one
    // action at most is done per call: a front that isn't ready holds up the rest and so keeps the
    // order.
    auto [src, dst] = queuedActions.front();
    if (!IsReady(*src) || (dst && !IsReady(*dst))) return;
    queuedActions.pop_front();
    if (dst)
        DoQueuedPour(*src, *dst);
    else if (src->CanSelectOrUnselect())
        SelectBottle(*src);
    else
        queueLog.Warning(Format("Can't select bottle now that ready for it!? {0}", *src));
}

void TapQueue::DoQueuedPour(Vessel& src, Vessel& dst)
{
    // Checked again because pours ahead of it in the queue may have emptied the source or changed
    // the destination since the tap.
    auto isEmpty = [&] { return Format("srcBot was queued to pour, but is empty!?:{0}", src); };
    if (Enforce::False(src.pile->IsEmpty(), isEmpty) && dst.pile->CanPourIntoBottle(src.pile->TopColorId()))
        return PourAndNote(src, dst);
    queueLog.Warning(Format("Can't do queued pour now that ready for it!? {0} --> {1}", src, dst));
    dst.Refuse();
    src.Unselect();
}

void TapQueue::SelectBottle(Vessel& vessel)
{
    if (hapticOnSelect_) Haptic::LightFeedback();
    srcBottle = vessel;
    vessel.Select();
    previousSelectTime.Reset();
    // A successful selection shows that the player knows which vessels can be picked, and the two
    // toasts about wrong picks are told so.
    toasts_.emptyBottleToast.OnCorrectEvent();
    toasts_.bottleCompleteAlreadyToast.OnCorrectEvent();
}

void TapQueue::PourAndNote(Vessel& src, Vessel& dst)
{
    // The game refused the pour, so the source is lowered and no toast is credited.
    if (!game_.PourAndNote(src, dst)) return src.Unselect();
    for (auto* toast : {&toasts_.onlySameColorToast, &toasts_.dontDragToast, &toasts_.bottleFullToast})
        toast->OnCorrectEvent();
}

Routine TapQueue::UnselectAnySelectedRoutine()
{
    // Sources of queued pours were already raised when the player picked them, so they must come
    // down. Queued selections haven't been raised yet.
    for (auto& action : queuedActions)
        if (action.dst) action.src->Unselect();
    // Remembered before Clear wipes srcBottle. The queues are emptied before the wait, so nothing
    // old can start during it.
    Ref<Vessel> selected = srcBottle;
    Clear();
    if (!selected) co_return;
    selected->Unselect();
    // The vessel may be deleted during the wait, so the reference is tested before it is used.
    co_await Until([selected] { return !selected || !selected->IsSelecting(); }, 1);
}

Routine TapQueue::UnselectAnyAndThen(std::function<void()> callback)
{
    co_await UnselectAnySelectedRoutine();
    callback();
}

std::string TapQueue::NoteState(const Vessel* src, const Vessel* dstBottle) const
{
    auto id = [](const Vessel* vessel) { return vessel ? std::to_string(vessel->pile->id) : ""; };
    std::string actions;
    for (auto& action : queuedActions)
        actions += Format("[src:{0}, dst:{1}]", id(action.src.get()), id(action.dst.get()));
    return Format("srcBottle:{0}, dstBottle:{1}, qa:{2}, qt:{3}", id(src), id(dstBottle), actions,
                  queuedTouches.size());
}

// Only forgets: raised vessels stay as they are. To lower them as well, go through
// UnselectAnySelectedRoutine.
void TapQueue::Clear()
{
    srcBottle = {};
    queuedActions.clear();
    queuedTouches.clear();
}

}  // namespace lumidor::sorting
