// The audio mixer, at 48,000 frames a second.
//
// Games use `AudioManager` or put an `AudioSource` on an object; both end here. The audio device opens with
// the first sound, in the background; without one the app runs on silently. Under a clock that is set by hand
// there is no device and no second thread: `Step` moves the voices on, so that "is it playing" follows the
// driven time.
#pragma once
#include <cstdint>
#include <mutex>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace lumidor {

// Makes tones of its own while it is added to the mixer.
class ToneSource {
public:
    virtual ~ToneSource() = default;
    // Called on the audio thread for 12,000 frames a second, which the mixer brings to its own rate. `data`
    // is interleaved, `channels` samples a frame, and starts at 0. Must not allocate or wait.
    virtual void OnAudioFilterRead(std::span<float> data, int channels) = 0;
};

struct PlayOptions {
    float volume = 1;
    float pitch = 1;  // factor on the speed, from 0.01 to 8
    bool loop = false;
};

struct PlayedSound {
    std::string clip;
    float volume, pitch;
    double time;  // Clock::Real
};

class Mixer {
public:
    static constexpr int rate = 48000;

    // A sound that was started. Once it has ended, or was never heard, all below does nothing with it.
    using Voice = std::uint32_t;

    // At most 32 sounds are heard together; further ones are dropped.
    static Voice Play(std::string_view clip, const PlayOptions& options = {});
    static void Stop(Voice voice);
    static void SetPaused(Voice voice, bool paused);
    static void SetVolume(Voice voice, float volume);
    static void SetPitch(Voice voice, float pitch);
    static void SetLoop(Voice voice, bool loop);
    static void SetPosition(Voice voice, double seconds);
    static bool IsPlaying(Voice voice);   // false while it is paused by itself
    static double Position(Voice voice);  // seconds of the clip; 0 once it has ended

    static void SetMasterVolume(float volume);
    static float MasterVolume();
    // Holds everything; voices still count as playing.
    static void SetAllPaused(bool paused);
    static bool IsAllPaused();
    // Called by the app: no sound while it is paused, and an end to everything when it goes.
    static void SetAppPaused(bool paused);
    static void Close();
    // Nothing moves: closes the device, whose thread never sleeps, unless something sounds. In a paused app
    // nothing does.
    static void Rest();
    static void Wake();  // opens it again, so that the next sound need not wait for it

    static void Add(ToneSource& source);
    static void Remove(ToneSource& source);  // it is not called any more when this returns
    // Keeps the audio thread out while the main thread changes what a tone source reads. Hold it briefly.
    static std::unique_lock<std::mutex> Hold();

    // Called every frame: moves all voices on without making a sound, unless a device asks for it.
    static void Step(double seconds);
    // The next frames, two samples each: what the device asks for, and tests to hear.
    static void Mix(std::span<float> stereo);

    // What was played since the last call of TakePlayed, at most the last 1000.
    static const std::vector<PlayedSound>& Played();
    // The same as lines such as "12.35 tap volume 0.8 pitch 1.26"; forgets them.
    static std::vector<std::string> TakePlayed();
};

}  // namespace lumidor
