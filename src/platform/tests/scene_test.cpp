/*
 * Pins down the order in which a scene tree is created, started, run and torn down, and how
 * routines, placement, references and background jobs behave in it. The fixture sets the clock by
 * hand and owns an app, whose frames run only when a test asks for them. Components append a line
 * to a shared list from their hooks, and comparing that list after each frame gives the order. The
 * parallel loop tests at the end need no app and call the job functions directly.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/base/jobs.h"
#include "platform/draw/canvas.h"
#include "platform/draw/screen.h"
#include "platform/input/pointer.h"
#include "platform/input/touch.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

using Lines = std::vector<std::string>;

struct Scene : testing::Test {
    // The clock is shared by the whole process, so the destructor gives it back to the machine for
    // the tests that follow.
    Scene() { Clock::SetByHand(); }
    ~Scene() override { Clock::FollowMachine(); }
    Lines seen;  // outlives the app, whose end is written down too
    App app;
    // Taken from app, so it has to be declared after it.
    SceneObject& root = app.Scene();
};

// Writes down which of its hooks ran.
struct Witness : Component {
    Lines& seen;
    std::string name;
    int priority;
    Witness(Lines& seen, std::string name, int priority = 0)
        : seen(seen), name(std::move(name)), priority(priority)
    {}
    void Note(const char* what) { seen.push_back(name + " " + what); }
    void OnCreate() override { Note(object.Children().empty() ? "created" : "created with children"); }
    void OnActivated() override { Note("on"); }
    void OnStart() override { Note("start"); }
    void OnDeactivated() override { Note("off"); }
    void OnTeardown() override { Note("gone"); }
    // The higher number starts first: in the next test the tile with 1 starts before its parent
    // board with 0.
    int StartPriority() const override { return priority; }
};

TEST_F(Scene, BuiltTreeIsCompleteWhenCreationHooksRun)
{
    auto& board = root.Build("Board", [&](SceneObject& o) {
        o.With<Witness>(seen, "board");
        o.Add("Tile").With<Witness>(seen, "tile", 1);
        EXPECT_TRUE(seen.empty());
    });
    // All creation hooks run before the first activation, and parents come before children in
    // both. The start hooks wait for the next frame.
    EXPECT_EQ(seen, (Lines{"board created with children", "tile created", "board on", "tile on"}));
    seen.clear();
    app.RunFrame();
    EXPECT_EQ(seen, (Lines{"tile start", "board start"}));
    seen.clear();

    Ref<SceneObject> ref = board;
    board.Destroy();
    // The reference reads as absent as soon as Destroy returns, while the hooks of the tree run
    // only in the next frame.
    EXPECT_FALSE(ref);
    EXPECT_TRUE(seen.empty());
    app.RunFrame();
    EXPECT_EQ(seen, (Lines{"board off", "tile off", "board gone", "tile gone"}));
}

TEST_F(Scene, ComponentsMayBeAddedWhileTheirObjectIsTornDown)
{
    struct AddsMore : Component {
        void OnTeardown() override
        {
            // Adds to the object's components while they are being torn down. The witness that was
            // added after this one must still get its hook.
            for (int i = 0; i < 4; ++i) object.With<Component>();
        }
    };
    auto& board = root.Add("Board");
    board.With<AddsMore>();
    board.With<Witness>(seen, "board");
    board.Destroy();
    app.RunFrame();
    EXPECT_EQ(seen.back(), "board gone");
}

// Its references to what is destroyed with it read as absent, so it must not run on.
TEST_F(Scene, DestroyedTreesRunNoHooksAndRoutinesAnyMore)
{
    struct Clockwork : Component {
        int& ticks;
        explicit Clockwork(int& ticks) : ticks(ticks) {}
        void OnStart() override { StartRoutine(TickCo()); }
        void OnFrame() override { ++ticks; }
        void OnPhysicsStep() override { ++ticks; }
        void OnLateFrame() override { ++ticks; }
        Routine TickCo()
        {
            // The count goes up only after a wait has ended, so the start itself adds nothing.
            for (;; ++ticks) co_await NextFrame();
        }
    };
    int ticks = 0;
    auto& game = root.Add("Game");
    game.Add("Board").With<Clockwork>(ticks);
    // The first frame counts 3, for the frame, physics and late hooks. The second counts these
    // again and the routine's first tick, 4, which makes 7.
    app.RunFrame(0.02f);
    app.RunFrame(0.02f);
    EXPECT_EQ(std::exchange(ticks, 0), 7);  // the routine has waited once

    // Only the parent is destroyed, and the ticking component sits on its child, so the silence
    // has to reach the whole tree.
    game.Destroy();
    auto& late = root.Add("Late");
    late.Add("Board").With<Clockwork>(ticks);
    late.Destroy();  // before its first frame
    app.RunFrame(0.02f);
    EXPECT_EQ(ticks, 0);
}

TEST_F(Scene, EachFrameHasItsStepsInOrder)
{
    struct Steps : Component, PressHandler {
        Lines& seen;
        explicit Steps(Lines& seen) : seen(seen) {}
        void OnStart() override
        {
            seen.push_back("start");
            StartRoutine(WaitCo());
        }
        void OnPointerDown(const PointerEvent&) override { seen.push_back("press"); }
        void OnPhysicsStep() override { seen.push_back("physics"); }
        void OnFrame() override { seen.push_back("frame"); }
        void OnLateFrame() override { seen.push_back("late"); }
        void OnTeardown() override { seen.push_back("gone"); }
        Routine WaitCo()
        {
            // The start hook runs up to here in the first frame. The rest follows in the second,
            // after the tweens and before the late hook.
            co_await NextFrame();
            seen.push_back("routine");
            co_await EndOfFrame();
            seen.push_back("end of frame");
            object.Destroy();
        }
    };
    root.Add("Camera").With<Camera>();
    auto& canvas = root.Add("Canvas");
    canvas.With<Canvas>();
    canvas.Add("Button", {.size = {100, 100}}).With<Steps>(seen);
    app.onTweens.Add([this] { seen.push_back("tweens"); });
    // The button has no position of its own and so lies in the middle of the canvas, where this
    // press hits it. The press is delivered during the next frame, after the start hooks.
    Input::Press(0, Screen::Size() * 0.5f);
    app.RunFrame(0.02f);
    EXPECT_EQ(std::exchange(seen, {}), (Lines{"start", "press", "physics", "frame", "tweens", "late"}));
    app.RunFrame(0.02f);
    EXPECT_EQ(seen, (Lines{"physics", "frame", "tweens", "routine", "late", "end of frame", "gone"}));
}

TEST_F(Scene, WhatDestroysItselfAndFailsInItsStartHookEndsAlone)
{
    struct GivesUp : Component {
        void OnStart() override
        {
            // The object is already marked for its end when the exception leaves the hook. Neither
            // may keep the board, which comes after it, from starting in the same frame.
            object.Destroy();
            throw std::runtime_error("on purpose");
        }
    };
    root.Add("Game").With<GivesUp>();
    root.Add("Board").With<Witness>(seen, "board");
    app.RunFrame();
    EXPECT_EQ(root.Children().size(), 1);
    EXPECT_EQ(seen.back(), "board start");
}

TEST_F(Scene, SwitchedOffObjectsAreCreatedWhenFirstSwitchedOn)
{
    auto& popup = root.Add("Popup", {.active = false});
    popup.With<Witness>(seen, "popup");
    app.RunFrame();
    EXPECT_TRUE(seen.empty());
    popup.SetActive(true);
    popup.SetActive(false);
    // No frame runs between switching on and off, so there is no start line.
    EXPECT_EQ(seen, (Lines{"popup created", "popup on", "popup off"}));
}

TEST_F(Scene, CopyRunsTheBuilderAgain)
{
    auto& tile =
        root.Build("Tile", [](SceneObject& o) { o.Add("Face"); }, {.at = {10, 20}, .size = {30, 40}});
    // Both changes come after the builder ran. The copy must take them over from the tile, while
    // its child comes from running the builder again.
    tile.SetActive(false);
    tile.SetSize({50, 60});
    auto& copy = tile.Copy();
    EXPECT_NE(copy.Child("Face"), nullptr);
    EXPECT_FALSE(copy.IsActiveSelf());
    EXPECT_EQ(copy.Size(), (Vec2{50, 60}));
    EXPECT_EQ(root.Children().back(), &copy);
    EXPECT_THROW(root.Add("Loose").Copy(), std::logic_error);
}

TEST_F(Scene, PlacesFollowAnchorsAndParents)
{
    auto& parent = root.Add("Parent", {.at = {100, 0}, .size = {200, 100}, .turn = 90, .scale = 2});
    struct Case {
        Place place;
        Vec2 local, size;
    };
    // The parent measures 200 by 100 around its middle, so its top right corner is (100, 50) and
    // an offset of (-5, -5) gives (95, 45). With a filling anchor the size is added to the
    // parent's: 200 - 20 = 180 and 100 - 20 = 80.
    for (auto& [place, local, size] : {
             Case{{.at = {5, 5}, .size = {10, 10}}, {5, 5}, {10, 10}},
             Case{{.at = {-5, -5}, .size = {10, 10}, .anchor = Anchors::TopRight}, {95, 45}, {10, 10}},
             Case{{.size = {-20, -20}, .anchor = Anchors::Fill}, {0, 0}, {180, 80}},
             Case{{.size = {0, 30}, .anchor = Anchors::FillTop, .pivot = {0.5f, 1}}, {0, 50}, {200, 30}},
         }) {
        auto& child = parent.Add("Child", place);
        EXPECT_EQ(child.LocalPosition().xy(), local);
        EXPECT_EQ(child.Size(), size);
        // A turn by 90 degrees takes (x, y) to (-y, x); then come the scale 2 and the parent's
        // position. The first case, (5, 5), ends at (90, 10).
        Vec2 expected = Vec2{100, 0} + Vec2{-local.y, local.x} * 2;
        EXPECT_LT(Distance(child.Position().xy(), expected), 1e-3f);
        child.SetParent(root);  // keeps its place in the world
        EXPECT_LT(Distance(child.Position().xy(), expected), 1e-3f);
        EXPECT_NEAR(child.Turn(), 90, 1e-3f);
        EXPECT_NEAR(child.Scale().x, 2, 1e-5f);
    }
}

// --- routines ---------------------------------------------------------------------------------------

struct Player : Component {
    Lines seen;
    RoutineHandle running;

    // Lives inside a routine and writes "closed" when the routine ends or is stopped, which shows
    // that its locals are destroyed.
    struct Scope {
        Lines& seen;
        explicit Scope(Lines& seen) : seen(seen) {}
        ~Scope() { seen.push_back("closed"); }
    };
    Routine StepCo(std::string name)
    {
        Scope scope(seen);
        seen.push_back(name);
        co_await Seconds(0.5);
        seen.push_back(name + " done");
    }
    Routine PlayCo()
    {
        co_await StepCo("inner");
        // Already true when it is reached: the inner routine has left its name, its "done" and the
        // "closed" of its scope.
        co_await Until([this] { return seen.size() >= 3; });
        seen.push_back("outer done");
    }
    Routine FailCo()
    {
        co_await NextFrame();
        throw std::runtime_error("on purpose");
    }
    Routine WaitForFailureCo()
    {
        // Waits for the same failure in two ways, through the handle of a started routine and
        // directly. Neither may pass the exception on to the waiting routine.
        running = StartRoutine(FailCo());
        co_await running;
        co_await FailCo();
        seen.push_back("went on");
    }
    Routine StopItselfCo()
    {
        // Stopping itself doesn't cut the current step short: the routine goes on to its next wait
        // and ends there.
        StopAllRoutines();
        seen.push_back("still here");
        co_await NextFrame();
        seen.push_back("never");
    }
};

TEST_F(Scene, RoutinesRunAtOnceAndWaitInGameTime)
{
    auto& player = root.Add("Player").With<Player>();
    auto handle = player.StartRoutine(player.PlayCo());
    EXPECT_EQ(player.seen, Lines{"inner"});
    // With the scale at 0 the two seconds below don't count, so 0.25 + 0.2 = 0.45 of the 0.5
    // seconds are over at the first check and 0.51 at the second.
    app.RunFor(0.25);
    Time::SetScale(0);
    app.RunFor(2);
    Time::SetScale(1);
    app.RunFor(0.2);
    EXPECT_TRUE(handle.IsRunning());
    app.RunFor(0.06);
    EXPECT_EQ(player.seen, (Lines{"inner", "inner done", "closed", "outer done"}));
    EXPECT_FALSE(handle.IsRunning());
}

TEST_F(Scene, StoppedRoutinesCloseTheirScopes)
{
    auto& player = root.Add("Player").With<Player>();
    player.StartRoutine(player.PlayCo());
    // Switching off stops the outer and the inner routine at once, so the scope closes without
    // "inner done".
    player.object.SetActive(false);
    EXPECT_EQ(player.seen, (Lines{"inner", "closed"}));
    player.object.SetActive(true);
    player.seen.clear();
    player.StartRoutine(player.StopItselfCo());
    app.RunFor(0.1);
    EXPECT_EQ(player.seen, Lines{"still here"});
}

TEST_F(Scene, WhoWaitsForAFailedRoutineGoesOn)
{
    auto& player = root.Add("Player").With<Player>();
    player.StartRoutine(player.WaitForFailureCo());
    app.RunFor(0.2);
    EXPECT_EQ(player.seen, Lines{"went on"});
}

TEST_F(Scene, BackgroundJobsAnswerInALaterFrameUnlessTheOwnerIsGone)
{
    auto& owner = root.Add("Owner");
    int answer = 0;
    auto ask = [&] {
        Jobs::Run(
            owner, [] { return 42; }, [&](int value) { answer = value; });
    };
    ask();
    EXPECT_EQ(answer, 0);
    app.RunFrame();
    app.RunFrame();
    EXPECT_EQ(answer, 42);
    answer = 0;
    ask();
    // The answer is still to come, and the callback must be dropped with its owner, so answer
    // stays 0.
    owner.Destroy();
    app.RunFor(0.1);
    EXPECT_EQ(answer, 0);
}

TEST_F(Scene, DeadRefEndsOnlyTheStepThatUsesIt)
{
    struct Follower : Component {
        Ref<SceneObject> target;
        int frames = 0;
        void OnFrame() override
        {
            ++frames;
            // Throws, because the target is gone. The count before it still goes up in both
            // frames, so the failure doesn't switch the component off.
            target->name += "!";
        }
    };
    auto& follower = root.Add("Follower").With<Follower>();
    follower.target = root.Add("Target");
    follower.target->Destroy();
    EXPECT_THROW(*follower.target, std::logic_error);
    app.RunFrame();
    app.RunFrame();
    EXPECT_EQ(follower.frames, 2);
}

TEST(ParallelLoop, TakesEachStepOnceAndPassesAFailureOn)
{
    std::vector<std::atomic<int>> taken(1000);
    Jobs::ForEach(
        1000, [&](int i) { ++taken[i]; }, 4);
    EXPECT_TRUE(std::ranges::all_of(taken, [](auto& times) { return times == 1; }));

    auto failing = [](int i) {
        // Thrown on whichever thread takes step 500, it must reach the caller of ForEach with its
        // type kept.
        if (i == 500) throw std::domain_error("500");
    };
    EXPECT_THROW(Jobs::ForEach(1000, failing, 4), std::domain_error);
}

TEST(ParallelLoop, StopsWithItsJob)
{
    Tracked owner;
    std::atomic<int> started = 0;
    // A step holds its thread until the job is told to stop, so the steps beyond the first three
    // can't begin before that.
    auto untilStopped = [&](int) {
        ++started;
        while (!Jobs::ShouldStop()) std::this_thread::yield();
    };
    Jobs::Run(
        owner, [&] { Jobs::ForEach(100, untilStopped, 3); }, [] {});
    while (started == 0) std::this_thread::yield();
    Jobs::StopAll();
    EXPECT_LE(started, 3);
}

}  // namespace
}  // namespace lumidor
