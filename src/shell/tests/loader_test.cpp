/*
 * Tests the way from the start to the menu, first in parts and then as a whole. The progress bar
 * and the startup timer run alone in a small app; the Start tests run the real loader against
 * services that answer late or are missing; the last two cover the loader's curtain over the menu
 * and the loading of scenes. Time passes only through RunFor() or "step", so each expectation
 * belongs to a definite moment after the start.
 */
#include "foundation/thread_util.h"
#include "platform/draw/text.h"
#include "services/cloud_services_wrapper.h"
#include "services/desktop_cloud_services.h"
#include "shell/loader/loader_progress_bar.h"
#include "shell/loader/lumidor_loader_view.h"
#include "shell/loader/scene_loader.h"
#include "shell/loader/startup_timer.h"
#include "shell/tests/menu_test.h"
#include "ui/tests/ui_test.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

// Makes by hand the two parts that the bar moves and writes to. The member is set up before the
// constructor's body runs, so the body can already use it.
struct LoaderBar : UiTest {
    LoaderBar()
    {
        bar.bar = bar.object.Add("Done", {.size = {0, 32}});
        bar.progressLabel = bar.object.Add("Percent").With<Text>();
    }
    LoaderProgressBar& bar = canvas->Add("Bar").With<LoaderProgressBar>(600.f);
};

TEST_F(LoaderBar, OnlyRises)
{
    ReportLines log;
    // 0.456 of a width of 600 is 273.6, and the label rounds to 46%. Lower values leave both as
    // they are, and -1 counts as lower and not as out of range, so it is ignored and not clamped.
    // 1.2 is clamped to the full width.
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
    // The progress is set while the bar is hidden. Once shown, it has to run up to 0.8 and not
    // jump there, so half a second later it is still on its way.
    bar.object.SetActive(false);
    bar.SetProgress(0.8f);
    bar.object.SetActive(true);  // the start shows it only after a while
    app->RunFor(0.5);
    EXPECT_GT(bar.CurrentValue(), 0.2f);
    EXPECT_LT(bar.CurrentValue(), 0.8f);
    bar.StartRoutine(bar.SetCompleteProgress());
    // Time for 41 frames at 60 a second, by which the run to the end has to be over.
    app->RunFor(41 / 60.);
    EXPECT_EQ(bar.progressLabel->Get(), "100%");
    EXPECT_EQ(bar.CurrentValue(), 0);  // ready for another run
}

TEST_F(LoaderBar, TimerKeepsStepsInTheirOrder)
{
    StartupTimer timer;
    app->RunFor(0.1);
    EXPECT_EQ(timer.ToString(), "100ms");
    timer.NoteTime("first");
    app->RunFor(0.2);
    // Not stored, but it does restart the clock, and so "second" gets 0 and not 200. The later
    // "first" gets 300 and takes the place of its earlier entry, which keeps it in front.
    timer.NoteTime("not kept", true, false);
    timer.NoteTime("second");
    app->RunFor(0.3);
    timer.NoteTime("first");
    EXPECT_THAT(timer.StoredTimes(), ElementsAre(Pair("first", 300), Pair("second", 0)));
}

// --- the whole start ---------------------------------------------------------------------------------------

struct SlowServices : DesktopCloudServices {
    // Answers only after 3 seconds, long enough for the logo and the bar to appear.
    void Fetch(Done done) override { ThreadUtil::CallLater(3, done); }
};
struct MissingServices : DesktopCloudServices {
    void CheckDependencies(std::function<void(const std::string&)> answer) override { answer("all"); }
};

struct Start : testing::Test {
    template<class Services>
    void Begin()
    {
        // Has to be set before the driver is made, since the app starts with it and takes its
        // services from here.
        CloudServicesWrapper::make = [] { return std::make_unique<Services>(); };
        driver = std::make_unique<Driver>(MenuTest::StartWithGames, Options());
        Do("step 5");
        Do("expect Welcome!");
        Do("tap \"Let's play\"");
    }
    ~Start() override
    {
        // The driver goes first, while what its app uses is still there. The factory and the
        // catalogue are shared by all tests, so they are emptied for the next one.
        driver.reset();
        CloudServicesWrapper::make = {};
        GameCatalog::Clear();
    }
    void Do(const std::string& command) { EXPECT_EQ(driver->Do(command).error, "") << command; }

    std::unique_ptr<Driver> driver;
};

// Counted from the tap: nothing at 0.4, the logo alone at 0.8, the bar as well at 1.8, and the
// menu at 5.8, when the slow services have answered.
TEST_F(Start, ShowsALogoAndThenABarOnlyWhenItTakesLong)
{
    Begin<SlowServices>();
    Do("step 0.4");
    Do("expect-not Lumidor");
    Do("step 0.4");
    Do("expect Lumidor");
    Do("expect-not Bar");
    Do("step 1");
    Do("expect Bar");
    Do("expect-part Loading");
    Do("step 4");
    Do("expect One");
    Do("expect-not Bar");
}

TEST_F(Start, DoesNotWaitForServicesThatAreMissing)
{
    Begin<MissingServices>();
    Do("step 0.6");
    Do("expect One");
}

TEST_F(MenuTest, CoverComesAndGoes)
{
    auto& loader = *LumidorLoaderView::Instance();
    // A refused tap is an answer here and not a failure, so the error is read directly. The steps
    // after it lead back to the menu, ready for the next question.
    auto canOpenAGame = [this] {
        bool opens = driver.Do("tap One").error.empty();
        for (auto* command : {"step 1", "key back", "step 1"}) Do(command);
        return opens;
    };
    loader.FadeInCover();
    Do("step 0.1");
    // HasCover() changes as soon as a fade begins and not when it ends: already true at the start
    // of fading in, already false at the start of fading out.
    EXPECT_TRUE(loader.HasCover() && loader.fadingDirection() == 1);
    Do("step 1");
    EXPECT_FALSE(canOpenAGame());
    loader.FadeOutCover();
    Do("step 0.1");
    EXPECT_TRUE(!loader.HasCover() && loader.fadingDirection() == -1);
    Do("step 1");
    for (bool visible : {true, false}) {
        loader.ShowCover(visible);
        Do("step 0.1");
        EXPECT_EQ(loader.HasCover(), visible);
        EXPECT_EQ(canOpenAGame(), !visible);
    }
}

TEST_F(UiTest, ScenesLoadOneAfterTheOtherAndSwitchOnWhatIsMarked)
{
    auto marked = [](SceneObject& scene) { scene.Add("Late", {.active = false}).With<ActivateOnStart>(); };
    // "First" exists already, so of the two scenes named for the start only A has to be loaded.
    auto& loader = app->Scene().Add("First").With<SceneLoader>(
        SceneLoader::Scenes{{"A", marked}, {"B", marked}}, std::vector<std::string>{"First", "A"});
    loader.Load();
    EXPECT_TRUE(loader.isLoading());
    // Asked for while A is still loading, so B has to wait its turn. Both must be there in the
    // end, with their inactive "Late" objects switched on, and the loader then disables itself.
    loader.StartRoutine(loader.LoadSceneCo("B"));
    app->RunFor(0.1);
    EXPECT_FALSE(loader.isLoading() || loader.IsEnabled());
    EXPECT_TRUE(app->Scene().Child("A/Late")->IsActive() && app->Scene().Child("B/Late")->IsActive());
    loader.StartRoutine(loader.UnloadSceneCo("A"));
    // Only the mark in B is left, with no time run in between.
    EXPECT_EQ(loader.FindComponents<ActivateOnStart>().size(), 1u);
}

}  // namespace
}  // namespace lumidor
