#include "platform/sound/mixer.h"

#include <SDL2/SDL_audio.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <future>

#include "platform/base/clock.h"
#include "platform/base/report.h"
#include "platform/sound/resampler.h"
#include "platform/sound/sounds.h"
#include "platform/sound/tone_stream.h"

namespace lumidor {
namespace {

constexpr int blockFrames = 256;  // volumes glide over one block, so that nothing clicks

struct Sounding {
    Mixer::Voice id = 0;  // 0: free, or fading out after it was stopped
    SoundClip clip;
    PlayOptions options;
    double position = 0;  // in frames of the clip
    bool alive = false, paused = false;
    float heard = 0;  // the volume that the last block ended with

    double Step() const { return double(clip.rate) * options.pitch / Mixer::rate; }

    // Moves on; adds its sound where `out` is given.
    void Run(float* out, int frames)
    {
        float wanted = id == 0 || paused ? 0 : options.volume;
        if (wanted == 0 && heard == 0 && (id == 0 || paused)) {
            alive = id != 0;
            return;
        }
        if (out && (wanted > 0 || heard > 0))
            Resampler::Add(clip, options.loop, position, Step(), heard, wanted, out, frames);
        heard = wanted;
        position += Step() * frames;
        auto size = double(clip.Frames());
        if (position < size) return;
        if (options.loop)
            position = std::fmod(position, size);
        else
            alive = false;
    }
};

struct OpenedDevice {
    SDL_AudioDeviceID id = 0;
    bool isDummy = false;  // discards the samples in real time
};

struct State {
    std::mutex lock;
    std::array<Sounding, 32> voices;
    Mixer::Voice lastId = 0;
    ToneStream tones;
    float master = 1, heardMaster = 1;
    bool allPaused = false;

    // The main thread's own
    std::future<OpenedDevice> opening;
    SDL_AudioDeviceID device = 0;
    bool deviceFailed = false;  // then nothing is played, and nobody asks again
    bool isDummy = false;
    double lastHeard = 0;  // when the device could be, or another one was looked for
    bool appPaused = false, isResting = false;
    std::vector<PlayedSound> played;

