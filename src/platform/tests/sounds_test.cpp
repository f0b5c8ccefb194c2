/*
 * Checks the shell sound bank for loudness, length and clean edges, and the bank loader for
 * damaged content and repeated loading. Loaded banks are state of the whole process, so each test
 * unloads what it has loaded.
 */
#include "platform/sound/sounds.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "platform/store/resources.h"

namespace lumidor {
namespace {

TEST(Sounds, SharedOnesNeitherClickNorShout)
{
    ASSERT_TRUE(Sounds::LoadBank("shell"));
    ASSERT_TRUE(Sounds::Has("tap"));
    ASSERT_TRUE(Sounds::Has("Music/MainMenu"));
    for (auto& name : Sounds::Names()) {
        SCOPED_TRACE(name);
        auto& clip = Sounds::Find(name);
        int loudest = 0;
        for (auto sample : clip.samples) loudest = std::max(loudest, std::abs(int(sample)));
        EXPECT_LT(loudest, 0.708 * 32768);  // -3 dB
        EXPECT_GT(loudest, 0.03 * 32768);
        int first = clip.samples.front(), last = clip.samples.back();
        // A loop is judged by the jump from its last sample to its first. Other sounds must begin
        // and end near zero, or they would click.
        bool loops = clip.channels == 2;  // then the end leads into the beginning
        EXPECT_LT(std::abs(loops ? first - last : first), 300);
        EXPECT_LT(std::abs(loops ? 0 : last), 30);
        EXPECT_LT(clip.Seconds(), loops ? 61 : 3);
    }
    Sounds::UnloadBank("shell");
    EXPECT_FALSE(Sounds::Has("tap"));
}

TEST(Sounds, DamagedBankIsRefused)
{
    std::filesystem::path folder = Resources::Folder() + "/damaged";
    std::filesystem::create_directories(folder);
    for (std::string content :
         {"", "no list", "tap 48000 1 100\n\nshort", "tap 48000 3 1\n\n123456", "tap 0 1 1\n\n12",
          "tap 48000 2 9999999999999999999\n\n1234", "tap 48000 1 -1\n\n1234"}) {
        std::ofstream(folder / "sounds") << content;
        EXPECT_FALSE(Sounds::LoadBank("damaged")) << content;
    }
    std::filesystem::remove_all(folder);
    // With the folder gone, a missing bank is refused just like a damaged one.
    EXPECT_FALSE(Sounds::LoadBank("damaged"));
    EXPECT_FALSE(Sounds::Has("tap"));
}

TEST(Sounds, ABankStaysUntilItsLastUserUnloadsIt)
{
    // Loaded twice, the bank needs two unloads before its sounds go.
    for (int i = 0; i < 2; ++i) Sounds::LoadBank("shell");
    Sounds::UnloadBank("shell");
    EXPECT_TRUE(Sounds::Has("tap"));
    Sounds::UnloadBank("shell");
    EXPECT_FALSE(Sounds::Has("tap"));
}

}  // namespace
}  // namespace lumidor
