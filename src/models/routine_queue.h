// Routines that run one after the other, and waiting for several at once.
#pragma once
#include <deque>

#include "platform/scene/component.h"

namespace lumidor {

// Starts the next routine when the one before has ended, however it ended. None starts inside QueueRoutine.
class RoutineQueueComponent : public Component {
public:
    void QueueRoutine(Routine routine) { routines_.push_back(std::move(routine)); }
    bool IsRoutineQueueEmpty() const { return routines_.empty(); }  // a running one doesn't count
    void Reset();  // stops the running one and forgets the others
    void OnActivated() override { StartRoutine(ProcessRoutinesQueueCo()); }

private:
    Routine ProcessRoutinesQueueCo();
    std::deque<Routine> routines_;
};

class ParallelRoutine {
public:
    void Add(RoutineHandle running) { routines_.push_back(running); }
    Routine WaitForAll();  // those too that are added while it waits

private:
    std::deque<RoutineHandle> routines_;
};

}  // namespace lumidor
