/*
 * Describes the game to the app and builds its scene. TheGame only hands BuildScene over; that
 * sets up the camera and then joins the parts: the controller owns the match, the view draws it,
 * and each input works for one of its paddles.
 */
#include "games/party/table_tennis/game.h"

#include "gameframework/game_scene.h"
#include "games/party/table_tennis/controller.h"
#include "games/party/table_tennis/tutorial.h"

namespace lumidor::table_tennis {
namespace {

constexpr float cameraHeight = 32;
constexpr float cameraZ = 70 * pixel;  // room for the top bar

void BuildScene(SceneObject& game)
{
    auto stage = MakeStage(game, floorColor);
    stage.camera.object.SetAt(ToScene({0, cameraHeight, cameraZ}));
    // Fits 960 canvas pixels on either side of the middle at the height of the table's surface, y
    // = 0, which lies cameraHeight below the camera.
    stage.camera.fieldOfView = 2 * std::atan(960 * pixel / cameraHeight) * 180 / pi;

    auto& controller = game.With<ControllerPingPong>();
    auto& match = controller.match;
    controller.view = stage.world.Add("Court").With<TableView>();
    // The inputs keep references to the paddles, so the match has to exist before them and stay at
    // its address.
    controller.redInput = stage.world.Add("RedHalf").With<PaddleInput>(match.racchettaRossa, stage.camera);
    controller.blueInput = stage.world.Add("BlueHalf").With<PaddleInput>(match.racchettaBlu, stage.camera);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "1_PINGPONG";
    info.title = "Table Tennis";
    info.description = "Swing your bat and win seven points!";
    info.gameColor = Palette::honey;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.runsInRealTime = true;
    info.keepsScoreOverResultFrom = 2;
    info.pvpScorePosition = LayoutPosition::Top;
    info.closeNeedsConfirmation = true;  // a match is not saved
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "table_tennis", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::table_tennis
