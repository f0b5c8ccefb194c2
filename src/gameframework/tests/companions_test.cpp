// What games may use beside the host: bursts, and turn signs and joysticks of their own.
#include "gameframework/effects/vfx_manager.h"
#include "gameframework/toolbox/game_turn_view.h"
#include "gameframework/toolbox/player_colors.h"
#include "platform/draw/shape.h"
#include "ui/tests/ui_test.h"
#include "ui/toolbox/joystick.h"

namespace lumidor {
namespace {

struct Bursts : UiTest {
    // Pieces that have burnt out are still found under the board but are inactive, so only active
    // shapes count as drops.
    std::vector<Vec3> Drops()
    {
        std::vector<Vec3> drops;
        for (auto* drop : board.FindAll<Shape>())
            if (drop->IsActive()) drops.push_back(drop->object.Position());
        return drops;
    }
    SceneObject& board = app->Scene().Add("Board");
};

// The first burst shows eight pieces after 0.2 seconds and none after 0.5.
TEST_F(Bursts, FlyInTheirPlaneAndAreUsedAgain)
{
    VFXManager::EsplosioneTopView(board, {.at = {0, 2, 0}, .dimensione = 1});
    app->RunFor(0.2);
    ASSERT_EQ(Drops().size(), 8u);
    for (Vec3 drop : Drops()) EXPECT_NEAR(drop.y, 2, 0.01);
    app->RunFor(0.3);
    EXPECT_EQ(Drops().size(), 0u);

    VFXManager::Esplosione(board, {.tipo = TipoImpatto::Direzione, .direction = 90, .dimensione = 1});
    app->RunFor(0.2);
    // The board still has a single child after the second burst, so the object of the first one
    // was taken again instead of adding another.
    EXPECT_EQ(board.Children().size(), 1u);
    ASSERT_EQ(Drops().size(), 3u);
    // With direction 90 the three pieces have risen above y = 2 within 0.2 seconds, while z stays
    // near 0.
    for (Vec3 drop : Drops()) EXPECT_TRUE(drop.y > 2 && std::abs(drop.z) < 0.01);
    // No frame runs between this call and the check, so the pieces have to vanish at once and not
    // burn out.
    VFXManager::ResettaEsplosioni();
    EXPECT_EQ(Drops().size(), 0u);
}

TEST_F(UiTest, TurnSignsFollowTheTurnAndGoByThemselves)
{
    auto& manager = canvas->Add("Turns").With<GameTurnManager>();
    for (auto player : {Player::RED, Player::BLUE, Player::RED2}) {
        // The signs start inactive and carry the names of their players, which is what shownAfter
        // reads back.
        auto& sign = manager.object.Add(EnumName(player), {.active = false});
        manager.playerTurnObjects[player] = canvas->Add("View").With<GameTurnView>(player, sign);
    }
    // Lets time pass first, then joins the names of the active signs in child order, each with a
    // space behind it; an empty text means that no sign is up.
    auto shownAfter = [&](double seconds) {
        app->RunFor(seconds);
        std::string names;
        for (auto* sign : manager.object.Children())
            if (sign->IsActive()) names += sign->name + " ";
        return names;
    };
    // Two turns follow each other with no time between them, and the sign of the first must not
    // linger beside that of the second.
    manager.ChangeTurn(Player::RED);
    manager.ChangeTurn(Player::BLUE);
    EXPECT_EQ(shownAfter(0.5), "BLUE ");
    // A turn of a team shows the signs of both its members. They are still up after 0.9 seconds
    // and gone after 1.5.
    manager.ChangeTeamTurn(Player::RED2);
    EXPECT_EQ(shownAfter(0.9), "RED RED2 ");
    EXPECT_EQ(shownAfter(0.6), "");
    // From here on a turn of RED is shown by the sign of RED2.
    manager.SetLeftHanded(true, false);
    manager.ChangeTurn(Player::RED);
    EXPECT_EQ(shownAfter(0.1), "RED2 ");
}

struct JoystickViews : UiTest {
    // The listener writes the player that it was made for, not the stick that was touched. That
    // lets a test see whose listeners a stick holds.
    GameJoystickView& Add(Player player, float y)
    {
        auto& holder = canvas->Add("Joystick view", {.at = {0, y}});
        auto& stick = AddJoystick(holder, {.size = {600, 600}}, JoystickMobile::TipoJoystick::Dinamico);
        stick.eventoOnPress->Add([this, player] { pressed += EnumName(player) + " "; });
        return holder.With<GameJoystickView>(player, stick);
    }
    // The listeners write to pressed through this, so the app with its joysticks has to go before
    // the members of this fixture do.
    ~JoystickViews() override { app.reset(); }

    // Offsets from the centre of the canvas. Input::Press wants screen coordinates, so there half
    // the screen size is added.
    static constexpr Vec2 redPlace{0, -500}, bluePlace{0, 500};
    std::string pressed;
    GameJoystickView &red = Add(Player::RED, redPlace.y), &blue = Add(Player::BLUE, bluePlace.y);
};

TEST_F(JoystickViews, OnlyPeopleWhoPlayHaveOne)
{
    struct Case {
        bool plays, isBot, isActive;
        const char* pressed;
    };
    // Only the first case lets the press through: the player plays, is no bot and has an active
    // joystick. Each other case breaks one or two of these conditions.
    for (auto [plays, isBot, isActive, expected] : {Case{true, false, true, "BLUE "},
                                                    {true, true, true, ""},
                                                    {false, false, true, ""},
                                                    {true, false, false, ""}}) {
        blue.ConfigureJoystick(plays, isBot);
        blue.SetJoystickActive(isActive);
        Tap(bluePlace);
        // The exchange empties the text, so that a press of one case can't satisfy the next.
        EXPECT_EQ(std::exchange(pressed, ""), expected) << plays << isBot << isActive;
    }
}

TEST_F(JoystickViews, OneCanTakeOverTheListenersOfAnother)
{
    // This listener runs in the same press as the one that writes "BLUE ", so the listeners are
    // replaced while the event is being raised. The second tap on the blue stick then writes "RED
    // ", and the tap on the red stick gives the third entry.
    blue.joystickMobile->eventoOnPress->Add([this] { blue.CopyJoystickEvents(*red.joystickMobile); });
    Tap(bluePlace);
    Tap(bluePlace);
    Tap(redPlace);
    EXPECT_EQ(pressed, "BLUE RED RED ");
}

TEST_F(JoystickViews, OneThatIsTakenAwayWhileHeldComesBackUnseen)
{
    auto& base = *red.joystickMobile->object.Child("Base");
    Input::Press(0, Screen::Size() * 0.5f + redPlace);
    app->RunFor(0.5);
    ASSERT_TRUE(base.IsActive());
    // The player becomes a bot with the finger still down, and the finger lifts while the joystick
    // is out of play. When a person takes over again, the base must not show the old press.
    red.ConfigureJoystick(true, true);
    Input::Lift(0);
    app->RunFor(0.5);
    red.ConfigureJoystick(true, false);
    app->RunFor(0.5);
    EXPECT_FALSE(base.IsActive());
}

TEST_F(UiTest, PlayersColoursAsBytesFollowTheMode)
{
    app->SetDark(true);
    EXPECT_THAT(PlayerMethods::GetBackgroundColor32(Player::RED2),
                testing::ElementsAre(0x6A, 0x2F, 0x3A, 0xFF));
    // A value of 0 still gives an answer: three zeros and a full last byte.
    EXPECT_THAT(PlayerMethods::GetColor32(Player(0)), testing::ElementsAre(0, 0, 0, 0xFF));
}

}  // namespace
}  // namespace lumidor
