// What happens to a sound after its voices have played: echo, room, and the last polish.
#pragma once
#include <vector>

#include "voices.h"

namespace lumidor::sounds {

using Channels = std::vector<Track>;  // one, or left and right, of the same length

// Repeats that grow quieter.
void AddEcho(Channels& sound, double seconds, double gain);
// A small room with soft walls, that dies away in the given time.
void AddRoom(Channels& sound, double seconds, double gain);
// Takes away what is too low to be heard and only shakes the loudspeaker.
void CutRumble(Channels& sound);

// How loud the loudest tenth of a second is to the ear, and the highest sample; in decibels.
double Loudness(const Channels& sound);
double Peak(const Channels& sound);

}  // namespace lumidor::sounds
