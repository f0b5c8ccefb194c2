// The one source of time.
//
// In the app it follows the machine's monotonic clock. Tests and scripted runs set it manually, and then
// nothing in the whole program moves unless they say so.
#pragma once

namespace lumidor {

class Clock {
public:
    // Seconds since the program started, live also within a frame; pauses of the app count. Starts above 0.
    static double Real();
    // Like Real, without the time in which the app was paused.
    static double Foreground();
    // Seconds since 1970, UTC.
    static double Wall();

    // From now on time stands still and moves only by Advance; wall time starts at the given moment.
    static void SetByHand(double wall = 1'767'225'600);  // 1 January 2026
    static void FollowMachine();
    static bool IsSetByHand();
    static void Advance(double seconds);

    // Called by the app at pause and resume.
    static void NotePause(bool paused);
};

}  // namespace lumidor