    Sounding* Find(Mixer::Voice voice)
    {
        if (voice)
            for (auto& each : voices)
                if (each.id == voice && each.alive) return &each;
        return nullptr;
    }
};

State& Own()
{
    static auto* state = new State;  // the device's thread may outlive static objects
    return *state;
}

// Changes one voice while the audio thread stays out; ended ones are left alone.
template<class F>
void With(Mixer::Voice voice, F&& change)
{
    auto& state = Own();
    std::lock_guard guard(state.lock);
    if (auto* sounding = state.Find(voice)) change(*sounding);
}

// Soft clipping.
float Soften(float sample)
{
    constexpr float knee = 0.75f;
    float size = std::abs(sample);
    if (size <= knee) return sample;
    return std::copysign(knee + (1 - knee) * std::tanh((size - knee) / (1 - knee)), sample);
}

void RunBlock(State& state, float* out, int frames)
{
    float wanted = state.allPaused ? 0 : state.master;
    if (out) std::fill_n(out, 2 * frames, 0.f);
    if (state.allPaused && state.heardMaster == 0) return;
    for (auto& voice : state.voices)
        if (voice.alive) voice.Run(out, frames);
    state.tones.Run(out, frames);

    float volume = state.heardMaster, change = (wanted - volume) / float(frames);
    state.heardMaster = wanted;
    if (!out) return;
    for (int i = 0; i < frames; ++i, volume += change) {
        out[2 * i] = Soften(out[2 * i] * volume);
        out[2 * i + 1] = Soften(out[2 * i + 1] * volume);
    }
}

void Run(float* out, std::int64_t frames)
{
    auto& state = Own();
    while (frames > 0) {
        std::lock_guard guard(state.lock);  // for one block at a time: the main thread never waits long
        int part = int(std::min<std::int64_t>(frames, blockFrames));
        RunBlock(state, out, part);
        if (out) out += 2 * part;
        frames -= part;
    }
}

OpenedDevice OpenDevice(bool isPaused)
{
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 4 * blockFrames;  // 21 ms: waking up for them costs more than mixing them
    wanted.callback = [](void*, Uint8* bytes, int size) {
        Mixer::Mix({reinterpret_cast<float*>(bytes), std::size_t(size) / sizeof(float)});
    };
    static bool told = false;
    for (const char* driver : {static_cast<const char*>(nullptr), "dummy"}) {
        if (SDL_AudioInit(driver) != 0) continue;
        bool hopeless = SDL_GetNumAudioDevices(0) == 0;  // trying all the same would fill the terminal
        if (auto device = hopeless ? 0 : SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0)) {
            if (driver && !std::exchange(told, true))
                WriteReport(ReportLevel::Info, "No sound device; playing silently until there is one");
            SDL_PauseAudioDevice(device, isPaused);
            return {device, driver != nullptr};
        }
        SDL_AudioQuit();
    }
    return {};
}

// Takes over a device that has opened; waits for one that is still opening if asked to.
void Settle(State& state, bool waits = true)
{
    using namespace std::chrono_literals;
    if (!state.opening.valid() || (!waits && state.opening.wait_for(0s) != std::future_status::ready)) return;
    auto opened = state.opening.get();
    state.device = opened.id;
    state.deviceFailed = !state.device;
    state.isDummy = opened.isDummy;
    if (!state.deviceFailed) return;
    std::lock_guard guard(state.lock);
    state.voices = {};  // nothing would ever end them
}

void CloseDevice(State& state)
{
    Settle(state);
    if (!state.device) return;
    SDL_CloseAudioDevice(std::exchange(state.device, 0));
    SDL_AudioQuit();
}

// Whether something moves the voices: the clock that is set by hand, or else a device, but never both.
bool IsDriven(State& state)
{
    if (Clock::IsSetByHand()) {
        CloseDevice(state);
        return true;
    }
    Settle(state, false);
    // In the background: a sound server may take longer than a frame.
    if (!state.device && !state.deviceFailed && !state.opening.valid())
        state.opening = std::async(std::launch::async, OpenDevice, state.appPaused);
    return !state.deviceFailed;
}

float Sane(float value, float least, float most)
{
    return value >= least ? std::min(value, most) : least;  // also for what is no number
}
float Pitch(float pitch)
{
    return Sane(pitch, 0.01f, 8);
}
float Volume(float volume)
{
    return Sane(volume, 0, 4);
}

}  // namespace

Mixer::Voice Mixer::Play(std::string_view name, const PlayOptions& options)
{
    auto& state = Own();
    PlayOptions sane{Volume(options.volume), Pitch(options.pitch), options.loop};
    if (state.played.size() >= 1000) state.played.erase(state.played.begin(), state.played.begin() + 500);
    state.played.push_back({std::string(name), sane.volume, sane.pitch, Clock::Real()});

    const SoundClip& clip = Sounds::Find(name);
    if (clip.samples.empty() || !IsDriven(state)) return 0;
    std::lock_guard guard(state.lock);
    auto free = std::find_if(state.voices.begin(), state.voices.end(), [](auto& v) { return !v.alive; });
    if (free == state.voices.end()) return 0;
    *free = {++state.lastId, clip, sane, 0, true, false, sane.volume};
    return free->id;
}

void Mixer::Stop(Voice voice)
{
    With(voice, [](Sounding& v) { v.id = 0; });
}

void Mixer::SetPaused(Voice voice, bool paused)
{
    With(voice, [&](Sounding& v) { v.paused = paused; });
}

void Mixer::SetVolume(Voice voice, float volume)
{
    With(voice, [&](Sounding& v) { v.options.volume = Volume(volume); });
}

void Mixer::SetPitch(Voice voice, float pitch)
{
    With(voice, [&](Sounding& v) { v.options.pitch = Pitch(pitch); });
}

void Mixer::SetLoop(Voice voice, bool loop)
{
    With(voice, [&](Sounding& v) { v.options.loop = loop; });
}

