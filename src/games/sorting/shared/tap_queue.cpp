#include "games/sorting/shared/tap_queue.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"

namespace lumidor::sorting {
namespace {

constexpr int bounceMs = 169;  // a second tap on the same vessel within this time is not meant
constexpr int dragFrames = 30;
constexpr double dragSeconds = 0.6;

bool IsReady(const Vessel& vessel)
{
    return !vessel.IsBusy() && !vessel.IsUndoing() && !vessel.StillUnhiding();
}

}  // namespace

void TapQueue::Update(const std::vector<Touch>& touches)
{
    CheckQueuedActions();
    for (auto& touch : touches) {
        WatchForDrag(touch);
        if (touch.phase == TouchPhase::Began) queuedTouches.push_back(touch.position);
    }
    while (!queuedTouches.empty() && !IsSelectionQueued() && HandleTap(queuedTouches.front()))
        queuedTouches.pop_front();
}

void TapQueue::WatchForDrag(const Touch& touch)
{
    if (touch.phase == TouchPhase::Began) {
        nMovesThisTouch = 0;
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
    if (!vessel) return true;
    if (queuedActions.size() > 1 && IsQueued(*vessel)) return false;
    if (!srcBottle) {
        TapWithNothingSelected(*vessel);
    } else if (vessel != srcBottle.get()) {
        TapDestination(*std::exchange(srcBottle, {}), *vessel);
    } else if (previousSelectTime.Ms() <= bounceMs) {
        Log::Warning("#QUEUE - ignoring tap to same bottle as just selected, as so soon after previous tap!");
    } else {
        std::exchange(srcBottle, {})->Unselect();
    }
    return true;
}

// What a vessel holds can't be judged while a pour from or into it still waits.
void TapQueue::TapWithNothingSelected(Vessel& vessel)
{
    if (!IsQueued(vessel)) {
        if (vessel.pile->IsEmpty()) return toasts_.OnConfused(toasts_.emptyBottleToast);
        if (vessel.pile->IsFullWithOneColor()) return toasts_.OnConfused(toasts_.bottleCompleteAlreadyToast);
        if (IsReady(vessel)) return SelectBottle(vessel);
    }
    queuedActions.push_back({vessel, {}});
}

void TapQueue::TapDestination(Vessel& src, Vessel& dst)
{
    if (HasQueuedActions())
        Log::Warning(
            Format("#QUEUE - enqueueing pour when already have one queued!? {0} --> {1} (and setting "
                   "srcBottle to null, {2})!?)",
                   *src.pile, *dst.pile, NoteState()));
    if (!IsReady(dst) || HasQueuedActions()) return queuedActions.push_back({src, dst});
    if (src.pile->TopColorId() != dst.pile->TopColorId() && !dst.pile->IsEmpty())
        toasts_.OnConfused(toasts_.onlySameColorToast);
    else if (dst.pile->IsFull())
        toasts_.OnConfused(toasts_.bottleFullToast);
    PourOrRefuse(src, dst);
}

void TapQueue::CheckQueuedActions()
{
    if (queuedActions.empty()) return;
    auto [src, dst] = queuedActions.front();
    if (!IsReady(*src) || (dst && !IsReady(*dst))) return;
    queuedActions.pop_front();
    if (dst)
        PourOrRefuse(*src, *dst);
    else if (src->CanSelectOrUnselect())
        SelectBottle(*src);
    else
        Log::Warning(Format("Can't select bottle now that ready for it!? {0}", *src->pile));
}

void TapQueue::SelectBottle(Vessel& vessel)
{
    if (hapticOnSelect_) Haptic::LightFeedback();
    srcBottle = vessel;
    vessel.Select();
    previousSelectTime.Reset();
    toasts_.emptyBottleToast.OnCorrectEvent();
    toasts_.bottleCompleteAlreadyToast.OnCorrectEvent();
}

void TapQueue::PourOrRefuse(Vessel& src, Vessel& dst)
{
    if (!dst.pile->CanPourIntoBottle(src.pile->TopColorId()) || !game_.PourAndNote(src, dst)) {
        Log::Warning(Format("#QUEUE - Can't do this pour! - {0} --> {1}", *src.pile, *dst.pile));
        return src.Unselect();
    }
    for (auto* toast : {&toasts_.onlySameColorToast, &toasts_.dontDragToast, &toasts_.bottleFullToast})
        toast->OnCorrectEvent();
}

Routine TapQueue::UnselectAnySelectedRoutine()
{
    for (auto& action : queuedActions)
        if (action.dst) action.src->Unselect();
    Ref<Vessel> selected = srcBottle;
    Clear();
    if (!selected) co_return;
    selected->Unselect();
    co_await Until([selected] { return !selected || !selected->IsSelecting(); }, 1);
}

Routine TapQueue::UnselectAnyAndThen(std::function<void()> callback)
{
    co_await UnselectAnySelectedRoutine();
    callback();
}

std::string TapQueue::NoteState() const
{
    auto id = [](const Ref<Vessel>& vessel) { return vessel ? std::to_string(vessel->pile->id) : ""; };
    std::string actions;
    for (auto& [src, dst] : queuedActions) actions += Format("[src:{0}, dst:{1}]", id(src), id(dst));
    return Format("srcBottle:{0}, qa:{1}, qt:{2}", id(srcBottle), actions, queuedTouches.size());
}

void TapQueue::Clear()
{
    srcBottle = {};
    queuedActions.clear();
    queuedTouches.clear();
}

}  // namespace lumidor::sorting
