// Steps the routines that components have started.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "platform/scene/routine.h"

namespace lumidor {

class Component;

class Scheduler {
public:
    // Runs the routine up to its first wait.
    RoutineHandle Start(Component& owner, Routine routine);
    void StopOf(const Component& owner);
    void Stop(std::uint64_t id);
    bool IsRunning(std::uint64_t id) const;

    // Once a frame: those whose wait is over, in the order in which they were started. Tells whether one had
    // waited for more than the next frame.
    bool StepAll();
    void StepEndOfFrame();  // those that wait for the end of this frame

private:
    struct Entry {
        std::uint64_t id;
        const Component* owner;
        Routine routine;
        bool stepping = false, stopped = false;
    };
    void Step(Entry& entry);
    bool StepWhere(bool endOfFrame);
    void Sweep();

    std::vector<std::unique_ptr<Entry>> entries_;
    std::uint64_t lastId_ = 0;
    int passes_ = 0;
};

}  // namespace lumidor
