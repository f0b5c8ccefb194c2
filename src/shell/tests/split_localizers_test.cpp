/*
 * Feeds a small translation table to the two split labels and checks both halves in several
 * languages. ShownIn switches the language, which makes the labels fill their fields again, and
 * joins the two texts with a bar so that one comparison covers both.
 */
#include "shell/toolbox/split_localizers.h"

#include "platform/draw/text.h"
#include "ui/tests/ui_test.h"

namespace lumidor {
namespace {

struct SplitLabels : UiTest {
    SplitLabels()
    {
        // A row is one text, with a tab between languages. The doubled backslash puts a backslash
        // and an n into the table, which the label must receive as a line break.
        Provide(
            "HARD MODE\tMODO MUITO DURO\tSCHWER\t-\t-\t-\nMost\\nPopular!\tO "
            "mais\\npopular!\tBeliebt!\t-\t-\t-\n");
    }
    std::string ShownIn(SystemLanguage language)
    {
        LocalizationManager::Relocalize(language);
        return first.Get() + "|" + second.Get();
    }

    Text &first = canvas->Add("First").With<Text>(""), &second = canvas->Add("Second").With<Text>("");
};

TEST_F(SplitLabels, ADifficultyIsSplitAtItsFirstBlankInEachLanguage)
{
    auto& label = canvas->With<DifficultySplitLocalizer>(Difficulty::Hard, first, second);
    EXPECT_EQ(first.Get(), "HARD");
    EXPECT_EQ(ShownIn(SystemLanguage::Portuguese), "MODO|MUITO DURO");
    // Without a blank the whole word goes left, and the right field must lose its Portuguese text.
    EXPECT_EQ(ShownIn(SystemLanguage::German), "SCHWER|");
    // One difficulty without a text and one number outside the named values: both must empty the
    // fields instead of keeping the old words.
    for (auto unnamed : {Difficulty::Online, Difficulty(9)}) {
        label.difficulty = unnamed;
        EXPECT_EQ(ShownIn(SystemLanguage::English), "|");
    }
}

TEST_F(SplitLabels, TheBadgeIsSplitAtItsLineBreak)
{
    canvas->With<PopularBadgeSplitLocalizer>(first, second);
    EXPECT_EQ(ShownIn(SystemLanguage::Portuguese), "O mais|popular!");
    EXPECT_EQ(ShownIn(SystemLanguage::German), "Beliebt!|");
    EXPECT_EQ(ShownIn(SystemLanguage::English), "Most|Popular!");
}

}  // namespace
}  // namespace lumidor
