#include "platform/draw/text.h"
#include "shell/loader_progress_bar.h"
#include "shell/startup_timer.h"
#include "ui/tests/ui_test.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

struct LoaderBar : UiTest {
    LoaderBar()
    {
        bar.bar = bar.object.Add("Done", {.size = {0, 32}});
        bar.progressLabel = bar.object.Add("Percent").With<Text>();
        bar.interpolateValues = false;
    }
    LoaderProgressBar& bar = canvas->Add("Bar").With<LoaderProgressBar>(600.f);
};

TEST_F(LoaderBar, OnlyRises)
{
    ReportLines log;
    for (auto [value, shown, width] : {std::tuple{0.456f, "46%", 273.6f},
                                       {0.3f, "46%", 273.6f},
                                       {-1.f, "46%", 273.6f},
                                       {1.2f, "100%", 600.f}}) {
        bar.SetProgress(value);
        EXPECT_EQ(bar.progressLabel->Get(), shown) << value;
        EXPECT_NEAR(bar.bar->Size().x, width, 0.1) << value;
    }
    EXPECT_THAT(log, ElementsAre(HasSubstr("IGNORING"), HasSubstr("IGNORING"), HasSubstr("CLAMPING")));
}

TEST_F(LoaderBar, FollowsAndThenRunsToTheEnd)
{
    bar.interpolateValues = true;
    bar.SetProgress(0.8f);
    app->RunFor(0.5);
    EXPECT_GT(bar.CurrentValue(), 0.2f);
    EXPECT_LT(bar.CurrentValue(), 0.8f);
    bar.StartRoutine(bar.SetCompleteProgress());
    app->RunFor(41 / 60.);
    EXPECT_EQ(bar.CurrentValue(), 1);
}

TEST_F(LoaderBar, TimerKeepsStepsInTheirOrder)
{
    StartupTimer timer;
    app->RunFor(0.1);
    timer.NoteTime("first");
    app->RunFor(0.2);
    timer.NoteTime("not kept", true, false);
    timer.NoteTime("second");
    app->RunFor(0.3);
    timer.NoteTime("first");
    EXPECT_THAT(timer.StoredTimes(), ElementsAre(Pair("first", 300), Pair("second", 0)));
    EXPECT_EQ(timer.Total(), 300);
}

}  // namespace
}  // namespace lumidor
