/*
 * Mixes up to 32 clips and the tones into stereo, block by block. With a device, its thread calls
 * Mix; with a clock set by hand or no device, Step moves everything on without making sound. The
 * main thread changes voices by id under the same lock that each block takes. Ids of ended voices
 * are no longer found, so late calls do nothing.
 */
#include "platform/sound/mixer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>

#include "platform/base/clock.h"
#include "platform/sound/audio_device.h"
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

    // Clip frames per output frame: a clip at half the mixer's rate moves 0.5 at pitch 1, and 1 at
    // pitch 2.
    double Step() const { return double(clip.rate) * options.pitch / Mixer::rate; }

    // Moves on; adds its sound where `out` is given.
    void Run(float* out, int frames)
    {
        // A stopped voice isn't cut off. With heard at 0.8 the next block glides from 0.8 to 0,
        // and the block after that frees the place. A paused voice fades likewise, then keeps its
        // place and position. One that merely has volume 0 moves on.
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
        // Keeps the overshoot, so the loop stays in time: position 1010 in a clip of 1000 frames
        // becomes 10. Play refuses empty clips, so size isn't 0 here.
        if (options.loop)
            position = std::fmod(position, size);
        else
            alive = false;
    }
};

// The lock guards what the audio thread uses too: voices, tones, volumes and the common pause.
struct State {
    std::mutex lock;
    std::array<Sounding, 32> voices;
    Mixer::Voice lastId = 0;
    ToneStream tones;
    float master = 1, heardMaster = 1;
    bool allPaused = false;

    // The main thread's own
    AudioDevice device{[](void*, Uint8* bytes, int size) {
        // The size is in bytes: 1024 stereo frames come as 8192 bytes, which are 2048 floats.
        Mixer::Mix({reinterpret_cast<float*>(bytes), std::size_t(size) / sizeof(float)});
    }};
    bool isResting = false;
    std::vector<PlayedSound> played;

    Sounding* Find(Mixer::Voice voice)
    {
        // A stopped voice that still fades has id 0, so its old id is dead at once although its
        // place is still taken.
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
    // The mutex isn't recursive, so `change` must not call a Mixer function that locks.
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
    // Joins the straight part with the same slope and stays within 1: a sample of 1 gives 0.75 +
    // 0.25 * tanh(1), about 0.94.
    return std::copysign(knee + (1 - knee) * std::tanh((size - knee) / (1 - knee)), sample);
}

void RunBlock(State& state, float* out, int frames)
{
    float wanted = state.allPaused ? 0 : state.master;
    if (out) std::fill_n(out, 2 * frames, 0.f);
    // The first paused block still runs, to fade out. From then on voices and tones stand still,
    // and the output is the silence filled in above.
    if (state.allPaused && state.heardMaster == 0) return;
    for (auto& voice : state.voices)
        if (voice.alive) voice.Run(out, frames);
    state.tones.Run(out, frames);

    float volume = state.heardMaster, change = (wanted - volume) / float(frames);
    // Set to the exact target, not to the sum of the small steps, so the test for 0 above holds
    // after a fade.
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
        // 600 frames run as 256, 256 and 88.
        int part = int(std::min<std::int64_t>(frames, blockFrames));
        RunBlock(state, out, part);
        if (out) out += 2 * part;
        frames -= part;
    }
}

// Makes sure that something moves the voices on: the clock that is set by hand, or else a device, never both.
void OpenDevice(State& state)
{
    if (Clock::IsSetByHand())
        state.device.Close();
    else
        state.device.Open();
}

float Sane(float value, float least, float most)
{
    return value >= least ? std::min(value, most) : least;  // also for what is no number
}
float Pitch(float pitch)
{
    // The least pitch is above 0, so a playing voice moves forward and a clip that doesn't loop
    // comes to its end.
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
    // Bounds the list: at 1000 entries the oldest 500 go. Requests are noted before the clip is
    // looked up, so those that stay silent are listed too.
    if (state.played.size() >= 1000) state.played.erase(state.played.begin(), state.played.begin() + 500);
    state.played.push_back({std::string(name), sane.volume, sane.pitch, Clock::Real()});

    const SoundClip& clip = Sounds::Find(name);
    if (clip.samples.empty()) return 0;
    // Comes before the lock, since it may close the device: closing waits for the audio thread,
    // which may itself be waiting for the lock.
    OpenDevice(state);
    std::lock_guard guard(state.lock);
    auto free = std::find_if(state.voices.begin(), state.voices.end(), [](auto& v) { return !v.alive; });
    // With all places taken the new sound is dropped and no older one is cut off. Otherwise heard
    // starts at the full volume, so the beginning of the clip isn't faded in.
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
    // Looks only at the voice's own pause, not at the common one.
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
    Own().device.SetPaused(paused);
}

void Mixer::Rest()
{
    auto& state = Own();
    if (!state.device.IsWanted() || state.device.IsOpening()) return;
    if (!state.device.IsPaused()) {
        std::lock_guard guard(state.lock);
        // A paused voice is alive too and keeps the device open. When the device itself is paused
        // this test is skipped, and voices stay where they are. The lock ends with this scope,
        // before the device is closed.
        if (!state.tones.IsEmpty() || std::ranges::any_of(state.voices, &Sounding::alive)) return;
    }
    state.device.Close();
    state.isResting = true;
}

void Mixer::Wake()
{
    auto& state = Own();
    // The order matters: while the device is paused isResting is left set, so a later call still
    // reopens it.
    if (!state.device.IsPaused() && std::exchange(state.isResting, false)) OpenDevice(state);
}

void Mixer::Close()
{
    auto& state = Own();
    state.device.Close();
    state.device.SetPaused(false);
    state.isResting = false;
    // lastId isn't reset, so an id from before can't match a later voice. The tones stay as well.
    std::lock_guard guard(state.lock);
    state.voices = {};
    state.master = state.heardMaster = 1;
    state.allPaused = false;
}

void Mixer::Add(ToneSource& source)
{
    OpenDevice(Own());
    std::lock_guard guard(Own().lock);
    Own().tones.Add(source);
}

void Mixer::Remove(ToneSource& source)
{
    // No block is being mixed while the source is taken out.
    std::lock_guard guard(Own().lock);
    Own().tones.Remove(source);
}

std::unique_lock<std::mutex> Mixer::Hold()
{
    // While the caller holds this, its thread must not call a Mixer function that locks, or it
    // would block itself.
    return std::unique_lock(Own().lock);
}

void Mixer::Step(double seconds)
{
    auto& device = Own().device;
    if (!Clock::IsSetByHand()) {
        device.Watch();
        // An open device moves the voices on itself; doing it here as well would run them at
        // double speed.
        if (!device.IsMissing()) return;
    }
    static double due = 0;
    due += seconds * rate;
    // Only whole frames run, and the rest is carried over: of 1.6 due, 1 runs and 0.6 stays. The
    // small addition lets a sum just below a whole number count as that number.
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
    // Empties the list, so the next call returns only later sounds.
    for (auto& sound : std::exchange(Own().played, {})) {
        char line[200];
        // A line reads "1.50 beep volume 1 pitch 1.5". Longer ones are cut at 199 characters.
        std::snprintf(line, sizeof line, "%.2f %s volume %.3g pitch %.4g", sound.time, sound.clip.c_str(),
                      double(sound.volume), double(sound.pitch));
        lines.push_back(line);
    }
    return lines;
}

}  // namespace lumidor
