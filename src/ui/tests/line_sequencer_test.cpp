/*
 * Draws a finger's path through a row of letters and checks which of them the line takes up, gives
 * back and ends with. The callbacks set in the fixture say where letters lie and when they are
 * touched, and log what happens to them in `seen`. Frame() runs the app and then has the line
 * check the touches, as nothing is selected before that call. Draw() plays a whole path and
 * returns the log, leaving it empty.
 */
#include "ui/touch/line_sequencer.h"

#include "platform/draw/line.h"
#include "ui/tests/ui_test.h"

namespace lumidor {
namespace {

// Seven letters in a row, 100 pixels apart; lower-case letters in `seen` were deselected, "." is the end.
struct LineThroughLetters : UiTest {
    LineThroughLetters() : line(&canvas->Add("Line").With<LineSequencer<char>>(Tint{}, 20))
    {
        // The centres follow from the letter: C is at x 50 + 2 * 100 = 250.
        line->getCenterPos = [this](char letter) { return World({50 + 100.f * float(letter - 'A'), 500}); };
        line->isTouching = [this](char letter, Vec2 world, float scale) {
            // `scale` lets the line ask for a larger or smaller circle than the usual radius of
            // 40.
            return Distance(line->getCenterPos(letter), world) < 40 * scale;
        };
        line->onSelected = [this](char letter) { seen += letter; };
        line->onDeselected = [this](char letter, bool over) {
            if (!over) seen += char(letter + 'a' - 'A');
        };
        line->onDeselectedMultiple = [this](const std::vector<char>& letters) {
            seen += "(";
            // Goes through the single callback, so a group is logged in lower case within
            // brackets, such as "(edc)".
            for (char letter : letters) line->onDeselected(letter, false);
            seen += ")";
        };
        line->onTouchEnded = [this] {
            // The selection is still complete when the end is told, so it can be read here.
            seen += "." + std::string(line->selectedObjs.begin(), line->selectedObjs.end());
        };
    }
    Vec2 World(Vec2 screen) const { return Camera::Main()->ScreenToWorld(screen).xy(); }
    void Frame()
    {
        app->RunFrame();
        line->CheckTouches(letters, rules);
    }
    // Letters to go to; '-' is between the letters, off the line.
    std::string Draw(const std::string& path, bool lifts = true)
    {
        bool down = false;
        for (char letter : path) {
            Vec2 to{50 + 100.f * float(letter - 'A'), 500};
            // 400 pixels above or below the row, out of reach of the letters.
            if (letter == '-') to = {300, 900};
            down ? Input::Move(0, to) : Input::Press(0, to);
            down = true;
            Frame();
        }
        if (lifts) {
            Input::Lift(0);
            Frame();
        }
        return std::exchange(seen, "");
    }
    std::size_t Drawn() const { return line->object.Get<Line>()->points.size(); }

    LineSequencer<char>* line;
    std::vector<char> letters{'A', 'B', 'C', 'D', 'E', 'F', 'G'};
    LineSequencer<char>::Rules rules;
    std::string seen;
};

TEST_F(LineThroughLetters, MovesWithinAFrameAllCountFromTheFirstToThatOfTheLift)
{
    // The finger comes down beside the letters, so the line can start only if a later move may
    // start it.
    rules.allowStartWithNonTouchDown = true;
    Draw("-", false);
    for (float x : {50, 150}) Input::Move(0, {x, 500});
    Frame();
    // These wait until Draw("") lifts the finger and runs a frame. Then C, D and E are selected
    // one by one, and the way back to D gives up E.
    for (float x : {250, 350, 450, 350}) Input::Move(0, {x, 500});
    EXPECT_EQ(Draw(""), "ABCDEe.ABCD");
}

TEST_F(LineThroughLetters, ForwardsAndBack)
{
    struct Case {
        std::string path;
        bool jumps;
        int permanent;
        std::string expected;
    };
    // One step back gives up the last letter, as in "ABCB". A step of two, as in "ABCA", does
    // nothing unless jumps are allowed; then the letters passed over go as a group. With three
    // permanent tiles, jumping from E to A gives up just E and D. A press beside the letters
    // starts no line, so not even its end is logged.
    for (auto& [path, jumps, permanent, expected] : std::vector<Case>{
             {"ABC", false, -1, "ABC.ABC"},
             {"ABCB", false, -1, "ABCc.AB"},
             {"AB-C", false, -1, "ABC.ABC"},
             {"ABCA", false, -1, "ABC.ABC"},
             {"ABCDEB", true, -1, "ABCDE(edc).AB"},
             {"ABCB", false, 3, "ABC.ABC"},
             {"ABCDEA", true, 3, "ABCDE(ed).ABC"},
             {"-ABC", false, -1, ""},
         }) {
        line->canJumpBackToAnyPoint = jumps;
        rules.numPermanentTiles = permanent;
        EXPECT_EQ(Draw(path), expected) << path;
        EXPECT_FALSE(line->InDrag());
        EXPECT_EQ(Drawn(), 0u);
    }
}

TEST_F(LineThroughLetters, TheFreeEndFollowsTheFinger)
{
    Draw("AB", false);
    Input::Move(0, {300, 900});
    Frame();
    // Two letters and the place of the finger.
    EXPECT_EQ(Drawn(), 3u);
    EXPECT_NEAR(Distance(line->points[2], World({300, 900})), 0, 1e-4);
    Input::Move(0, {150, 500});
    Frame();
    EXPECT_EQ(Drawn(), 2u) << "back on the last letter";
    line->drawUnfinishedSegment = false;
    Input::Move(0, {300, 900});
    Frame();
    // The finger is off the letters again, but now the free end is left out and just the two
    // letters are joined.
    EXPECT_EQ(Drawn(), 2u);
}

TEST_F(LineThroughLetters, ACancelledTouchMayClearFirst)
{
    for (bool clears : {false, true}) {
        line->clearSequenceOnTouchCancel = clears;
        Draw("ABC", false);
        Input::CancelAll();
        Frame();
        // A cancelled touch ends the line as a lift does; with clearing on, the selection is
        // already empty when the end is told.
        EXPECT_EQ(std::exchange(seen, ""), clears ? "." : ".ABC");
    }
}

TEST_F(LineThroughLetters, TheGameMayTakeOverALineOrFillGaps)
{
    line->onSelected = [this](char letter) {
        // Replaces the line from within the callback that reports D, so the drag has to go on with
        // the new selection. This callback does not log, which is why the result begins with ".".
        if (letter == 'D') line->SetSelectedObjs({'A', 'B', 'C', 'D'});
    };
    // A copy of the old test, since the new one takes its place and calls it.
    auto touching = line->isTouching;
    line->isTouching = [this, touching](char letter, Vec2 world, float scale) {
        if (!touching(letter, world, scale)) return false;
        // E and F are added before the answer for G, so they stand ahead of it in the line. A line
        // that has not begun gets no fillers.
        if (letter == 'G' && line->InDrag())
            for (char between : {'E', 'F'}) line->AddObjectToLine(between);
        return true;
    };
    EXPECT_EQ(Draw("DG"), ".ABCDEFG");
}

}  // namespace
}  // namespace lumidor
