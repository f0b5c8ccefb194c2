// Sound effects: clicks, keys, effects of games.
//
//     AudioManager::Play("merge", {.pitch = 1.2f});
//     AudioManager::Play(winSound);                    // an AudioClipWithVolume that the scene set
//     AudioManager::PlayAny({"step1", "step2"}, {.randomPitch = 0.1f});
//
// They share 16 channels. When all of them play, a new sound is left out instead of cutting one off. Music
// has a source of its own.
#pragma once
#include <string>
#include <vector>

#include "framework/singleton.h"
#include "platform/sound/audio_source.h"

namespace lumidor {

// A clip by name, with factors that apply to each of its plays.
struct AudioClipWithVolume {
    std::string audioClip;
    float volume = 1, pitch = 1;

    AudioClipWithVolume() = default;
    AudioClipWithVolume(const char* clip) : audioClip(clip) {}
    AudioClipWithVolume(std::string_view clip) : audioClip(clip) {}
    AudioClipWithVolume(std::string clip, float volume = 1, float pitch = 1)
        : audioClip(std::move(clip)), volume(volume), pitch(pitch)
    {}
    explicit operator bool() const { return !audioClip.empty(); }
};
using AudioClipWithVolumeAndPitch = AudioClipWithVolume;

struct SoundOptions {
    float pitch = 1;
    float randomPitch = 0;  // up to so much higher or lower
    float volume = 1;
    int channel = 0;
    bool waitForComplete = false;    // plays only if that channel is silent
    bool playOnEmptyChannel = true;  // rather on the first silent channel than on that one
};

class AudioManager : public SingletonIstanziabile<AudioManager> {
public:
    static constexpr char objectName[] = "AudioManager";
    static constexpr int numeroCanali = 16;

    bool limitaSuoniContemporanei = true;
    int maxSuoniContemporanei = 16;

    // The channel that plays; null when the sound was left out.
    static AudioSource* Play(const AudioClipWithVolume& clip, const SoundOptions& options = SoundOptions(),
                             const char* caller = std::source_location::current().function_name());
    static AudioSource* PlayWithRandomPitch(const AudioClipWithVolume& clip);  // between 0.9 and 1.1
    // One of them at random; nothing when there are none.
    static AudioSource* PlayAny(const std::vector<AudioClipWithVolume>& clips,
                                const SoundOptions& options = SoundOptions());
    // After so many seconds of game time, unless the owner is switched off before.
    static void PlayLater(Component& owner, float delay, AudioClipWithVolume clip,
                          const SoundOptions& options = SoundOptions());
    static bool IsChannelPlaying(int channel);

    void OnCreate() override;

private:
    AudioSource* PlayOnChannel(const AudioClipWithVolume& clip, const SoundOptions& options);
    std::vector<AudioSource*> canali_;
};

}  // namespace lumidor
