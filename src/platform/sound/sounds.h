// The clips that can be played, by name: "tap", "Music/MainMenu".
//
// The build renders the recipes in the sounds/ folders into banks: "shell" for the shared layers and one for
// each game. Where two loaded banks have a clip of the same name, the bank loaded later wins.
#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace lumidor {

struct SoundClip {
    int rate = 48000;  // frames a second
    int channels = 1;  // 1, or 2 with interleaved samples
    std::span<const std::int16_t> samples;
    std::shared_ptr<const void> owner;  // keeps the samples alive, also after their bank was unloaded

    std::int64_t Frames() const { return std::int64_t(samples.size()) / channels; }
    double Seconds() const { return double(Frames()) / rate; }
};

class Sounds {
public:
    // False, with a report, when the build made no such bank. Loads are counted: a bank stays until
    // each of its users has unloaded it.
    static bool LoadBank(const std::string& bank);
    static void UnloadBank(const std::string& bank);

    static bool Has(std::string_view name);
    // A clip without samples when there is none of that name, which is reported once.
    static const SoundClip& Find(std::string_view name);
    // The names of all loaded clips, sorted.
    static std::vector<std::string> Names();

    // Puts a plain tone in place, for tests.
    static void Provide(const std::string& name, double seconds, double hertz = 440);
    static void ForgetProvided();
};

}  // namespace lumidor
