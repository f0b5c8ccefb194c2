/*
 * Checks when hints appear, how long they keep others away and how their panel looks. A SmartToast
 * judges the player's inputs and asks its model, which keeps the counts for each game and passes
 * the text on to the view. The fixture connects all three, while the table of input histories
 * swaps the view for a function that merely counts. Most waits are tied to the timings of the
 * code: an input is judged after about 0.1 s, and a closed toast blocks the next for about 3 s.
 */
#include "framework/transition.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/drive/visible.h"
#include "platform/scene/time.h"
#include "ui/custom_toast_counter.h"
#include "ui/smart_toast.h"
#include "ui/tests/ui_test.h"
#include "ui/toast_hint.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Has nothing of its own: it is the owner whose routines, tweens and lifetime the hints depend on.
struct Controller : Component {};

// The order of the members matters: the hint is built from the game and the model, and the model
// calls the view.
struct Toasts : UiTest {
    ToastHint& view = AddToastHint(*canvas);
    ToastModel model{"59_SUDOKU", [this](auto&, auto& text, float seconds, auto& options) {
                         return view.ShowToast(text, seconds, options);
                     }};
    Controller& game = app->Scene().Add("Game").With<Controller>();
    SmartToast hint{game, model, "hint", "Tap **two** equal tiles!", 4};

    SceneObject& panel() { return *view.object.Child("Panel"); }
    // Seconds from now until the hint shows; -1 when it does not within 10 s.
    double WaitForHint(double atMost = 10)
    {
        double start = Time::Now();
        while (!view.currentlyShowing && Time::Now() < start + atMost) app->RunFrame();
        // A hint that is already showing gives 0, so callers have to let the old one go first.
        return view.currentlyShowing ? Time::Now() - start : -1;
    }
};

TEST_F(Toasts, FirstUselessTapBringsAHintThatTheNextTapCloses)
{
    hint.OnConfusedInputEvent();
    // The judgement waits a moment, which leaves time for a correct input of the same gesture to
    // cancel it.
    EXPECT_NEAR(WaitForHint(), 0.1, 0.03);
    EXPECT_EQ(panel().Find<Text>()->Plain(), "Tap two equal tiles!");
    Tap();  // too early: this finger was in full swing
    EXPECT_TRUE(view.currentlyShowing);
    app->RunFor(0.4);
    Tap();
    // Showing ends with the tap, visible only when the panel has faded out.
    EXPECT_FALSE(view.currentlyShowing);
    EXPECT_TRUE(view.currentlyVisible);
    app->RunFor(0.6);
    EXPECT_FALSE(view.currentlyVisible || panel().IsActive());

    Toast other(model, "other", "Something else");
    EXPECT_FALSE(other.Show());
    // With the 0.6 s above this is 2.8 s after the closing tap, still too early; another 0.3 s
    // makes 3.1, which is enough. The refused attempts must not count as shows.
    app->RunFor(2.2);
    EXPECT_FALSE(other.Show());
    EXPECT_EQ(other.GetNumShows(), 0);
    app->RunFor(0.3);
    EXPECT_TRUE(other.Show());
    // Even a direct request is refused while another toast is up.
    EXPECT_FALSE(hint.JustShowToast());
    app->RunFor(4.1);
    EXPECT_FALSE(view.currentlyShowing);
}

// Each case tells what happened before ("c": a correct input, "x": a useless one, both followed by a second),
// and whether one more useless input then brings the hint.
TEST_F(Toasts, HintsComeWhenTheyHelp)
{
    struct Case {
        const char* before;
        int showsInEarlierRuns;
        ConfusedInput input;
        bool shows;
    };
    int number = 0;
    for (auto& [before, earlier, input, shows] : {
             Case{"", 0, {}, true},
             Case{"c", 0, {}, false},
             Case{"cx", 0, {}, true},
             Case{"c", 1, {}, false},
             Case{"cx", 1, {}, true},
             Case{"cxc", 1, {}, false},
             Case{"cccccx", 1, {}, false},  // a fast player slips now and then
             Case{"cccccxx", 1, {}, true},
             Case{"cx", 4, {}, false},
             Case{"x", 4, {}, false},
             Case{"xx", 4, {}, true},  // never did it right in this run
             Case{"cxx", 4, {}, false},
             Case{"cxx", 4, {.allowFinalCaseAfterCorrectEvents = true}, true},
             Case{"", 0, {.waitExtraNEventsBeforeConsider = 1}, false},
             Case{"", 0, {.maxShowsPerGame = 0}, false},
         }) {
        // Until this is set the model refuses to show, so the inputs of the history can't bring a
        // hint themselves.
        bool ready = false;
        int shown = 0;
        // Each case has a game name of its own, so no case inherits the counts of another. Once
        // ready, the function counts the show and returns true.
        ToastModel model("game" + std::to_string(++number), [&](auto&&...) { return ready && ++shown; });
        SmartToast hint(game, model, "hint", "Hint", 4);
        hint.toast.Model().SetNumShows("hint", earlier);
        for (char c : std::string(before)) {
            c == 'c' ? hint.OnCorrectEvent() : hint.OnConfusedInputEvent();
            app->RunFor(1);
        }
        ready = true;
        hint.OnConfusedInputEvent(input);
        app->RunFor(0.2);
        // Compares a number with a bool: exactly one show or none.
        EXPECT_EQ(shown, shows) << "after '" << before << "' and " << earlier << " shows, case " << number;
    }
}

