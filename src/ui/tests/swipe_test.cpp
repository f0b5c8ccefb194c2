/*
 * Feeds keys and finger movements to the swipe detector one frame at a time and collects the
 * answers as words in a string. The helpers that press, pull and lift all go through Frame, which
 * runs the app and then asks for a swipe, so no answer of theirs is passed over. Plain RunFor
 * calls between gestures let time pass without asking. The last test does without the fixture and
 * polls a tap detector in the same manner.
 */
#include "ui/touch/swipe_detector.h"

#include "platform/input/pointer.h"
#include "ui/tests/ui_test.h"
#include "ui/toolbox/tap_detector.h"

namespace lumidor {
namespace {

using Planes = SwipeDetector::AllowedPlanes;

constexpr double frame = 1 / 60.0;

struct Swipes : UiTest {
    Swipes() : detector(&canvas->With<SwipeDetector>()) {}

    void Frame()
    {
        app->RunFor(frame);
        Vec2i direction = detector->GetSwipe(planes, lower, raised, {}, [this] { seen += "diagonal "; });
        constexpr const char* names[3][3] = {{"", "left ", ""}, {"down ", "", "up "}, {"", "right ", ""}};
        // The direction runs from -1 to 1 on both axes, so {1, 0} reads names[2][1], "right ". No
        // swipe reads the empty middle, and the corners are empty because diagonals arrive through
        // the callback above.
        seen += names[direction.x + 1][direction.y + 1];
    }
    // Evenly along the way; in units of which the narrower side of the screen has 1242.
    void Pull(Vec2 way, double seconds)
    {
        // On a screen 1080 wide a way of 50 becomes 50 * 1080 / 1242, about 43.5 pixels.
        float scale = Screen::Size().x / 1242;
        // Rounded, since 0.1 / frame may come out just below 6 and would be cut to 5.
        int frames = int(std::lround(seconds / frame));
        Vec2 from = position;
        for (int i = 1; i <= frames; ++i) {
            // Counted from the start of the pull rather than added up, so the last frame lands on
            // the full way. An empty way keeps the finger still for the given time.
            position = from + way * scale * (float(i) / float(frames));
            Input::Move(0, position);
            Frame();
        }
    }
    void PressAt(Vec2 share)
    {
        position = Screen::Size() * share;
        Input::Press(0, position);
        Frame();
    }
    void Lift()
    {
        Input::Lift(0);
        Frame();
    }
    std::string Swipe(Vec2 way, double seconds)
    {
        PressAt({0.5f, 0.5f});
        Pull(way, seconds);
        Lift();
        // Hands out what was seen and empties it, so the next gesture starts afresh.
        return std::exchange(seen, "");
    }
    std::string TapAt(Vec2 share, double seconds = 0.05)
    {
        PressAt(share);
        Pull({}, seconds);
        Lift();
        return std::exchange(seen, "");
    }

