/*
 * Builds the scene and the tutorial, and describes the game to the framework. BuildScene makes a
 * touchable half and a lane for each player, then hands the lanes, their cameras and the course to
 * the controller, which needs them all in its OnStart. Player 0 is Red in the lower half and
 * player 1 is Blue in the upper one; the names and keys follow that order.
 */
#include "games/arcade/hoop_race/game.h"

#include "gameframework/game_scene.h"
#include "games/arcade/hoop_race/controller.h"
#include "games/arcade/shared/hoops/demonstration.h"
#include "platform/draw/canvas.h"
#include "platform/draw/shape.h"
#include "platform/physics/world.h"
#include "ui/touch/key_finger.h"

namespace lumidor::hoop_race {
namespace {

constexpr const char* halfNames[] = {"RedHalf", "BlueHalf"};
// The tutorial's second page names these keys, so change both together.
constexpr char keys[] = {'l', 'a'};  // Red sits on the right, as at table tennis

void BuildScene(SceneObject& game)
{
    // The stage's camera draws only the widgets, over the two halves.
    auto stage = MakeStage(game, skies[1], Landscape::Own);
    stage.camera.clears = false;
    stage.camera.order = 1;
    // Bit 0 alone: the racers' layers are 1 and 2.
    stage.camera.layers = 1;
    // Both sets of hoops stand at the same places, so without this a ball could hit its rival's
    // hoops as well.
    PhysicsWorld::Current().SetLayersTouch(Due, NonCollideConDue, false);

    auto& controller = game.With<ControllerHoopFlyer>();
    for (int id : {0, 1}) {
        // Gives 0 to 0.5 for Red and 0.5 to 1 for Blue, the same split as the viewports in
        // Lane::AddView.
        auto anchor = hoops::AcrossWindow(0.5f * id, 0.5f * (id + 1));
        auto& half = stage.canvas.Add(halfNames[id], {.anchor = anchor});
        auto& touchArea = half.With<WTouchable>();
        half.Add("Key").With<KeyFinger>(keys[id]);
        controller.lanes[id] = stage.world.Add("Lane").With<Lane>(id, touchArea);
    }
    controller.camerasManager = {controller.lanes[0]->cameraController,
                                 controller.lanes[1]->cameraController};
    controller.hoopsManager = stage.world.Add("Hoops").With<HoopsManager>();
    auto& middle = game.Add("Middle").With<Canvas>(-1);
    middle.camera = stage.camera;
    middle.fillsWindow = true;
    middle.object.Add("Divider", {.size = {0, 16}, .anchor = {{0, 0.5f}, {1, 0.5f}}})
        .With<Shape>(Palette::card, 0.f);
}

void BuildTutorial(SceneObject& area)
{
    auto& flight = hoops::Demonstration::AddTo(area, skies[0], Palette::white, Palette::coral);
    TutorialBuilder tutorial(area);
    flight.PlayOn(tutorial.Page("Tap your half to hop.", "The first through ten hoops wins!"));
    flight.PlayOn(tutorial.Page("Keys work too.", "L for Red, A for Blue."), 20);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "52_HOOPRACE";
    info.title = "Hoop Race";
    info.description = "Be the first to fly through ten hoops!";
    info.gameColor = Palette::azure;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.runsInRealTime = true;
    info.pvpScorePosition = LayoutPosition::Top;
    // As many as BuildTutorial adds.
    info.tutorialNumPages = 2;
    return {.info = info, .bank = "hoop_race", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::hoop_race