TEST_F(Toasts, UselessInputRightAfterACorrectOneIsForgiven)
{
    hint.OnConfusedInputEvent();
    hint.OnCorrectEvent();  // of the same gesture
    app->RunFor(0.2);
    EXPECT_EQ(hint.NumConfusedThisSession(), 0);
    EXPECT_FALSE(view.currentlyShowing);

    hint.OnConfusedInputEvent();
    game.object.Destroy();
    app->RunFor(0.2);  // nothing is judged for a game that has gone
    EXPECT_EQ(hint.NumConfusedThisSession(), 0);
}

TEST_F(Toasts, TheJudgementEndsWithTheOwnersRoutinesNotItsTweens)
{
    // Stopping the routines ends the first judgement. Cancelling the tweens leaves the second
    // alone, so one of the two inputs is counted.
    hint.OnConfusedInputEvent();
    game.StopAllRoutines();
    hint.OnConfusedInputEvent();
    VespinTween::Cancel(game);
    app->RunFor(0.2);
    EXPECT_EQ(hint.NumConfusedThisSession(), 1);
}

TEST_F(Toasts, SomeUselessInputsPassOnHigherLevels)
{
    for (auto [level, passes] : {std::pair{1, 0}, {3, 1}, {6, 2}}) {
        SmartToast hint(game, model, "level" + std::to_string(level), "Hint", 1);
        // One input more than may pass: on level 6 the first two bring nothing and the third
        // brings the hint. Each turn first makes sure that the input before it had no effect.
        for (int i = 0; i <= passes; ++i) {
            EXPECT_EQ(WaitForHint(0.2), -1) << level;
            hint.OnConfusedInputEventConsideringLevel(level);
        }
        EXPECT_GT(WaitForHint(0.2), 0) << level;
        // Longer than the second of the hint and the pause of about 3 s together, so the next
        // level isn't blocked.
        app->RunFor(4.5);
    }
}

TEST_F(Toasts, WhoIsStuckGetsAHintAndTheNextOneLater)
{
    // Ticks every frame until a hint shows and returns the time this took, or about 60 s when none
    // came.
    auto play = [&](float factor) {
        double start = Time::Now();
        while (!view.currentlyShowing && Time::Now() < start + 60) {
            hint.OnTickForStuckConsideration(factor);
            app->RunFrame();
        }
        return Time::Now() - start;
    };
    // A negative factor switches the consideration off.
    EXPECT_GT(play(-1), 59);
    hint.OnLevelStartForStuckConsideration();
    hint.OnCorrectInputForStuckConsideration();
    EXPECT_NEAR(play(1), 13.6, 0.1);  // a level is left in peace for so long
    // The 4 s of the hint have to be over, or the next play would return at once.
    app->RunFor(5);
    hint.OnCorrectInputForStuckConsideration();
    // More than 15.2 s, so the second hint takes longer than the first.
    EXPECT_GT(play(1), 8 * (1 + 0.9f));
}

TEST_F(Toasts, CountsAreKeptForEachGame)
{
    for (int shows : {1, 2}) {
        app->RunFor(8);
        // Before the first show there is no time to tell, and the largest number stands in for it.
        EXPECT_EQ(hint.toast.LastShowMsOrMax() == std::numeric_limits<std::int64_t>::max(), shows == 1);
        EXPECT_TRUE(hint.JustShowToast());
        // A new model with the same game name finds the same count, so counts don't live in the
        // model object.
        EXPECT_EQ(ToastModel("59_SUDOKU", {}).GetNumShows("hint"), shows);
    }
    EXPECT_EQ(ToastModel("16_REVERSI", {}).GetNumShows("hint"), 0);
    app->RunFor(8);
    // Refused because the hint has been shown before, not because of the pause, which is long
    // over.
    EXPECT_FALSE(model.ShowToastIfNeverShowed("hint", "Hint", 4, {}));
    EXPECT_TRUE(model.ShowToastIfNeverShowed("new", "Hint", 4, {}));

    ReportLines lines;
    Toast odd(model, "odd", "A **lonely* mark");
    EXPECT_THAT(lines, ElementsAre(HasSubstr("Found 3 asterisks in message: A **lonely* mark")));
}

