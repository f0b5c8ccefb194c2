#include "ui/sound_ascender.h"

#include <cmath>
#include <span>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"

namespace lumidor {
namespace {

// The notes of an octave as frequency ratios to its C. Half of one is the same note an octave lower.
constexpr float C = 1, Cs = 1.059463f, D = 1.1224555f, Ds = 1.189207f, E = 1.2599063f, F = 1.3348204f,
                Fs = 1.414214f, G = 1.4982765f, Gs = 1.587401f, A = 1.6817486f, As = 1.781797f,
                B = 1.8876879f;
constexpr float semitone = Cs;

constexpr float diatonicPitches[] = {C, D, E, F, G, A, B};
constexpr float chordalPitches[] = {C, E, G};

// Groups of four notes, each starting one step higher in its row than the one before: the notes at 0, 1, 2
// and `last` from there.
struct FourNoteGroups {
    std::span<const float> row;
    int last = 3;
    int Count() const { return int(row.size()) - last; }
};
constexpr float pentatonic[] = {B / 2, D, E, G, A, B, D * 2, E * 2};
constexpr float pentatonic2[] = {B / 2, D, E, G, B, D * 2, E * 2};
constexpr float pentatonic3[] = {C, D, E, G, A, C * 2, D * 2, E * 2};
constexpr float pentatonic4[] = {D, E, G, A, C * 2, D * 2, E * 2, G * 2};
constexpr float nonPentatonic[] = {C, D, E, F, G, A, B, C * 2, D * 2, E * 2, F * 2};
constexpr FourNoteGroups variations[] = {
    {pentatonic}, {pentatonic2}, {pentatonic3}, {pentatonic4}, {nonPentatonic, 4}};

// Each chord is broken into eight notes, which are played twice.
constexpr float tollerPreludeInC[][5] = {
    {C, E, G, C * 2, E * 2},      {C, D, A, D * 2, F * 2},  {B / 2, D, G, D * 2, F * 2},
    {C, E, G, C * 2, E * 2},      {C, E, A, E * 2, A * 2},  {C, D, Fs, A, D * 2},
    {B / 2, D, G, D * 2, G * 2},  {B / 2, C, E, G, C * 2},  {A / 2, C, E, G, C * 2},
    {D / 2, A / 2, D, Fs, C * 2}, {G / 2, B / 2, D, G, B},  {G / 2, As / 2, E, G, Cs * 2},
    {F / 2, A / 2, D, A, D * 2},  {F / 2, Gs / 2, D, F, B}, {E / 2, G / 2, C, G, C * 2},
};
constexpr int preludePattern[] = {0, 1, 2, 3, 4, 2, 3, 4};

// The note n of a scale that goes on in higher octaves.
float Climb(std::span<const float> scale, int n)
{
    int length = int(scale.size());
    return std::ldexp(scale[std::size_t(n % length)], n / length);
}

}  // namespace

SoundAscender::SoundAscender(int thresholdMs, bool chordalAscension,
                             bool resetAscensionWhenPitchMultiplierChanges, int maxOctaves)
    : thresholdMs_(thresholdMs),
      chordalAscension_(chordalAscension),
      resetAscensionWhenPitchMultiplierChanges_(resetAscensionWhenPitchMultiplierChanges),
      maxOctaves_(maxOctaves)
{}

int SoundAscender::Play(const std::function<void(float pitch, float volume)>& playFn,
                        const NoteOptions& options)
{
    int note = options.note;
    if (options.autoAscend) {
        bool changed =
            std::exchange(lastPitchMultiplier_, options.pitchMultiplier) != options.pitchMultiplier;
        if (changed && resetAscensionWhenPitchMultiplierChanges_) timeSinceLast_.reset();
        bool goesOn = timeSinceLast_ && (thresholdMs_ < 0 || timeSinceLast_->Ms() < thresholdMs_);
        if (goesOn) note = lastNote_ + 1;
    }
    playFn(GetPitch(note, chordalAscension_, maxOctaves_) * options.pitchMultiplier, options.volume);
    timeSinceLast_.emplace();
    return lastNote_ = note;
}

int SoundAscender::Play(const AudioClipWithVolume& clip, const NoteOptions& options)
{
    auto play = [&](float pitch, float volume) {
        AudioManager::Play(clip, {.pitch = pitch, .volume = volume});
    };
    return Play(play, options);
}

int SoundAscender::Play(AudioSource& source, const NoteOptions& options)
{
    auto play = [&](float pitch, float volume) {
        source.SetPitch(pitch);
        source.SetVolume(volume);
        source.Play();
    };
    return Play(play, options);
}

float SoundAscender::GetPitch(int n, bool chordalAscension, int maxOctaves)
{
    if (!Enforce::GreaterThanOrEqual(n, 0)) return 1;
    auto scale = chordalAscension ? std::span<const float>(chordalPitches) : diatonicPitches;
    if (maxOctaves > 0) n %= int(scale.size()) * maxOctaves;
    constexpr float tooHigh = 2048;
    if (n < (chordalAscension ? 34 : 81)) return Climb(scale, n);
    Log::Warning(Format("GetPitch - n was way too high ..... just returning result: {0}", tooHigh));
    return tooHigh;
}

float SoundAscender::GetChromaticPitch(int n)
{
    return std::pow(semitone, float(n));
}

float SoundAscender::GetPitchWithReversal(int n)
{
    if (!Enforce::GreaterThan(n, -1)) return 1;
    constexpr int top = 21;
    n %= 2 * top;
    return Climb(diatonicPitches, n <= top ? n : 2 * top - n);
}

float SoundAscender::GetTollerPitch(int n)
{
    constexpr int inBar = int(std::size(preludePattern)), bars = int(std::size(tollerPreludeInC));
    return tollerPreludeInC[n / (2 * inBar) % bars][preludePattern[n % inBar]];
}

float SoundAscender::GetPentatonicPitch(int n, int variation)
{
    bool known = Enforce::InRange(variation, 0, int(std::size(variations)));
    auto& groups = variations[known ? variation : 0];
    int group = n / 4, step = n % 4 == 3 ? groups.last : n % 4;
    return std::ldexp(groups.row[std::size_t(group % groups.Count() + step)], group / groups.Count());
}

void SoundAscender::PlayUsingShepardScale(const AudioClipWithVolume& audioClip, int n,
                                          const ShepardOptions& options)
{
    int notes = options.chromatic ? 12 : int(std::size(diatonicPitches));
    n %= notes;
    float pitch = options.basePitch * (options.chromatic ? GetChromaticPitch(n) : GetPitch(n));
    float climbed = float(n) / float(notes - 1);
    auto volume = [&](float share) { return Lerp(options.baseVol, 1, std::pow(share, options.pow)); };

    float main = volume(1 - climbed), below = volume(climbed);
    bool isHigh = options.audioClipDownOctave && options.audioClipUpOctave && pitch > 1.4f;
    if (options.audioClipDownOctave && !isHigh)
        AudioManager::Play(options.audioClipDownOctave, {.pitch = pitch, .volume = below});
    else
        AudioManager::Play(audioClip, {.pitch = pitch / 2, .volume = below});
    if (isHigh) AudioManager::Play(options.audioClipUpOctave, {.pitch = pitch / 2, .volume = main / 3});
    AudioManager::Play(audioClip, {.pitch = pitch, .volume = isHigh ? main * 2 / 3 : main});
}

}  // namespace lumidor
