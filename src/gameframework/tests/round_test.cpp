// What the base of the controllers does for a round: saving it, ending it, and the computer's thinking.
#include <stdexcept>

#include "foundation/scene_util.h"
#include "framework/tween/tween.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/widgets/power_button.h"
#include "platform/base/jobs.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The saved state is nothing but `position` as text, and saving waits while `isMoving` is set. The
// tests set these fields by hand instead of playing, so each can put the round into just the state
// it needs.
struct CountingGame : LevelControllerExt {
    int position = 0, hints = 2;
    bool isMoving = false, isDecided = false;

    void OnStart() override
    {
        LevelControllerExt::OnStart();
        KeepSaved({.key = "counting",
                   .write = [this] { return std::to_string(position); },
                   .read = [this](auto& text) { position = std::stoi(text); },
                   .isAtRest = [this] { return !isMoving; }});
    }
    bool CanRestart() override { return true; }
    bool IsDecided() override { return isDecided; }
    // No test sets 100 itself, so a stored "100" proves that the position after the restart was
    // saved, not the one before it.
    void Restart() override { position = 100; }
};

struct Rounds : HostTest {
    Rounds()
    {
        AddGame<CountingGame>({.id = "COUNTING", .instantInit = true});
        Start("COUNTING");
    }
    CountingGame& game() { return Game<CountingGame>(); }
    // The default "none" tells a game that was not stored yet from one whose state was emptied at
    // its end, which reads as "".
    static std::string Stored() { return Model("counting").GetString("state", "none"); }
    void RunFor(double seconds)
    {
        // Searches and jobs do not run on the simulated clock. Waiting for them first has their
        // results ready, so that only the simulated seconds decide when something is played.
        Jobs::WaitForAll();
        app->RunFor(seconds);
    }
    void ThinkOf(int move)
    {
        // A negative move makes the search throw, and the fallback's 99 should then be played. The
        // throw takes the type of the other branch, so the lambda still returns an int. `atLeast`
        // holds the move back for a second, however quick the search is.
        auto search = [move](Random&) { return move < 0 ? throw std::runtime_error("no idea") : move; };
        game().Think(
            search, [] { return 99; }, [this](int found) { played.push_back(found); }, {.atLeast = 1});
    }

    std::vector<int> played;
};

TEST_F(Rounds, AreSavedAtStartPauseRestartPowerUpAndEnd)
{
    EXPECT_EQ(Stored(), "0");
    game().position = 1;
    game().DoOnAppPause();
    EXPECT_EQ(Stored(), "1");
    game().DoRestart();
    EXPECT_EQ(Stored(), "100");

    // The use is consumed before the position changes, so a stored "2" shows that saving waits for
    // the effect of the power-up and not just for its payment.
    auto give = [this](auto consume) {
        consume();
        game().position = 2;
    };
    auto& button = AddPowerButton(game().object, "Hint", {.icon = "hint"}, {});
    game().OnPowerUpButtonClick({.button = button, .givePowerUp = give, .freeUses = &game().hints});
    app->RunFrame();
    EXPECT_EQ(Stored(), "2");
    EXPECT_EQ(std::pair(game().hints, button.NumberOfFreeHintsAvailable()), std::pair(1, 1));

    game().GameOverSuccess(1);
    app->RunFrame();
    EXPECT_EQ(Stored(), "");
}

TEST_F(Rounds, AreNotSavedInTheMiddleOfAMove)
{
    game().isMoving = true;
    game().position = 1;
    // The pause finds the game in the middle of a move and leaves the old "0" in place. Once
    // `isMoving` is false again the save is made up for, without a second pause.
    game().DoOnAppPause();
    app->RunFor(1);
    EXPECT_EQ(Stored(), "0");
    game().isMoving = false;
    app->RunFor(0.1);
    EXPECT_EQ(Stored(), "1");
}

TEST_F(Rounds, KeepTheirLastPositionUntilTheResultCounts)
{
    game().isDecided = true;
    game().position = 1;
    // The round is decided but not yet counted: position 1 must not be stored, nor may the "0" be
    // lost. Only NoteWin empties the state.
    game().DoOnAppPause();
    app->RunFor(1);
    EXPECT_EQ(Stored(), "0");
    game().NoteWin();
    app->RunFrame();
    EXPECT_EQ(Stored(), "");
}

TEST_F(Rounds, TakeAllThatTheyStartedWithThem)
{
    // Each way of starting something later gets its own number, so a failure names the one that
    // outlived the restart.
    auto note = [this](int what) { return [this, what] { played.push_back(what); }; };
    auto& view = game().object.Add("View").With<Component>();
    game().DoAfterDelay(0.5f, note(1));
    DoAfterDelay(view, 0.5f, note(2));
    GameTween::Scale(view, 3, 0.5f).SetOnComplete(note(3));
    GameTween::DelayedCall(view, note(4), 0.5f);
    GameTween::RotateZ(view, 90, 0.5f).SetLoops(-1, true).SetOnStart(note(5)).SetDelay(0.2f);
    Jobs::Run(
        view, [] {}, note(6));
    ThinkOf(7);
    game().Block(3);

    game().DoRestart();
    RunFor(2);
    EXPECT_THAT(played, IsEmpty());
    // The restart takes the scaling to its end value of 3 instead of leaving it halfway, yet does
    // not call its completion, or 3 would be in `played`.
    EXPECT_EQ(view.object.Scale().x, 3);
    EXPECT_FALSE(GameTween::IsTweening(view));
    EXPECT_TRUE(game().canTap());
}

TEST_F(Rounds, NeverStopAStepOfTheHost)
{
    game().OnLevelComplete({}, 0.5f);
    app->RunFor(0.1);
    // At 0.1 s the host's step of 0.5 s is still under way. Stopping the game's routines and
    // ending the round must not cut it off, or taps would stay blocked.
    game().StopAllRoutines();
    game().EndRound();
    app->RunFor(1);
    EXPECT_TRUE(game().canTap());

    game().GameOverSuccess(1);
    game().StopAllRoutines();
    app->RunFor(3);
    TapOn("New game");
}

TEST_F(Rounds, ComputerPlaysItsLastThoughtAfterItsTimeAndNotBehindAQuestion)
{
    ThinkOf(1);
    // The second thought replaces the first, so 1 is not played. Move 2 is due after 1 s, but the
    // block set at 0.9 s holds it until the question is gone.
    ThinkOf(2);
    RunFor(0.9);
    EXPECT_THAT(played, IsEmpty());
    game().Block(LevelControllerExt::CanTapIndex::RestartPopupShowing);
    RunFor(1);
    EXPECT_THAT(played, IsEmpty());
    game().Unblock(LevelControllerExt::CanTapIndex::RestartPopupShowing);
    RunFor(0.1);
    EXPECT_THAT(played, ElementsAre(2));
}

TEST_F(Rounds, ComputerMovesEvenWhenItsSearchThrows)
{
    ThinkOf(-1);
    RunFor(1.1);
    EXPECT_THAT(played, ElementsAre(99));
}

}  // namespace
}  // namespace lumidor
