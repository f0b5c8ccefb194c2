/*
 * Describes the game to the catalog and builds its play scene and its tutorial. In the play scene
 * the controller is made first and handed to the ball, the arena and the hoops, which call it back
 * when something happens. The controller in turn gets references to the parts, and needs them all
 * before its OnStart.
 */
#include "games/arcade/hoop_flyer/game.h"

#include "gameframework/game_scene.h"
#include "games/arcade/hoop_flyer/controller.h"
#include "games/arcade/shared/hoops/demonstration.h"
#include "ui/touch/key_finger.h"

namespace lumidor::hoop_flyer {
namespace {

void BuildScene(SceneObject& game)
{
    auto stage = MakeStage(game, firstSky, Landscape::Own);
    stage.world.With<SortingGroup>(-1);
    auto& controller = game.With<HoopFlyerController>();

    auto& sky = stage.canvas.Add("Sky", {.anchor = hoops::AcrossWindow()}).With<WTouchable>();
    // The space bar acts as a finger on the sky, so it takes the same way as a tap.
    sky.object.With<KeyFinger>(Key::Space);
    auto& ball = stage.world.Add("Ball");
    controller.ball = ball.With<HoopFlyerBall>();
    // The capture refers to the component, not to the local name, so it holds after this function
    // returns, for as long as the controller lives.
    controller.ball->onWallLimitHit = [&controller] { controller.OnWallLimitHit(); };
    controller.arena = stage.world.Add("Arena").With<Arena>(stage.camera, ball, sky);
    controller.arena->cameraController->Init([&controller](int) { controller.CheckInputs(); });
    controller.effects = stage.world.Add("effects").With<hoops::HoopFlyerParticlesManager>();
    auto& row = stage.world.Add("Hoops");
    // Every slot has to be filled, since StartGame uses them without asking.
    for (int i = 0; i < numHoops; ++i)
        controller.rings[i] = row.Add("Hoop-" + std::to_string(i)).With<HoopFlyerHoop>(controller, ball);
    controller.labels = stage.canvas.Add("Labels").With<Labels>();
}

void BuildTutorial(SceneObject& area)
{
    auto& flight = hoops::Demonstration::AddTo(area, firstSky, Palette::coral, Palette::coral.Shaded(0.2f));
    TutorialBuilder tutorial(area);
    flight.PlayOn(tutorial.Page("Tap to flap your wings.", "Drop through every hoop from above!"));
    flight.PlayOn(tutorial.Page("Don't touch the rim!", "Swishes in a row score more and more."), 20);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "51_HOOPFLYER";
    info.title = "Hoop Flyer";
    info.description = "Fly through the hoops, and miss none!";
    info.gameColor = Palette::teal;
    info.hasSinglePlayerScoreWithHighScore = true;
    info.closeNeedsConfirmation = true;
    info.runsInRealTime = true;
    // Has to match the number of pages BuildTutorial makes.
    info.tutorialNumPages = 2;
    return {.info = info, .bank = "hoop_flyer", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::hoop_flyer
