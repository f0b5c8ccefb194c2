/*
 * Carries actions from any thread to the main thread and starts delayed ones there. Initialize
 * adds a component to the scene; its OnStart records the main thread, and each OnFrame takes
 * actions from the shared queue. RunOnMainThread either runs an action directly or queues it, and
 * actions may be queued before Initialize. Starting or stopping routines needs the component to
 * exist.
 */
#include "foundation/thread_util.h"

#include <atomic>
#include <deque>
#include <mutex>
#include <stdexcept>
#include <thread>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "platform/app/app.h"
#include "platform/os/system.h"

namespace lumidor {
namespace {

constexpr int MAX_ACTIONS_PER_UPDATE = 16;
constexpr int ACTIONS_ERROR_THRESHOLD = 128;

using Action = std::function<void()>;

// The lock is held only while an action goes in or out, never while it runs, so a running action
// can add others without a deadlock.
class ActionQueue {
public:
    void Add(Action action)
    {
        std::lock_guard guard(lock_);
        actions_.push_back(std::move(action));
    }
    // The next action, and how many waited with it.
    std::pair<Action, std::size_t> Take()
    {
        std::lock_guard guard(lock_);
        // An empty Action tells the caller that the queue is empty. This works because
        // RequirePresent keeps empty ones out; one in the queue would end a frame's work early.
        if (actions_.empty()) return {};
        std::pair result(std::move(actions_.front()), actions_.size());
        actions_.pop_front();
        return result;
    }
    void Clear()
    {
        std::lock_guard guard(lock_);
        actions_.clear();
    }

private:
    std::mutex lock_;
    std::deque<Action> actions_;
};

ActionQueue& Waiting()
{
    static auto* queue = new ActionQueue;  // threads may still log while the program ends
    return *queue;
}

// A default id belongs to no running thread, so until OnStart everything is queued.
std::atomic<std::thread::id> mainThread;
std::atomic<bool> paused = false;
// Not atomic, so use it on the main thread. Other threads ask `pumping`, which is set along with
// it.
Component* pump = nullptr;
std::atomic<bool> pumping = false;

void RunLogged(const Action& action)
{
    try {
        action();
    } catch (...) {
        Log::Exception();
    }
}

// Throws at the caller, where the mistake can be found, and not later when the action would run.
void RequirePresent(const Action& action)
{
    if (!action) throw std::invalid_argument("cannot run null!");
}

struct ThreadUtilComponent : Component {
    bool errorLogged = false;

    ThreadUtilComponent()
    {
        pump = this;
        pumping = true;
    }
    ~ThreadUtilComponent() override
    {
        pump = nullptr;
        pumping = paused = false;
        mainThread = std::thread::id();
        // Actions still waiting are dropped without running. With `pump` reset as well, Initialize
        // can be called again.
        Waiting().Clear();
    }
    int StartPriority() const override { return 1000; }  // what the others do at their start needs it
    void OnStart() override { mainThread = std::this_thread::get_id(); }
    void OnFrame() override
    {
        bool overload = false;
        // Counting from 1 gives 15 rounds. A burst is spread over frames so that it doesn't hold
        // up one: 40 actions take 15, 15 and 10.
        for (int i = 1; i < MAX_ACTIONS_PER_UPDATE; ++i) {
            auto [action, waiting] = Waiting().Take();
            if (!action) return;
            overload |= waiting > ACTIONS_ERROR_THRESHOLD;
            RunLogged(action);
        }
        // Logged once per component, or a lasting overload would add a line in every frame.
        if (overload && !std::exchange(errorLogged, true))
            Log::Error(Format("ACTIONS_ERROR_THRESHOLD of {0} exceeded!", ACTIONS_ERROR_THRESHOLD));
    }
    void OnAppPause(bool now) override { paused = now; }
    // No frame follows, so the queue is drained here: its log lines may explain why the app quits.
    void OnAppQuit() override
    {
        // The app may quit before OnStart has run. With the thread known, what a drained action
        // passes to RunOnMainThread runs at once and doesn't lengthen the queue.
        mainThread = std::this_thread::get_id();
        pumping = false;
        while (auto action = Waiting().Take().first) RunLogged(action);
    }
};

Component& Pump()
{
    if (!pump) throw std::logic_error("Not initialized!");
    return *pump;
}

}  // namespace

void ThreadUtil::Initialize()
{
    if (pump) throw std::logic_error("Already initialized!");
    App::Current().Scene().Add("ThreadUtil").With<ThreadUtilComponent>();
}

bool ThreadUtil::IsInitialized()
{
    return pumping;
}

void ThreadUtil::RunOnMainThread(Action action)
{
    RequirePresent(action);
    // On the main thread the action overtakes those still in the queue.
    if (runningOnMainThread())
        RunLogged(action);
    else
        Waiting().Add(std::move(action));
}

bool ThreadUtil::runningOnMainThread()
{
    return mainThread.load() == std::this_thread::get_id();
}

bool ThreadUtil::isApplicationPaused()
{
    return paused;
}

RoutineHandle ThreadUtil::StartRoutine(Routine routine)
{
    return Pump().StartRoutine(std::move(routine));
}

void ThreadUtil::StopRoutine(RoutineHandle routine)
{
    Pump();  // throws where StartRoutine would
    routine.Stop();
}

void ThreadUtil::CallLater(double seconds, Action action, std::function<void(RoutineHandle)> callback)
{
    // Pump() is reached only inside the action, hence on the main thread. The seconds count from
    // when this runs, not from the call. Errors in here, such as an empty action, are logged and
    // don't reach the caller.
    RunOnMainThread([seconds, action = std::move(action), callback = std::move(callback)] {
        auto routine = CallLater(Pump(), seconds, action);
        if (callback) callback(routine);
    });
}

RoutineHandle ThreadUtil::CallLater(Component& customComponent, double seconds, Action action)
{
    RequirePresent(action);
    return customComponent.StartRoutine(CallLaterCo(seconds, std::move(action)));
}

// The action is taken by value so that the coroutine owns it across the wait; a reference could
// dangle by then.
Routine ThreadUtil::CallLaterCo(double seconds, Action action)
{
    if (seconds > 0) co_await RealSeconds(seconds);
    RunLogged(action);
}

void ThreadUtil::Run(const std::string& threadName, Action action)
{
    RequirePresent(action);
    std::thread([threadName, action = std::move(action)] {
        NameThisThread(threadName);
        // An exception that left the thread's function would end the whole program.
        RunLogged(action);
    }).detach();
}

}  // namespace lumidor
