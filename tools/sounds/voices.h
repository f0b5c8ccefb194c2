// The instruments: each is a set of partials that are struck or held and die away at their own pace.
#pragma once
#include <string>
#include <vector>

#include "recipe.h"

namespace lumidor::sounds {

constexpr int rate = 48000;

// One channel of sound; grows as needed.
using Track = std::vector<float>;

double FromDecibels(double gain);

bool IsVoice(const std::string& name);
std::string VoiceNames();

// The layer alone, in one channel, as loud as its gain says. The same seed gives the same noise.
Track Play(const Layer& layer, unsigned seed);

}  // namespace lumidor::sounds
