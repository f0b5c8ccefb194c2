/*
 * Turns note numbers into pitch factors, so that repeated sounds climb a scale. Play picks the
 * number, either the caller's or one above the last, and hands the pitch from GetPitch to a clip,
 * an audio source or a function. The other pitch functions are static tables and formulas that
 * share no state with it. PlayUsingShepardScale mixes each note with its lower octave, so that the
 * climb seems to have no end.
 */
#include "ui/sound_ascender.h"

#include <cmath>
#include <span>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "ui/notes.h"

namespace lumidor {
namespace {

using namespace Notes;

constexpr float semitone = cs4;

constexpr float diatonicPitches[] = {c4, d4, e4, f4, g4, a4, b4};
constexpr float chordalPitches[] = {c4, e4, g4};

// Groups of four notes, each starting one step higher in its row than the one before: the notes at 0, 1, 2
// and `last` from there.
struct FourNoteGroups {
    std::span<const float> row;
    int last = 3;
    // The number of starts whose `last` note is still in the row: eight notes with `last` 3 give
    // 5, as the start at 4 ends at index 7.
    int Count() const { return int(row.size()) - last; }
};
constexpr float pentatonic[] = {b3, d4, e4, g4, a4, b4, d5, e5};
constexpr float pentatonic2[] = {b3, d4, e4, g4, b4, d5, e5};
constexpr float pentatonic3[] = {c4, d4, e4, g4, a4, c5, d5, e5};
constexpr float pentatonic4[] = {d4, e4, g4, a4, c5, d5, e5, g5};
constexpr float nonPentatonic[] = {c4, d4, e4, f4, g4, a4, b4, c5, d5, e5, f5};
constexpr FourNoteGroups variations[] = {
    {pentatonic}, {pentatonic2}, {pentatonic3}, {pentatonic4}, {nonPentatonic, 4}};

// Each chord is broken into eight notes, which are played twice.
constexpr float tollerPreludeInC[][5] = {
    {c4, e4, g4, c5, e5}, {c4, d4, a4, d5, f5},  {b3, d4, g4, d5, f5}, {c4, e4, g4, c5, e5},
    {c4, e4, a4, e5, a5}, {c4, d4, fs4, a4, d5}, {b3, d4, g4, d5, g5}, {b3, c4, e4, g4, c5},
    {a3, c4, e4, g4, c5}, {d3, a3, d4, fs4, c5}, {g3, b3, d4, g4, b4}, {g3, as3, e4, g4, cs5},
    {f3, a3, d4, a4, d5}, {f3, gs3, d4, f4, b4}, {e3, g3, c4, g4, c5},
};
constexpr int preludePattern[] = {0, 1, 2, 3, 4, 2, 3, 4};

// The note n of a scale that goes on in higher octaves.
float Climb(std::span<const float> scale, int n)
{
    // In a scale of 7, note 9 is the one at index 2, doubled once. n must not be negative, as it
    // would index before the scale.
    int length = int(scale.size());
    return std::ldexp(scale[n % length], n / length);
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
        // The multiplier is stored at each ascending call, even when a change of it does not start
        // the climb again.
        bool changed =
            std::exchange(lastPitchMultiplier_, options.pitchMultiplier) != options.pitchMultiplier;
        if (changed && resetAscensionWhenPitchMultiplierChanges_) timeSinceLast_.reset();
        // A negative threshold never runs out. Otherwise a pause of thresholdMs_ or more goes back
        // to options.note.
        bool goesOn = timeSinceLast_ && (thresholdMs_ < 0 || timeSinceLast_->Ms() < thresholdMs_);
        if (goesOn) note = lastNote_ + 1;
    }
    playFn(GetPitch(note, chordalAscension_, maxOctaves_) * options.pitchMultiplier, options.volume);
    timeSinceLast_.emplace();
    // Notes played without autoAscend are remembered as well, so an ascending call soon after goes
    // on from them. The number itself is not wrapped; GetPitch does that for maxOctaves.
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
    // Two octaves of the seven-note scale wrap at 14, so note 14 sounds like note 0. With
    // maxOctaves 0 or less the climb goes on up to the limit below.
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
    // Up to note 21, three octaves above the start, and down again in a cycle of 42. Note 22
    // sounds like 20 and 41 like 1, so neither end is played twice in a row.
    constexpr int top = 21;
    n %= 2 * top;
    return Climb(diatonicPitches, n <= top ? n : 2 * top - n);
}

float SoundAscender::GetTollerPitch(int n)
{
    constexpr int inBar = int(std::size(preludePattern)), bars = int(std::size(tollerPreludeInC));
    // A chord lasts 16 notes, twice through the pattern, so note 16 begins the second one. After
    // 15 chords, at note 240, the piece starts over.
    return tollerPreludeInC[n / (2 * inBar) % bars][preludePattern[n % inBar]];
}

float SoundAscender::GetPentatonicPitch(int n, int variation)
{
    bool known = Enforce::InRange(variation, 0, int(std::size(variations)));
    auto& groups = variations[known ? variation : 0];
    // In the first variation note 7 is the last of group 1, at index 1 + 3. Group 5 has no start
    // left in that row and repeats group 0 an octave higher, from note 20 on.
    int group = n / 4, step = n % 4 == 3 ? groups.last : n % 4;
    return std::ldexp(groups.row[group % groups.Count() + step], group / groups.Count());
}

void SoundAscender::PlayUsingShepardScale(const AudioClipWithVolume& audioClip, int n,
                                          const ShepardOptions& options)
{
    int notes = options.chromatic ? 12 : int(std::size(diatonicPitches));
    n %= notes;
    float pitch = options.basePitch * (options.chromatic ? GetChromaticPitch(n) : GetPitch(n));
    // From 0 on the lowest note to 1 on the highest, which is why it is divided by one less than
    // the number of notes.
    float climbed = float(n) / float(notes - 1);
    auto volume = [&](float share) { return Lerp(options.baseVol, 1, std::pow(share, options.pow)); };

    // The two voices trade places: the note itself is at full volume at the bottom, its lower
    // octave at the top. That hides the jump back when n wraps.
    float main = volume(1 - climbed), below = volume(climbed);
    // High notes share the main voice with the clip recorded an octave up, played at half the
    // pitch: one third there, two thirds on the normal clip.
    bool isHigh = options.audioClipDownOctave && options.audioClipUpOctave && pitch > 1.4f;
    // The lower clip needs no halved pitch to sound an octave down. Without it, and for high
    // notes, the normal clip is slowed to half.
    if (options.audioClipDownOctave && !isHigh)
        AudioManager::Play(options.audioClipDownOctave, {.pitch = pitch, .volume = below});
    else
        AudioManager::Play(audioClip, {.pitch = pitch / 2, .volume = below});
    if (isHigh) AudioManager::Play(options.audioClipUpOctave, {.pitch = pitch / 2, .volume = main / 3});
    AudioManager::Play(audioClip, {.pitch = pitch, .volume = isHigh ? main * 2 / 3 : main});
}

}  // namespace lumidor