TEST_F(Toasts, PromptsOfTheAppShowTwiceAtMost)
{
    std::vector<int> shows;
    for (int chance = 1; chance <= 40; ++chance)
        if (CustomToastCounter("favourite").ShouldShow()) shows.push_back(chance);
    EXPECT_THAT(shows, ElementsAre(1, 6));

    // One object that is kept shows just once in 40 chances. Only a new one for the same name gets
    // the second show.
    CustomToastCounter sameObject("settings");
    shows.clear();
    for (int chance = 1; chance <= 40; ++chance)
        if (sameObject.ShouldShow()) shows.push_back(chance);
    EXPECT_THAT(shows, ElementsAre(1));
    EXPECT_TRUE(CustomToastCounter("settings").ShouldShow());
}

TEST_F(Toasts, PanelGrowsWithItsTextInEveryLanguage)
{
    std::string text = "Only **Aces** and then ascending numbered cards of the same suit can be placed here!";
    // The text in field 2, counted from 0, is twice as long, so switching to that language while
    // the hint is up has to make the panel taller.
    Provide(text + "\tp\t" + text + " " + text + "\ti\ts\tf\n");
    view.ShowToast(text, 20, {});
    app->RunFor(1);
    float height = panel().Size().y;
    LocalizationManager::Relocalize(2);
    app->RunFrame();
    EXPECT_GT(panel().Size().y, height * 1.3f);
    for (auto& thing : WhatIsVisible()) EXPECT_FALSE(thing.cramped || thing.offScreen) << thing.Line();
    // The language outlives this test, so it is set back.
    LocalizationManager::PreLoad(0);
}

TEST_F(Toasts, FingerTouchesTheRimOfItsTarget)
{
    auto& button = canvas->Add("Hint", {.at = {200, -700}, .size = {144, 144}});
    // The signs tell on which side of the button the tip lies. A finger that points down and right
    // touches the upper left, so x is -1 and y is 1. At 300 the finger would stick out on the
    // right, so it changes to the left side.
    for (auto [at, direction, x, y] : {std::tuple{200, PointDir::DownRight, -1, 1},
                                       {200, PointDir::UpLeft, 1, -1},
                                       {200, PointDir::UpRight, -1, -1},
                                       {200, PointDir::DownLeft, 1, 1},
                                       {300, PointDir::UpLeft, -1, -1}}) {  // no room on its right
        button.SetAt({float(at), -700, 0});
        view.ShowToast("Need help?\nTap **Hint**!", 2, {.pointAt = button, .pointAtDir = direction});
        app->RunFor(0.8);
        auto& finger = *panel().Child("Finger");
        // The finger comes later than the panel, between 0.8 and 1 s.
        EXPECT_FALSE(finger.IsActive());
        app->RunFor(0.2);
        ASSERT_TRUE(finger.IsActive());
        Vec2 tip = canvas->ToLocal(finger.Position()).xy() - button.At().xy();
        // Half the width of the button is 72, so the tip is near the rim and not at the centre.
        EXPECT_NEAR(tip.Length(), 72, 20);
        EXPECT_GT(tip.x * float(x), 0);
        EXPECT_GT(tip.y * float(y), 0);
        app->RunFor(6);
    }
}

TEST_F(Toasts, TurnsToThePlayerOnTheOtherSideAndStaysBelowTheCloseButton)
{
    auto& close = canvas->Add("Close", {.at = {-440, 840}, .size = {104, 104}});
    view.closeButton = close;
    view.ShowToast("Hint", 1, {.yOffset = 2000, .limitYOffsetToNotBeTooHigh = true});
    app->RunFor(0.5);
    // The wanted offset of 2000 is cut off: the panel's top ends 26 canvas units above the top of
    // the close button. The scale turns these units into world units.
    EXPECT_NEAR(panel().WorldRect().max.y, close.WorldRect().max.y + 26 * canvas->Scale().x, 0.01);
    app->RunFor(5);

    int hidden = 0;
    view.ShowToast("Hint", 1, {.onHide = [&] { ++hidden; }, .userHidingDisabled = true}, true);
    app->RunFor(0.5);
    // Turned to the other player, the panel sits in the upper half.
    EXPECT_GT(panel().WorldRect().Centre().y, 0);
    Tap();
    EXPECT_TRUE(view.currentlyShowing);
    // Hides without a fade. The callback runs once, and the end of the regular second must not
    // call it again.
    view.Hide(true);
    EXPECT_FALSE(view.currentlyVisible || panel().IsActive());
    EXPECT_EQ(hidden, 1);
    app->RunFor(3);
    EXPECT_EQ(hidden, 1);
}

}  // namespace
}  // namespace lumidor
