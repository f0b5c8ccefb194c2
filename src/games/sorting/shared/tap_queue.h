// Turns taps into selections and pours. What can't be done yet because a vessel still moves waits for it, so
// that quick taps all take effect, in their order.
#pragma once
#include <deque>

#include "foundation/time/timers.h"
#include "games/sorting/shared/toasts.h"
#include "games/sorting/shared/vessel.h"
#include "platform/input/touch.h"

namespace lumidor::sorting {

class TapQueue {
public:
    struct Game {
        // The vessel that a tap at this point of the screen means, if any; never a fully locked one.
        virtual Vessel* VesselTappedAt(Vec2 screen) = 0;
        virtual bool PourAndNote(Vessel& src, Vessel& dst) = 0;

    protected:
        ~Game() = default;
    };

    TapQueue(Game& game, Toasts& toasts, bool hapticOnSelect)
        : game_(game), toasts_(toasts), hapticOnSelect_(hapticOnSelect)
    {}

    void Update(const std::vector<Touch>& touches);  // in each frame in which the game takes input

    Vessel* Selected() const { return srcBottle.get(); }
    bool HasQueuedActions() const { return !queuedActions.empty(); }
    bool IsQueued(const Vessel& vessel) const;
    // Drops what waits, and puts down what is selected.
    Routine UnselectAnySelectedRoutine();
    Routine UnselectAnyAndThen(std::function<void()> callback);
    void Clear();

private:
    // A pour, or without a destination a selection.
    struct QueuedAction {
        Ref<Vessel> src, dst;
    };

    void CheckQueuedActions();
    void WatchForDrag(const Touch& touch);
    bool HandleTap(Vec2 screen);
    void TapWithNothingSelected(Vessel& vessel);
    void TapDestination(Vessel& src, Vessel& dst);
    void SelectBottle(Vessel& vessel);
    void PourAndNote(Vessel& src, Vessel& dst);
    void DoQueuedPour(Vessel& src, Vessel& dst);
    void UnselectSource();
    std::string NoteState(const Vessel* src, const Vessel* dstBottle) const;
    bool IsSelectionQueued() const { return !queuedActions.empty() && !queuedActions.back().dst; }

    Game& game_;
    Toasts& toasts_;
    bool hapticOnSelect_;

    Ref<Vessel> srcBottle;
    std::deque<QueuedAction> queuedActions;
    std::deque<Vec2> queuedTouches;  // held back behind an action that waits
    Timer previousSelectTime;
    TimerExcludingAppPauses touchTimer;
    int nMovesThisTouch = 0;  // and in those before, for players who drag shortly, again and again
    bool notedDragThisTouch = false;
};

}  // namespace lumidor::sorting
