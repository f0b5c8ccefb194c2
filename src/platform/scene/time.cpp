/*
 * Begins a frame: game time grows by the scaled length, while the unscaled values follow real
 * time.
 */
#include "platform/scene/time.h"

#include "platform/base/clock.h"

namespace lumidor {

void Time::Advance(float seconds)
{
    state_.unscaledDelta = seconds;
    state_.unscaledNow = Clock::Real();
    state_.delta = seconds * state_.scale;
    state_.now += state_.delta;
    ++state_.frame;
}

}  // namespace lumidor
