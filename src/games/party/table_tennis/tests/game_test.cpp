// The mouse and the keys in the real scene.
#include "games/party/table_tennis/game.h"

#include "gameframework/tests/host_test.h"
#include "games/party/table_tennis/controller.h"
#include "games/party/table_tennis/tests/casual_player.h"

namespace lumidor::table_tennis {
namespace {

// Starts the real game on Easy, with BLUE as the computer and the ball waiting for RED to serve,
// whatever the game itself would have chosen.
struct TableTennisGame : HostTest {
    TableTennisGame()
    {
        GameCatalog::Add(TheGame());
        Start("1_PINGPONG");
        Tennis().difficultySetting = Difficulty::Easy;
        Tennis().CalculateDifficulty();
        Tennis().match.racchettaBlu.CPU = true;
        Ball().Servizio(Player::RED);
        app->RunFor(0.6);
    }

    ControllerPingPong& Tennis() { return Game<ControllerPingPong>(); }
    Pallina& Ball() { return Tennis().match.pallina; }

    // Projected from the height at which paddles are dragged, where the input area lies too. A
    // point on the table's surface would appear elsewhere on the screen, and the touch would come
    // back with another x and z.
    static Vec2 OnScreen(Vec3 at)
    {
        return Camera::Main()->WorldToScreen(ToScene({at.x, Racchetta::altezzaRacchetta, at.z}));
    }
};

TEST_F(TableTennisGame, APersonWithAMouseBeatsEasy)
{
    CasualPlayer person;
    Input::Press(0, OnScreen({0, 0, -15}));
    // A frame lasts 0.02 seconds because CasualPlayer moves its hand by a fiftieth of a second per
    // call. The limit ends a match that nobody wins.
    for (int frame = 0; frame < 20000 && !Tennis().gameWon(); ++frame) {
        Input::Move(0, OnScreen(person.Move(Ball())));
        app->RunFrame(0.02f);
    }
    EXPECT_EQ(Tennis().GetPlayerScore(Player::RED), 7);
}

// RED has a point, and leaves every ball alone from then on.
TEST_F(TableTennisGame, TheServiceChangesAfterTwoPointsOfWhicheverSide)
{
    Tennis().IncreasePlayerScore(Player::RED, 1);
    for (Player next : {Player::RED, Player::BLUE}) {
        // Nobody moves RED's paddle here, so the computer has to serve for the ball to get going.
        Ball().Servizio(Player::BLUE);
        float points = Tennis().GetPlayerScore(Player::BLUE);
        // A rally that never ends stops at the limit and then fails on the score below.
        for (int frame = 0; frame < 1000 && Tennis().GetPlayerScore(Player::BLUE) == points; ++frame)
            app->RunFrame();
        EXPECT_EQ(Tennis().GetPlayerScore(Player::BLUE), points + 1);
        EXPECT_EQ(Ball().giocatoreCheServe, next);
    }
}

TEST_F(TableTennisGame, AServeLandsAtTheSamePlaceAtAnyFrameRate)
{
    Tennis().match.racchettaBlu.CPU = false;
    std::vector<float> landings;
    for (int rate : {30, 60, 120}) {
        Input::Press(0, OnScreen({-3, 0, -16}));
        // Gives the paddle time to settle under the finger, so that each rate starts its swing
        // from the same place.
        app->RunFor(0.5);
        Ball().Servizio(Player::RED);
        // The hand moves for 0.4 seconds, by 4 to the right and 8 forwards, from (-3, -16) to (1,
        // -8), and then stays. That takes 12 frames at 30 a second and 48 at 120.
        for (int frame = 1; Ball().position.z < 6.2f; ++frame) {
            Input::Move(
                0, OnScreen(Vec3{-3, 0, -16} + Vec3{10, 0, 20} * std::min(0.4f, float(frame) / float(rate))));
            app->RunFrame(1 / float(rate));
        }
        landings.push_back(Ball().position.x);
        // The lift gets a frame of its own, so that the next rate begins with a new touch.
        Input::Lift(0);
        app->RunFrame();
    }
    EXPECT_GT(landings[0], 2);
    EXPECT_NEAR(landings[0], landings[1], 0.15f);
    EXPECT_NEAR(landings[1], landings[2], 0.15f);
}

TEST_F(TableTennisGame, KeysMoveBothPaddlesAtOnceAndAQuestionStopsTheBall)
{
    auto& match = Tennis().match;
    match.racchettaBlu.CPU = false;
    Input::KeyDown(Key::Up);
    Input::LetterDown('a');
    app->RunFor(0.4);
    EXPECT_FALSE(Ball().isServing);
    // The hand of the keys moves 16 * 0.4 = 6.4 to the left meanwhile. The paddle trails behind
    // it, hence only -4.
    EXPECT_LT(match.racchettaBlu.position.x, -4);

    Tennis().Block(LevelControllerExt::CanTapIndex::CloseConfirmationPopupShowing);
    // The serve above has set the ball moving, so an unchanged position shows that the block holds
    // it.
    Vec3 held = Ball().position;
    app->RunFor(0.3);
    EXPECT_EQ(Ball().position, held);
}

}  // namespace
}  // namespace lumidor::table_tennis