    SwipeDetector* detector;
    Planes planes = Planes::Both;
    bool lower = false;
    SwipeDetector::Direction raised;
    Vec2 position;
    std::string seen;
};

TEST_F(Swipes, EachArrowKeyIsOneSwipe)
{
    for (Key key : {Key::Up, Key::Left, Key::Up}) {
        // Released first, so that the second Up is a new press. All the presses come before the
        // first frame and are then given out one by one.
        Input::KeyUp(key);
        Input::KeyDown(key);
    }
    for (int i = 0; i < 4; ++i) Frame();
    Input::KeyDown(Key::Up);  // still held
    Frame();
    EXPECT_EQ(seen, "up left up ");
}

TEST_F(Swipes, DistanceTimeAndSlant)
{
    struct Case {
        Vec2 way;
        double seconds;
        std::string expected;
    };
    // The same table has to hold on both screens, which it does only if distances are measured
    // against the screen.
    for (Vec2 screen : {Vec2(1080, 1920), Vec2(360, 780)})
        for (auto& [way, seconds, expected] : std::vector<Case>{
                 {{50, 0}, 0.1, "right "},
                 {{-50, 0}, 0.1, "left "},
                 {{0, 50}, 0.1, "up "},
                 {{0, -300}, 0.1, "down "},
                 {{40, 0}, 0.1, ""},
                 {{60, 0}, 0.5, ""},   // too slow: not far enough after 0.3 s
                 {{50, 30}, 0.1, ""},  // slanted ones have to be longer
                 {{55, 33}, 0.1, "right "},
                 {{200, 200}, 0.1, "diagonal "},
                 {{200, 200}, 0.5, ""},
             }) {
            Screen::Resize(screen);
            EXPECT_EQ(Swipe(way, seconds), expected) << way.x << " " << way.y << " in " << seconds << " s";
            // Without this rest the next case would need a longer way, because it would follow a
            // swipe at once.
            app->RunFor(1);
        }
}

TEST_F(Swipes, UrgentOnesAreShorterAndFatalOnesLonger)
{
    lower = true;
    // 30 is enough here, although even 40 is too short without the flag.
    EXPECT_EQ(Swipe({30, 0}, 0.1), "right ");
    app->RunFor(1);
    lower = false;
    // Only swipes to the right need more now: 50 fails there but still counts to the left.
    raised = Vec2i{1, 0};
    EXPECT_EQ(Swipe({50, 0}, 0.1), "");
    EXPECT_EQ(Swipe({-50, 0}, 0.1), "left ");
}

TEST_F(Swipes, TheNextOneAtOnceHasToBeLonger)
{
    EXPECT_EQ(Swipe({60, 0}, 2 * frame), "right ");
    // 45 is long enough by itself, as the same pull after a second of rest shows.
    EXPECT_EQ(Swipe({45, 0}, 2 * frame), "");
    app->RunFor(1);
    EXPECT_EQ(Swipe({45, 0}, 2 * frame), "right ");
}

TEST_F(Swipes, OneTouchSwipesAgainOnlyWhenAllowed)
{
    for (bool once : {true, false}) {
        detector->requireFingerUpBetweenSwipes = once;
        PressAt({0.5f, 0.5f});
        Pull({100, 0}, 0.1);
        Pull({}, 0.5);
        seen.clear();
        Pull({0, 150}, 0.1);
        // Only the beginning is compared, because a pull this long may count more than once when
        // repeats are allowed.
        EXPECT_EQ(seen.starts_with("up "), !once) << seen;
        Lift();
        seen.clear();
        app->RunFor(1);
    }
}

TEST_F(Swipes, AfterRelease)
{
    detector->detectSwipeOnlyAfterRelease = true;
    PressAt({0.5f, 0.5f});
    Pull({100, 0}, 0.1);
    EXPECT_EQ(seen, "");
    Lift();
    EXPECT_EQ(seen, "right ");
}

TEST_F(Swipes, TapsSteerTowardsTheSideTheyLandOn)
{
    detector->swipeType = SwipeType::SwipeOrTap;
    planes = Planes::Vertical;
    // The point lies left of the middle and above it, so the allowed plane decides which of the
    // two counts.
    EXPECT_EQ(TapAt({0.1f, 0.6f}), "up ");
    planes = Planes::Horizontal;
    EXPECT_EQ(TapAt({0.1f, 0.6f}), "left ");
    planes = Planes::Both;
    EXPECT_EQ(TapAt({0.5f, 0.52f}), "") << "the middle means nothing";
    EXPECT_EQ(TapAt({0.5f, 0.1f}), "down ");
    EXPECT_EQ(TapAt({0.5f, 0.1f}, 0.6), "") << "too long for a tap";
    EXPECT_EQ(Swipe({100, 0}, 0.1), "right ");

    detector->swipeType = SwipeType::Tap;
    app->RunFor(1);
    // The finger is still down: in this mode the press alone answers.
    PressAt({0.9f, 0.5f});
    EXPECT_EQ(seen, "right ") << "at once";
}

TEST_F(Swipes, WhoOnlySwipesDoesNotTapBesideTheLastSwipe)
{
    detector->swipeType = SwipeType::SwipeOrTap;
    planes = Planes::Vertical;
    for (int i = 0; i < 12; ++i) {
        // The result is dropped, but the call also empties what was seen.
        Swipe({100, 0}, 0.1);
        app->RunFor(0.5);
    }
    EXPECT_EQ(TapAt({0.5f, 0.5f}), "");
    // Another dozen, so that the second tap also comes after a run of swipes. It lands far above
    // them and is taken as meant.
    for (int i = 0; i < 12; ++i) {
        Swipe({100, 0}, 0.1);
        app->RunFor(0.5);
    }
    EXPECT_EQ(TapAt({0.5f, 0.9f}), "up ");
}

TEST_F(Swipes, NothingComesOfAnEndedTouch)
{
    PressAt({0.5f, 0.5f});
    detector->EndAnyDrag();
    Pull({100, 0}, 0.1);
    Lift();
    EXPECT_EQ(seen, "");
}

TEST_F(UiTest, TapDetectorTellsShortStillTapsBesideWidgets)
{
    canvas->Add("Button", {.size = {200, 200}}).With<TouchBlocker>();
    TapDetector taps;
    struct Case {
        int finger;
        Vec2 from, to;
        int frames;
        bool isTap;
    };
    for (auto& [finger, from, to, frames, isTap] : std::vector<Case>{
             {0, {50, 50}, {70, 50}, 10, true},
             {0, {50, 50}, {90, 50}, 10, false},
             {0, {50, 50}, {50, 50}, 40, false},
             {0, {540, 960}, {540, 960}, 10, false},
         }) {
        std::optional<Vec2> tap;
        auto step = [&] {
            app->RunFor(frame);
            // Keeps a tap once found; the frames after it must not wipe it out.
            if (auto found = taps.CheckForTap()) tap = found;
        };
        Input::Press(finger, from);
        step();
        Input::Move(finger, to);
        for (int i = 0; i < frames; ++i) step();
        Input::Lift(finger);
        step();
        step();
        // A tap is reported where the finger lifted, not where it landed: 20 pixels of drift still
        // count, 40 don't.
        EXPECT_EQ(tap, isTap ? std::optional(to) : std::nullopt) << from.x << " to " << to.x;
    }
}

}  // namespace
}  // namespace lumidor
