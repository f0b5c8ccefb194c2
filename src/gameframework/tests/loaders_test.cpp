/*
 * Checks how level loaders read difficulty ranges, how they remember the levels chosen of late,
 * and how saved states are kept for each difficulty. Ranges are made from a pack of rising
 * difficulties, written in one of several formats, provided as a resource and read back. Chosen
 * levels and states go through a preference store that belongs to the fixture, so a second loader
 * on the same store stands for the next run of the app. Damaged input of each kind has to leave a
 * loader in a usable state.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <numeric>

#include "foundation/save/brotli.h"
#include "foundation/tests/report_lines.h"
#include "gameframework/loaders/game_state.h"
#include "gameframework/loaders/new_level_loader.h"
#include "gameframework/loaders/range_maker.h"
#include "platform/store/preferences.h"
#include "platform/store/resources.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

// The store and the provided resources are reached through static calls, so both have to be
// withdrawn before the fixture goes; otherwise the next test would use a store that no longer
// exists.
struct Loaders : testing::Test {
    Loaders() { Preferences::Use(&store); }
    ~Loaders() override
    {
        Preferences::Use(nullptr);
        Resources::ForgetProvided();
    }
    // Loaders with the model key "test" put this prefix before their keys. A missing key reads as
    // an empty text.
    static std::string Stored(const std::string& key)
    {
        return Preferences::Current().GetText("Model.test." + key, "");
    }
    Preferences store{""};
    ReportLines log;
};

// --- ranges -------------------------------------------------------------------------------------------

// A pack of 5,000 levels that get harder and harder.
std::vector<Range> SomeRanges(int count)
{
    std::vector<float> difficulties(5000);
    // Rises with the square of the position, from 0 to almost 500, so equal steps in position are
    // unequal steps in difficulty.
    for (std::size_t i = 0; i < difficulties.size(); ++i) difficulties[i] = float(i * i) / 50000;
    return MakeRanges(difficulties, {.count = count, .from = 0.1, .to = 0.9, .bend = 1.5, .choices = 60});
}

TEST(LevelRanges, LeadThroughThePack)
{
    auto ranges = SomeRanges(1500);
    ASSERT_THAT(ranges, SizeIs(1500));
    // These are 0.1 and 0.9 of 4,940, which is the pack of 5,000 less the 60 choices.
    EXPECT_EQ(ranges[0].pos, 494);
    EXPECT_EQ(ranges.back().pos, 4446);
    for (std::size_t i = 1; i < ranges.size(); ++i) {
        EXPECT_GE(ranges[i].pos, ranges[i - 1].pos);
        EXPECT_GE(ranges[i].endDiff, ranges[i - 1].endDiff);
    }
    // Difficulties that fall are refused, since ranges rely on a sorted pack.
    EXPECT_THROW(MakeRanges(std::vector<float>{2, 1}, {}), std::invalid_argument);
}

// The using lines make these members public, so that tests can call them directly.
struct PlainLoader : NewLevelLoader {
    using NewLevelLoader::allRanges, NewLevelLoader::LoadRanges, NewLevelLoader::NoteChosen,
        NewLevelLoader::prevChosen;
    using NewLevelLoader::NewLevelLoader;
    std::string GetRangesFilename() const override { return "ranges"; }
};

TEST_F(Loaders, ReadWhatTheToolWritesInEveryFormat)
{
    auto ranges = SomeRanges(301);
    // The same format has to be given to the writer and the reader. A new loader in each pass
    // keeps ranges of one format from passing for those of another.
    for (auto format : {RangeFormat{}, RangeFormat{.usingDeltasForPos = false},
                        RangeFormat{.usingHalfDeltasForEndDiff = false, .usingDeltasForPos = false},
                        RangeFormat{.doingNewWay = false}}) {
        Resources::Provide("ranges", BrotliPack(WriteRanges(ranges, format)));
        PlainLoader loader({.modelKey = "test"});
        ASSERT_TRUE(loader.LoadRanges(format));
        ASSERT_EQ(loader.NumLevels(), 301);
        for (std::size_t i = 0; i < ranges.size(); ++i) {
            EXPECT_EQ(loader.allRanges[i].pos, ranges[i].pos);
            // The newer formats round the difficulty, so it may be off by 0.2 percent and 0.001
            // more, about 0.2 at a difficulty of 100. The older one is checked by its number of
            // candidates instead.
            if (format.doingNewWay)
                EXPECT_NEAR(loader.allRanges[i].endDiff, ranges[i].endDiff,
                            0.002 * ranges[i].endDiff + 0.001);
            else
                EXPECT_EQ(loader.allRanges[i].nCandidates, 60);
        }
    }
}

TEST_F(Loaders, DamagedRangesChangeNothing)
{
    PlainLoader loader({.modelKey = "test"});
    Resources::Provide("ranges", BrotliPack(WriteRanges(SomeRanges(301), {})));
    ASSERT_TRUE(loader.LoadRanges({}));
    Bytes tooFew = WriteRanges(SomeRanges(300), {}), cut = WriteRanges(SomeRanges(400), {});
    cut.pop_back();
    // One file is whole but holds 300 ranges where 301 were accepted, one lacks its last byte, and
    // one isn't packed at all. None of them may replace the 301 ranges loaded before.
    for (auto& bytes : {BrotliPack(tooFew), BrotliPack(cut), Bytes{1, 2, 3}}) {
        Resources::Provide("ranges", bytes);
        EXPECT_FALSE(loader.LoadRanges({}));
        EXPECT_EQ(loader.NumLevels(), 301);
    }
}

struct BlockLoader : NewLevelLoader2 {
    using NewLevelLoader2::GetRange, NewLevelLoader2::LoadRangesNew, NewLevelLoader2::SetNumLevels,
        NewLevelLoader2::LoadState, NewLevelLoader2::NoteChosen, NewLevelLoader2::prevChosen;
    using NewLevelLoader2::NewLevelLoader2;
    std::string GetRangesFilename() const override { return "ranges"; }
};

TEST_F(Loaders, UnpackRangesBlockByBlock)
{
    auto ranges = SomeRanges(1201);
    Resources::Provide("ranges", RangeBlocks::WriteFile(ranges, 16));
    BlockLoader loader({.modelKey = "test"});
    ASSERT_TRUE(loader.LoadRangesNew());
    // Starts with the last range and then goes back, with neighbours on both sides of 16 and 600,
    // so neither reading in order nor staying within one block is enough.
    for (int i : {1200, 0, 15, 16, 599, 600, 1199}) {
        EXPECT_EQ(loader.GetRange(i, 16).pos, ranges[i].pos) << i;
        EXPECT_NEAR(loader.GetRange(i, 16).endDiff, ranges[i].endDiff, 0.5) << i;
    }
    // Empties the log, so that the three reports counted below come from the indices 1201, -1 and
    // 1000 alone. The last of these became invalid when the number of levels was lowered.
    log.Take();
    for (int i : {1201, -1}) EXPECT_EQ(loader.GetRange(i, 16), Range());
    loader.SetNumLevels(1000);
    EXPECT_EQ(loader.GetRange(1000, 16), Range());
    EXPECT_THAT(log, SizeIs(3));
}

// By hand: two ranges, of which the second leads down; then only positions follow.
TEST_F(Loaders, BlocksStopTellingDifficultiesAtAStepDown)
{
    BinaryWriter block, file;
    // Both values are steps that are added up: the positions become 5, 10 and 15, the difficulties
    // 1 and then 0.5. After the step of -0.5 the reader expects no more difficulties, so the third
    // range is a single byte and has a difficulty of 0.
    for (float step : {1.f, -0.5f}) {
        block.WriteByte(5);
        block.WriteUsingTwoBytes(step);
    }
    block.WriteByte(5);
    BinaryReader reader(block.Finish());
    auto ranges = RangeBlocks::Read(reader, 0, 3, 0);
    EXPECT_THAT(ranges, ElementsAre(Range{5, 0, 1}, Range{10, 0, 0.5f}, Range{15, 0, 0}));
}

// --- levels of late -----------------------------------------------------------------------------------

TEST_F(Loaders, RememberLateLevelsAsAList)
{
    PlainLoader loader({.modelKey = "test"});
    EXPECT_FALSE(loader.prevChosen.FromBack(0));
    loader.NoteChosen(5);
    EXPECT_EQ(Stored("Medium"), "BAAAFAA");
    // The second argument limits the list to three, so 8, 9 and 10 remain and 7 is dropped.
    for (std::uint16_t id = 6; id <= 10; ++id) loader.NoteChosen(id, 3);

    PlainLoader next({.modelKey = "test"});
    EXPECT_EQ(next.prevChosen.FromBack(0), 10);
    EXPECT_EQ(next.prevChosen.FromBack(2), 8);
    EXPECT_FALSE(next.prevChosen.Contains(7));
    // Contains also looks at what other difficulties have stored, while FromBack knows only the
    // loader's own, which is still empty for Hard.
    PlainLoader elsewhere({.modelKey = "test", .difficulty = Difficulty::Hard, .prevChosenSizeAbValue = 4});
    EXPECT_TRUE(elsewhere.prevChosen.Contains(9)) << "also not in another difficulty";
    EXPECT_FALSE(elsewhere.prevChosen.FromBack(0));

    next.ResetProgressForDiff();
    EXPECT_EQ(Stored("Medium"), "AAAA");
    EXPECT_FALSE(next.prevChosen.FromBack(0));
}

TEST_F(Loaders, RememberAllLevelsInBuckets)
{
    LevelLoaderOptions options{.modelKey = "test", .prevChosenSize2AbValue = 9};  // keeps a hundred
    PlainLoader loader(options);
    // The counts fit buckets of 200: 450 levels fill two and leave 50 in a third. A new loader
    // reads the last bucket and the full one before it, hence 250.
    for (int id = 0; id < 450; ++id) loader.NoteChosen(std::uint16_t(id));
    EXPECT_EQ(Preferences::Current().GetInt("Model.test.pc_numBuckets_Medium", 0), 3);

    PlainLoader next(options);
    EXPECT_EQ(next.prevChosen.Current()->Count(), 250) << "the last bucket, and a full one before it";
    // That makes 601 levels, one more than three buckets hold, so a fourth is begun by a loader
    // that took over from stored data.
    for (int id = 450; id <= 600; ++id) next.NoteChosen(std::uint16_t(id));
    EXPECT_EQ(Preferences::Current().GetInt("Model.test.pc_numBuckets_Medium", 0), 4);
    EXPECT_THAT(log.Take(), testing::Not(testing::Contains(testing::HasSubstr("Enforce"))));

    next.ResetProgressForDiff();
    EXPECT_EQ(Stored("pc_bucket_Medium_3"), "");
    EXPECT_FALSE(PlainLoader(options).prevChosen.FromBack(0));
}

TEST_F(Loaders, DamagedMemoryIsForgotten)
{
    // The text that a single level 5 gives, less its last two characters. The loader starts empty,
    // and the next note writes a whole text again.
    Preferences::Current().SetText("Model.test.Medium", "BAAAF");
    PlainLoader loader({.modelKey = "test"});
    EXPECT_FALSE(loader.prevChosen.FromBack(0));
    loader.NoteChosen(5);
    EXPECT_EQ(Stored("Medium"), "BAAAFAA");
}

// --- saved states -------------------------------------------------------------------------------------

struct Progress {
    int level = 1;
    LUMIDOR_RECORD(level)
};

TEST_F(Loaders, EachDifficultyHasAStateOfItsOwn)
{
    // Gives 10 for Medium and 20 for Hard, so the level itself tells which state was made fresh.
    auto fresh = [](Difficulty difficulty) { return Progress{10 * int(difficulty)}; };
    GameState<Progress> state("test", Difficulty::Medium, fresh);
    state.CurState().level = 11;
    state.SaveState();
    // This change is never saved. Naming the same difficulty again keeps it, but going to Hard and
    // back reads the stored 11.
    state.CurState().level = 12;
    state.UpdateDifficulty(Difficulty::Medium);
    EXPECT_EQ(state.CurState().level, 12) << "nothing changes";
    state.UpdateDifficulty(Difficulty::Hard);
    EXPECT_EQ(state.CurState().level, 20);
    state.UpdateDifficulty(Difficulty::Medium);
    EXPECT_EQ(state.CurState().level, 11) << "as it was last saved";

    // Valid JSON without a record and JSON that breaks off both lead to a fresh state. The key is
    // in lower case here, unlike that of the chosen levels, so the two don't overwrite each other.
    for (auto* text : {"null", "{\"level\":"}) {
        Preferences::Current().SetText("Model.test.medium", text);
        EXPECT_EQ((GameState<Progress>("test", Difficulty::Medium, fresh).CurState().level), 10) << text;
    }
    EXPECT_EQ((GameState<Progress>::GetKey(Difficulty::ExtraHard, Language::French)), "extrahard_french");
}

}  // namespace
}  // namespace lumidor
