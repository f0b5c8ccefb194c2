/*
 * Pushes on-screen joysticks with a simulated finger and checks the direction they report and the
 * order of their events. Add() builds a stick in the middle of the screen and wires its events to
 * `seen` and `last`; Put() and Lift() then move finger 0 relative to that middle. Two more tests
 * cover the back key and the markers shown under fingers.
 */
#include "ui/toolbox/joystick.h"

#include "ui/tests/ui_test.h"
#include "ui/toolbox/input_from_keyboard.h"
#include "ui/toolbox/touch_markers.h"

namespace lumidor {
namespace {

struct Sticks : UiTest {
    JoystickMobile& Add(JoystickMobile::TipoJoystick type)
    {
        auto& stick = AddJoystick(*canvas, {.size = {800, 800}}, type);
        stick.eventoOnPress->Add([this] { seen += "press "; });
        stick.eventoOnBeginDrag->Add([this](Vec2) { seen += "drag "; });
        stick.eventoOnKeep->Add([this](Vec2 direction) { last = direction; });
        stick.eventoOnRelease->Add([this] { seen += "release "; });
        app->RunFrame();
        return stick;
    }
    // The stick's callbacks write to `seen` and `last`, which are destroyed before the members of
    // the base class. So the app goes first, while both still exist.
    ~Sticks() override { app.reset(); }
    void Put(Vec2 fromCentre)
    {
        Vec2 at = Screen::Size() * 0.5f + fromCentre;
        // The first call presses, later ones move the finger that is already down.
        Input::Find(0) ? Input::Move(0, at) : Input::Press(0, at);
        app->RunFor(0.5);
    }
    void Lift()
    {
        Input::Lift(0);
        app->RunFrame();
    }

    std::string seen;
    Vec2 last;
};

TEST_F(Sticks, DeadZoneCurveAndLimit)
{
    auto& stick = Add(JoystickMobile::TipoJoystick::Statico);
    stick.distanzaMassima = 100;
    Put({4, 0});
    EXPECT_EQ(last, Vec2());
    EXPECT_TRUE(stick.isInDeadzone);
    Put({50, 0});
    // 50 of 100 pixels is 0.5. The dead zone of 0.05 is taken off and the rest stretched to the
    // full range, 0.45 / 0.95 or about 0.47, before the curve is applied.
    float expected = stick.curvaSensibilita.At(0.45f / 0.95f);
    EXPECT_NEAR(last.x, expected, 0.01f);
    // 390 pixels is far beyond the limit of 100, so the direction is held at length 1.
    Put({0, -390});
    EXPECT_NEAR(Distance(last, {0, -1}), 0, 0.01f);
    Lift();
    EXPECT_EQ(stick.direzione, Vec2());
    EXPECT_EQ(seen, "press drag release ");
}

TEST_F(Sticks, ADynamicOneStandsUnderTheFinger)
{
    auto& stick = Add(JoystickMobile::TipoJoystick::Dinamico);
    auto& base = *stick.object.Child("Base");
    EXPECT_FALSE(base.IsActive());
    Put({200, -100});
    EXPECT_TRUE(base.IsActive());
    EXPECT_NEAR(Distance(base.At(), {200, -100, 0}), 0, 0.1f);
    // The base has moved under the finger, so the press itself gives no direction.
    EXPECT_EQ(last, Vec2());
    Lift();
    app->RunFor(0.5);
    EXPECT_FALSE(base.IsActive());
}

TEST_F(Sticks, SwitchedOffItLetsGo)
{
    auto& stick = Add(JoystickMobile::TipoJoystick::Statico);
    Put({100, 0});
    stick.SetJoystickActive(false);
    EXPECT_EQ(stick.direzione, Vec2());
    EXPECT_TRUE(stick.object.Child("Inactive")->IsActive());
    Lift();
    Put({100, 0});
    // Switching off in mid-drag zeroes the direction without a release event, and neither the lift
    // nor the next press is heard.
    EXPECT_EQ(seen, "press drag ");
    // Being active and being interactable are separate states: the first was switched off above,
    // the second is still on.
    EXPECT_TRUE(stick.IsInteractable());
    stick.SetDirezione({1, 0});
    stick.DisattivaInterazione();
    EXPECT_EQ(stick.direzione, Vec2());
}

TEST_F(UiTest, TheBackKeyCallsOnce)
{
    int calls = 0;
    canvas->With<InputFromKeyboard>([&] { ++calls; });
    // The key is not let go, so this also shows that holding it does not repeat the call.
    Input::KeyDown(Key::Back);
    app->RunFor(0.5);
    EXPECT_EQ(calls, 1);
}

TEST_F(UiTest, EachFingerHasAMarkerAndNoneStaysBehind)
{
    auto& layer = canvas->Add("Markers", {.anchor = Anchors::Fill});
    layer.With<VisualizzatoreTocchi>();
    auto shown = [&] {
        // Half a second gives markers of lifted fingers time to disappear before the active ones
        // are listed.
        app->RunFor(0.5);
        std::string names;
        for (auto* marker : layer.Children())
            if (marker->IsActive()) names += marker->name + " ";
        return names;
    };
    for (int finger : {0, 1, 2, 3}) Input::Press(finger, {100 * float(finger), 100});
    EXPECT_EQ(shown(), "Disc Disc Disc Disc ");
    for (int finger : {1, 2}) Input::Lift(finger);
    EXPECT_EQ(shown(), "Disc Disc ");
    Input::Lift(0);
    // The last finger left is shown by a different marker than several at once.
    EXPECT_EQ(shown(), "Hand ");
    Input::Lift(3);
    EXPECT_EQ(shown(), "");
}

}  // namespace
}  // namespace lumidor
