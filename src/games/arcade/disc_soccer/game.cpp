/*
 * Builds the scene and describes the game to the framework. TheGame returns the filled-in GameInfo
 * together with BuildScene and BuildTutorial as functions. BuildScene puts the controller on the
 * game object first and then stores the goals, walls, limits, discs, ball and input in its public
 * fields, which is how the controller gets hold of them.
 */
#include "games/arcade/disc_soccer/game.h"

#include "gameframework/game_scene.h"
#include "games/arcade/disc_soccer/controller.h"
#include "games/arcade/disc_soccer/tutorial.h"

namespace lumidor::disc_soccer {
namespace {

constexpr float cameraY = 96 * pixel;  // room for the top bar

// It stands far off until the controller knows the screen.
SceneObject& AddLimit(SceneObject& world, const char* name, Vec2 size)
{
    auto& limit = world.Add(name, {.at = {100, 100}});
    limit.With<BoxCollider>(size);
    return limit;
}

void BuildScene(SceneObject& game)
{
    auto stage = MakeStage(game);
    stage.camera.size = originalCameraSize;
    // Raising the camera by 96 / 70 = 1.37 units moves the pitch down on the screen.
    stage.camera.object.SetAt(stage.camera.object.At() + Vec3{0, cameraY});

    auto& controller = game.With<SoccerController>();
    controller.mainCamera = stage.camera;
    controller.goalBottom = stage.world.Add("Bottom goal").With<SoccerGoal>(true);
    controller.goalTop = stage.world.Add("Top goal").With<SoccerGoal>(false);
    DrawPitch(stage.world);
    controller.walls = stage.world.Add("Walls").With<SoccerWall>();
    controller.leftWall = AddLimit(stage.world, "Left limit", {1, 100});
    controller.rightWall = AddLimit(stage.world, "Right limit", {1, 100});
    controller.floor = AddLimit(stage.world, "Floor", {100, 1});
    controller.ceiling = AddLimit(stage.world, "Ceiling", {100, 1});
    // PLAYERS_ORDER starts with red, which gives the controller the bottom side's five discs
    // first. The order of creation also sets the sibling indices, by which two colliding discs
    // settle which one plays the sound.
    for (auto side : PLAYERS_ORDER)
        for (int i = 1; i <= discsOfEach; ++i) {
            auto name = (IsBottom(side) ? "Red" : "Blue") + std::to_string(i);
            controller.players.push_back(stage.world.Add(name).With<SoccerPlayer>(side));
        }
    controller.ball = stage.world.Add("Ball").With<SoccerBall>();
    // The input shares the stage's camera with the controller, and its zoom springs back to
    // originalCameraSize, the size set above.
    controller.flickInput = game.With<FlickInput>(stage.camera, stage.world.Add("Aim").With<AimView>());
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "82_DISCSOCCER";
    info.title = "Disc Soccer";
    info.description = "Flick your discs and score three goals!";
    info.gameColor = Palette::leaf;
    info.menuPlaceOf = "115_NUMBERDROP";
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.keepsScoreOverResultFrom = 2;
    info.redPiece = "disc_soccer/red_player";
    info.bluePiece = "disc_soccer/blue_player";
    info.piecesBesideNames = true;
    info.pvpScorePosition = LayoutPosition::Top;
    info.usesSmallerYourTurnIndicators = true;
    info.closeNeedsConfirmation = true;  // a match is not saved
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "disc_soccer", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::disc_soccer
