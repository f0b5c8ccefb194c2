// A time limit for waits of a game's own.
//
//     CountdownTimer<TimerExcludingAppPauses> limit(3000);
//     if (limit.Finished()) ShowHint();
#pragma once
#include "foundation/time/timers.h"

namespace lumidor {

template<class T>
class CountdownTimer {
public:
    explicit CountdownTimer(int timeLimitMs) : timeLimitMs_(timeLimitMs) {}

    int Limit() const { return timeLimitMs_; }
    bool Finished() const { return timer_.Ms() > timeLimitMs_; }
    void Reset(int newLimit = -1)  // below 0: as before
    {
        if (newLimit >= 0) timeLimitMs_ = newLimit;
        timer_.Reset();
    }

private:
    T timer_;
    int timeLimitMs_;
};

}  // namespace lumidor
