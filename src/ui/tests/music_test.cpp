/*
 * Plays music, scales and tones in a running app and checks what the audio source or the mixer
 * ends up with. The fixture registers made-up clips and empties the mixer's list of played sounds,
 * so a test can read back what it played itself. Simulated time moves through RunFor, and tone
 * samples are drawn through Hear, so each expectation belongs to the moment that the calls before
 * it have reached. The scale tests turn pitches back into semitones, which makes wrong notes easy
 * to read.
 */
#include <span>

#include "platform/scene/time.h"
#include "platform/sound/sounds.h"
#include "ui/music_manager.h"
#include "ui/notes.h"
#include "ui/sound_ascender.h"
#include "ui/tests/ui_test.h"
#include "ui/tone_generators.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::FloatNear;
using testing::HasSubstr;

struct Music : UiTest {
    Music()
    {
        for (auto* track : {"menu", "game"}) Sounds::Provide(track, 60);
        Sounds::Provide("note", 0.1);
        // Mixer::Played() is compared as a whole later, so nothing from before the test may remain
        // in it.
        Mixer::TakePlayed();
    }
    ~Music() override { Sounds::ForgetProvided(); }

    // Must stay above source, whose initializer already uses it.
    MusicManager& music = MusicManager::Instance();
    AudioSource& source = *music.object.Get<AudioSource>();
};

TEST_F(Music, FadesInAndOutWhileTheGameStandsStill)
{
    // Scaled time stands still from here on, so a fade that counted it would never get anywhere.
    Time::SetScale(0);
    int done = 0;
    music.Play("menu", 1, [&] { ++done; });
    app->RunFor(0.5);
    // Half of a one-second fade towards 1; the tolerance leaves room for whole frames.
    EXPECT_NEAR(source.Volume(), 0.5, 0.05);
    app->RunFor(0.6);
    EXPECT_EQ(source.Volume(), 1);
    EXPECT_EQ(done, 1);

    music.Pausa(0.5f);
    app->RunFor(0.6);
    EXPECT_TRUE(music.isPaused && !source.IsPlaying());
    // A new maximum must not make paused music audible. The volume stays 0 now, and 0.3 is reached
    // only by the fade that resumes the music.
    music.ImpostaVolumeMassimo(0.3f, 1);
    EXPECT_EQ(source.Volume(), 0);
    music.TogglePausa(1);
    app->RunFor(1.1);
    EXPECT_FLOAT_EQ(source.Volume(), 0.3f);

    // Half a second out, then half a second in: after 0.4 s the old clip is still set, after 1.2 s
    // the new one is back at the maximum of 0.3.
    music.CambiaTraccia("game", 0.5f, 0.5f);
    app->RunFor(0.4);
    EXPECT_EQ(source.clip, "menu");
    app->RunFor(0.8);
    EXPECT_EQ(source.clip, "game");
    EXPECT_FLOAT_EQ(source.Volume(), 0.3f);
}

TEST_F(Music, LastCallWins)
{
    music.Play("menu", 2);
    app->RunFor(0.5);
    music.Stop(1);
    app->RunFor(0.5);
    music.Play("game", 1);  // the old fade must not silence it
    app->RunFor(2);
    EXPECT_TRUE(source.IsPlaying() && source.Volume() == 1);
    music.Stop(0.5f);
    app->RunFor(3);
    EXPECT_FALSE(source.IsPlaying() || music.isPlaying);

    ReportLines lines;
    int done = 0;
    // A track that can't be found is reported, yet the callback still runs, so a caller who waits
    // for it goes on.
    music.Play("missing", 1, [&] { ++done; });
    EXPECT_THAT(lines, ElementsAre(HasSubstr("Traccia non trovata: missing")));
    EXPECT_EQ(done, 1);
}

TEST_F(Music, QuickSuccessesClimbTheScale)
{
    SoundAscender ascender;
    std::vector<int> notes;
    // Each pause follows its note: the 2.0 after the third one is what sends the fourth back to 0.
    for (double pause : {0.2, 0.2, 2.0, 0.2}) {
        notes.push_back(ascender.Play("note", {.autoAscend = true}));
        app->RunFor(pause);
    }
    EXPECT_THAT(notes, ElementsAre(0, 1, 2, 0));
    std::vector<float> pitches;
    for (auto& sound : Mixer::Played()) pitches.push_back(sound.pitch);
    // These are 0, 2, 4 and again 0 semitones, as 2^(2/12) is about 1.1225 and 2^(4/12) about
    // 1.2599.
    EXPECT_THAT(pitches, ElementsAre(1, 1.1224555f, 1.2599063f, 1));
}

