/*
 * Steps the given routine from a runner on the owner, which holds back the next step during a
 * pause or an unfinished wait.
 */
#include "games/party/five_dice/safe_routine.h"

#include "platform/scene/object.h"

namespace lumidor::five_dice {

void SafeRoutine::Start()
{
    if (runnerRoutine_.IsRunning() || !owner_ || !owner_->object.IsActive()) return;
    isPaused_ = false;
    runnerRoutine_ = owner_->StartRoutine(RunCo());
}

Routine SafeRoutine::RunCo()
{
    co_await NextFrame();
    co_await Until([this] { return !isPaused_; });
    while (Step()) co_await Until([this] { return !isPaused_ && userRoutineLogic_.Current().IsOver(); });

    runnerRoutine_ = {};
    // Copied to a local because the callback may destroy this object, and the member with it.
    if (auto onCompletion = OnCompletion) onCompletion();
}

bool SafeRoutine::Step()
{
    try {
        return userRoutineLogic_.Step();
    } catch (const std::exception&) {
        return false;
    }
}

}  // namespace lumidor::five_dice
