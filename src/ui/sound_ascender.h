// Notes that rise with each quick success: one clip at ever higher pitches of a scale.
//
//     SoundAscender merges;
//     merges.Play("pop", {.autoAscend = true});   // C, then D if the next comes within 1.5 s, then E...
//
// Pitches are factors on the clip's own, which should be the note C.
#pragma once
#include <functional>
#include <optional>

#include "foundation/time/timers.h"
#include "framework/audio_manager.h"

namespace lumidor {

class SoundAscender {
public:
    // `maxOctaves` above 0 starts from below again after so many.
    explicit SoundAscender(int thresholdMs = 1500, bool chordalAscension = false,
                           bool resetAscensionWhenPitchMultiplierChanges = false, int maxOctaves = -1);

    struct NoteOptions {
        int note = 0;
        float pitchMultiplier = 1;
        bool autoAscend = false;  // one note above the last, if that was less than the threshold ago
        float volume = 1;
    };
    // All answer the number of the note that was played.
    int Play(const std::function<void(float pitch, float volume)>& playFn, const NoteOptions& options);
    int Play(const AudioClipWithVolume& clip, const NoteOptions& options);
    int Play(AudioSource& source, const NoteOptions& options);

    // --- the scales, by the number of the note from 0 up -----------------------------------------------
    static float GetPitch(int n, bool chordalAscension = false, int maxOctaves = -1);
    static float GetChromaticPitch(int n);
    static float GetPitchWithReversal(int n);               // three octaves up and down again, for ever
    static float GetTollerPitch(int n);                     // a melody of broken chords, 240 notes long
    static float GetPentatonicPitch(int n, int variation);  // 0 to 4

    // Seems to rise without end: fades over to the same clip an octave lower on the way up.
    struct ShepardOptions {
        bool chromatic = true;
        AudioClipWithVolume audioClipDownOctave;  // instead of the clip at half its pitch
        AudioClipWithVolume audioClipUpOctave;    // mixed into the high notes; only with the one above
        float basePitch = 1, baseVol = 0.03f, pow = 1.25f;
    };
    static void PlayUsingShepardScale(const AudioClipWithVolume& audioClip, int n,
                                      const ShepardOptions& options);

private:
    int thresholdMs_;
    bool chordalAscension_, resetAscensionWhenPitchMultiplierChanges_;
    int maxOctaves_;

    std::optional<Timer> timeSinceLast_;
    int lastNote_ = 0;
    float lastPitchMultiplier_ = -1;
};

}  // namespace lumidor
