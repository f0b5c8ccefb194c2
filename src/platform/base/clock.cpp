/*
 * Every query picks one of two sources when it is called: the machine's steady clock or numbers
 * moved by hand. Pauses are kept as a sum of the finished ones plus the start of the current one,
 * and switching the source clears both.
 */
#include "platform/base/clock.h"

#include <atomic>
#include <chrono>

namespace lumidor {
namespace {

// Read by worker threads too, which time their own work.
std::atomic<bool> byHand = false;
std::atomic<double> handTime = 0, handWall = 0;
std::atomic<double> pausedTime = 0;   // seconds spent in finished pauses
std::atomic<double> pausedSince = 0;  // 0 while the app runs

double MachineTime()
{
    using namespace std::chrono;
    static const auto start = steady_clock::now();
    // The added second keeps this above 0, since a pause that began at 0 would read as none.
    return duration<double>(steady_clock::now() - start).count() + 1;
}

}  // namespace

double Clock::Real()
{
    return byHand ? handTime.load() : MachineTime();
}

double Clock::Foreground()
{
    double since = pausedSince;
    // Stands still during a pause. Paused at 10 and resumed at 14, it gives 15 - 4 = 11 at 15.
    return (since > 0 ? since : Real()) - pausedTime;
}

double Clock::Wall()
{
    using namespace std::chrono;
    if (byHand) return handWall;
    return duration<double>(system_clock::now().time_since_epoch()).count();
}

void Clock::SetByHand(double wall)
{
    byHand = true;
    handTime = 1;
    handWall = wall;
    pausedTime = pausedSince = 0;
}

void Clock::FollowMachine()
{
    byHand = false;
    pausedTime = pausedSince = 0;
}

bool Clock::IsSetByHand()
{
    return byHand;
}

void Clock::Advance(double seconds)
{
    handTime = handTime + seconds;
    handWall = handWall + seconds;
}

void Clock::NotePause(bool paused)
{
    if (paused == (pausedSince > 0)) return;
    if (!paused) pausedTime = pausedTime + Real() - pausedSince;
    pausedSince = paused ? Real() : 0;
}

}  // namespace lumidor
