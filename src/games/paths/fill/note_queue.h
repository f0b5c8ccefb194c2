// Keeps the notes of a fast finger apart, so that they still make a tune. Those that come too soon wait, and
// are played a little faster the more of them there are.
#pragma once
#include <deque>
#include <functional>

#include "foundation/time/timers.h"
#include "platform/scene/component.h"

namespace lumidor::fill {

class NoteQueue : public Component {
public:
    float minTimeBetweenNotes = 0.115f;  // seconds

    explicit NoteQueue(std::function<void(int note)> play) : play_(std::move(play)) {}

    void PlayNote(int note);
    bool IsEmpty() const { return notesQueued_.empty(); }

private:
    void PlayNow(int note);
    Routine PlayQueuedNotes(double initialDelay);

    std::function<void(int)> play_;
    std::deque<int> notesQueued_;
    TimerExAppPauses timeSinceLastNote_;
    RoutineHandle playing_;
};

}  // namespace lumidor::fill