void Mixer::SetPosition(Voice voice, double seconds)
{
    With(voice,
         [&](Sounding& v) { v.position = std::clamp(seconds * v.clip.rate, 0.0, double(v.clip.Frames())); });
}

bool Mixer::IsPlaying(Voice voice)
{
    bool plays = false;
    With(voice, [&](Sounding& v) { plays = !v.paused; });
    return plays;
}

double Mixer::Position(Voice voice)
{
    double seconds = 0;
    With(voice, [&](Sounding& v) { seconds = v.position / v.clip.rate; });
    return seconds;
}

void Mixer::SetMasterVolume(float volume)
{
    std::lock_guard guard(Own().lock);
    Own().master = Volume(volume);
}

float Mixer::MasterVolume()
{
    return Own().master;
}

void Mixer::SetAllPaused(bool paused)
{
    std::lock_guard guard(Own().lock);
    Own().allPaused = paused;
}

bool Mixer::IsAllPaused()
{
    return Own().allPaused;
}

void Mixer::SetAppPaused(bool paused)
{
    auto& state = Own();
    state.appPaused = paused;
    Settle(state);
    if (state.device) SDL_PauseAudioDevice(state.device, paused);
}

void Mixer::SearchDevice()
{
    constexpr double secondsToSearch = 7;  // a server that starts anew is back by then
    auto& state = Own();
    Settle(state, false);
    double now = Clock::Real();
    bool isUnheard = state.device && !state.appPaused &&
                     (state.isDummy || SDL_GetAudioDeviceStatus(state.device) == SDL_AUDIO_STOPPED);
    if (!isUnheard) state.lastHeard = now;
    if (now - state.lastHeard < secondsToSearch) return;
    state.lastHeard = now;
    state.opening = std::async(std::launch::async, [old = std::exchange(state.device, 0)] {
        SDL_CloseAudioDevice(old);
        SDL_AudioQuit();
        return OpenDevice(false);
    });
}

void Mixer::Rest()
{
    auto& state = Own();
    {
        std::lock_guard guard(state.lock);
        if (!state.tones.IsEmpty() || std::ranges::any_of(state.voices, &Sounding::alive)) return;
    }
    Settle(state, false);
    if (!state.device) return;
    CloseDevice(state);
    state.isResting = true;
}

void Mixer::Wake()
{
    if (std::exchange(Own().isResting, false)) IsDriven(Own());
}

void Mixer::Close()
{
    auto& state = Own();
    CloseDevice(state);
    std::lock_guard guard(state.lock);
    state.voices = {};
    state.master = state.heardMaster = 1;
    state.allPaused = state.appPaused = state.isResting = false;
}

void Mixer::Add(ToneSource& source)
{
    IsDriven(Own());
    std::lock_guard guard(Own().lock);
    Own().tones.Add(source);
}

void Mixer::Remove(ToneSource& source)
{
    std::lock_guard guard(Own().lock);
    Own().tones.Remove(source);
}

std::unique_lock<std::mutex> Mixer::Hold()
{
    return std::unique_lock(Own().lock);
}

void Mixer::Step(double seconds)
{
    static double due = 0;
    due += seconds * rate;
    auto frames = std::int64_t(due + 1e-6);
    due -= double(frames);
    Run(nullptr, frames);
}

void Mixer::Mix(std::span<float> stereo)
{
    Run(stereo.data(), std::int64_t(stereo.size() / 2));
}

const std::vector<PlayedSound>& Mixer::Played()
{
    return Own().played;
}

std::vector<std::string> Mixer::TakePlayed()
{
    std::vector<std::string> lines;
    for (auto& sound : std::exchange(Own().played, {})) {
        char line[200];
        std::snprintf(line, sizeof line, "%.2f %s volume %.3g pitch %.4g", sound.time, sound.clip.c_str(),
                      double(sound.volume), double(sound.pitch));
        lines.push_back(line);
    }
    return lines;
}

}  // namespace lumidor