TEST_F(Music, ScalesAreInTune)
{
    // Semitones above C4.
    struct Case {
        float pitch;
        int semitones;
    };
    int number = 0;
    // 12 * log2(pitch) gives semitones, so a pitch of 2 is 12. Step 11 of the scale is 7 + 4: an
    // octave and a fifth, 12 + 7 = 19. With reversal the climb turns at 21, so 22 sounds like 20,
    // which is 24 + 11 = 35, and 42 is back at 0.
    for (auto [pitch, semitones] : {
             Case{SoundAscender::GetPitch(11), 19},
             Case{SoundAscender::GetPitch(4, true), 16},
             Case{SoundAscender::GetPitch(9, false, 1), 4},
             Case{SoundAscender::GetChromaticPitch(12), 12},
             Case{SoundAscender::GetPitchWithReversal(21), 36},
             Case{SoundAscender::GetPitchWithReversal(22), 35},
             Case{SoundAscender::GetPitchWithReversal(42), 0},
             Case{SoundAscender::GetPentatonicPitch(3, 9), 7},
             Case{SoundAscender::GetPentatonicPitch(20, 0), 11},
             Case{SoundAscender::GetPentatonicPitch(27, 4), 17},
             Case{SoundAscender::GetPentatonicPitch(15, 1), 16},
             Case{SoundAscender::GetTollerPitch(16), 0},
             Case{SoundAscender::GetTollerPitch(239), 12},
             Case{SoundAscender::GetTollerPitch(240 + 3), 12},
             Case{Notes::c2, -24},
             Case{Notes::fs3, -6},
             Case{Notes::bb3, -2},
             Case{Notes::db5, 13},
             Case{Notes::gb5, 18},
             Case{Notes::b7, 47},
             Case{Notes::c8, 48},
         })
        EXPECT_NEAR(12 * std::log2(pitch), semitones, 0.002) << "case " << ++number;
}

// Counts how often the wave rises through 0, and tells how loud it is at most.
std::pair<int, float> Hear(double seconds)
{
    // Two floats for each moment, left and right in turn; the loop steps by 2 and so compares the
    // left channel with itself.
    std::vector<float> stereo(std::size_t(seconds * Mixer::rate) * 2);
    Mixer::Mix(stereo);
    int waves = 0;
    float peak = 0;
    for (std::size_t i = 2; i < stereo.size(); i += 2) {
        waves += stereo[i - 2] < 0 && stereo[i] >= 0;
        peak = std::max(peak, std::abs(stereo[i]));
    }
    return {waves, peak};
}

TEST_F(Music, TonesSoundUntilTheyAreStoppedAndAreUsedAgain)
{
    auto& tones = canvas->Add("Tones").With<AudioGenerators>();
    auto& tone = tones.GetOscillator(500, 0.2f, 1);
    // Thrown away, so that the start of the tone doesn't enter the measurement.
    Hear(0.1);
    auto [waves, peak] = Hear(1);
    EXPECT_NEAR(waves, 500, 25);
    EXPECT_NEAR(peak, 0.2, 0.04);

    tone.Stop();
    EXPECT_NE(&tones.GetOscillator(500, 0.2f, 1), &tone);  // it still fades out
    tones.SetEnabled(false);
    EXPECT_EQ(Hear(0.2).second, 0);
    tones.SetEnabled(true);
    // Time for the fade to end; only then is the stopped oscillator handed out again, here with
    // another frequency.
    Hear(0.2);
    EXPECT_EQ(&tones.GetOscillator(400, 0.2f, 1), &tone);

    auto& dual = tones.GetOscillatorWithLowerHarmonic(440, 0.1f, 1, 2, 7);
    EXPECT_EQ(dual.id, 7);
    EXPECT_FALSE(dual.IsStopped());
}

TEST_F(Music, ASecondChangeOfVolumeTakesOverFromTheFirst)
{
    music.Play("menu");
    music.ImpostaVolumeMassimo(0.2f, 1);
    // The first change is half way when the second begins. Both would be over after the next 1.1
    // s, so a surviving first one would show in the volume.
    app->RunFor(0.5);
    bool done = false;
    music.ImpostaVolumeMassimo(0.8f, 1, [&] { done = true; });
    app->RunFor(1.1);
    EXPECT_EQ(source.Volume(), 0.8f);
    EXPECT_TRUE(done);
}

TEST_F(Music, HighShepardNotesShareTheirVolumeWithTheOctaveAbove)
{
    SoundAscender::PlayUsingShepardScale("note", 7,
                                         {.audioClipDownOctave = "game", .audioClipUpOctave = "menu"});
    auto played = Mixer::Played();
    // Has to stop the test, because the lines below index into the list.
    ASSERT_EQ(played.size(), 3u);
    EXPECT_EQ(played[1].clip, "menu");
    EXPECT_FLOAT_EQ(played[1].pitch * 2, played[2].pitch);
    EXPECT_FLOAT_EQ(played[1].volume * 2, played[2].volume);
}

}  // namespace
}  // namespace lumidor
