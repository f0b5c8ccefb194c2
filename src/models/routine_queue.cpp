/*
 * Runs queued routines one at a time in an endless loop, and awaits a set of handles in turn.
 */
#include "models/routine_queue.h"

namespace lumidor {

void RoutineQueueComponent::Reset()
{
    routines_.clear();
    StopAllRoutines();
    // StopAllRoutines ended the queue's own loop as well, so it has to start again.
    StartRoutine(ProcessRoutinesQueueCo());
}

Routine RoutineQueueComponent::ProcessRoutinesQueueCo()
{
    while (true) {
        co_await Until([this] { return !routines_.empty(); });
        Routine next = std::move(routines_.front());
        routines_.pop_front();
        RoutineHandle running = StartRoutine(std::move(next));
        co_await running;
    }
}

Routine ParallelRoutine::WaitForAll()
{
    while (!routines_.empty()) {
        RoutineHandle next = routines_.front();
        routines_.pop_front();
        co_await next;
    }
}

}  // namespace lumidor
