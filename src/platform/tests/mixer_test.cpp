/*
 * Checks the mixer by calculating with the samples it hands out. Hear fetches sound, Mixer::Step
 * lets time pass without looking at the output, and three helpers measure loudness, purity of a
 * pitch and the largest jump between samples. Mixer, clock and provided sounds are global, so
 * MixerTest prepares them before a test and clears them afterwards.
 */
#include "platform/sound/mixer.h"

#include <gtest/gtest.h>

#include <numeric>
#include <thread>

#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/base/report.h"
#include "platform/sound/audio_source.h"
#include "platform/sound/sounds.h"

namespace lumidor {
namespace {

struct MixerTest : testing::Test {
    MixerTest()
    {
        Clock::SetByHand();
        // The sound lasts 0.5 seconds, and the positions expected in the tests are worked out from
        // that.
        Sounds::Provide("beep", 0.5);  // 440 Hz
        // Throws away what is on the list of played sounds, so that a test finds only its own.
        Mixer::TakePlayed();
    }
    ~MixerTest() override
    {
        Mixer::Close();
        Sounds::ForgetProvided();
        Clock::FollowMachine();
    }
    static std::vector<float> Hear(double seconds)
    {
        // Samples are interleaved, two to a frame. The cast comes before the doubling, so a
        // fraction of a frame is dropped and the size stays even.
        std::vector<float> stereo(2 * std::size_t(seconds * Mixer::rate));
        Mixer::Mix(stereo);
        return stereo;
    }
};

// Root of the mean square: a sine with a peak of 0.5 gives 0.5 / sqrt(2), about 0.3535. The sum
// starts from 0.f because an integer 0 would cut off the fraction at every addition.
float Loudness(std::span<const float> sound)
{
    float squares = std::inner_product(sound.begin(), sound.end(), sound.begin(), 0.f);
    return std::sqrt(squares / float(sound.size()));
}

// How much of the sound is a sine of this pitch: 1 when it is nothing else.
double Share(const std::vector<float>& stereo, double hertz)
{
    // Compares one channel with a sine and a cosine, so the phase of the tone doesn't matter. i
    // counts samples and i / 2 frames, which is why the angle has pi and not 2 pi. For a pure sine
    // of peak A over N frames the squares add up to (A * N / 2)^2 and all is A^2 * N / 2; with a
    // size of 2 * N the result is 1. Silence gives 0 / 0, which passes no comparison.
    double sine = 0, cosine = 0, all = 0;
    for (std::size_t i = 0; i < stereo.size(); i += 2) {
        double angle = double(i) * M_PI * hertz / Mixer::rate, sample = double(stereo[i]);
        sine += sample * std::sin(angle);
        cosine += sample * std::cos(angle);
        all += sample * sample;
    }
    return 4 * (sine * sine + cosine * cosine) / all / double(stereo.size());
}

// A click shows as a sudden jump. The sample two places back belongs to the same channel, so
// differences between left and right don't count.
float LargestStep(const std::vector<float>& stereo)
{
    float largest = 0;
    for (std::size_t i = 2; i < stereo.size(); ++i)
        largest = std::max(largest, std::abs(stereo[i] - stereo[i - 2]));
    return largest;
}

TEST_F(MixerTest, PitchMovesTheToneAndTheLength)
{
    // A pitch of 100 is held at 8, hence the different numbers in the last pair.
    for (auto [asked, heard] : {std::pair{0.5f, 0.5}, {1, 1}, {1.2599063f, 1.2599063}, {8, 8}, {100, 8}}) {
        auto voice = Mixer::Play("beep", {.pitch = asked});
        // Position counts in the sound's own seconds: at pitch 8, 0.05 seconds of output move it
        // by 0.4. What remains is 0.1 / heard, and the extra 0.001 carries the voice past its end.
        EXPECT_GT(Share(Hear(0.4 / heard), 440 * heard), 0.999) << asked;
        EXPECT_TRUE(Mixer::IsPlaying(voice));
        EXPECT_NEAR(Mixer::Position(voice), 0.4, 0.002);
        Mixer::Step(0.1 / heard + 0.001);
        EXPECT_FALSE(Mixer::IsPlaying(voice));
    }
    // What the output can't hold is left out, instead of coming back as a false tone.
    Sounds::Provide("whistle", 2, 5000);
    // 5000 Hz at 8 times the pitch would be 40000 Hz. The first 0.01 seconds are left out of the
    // measurement.
    Mixer::Play("whistle", {.pitch = 8});
    Hear(0.01);
    EXPECT_LT(Loudness(Hear(0.1)), 0.001f);
}

TEST_F(MixerTest, PausesLoopsAndJumps)
{
    auto voice = Mixer::Play("beep", {.loop = true});
    Mixer::Step(1.3);
    // 1.3 seconds are two rounds of 0.5 and a rest of 0.3.
    EXPECT_NEAR(Mixer::Position(voice), 0.3, 1e-4);
    Mixer::SetPaused(voice, true);
    EXPECT_FALSE(Mixer::IsPlaying(voice));
    Mixer::Step(5);
    double held = Mixer::Position(voice);
    EXPECT_NEAR(held, 0.3, 0.01);
    EXPECT_EQ(Loudness(Hear(0.01)), 0);
    Mixer::SetPaused(voice, false);
    Mixer::SetAllPaused(true);
    Mixer::Step(5);
    // Pausing everything leaves a voice counted as playing, unlike pausing the voice itself, but
    // its position stands still in both cases.
    EXPECT_TRUE(Mixer::IsPlaying(voice));
    EXPECT_NEAR(Mixer::Position(voice), held, 0.01);
    Mixer::SetAllPaused(false);
    Mixer::SetPosition(voice, 0.4);
    Mixer::SetLoop(voice, false);
    // From 0.4 this leads to 0.49, just before the end, and the next step to 0.51, just past it.
    // Without switching the loop off the voice would start over.
    Mixer::Step(0.09);
    EXPECT_TRUE(Mixer::IsPlaying(voice));
    Mixer::Step(0.02);
    EXPECT_FALSE(Mixer::IsPlaying(voice));
}

TEST_F(MixerTest, NothingClicksAndNothingBreaksOff)
{
    auto voice = Mixer::Play("beep", {.loop = true});
    // The steepest step of the undisturbed tone is the yardstick; a change without a fade would
    // exceed it.
    float usual = LargestStep(Hear(0.1));
    for (auto change : std::vector<std::function<void()>>{
             [&] { Mixer::SetVolume(voice, 0.1f); },
             [&] { Mixer::SetVolume(voice, 1); },
             [&] { Mixer::SetPaused(voice, true); },
             [&] { Mixer::SetPaused(voice, false); },
             [&] { Mixer::SetMasterVolume(0); },
             [&] { Mixer::SetMasterVolume(1); },
             [&] { Mixer::SetAllPaused(true); },
             [&] { Mixer::SetAllPaused(false); },
             [&] { Mixer::Stop(voice); },
         }) {
        change();
        // 0.1003 seconds are about 44.13 periods of 440 Hz, so the changes meet the wave at
        // different points. The order of the list matters, since each setting is undone by the
        // entry after it until Stop ends the voice.
        EXPECT_LT(LargestStep(Hear(0.1003)), 1.2f * usual);
    }
    EXPECT_EQ(Loudness(Hear(0.01)), 0);

    // Forty equal sounds that start together add up in step, yet the sum may not exceed full
    // scale.
    for (int i = 0; i < 40; ++i) Mixer::Play("beep");
    auto sum = Hear(0.1);
    EXPECT_LE(*std::max_element(sum.begin(), sum.end()), 1);
}

TEST_F(MixerTest, WritesDownWhatWasPlayedAlsoWhatIsMissing)
{
    std::vector<std::string> reports;
    auto end = ListenToReports([&](const Report& report) { reports.push_back(report.text); });
    Clock::Advance(1.5);
    Mixer::Play("beep", {.volume = 0.5f, .pitch = 2});
    // Playing a missing sound twice is written down twice but reported only once, and the voice
    // returned simply isn't playing.
    for (int i = 0; i < 2; ++i) EXPECT_FALSE(Mixer::IsPlaying(Mixer::Play("nobody made this")));
    end();
    EXPECT_EQ(reports, std::vector<std::string>{"No sound named nobody made this"});
    // The clock had been advanced by 1.5, so 2.50 means it stood at 1.00 before. TakePlayed also
    // empties the list, as the last check confirms.
    EXPECT_EQ(Mixer::TakePlayed(), (std::vector<std::string>{"2.50 beep volume 0.5 pitch 2",
                                                             "2.50 nobody made this volume 1 pitch 1",
                                                             "2.50 nobody made this volume 1 pitch 1"}));
    EXPECT_TRUE(Mixer::Played().empty());
}

// The frame count runs on from one request to the next, so the wave continues without a break
// however the requests are cut. It rises once per frame, not per channel, and all channels get the
// same value.
struct Sine : ToneSource {
    int frames = 0;
    void OnAudioFilterRead(std::span<float> data, int channels) override
    {
        for (std::size_t i = 0; i < data.size(); i += std::size_t(channels), ++frames)
            for (int c = 0; c < channels; ++c)
                data[i + std::size_t(c)] = 0.5f * std::sin(float(2 * M_PI * 440 * frames / 12000));
    }
};

TEST_F(MixerTest, TonesAreAskedFor12000FramesASecond)
{
    Sine sine;
    Mixer::Add(sine);
    // Sixty steps of 1/60 second make one second, so exactly 12000 frames must have been asked
    // for, with none lost to rounding.
    for (int i = 0; i < 60; ++i) Mixer::Step(1 / 60.0);
    EXPECT_EQ(sine.frames, 12000);
    for (int i = 0; i < 7; ++i) Hear(0.0101);  // parts that are no multiple of four frames
    auto sound = Hear(0.5);
    EXPECT_GT(Share(sound, 440), 0.9999);
    EXPECT_NEAR(Loudness(sound), 0.3535f, 0.001f);
    // The source lives on the stack and has to be removed before the test returns. The unchanged
    // frame count proves that it isn't called any more.
    Mixer::Remove(sine);
    int before = sine.frames;
    EXPECT_EQ(Loudness(Hear(0.1)), 0);
    EXPECT_EQ(sine.frames, before);
}

TEST_F(MixerTest, SourcesFollowTheirObject)
{
    App app;
    auto& object = app.Scene().Add("Bell");
    auto& bell = object.With<AudioSource>("beep");
    bell.SetLoop(true);
    bell.SetVolume(0.5f);
    bell.Play();
    EXPECT_TRUE(bell.IsPlaying());
    object.SetActive(false);
    EXPECT_FALSE(bell.IsPlaying());
    // Playing on an inactive object does nothing and isn't written down either, which is why only
    // two plays are counted at the end.
    bell.Play();
    EXPECT_FALSE(bell.IsPlaying());
    object.SetActive(true);
    bell.Play();
    Mixer::Step(0.1);
    EXPECT_NEAR(bell.Position(), 0.1, 1e-4);
    object.Destroy();
    // The destroyed object is given a frame, and its sound another 0.01 seconds, before silence is
    // expected.
    app.RunFrame();
    Mixer::Step(0.01);
    EXPECT_EQ(Loudness(Hear(0.1)), 0);
    EXPECT_EQ(Mixer::TakePlayed().size(), 2u);
}

TEST_F(MixerTest, WithoutASoundCardTimeStillPasses)
{
    Clock::FollowMachine();
    Sounds::Provide("beep", 0.05);
    auto ends = [](Mixer::Voice voice) {
        // At most 500 rounds of 10 milliseconds, about 5 seconds, so a voice that never ends fails
        // the test instead of hanging it.
        for (int frame = 0; frame < 500 && Mixer::IsPlaying(voice); ++frame) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            Mixer::Step(0.01);
        }
        return !Mixer::IsPlaying(voice);
    };
    EXPECT_TRUE(ends(Mixer::Play("beep")));
    Mixer::Rest();
    Mixer::Wake();
    auto voice = Mixer::Play("beep");
    Mixer::Rest();  // not while something sounds
    EXPECT_TRUE(ends(voice));
}

}  // namespace
}  // namespace lumidor
