// The main-thread dispatcher. All of the app's flow runs on the main thread. Work for the background goes to
// `Jobs`.
//
//     ThreadUtil::RunOnMainThread([reply] { Show(reply); });   // from a service's or a worker's thread
//     ThreadUtil::CallLater(2.5, [] { ... });                  // real seconds, also in a pause
//
// What an action uses must still be there when it runs: on a component prefer the form that ends with it. An
// action that throws is logged and stops no other.
#pragma once
#include <functional>
#include <string>

#include "platform/scene/routine.h"

namespace lumidor {

class Component;

class ThreadUtil {
public:
    // Once at the start of an app. The first frame makes the main thread known; until then all actions wait.
    static void Initialize();
    static bool IsInitialized();

    // At once on the main thread; from others in a later frame, 15 actions in each, in their order.
    static void RunOnMainThread(std::function<void()> action);
    static bool runningOnMainThread();
    static bool isApplicationPaused();

    // Routines that survive changes of the scene.
    static RoutineHandle StartRoutine(Routine routine);
    static void StopRoutine(RoutineHandle routine);

    // From any thread. `callback` receives the routine that waits, so that it can be stopped.
    static void CallLater(double seconds, std::function<void()> action,
                          std::function<void(RoutineHandle)> callback = nullptr);
    // On the main thread. Ends with the component; with 0 seconds the action runs within the call.
    static RoutineHandle CallLater(Component& customComponent, double seconds, std::function<void()> action);
    static Routine CallLaterCo(double seconds, std::function<void()> action);

    // --- for games to come ---
    // Runs the action on a new thread with this name, which nobody joins. An exception in it is logged.
    static void Run(const std::string& threadName, std::function<void()> action);
};

}  // namespace lumidor
