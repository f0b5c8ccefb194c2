/*
 * Checks how sounds share a limited number of channels, and how haptic effects reach a device.
 */
#include "framework/audio_manager.h"

#include <gtest/gtest.h>

#include "framework/haptic.h"
#include "platform/base/clock.h"
#include "platform/sound/sounds.h"

namespace lumidor {
namespace {

struct Channels : testing::Test {
    Channels()
    {
        Clock::SetByHand();
        Sounds::Provide("tap", 1);
        // Drops what was played before, so that a test counts its own sounds only.
        Mixer::TakePlayed();
    }
    ~Channels() override
    {
        Sounds::ForgetProvided();
        Clock::FollowMachine();
    }
    App app;
};

TEST_F(Channels, NewSoundsNeverCutOffOthers)
{
    AudioSource* first = AudioManager::Play("tap", {.channel = 40});
    ASSERT_NE(first, nullptr);
    // Refused while the same sound still runs, although channels are free.
    EXPECT_EQ(AudioManager::Play("tap", {.waitForComplete = true}), nullptr);
    // Counts from 1 because the first sound already holds a channel.
    for (int i = 1; i < AudioManager::numeroCanali; ++i) EXPECT_NE(AudioManager::Play("tap"), nullptr);
    EXPECT_EQ(AudioManager::Play("tap"), nullptr);
    app.RunFor(1.1);
    EXPECT_EQ(AudioManager::Play("tap"), first);
    AudioManager::Instance().maxSuoniContemporanei = 1;
    // The sound just started uses up the limit of one.
    EXPECT_EQ(AudioManager::Play("tap"), nullptr);
}

TEST_F(Channels, ClipsBringTheirOwnVolumeAndPitch)
{
    AudioManager::Play(AudioClipWithVolume("tap", 0.5f, 2), {.pitch = 1.5f, .volume = 0.5f});
    ASSERT_EQ(Mixer::Played().size(), 1u);
    // Clip and call multiply: volume 0.5 * 0.5 = 0.25, pitch 2 * 1.5 = 3.
    EXPECT_EQ(Mixer::Played()[0].volume, 0.25f);
    EXPECT_EQ(Mixer::Played()[0].pitch, 3);
    Mixer::TakePlayed();
    EXPECT_EQ(AudioManager::Play(AudioClipWithVolume()), nullptr);
    EXPECT_EQ(AudioManager::PlayAny({}), nullptr);
    EXPECT_TRUE(Mixer::Played().empty());
}

TEST(Haptics, FollowThePlayersSwitchAndSurviveTheDevice)
{
    std::vector<Haptic::Effect> felt;
    bool enabled = false;
    Haptic::isEnabled = [&] { return enabled; };
    Haptic::device = [&](Haptic::Effect effect) {
        felt.push_back(effect);
        // An exception that got out of the feedback calls would fail the test.
        throw std::runtime_error("no motor");
    };
    Haptic::HeavyFeedback();
    EXPECT_TRUE(felt.empty());
    // The switch is asked at each call, so flipping the captured variable is enough.
    enabled = true;
    Haptic::LightFeedback();
    Haptic::TrulyLightFeedback();
    EXPECT_EQ(felt, (std::vector{Haptic::Effect::KeyboardTap, Haptic::Effect::Light}));
    // Both are static and refer to locals of this test, so they must be cleared before it ends.
    Haptic::isEnabled = nullptr;
    Haptic::device = nullptr;
}

}  // namespace
}  // namespace lumidor
