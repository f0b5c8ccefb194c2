/*
 * Saves games through a slot and loads them back, with readers that note which texts they are
 * handed. Covered are the finished game, the optional second text, the extra record beside the
 * game, and failures on either side. Because the slot works on the preference store, a second
 * loader of the same name sees the same game.
 */
#include "foundation/save/state_loader.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/store/preferences.h"
#include "report_lines.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The 3 is what a load hands back when no record is stored.
struct Extra {
    int undos = 3;
    LUMIDOR_RECORD(undos)
};

struct StateLoaderTest : testing::Test {
    StateLoaderTest() { Preferences::Use(&store); }
    ~StateLoaderTest() override { Preferences::Use(nullptr); }

    static StateLoader::Serializer Text(std::string text)
    {
        // The text is captured by value, since the parameter is gone by the time the loader calls
        // the serializer.
        return [=] { return text; };
    }
    // Accepts every text and remembers it.
    StateLoader::Deserializer Reader()
    {
        return [this](const std::string& text) {
            seen.push_back(text);
            return true;
        };
    }

    Preferences store{""};
    ReportLines log;
    StateLoader slot{"lanterns_Easy"};
    std::vector<std::string> seen;
};

TEST_F(StateLoaderTest, AGameComesBackUntilItIsFinished)
{
    EXPECT_FALSE(slot.CheckIfAnyPreviousSaveStateExists());
    EXPECT_FALSE(slot.LoadState(Reader()));

    slot.SaveState(Text("board"), false, Text("moves"));
    EXPECT_TRUE(StateLoader("lanterns_Easy").LoadState(Reader(), Reader()));
    EXPECT_THAT(seen, ElementsAre("board", "moves"));
    EXPECT_EQ(store.GetText("Model.lanterns_Easy.state"), "board");

    // The throwing serializer proves that a finished game is not asked for its text. Afterwards
    // nothing can be loaded, yet the slot still reports an earlier save.
    slot.SaveState([]() -> std::string { throw std::logic_error("asked for a finished game"); }, true);
    EXPECT_FALSE(slot.LoadState(Reader(), Reader()));
    EXPECT_TRUE(slot.CheckIfAnyPreviousSaveStateExists());
    EXPECT_EQ(seen.size(), 2u);
}

TEST_F(StateLoaderTest, TheSecondReaderDecidesAboutAnEmptyText)
{
    slot.SaveState(Text("board"), false, Text(""));
    EXPECT_TRUE(slot.LoadState(Reader(), Reader()));
    EXPECT_THAT(seen, ElementsAre("board", ""));
    // The second reader is called even for an empty text, and its refusal makes the whole load
    // fail.
    EXPECT_FALSE(slot.LoadState(Reader(), [](auto& text) { return !text.empty(); }));
}

TEST_F(StateLoaderTest, TheExtraRecordOutlivesTheGame)
{
    Extra extra{7};
    // Without a stored record the 7 is overwritten by the default 3, even though the load itself
    // fails.
    EXPECT_FALSE(slot.LoadState(Reader(), extra));
    EXPECT_EQ(extra.undos, 3);
    slot.SaveState(Text("board"), false, Extra{1});
    EXPECT_TRUE(slot.LoadState(Reader(), extra, Reader()));
    EXPECT_EQ(extra.undos, 1);
    EXPECT_THAT(seen, ElementsAre("board"));  // no second text, nobody asked

    // The record is written for a finished game as well, so it can be read while the game cannot.
    slot.SaveState(Text("board"), true, Extra{2});
    EXPECT_FALSE(slot.LoadState(Reader(), extra));
    EXPECT_EQ(extra.undos, 2);
}

TEST_F(StateLoaderTest, AFailedSaveLeavesTheSlotAsItWas)
{
    slot.SaveState(Text("board 1"), false, Text("moves 1"));
    auto fails = []() -> std::string { throw std::runtime_error("no moves"); };
    // Both texts must be made before either is stored. Otherwise the slot would be left with the
    // new board beside the old moves.
    EXPECT_THROW(slot.SaveState(Text("board 2"), false, fails), std::runtime_error);
    EXPECT_TRUE(slot.LoadState(Reader(), Reader()));
    EXPECT_THAT(seen, ElementsAre("board 1", "moves 1"));
}

TEST_F(StateLoaderTest, FailuresOfReadersAreLogged)
{
    slot.SaveState(Text("board"), false);
    // Clears whatever saving may have logged, so that the lines below come from the two loads.
    log.Take();
    EXPECT_FALSE(slot.LoadState([](auto&) { return false; }));
    // A reader's exception does not reach the caller: it becomes false and two log lines, where a
    // plain refusal leaves one.
    EXPECT_FALSE(slot.LoadState([](auto& text) -> bool { throw std::runtime_error("odd " + text); }));
    std::string prefix = "error: LoadState(lanterns_Easy) #STATE - ";
    EXPECT_THAT(log, ElementsAre(prefix + "DeserializeState returned false",
                                 prefix + "Error deserializing state", HasSubstr("odd board")));
}

}  // namespace
}  // namespace lumidor
