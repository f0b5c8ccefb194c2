// A routine that can be held at its current wait, and let go on.
#pragma once
#include <functional>

#include "platform/scene/component.h"

namespace lumidor::five_dice {

class SafeRoutine {
public:
    // After the routine has ended by itself or by an exception, not after Stop. It may destroy this object.
    std::function<void()> OnCompletion;

    SafeRoutine(Component& owner, Routine routine) : owner_(owner), userRoutineLogic_(std::move(routine)) {}
    SafeRoutine(const SafeRoutine&) = delete;  // the runner refers to this object
    ~SafeRoutine() { Stop(); }

    void Start();  // the first step comes in the next frame; nothing happens while the owner is inactive
    void Pause() { isPaused_ = runnerRoutine_.IsRunning(); }
    void Resume() { isPaused_ = false; }
    void Stop() { runnerRoutine_.Stop(); }

    bool IsRunning() const { return runnerRoutine_.IsRunning() && !isPaused_; }
    bool IsPaused() const { return runnerRoutine_.IsRunning() && isPaused_; }

private:
    Routine RunCo();
    bool Step();  // false once the routine has ended

    Ref<Component> owner_;
    Routine userRoutineLogic_;
    RoutineHandle runnerRoutine_;
    bool isPaused_ = false;
};

}  // namespace lumidor::five_dice
