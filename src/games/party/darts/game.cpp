/*
 * Describes the game to the framework and builds its scene. TheGame returns the settings together
 * with BuildScene, which adds the controller to the game's object and then fills in its
 * references: the bot, the wall with board, shadow and sight, the result view, the spawn points,
 * and what lies on the canvas. The touch area and the zoom button decide nothing themselves but
 * pass each click to the controller.
 */
#include "games/party/darts/game.h"

#include "framework/transition.h"
#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/party/darts/controller.h"
#include "games/party/darts/tutorial.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor::darts {
namespace {

// Where the tip of a waiting dart is, from the camera. The dart comes and waits beside the texts and buttons
// at the thrower's end, wherever it points.
constexpr Vec3 hand{-6.5f, -12.1f, 95};

Bottone& AddTouchArea(SceneObject& canvas, ControllerDarts& controller)
{
    // The lambda keeps a reference to the controller, so the controller has to live as long as the
    // button.
    auto& area = canvas.Add("TouchArea", {.anchor = Anchors::Fill}).With<Bottone>([&controller] {
        controller.OnInputDirection();
    });
    area.elements.clear();
    area.sound = {};
    return area;
}

Bottone& AddZoomButton(SceneObject& seat, ControllerDarts& controller)
{
    auto& button = seat.Add(
        "Details", {.at = {96, 120}, .size = {124, 124}, .anchor = Anchors::BottomLeft, .active = false});
    // The radius is half of the 124 pixels, which makes the square a disc.
    button.With<Shape>(Palette::disc, 62.f, 8.f);
    button.Add("Icon", {.size = {72, 72}}).With<Image>("search", Palette::ink);
    button.With<Rivezuruvov>(Looks::Pop());
    return button.With<Bottone>([&controller] { controller.ZoomButtonClicked(); });
}

SceneObject& AddBotsTurnText(SceneObject& seat)
{
    auto& label =
        seat.Add("BotsTurn", {.at = {0, 130}, .size = {900, 80}, .anchor = Anchors::Bottom, .active = false});
    label.With<LocalizedRichText>("The bot is aiming", TextStyle{.size = 48, .weight = Weight::Bold});
    return label;
}

void BuildScene(SceneObject& game)
{
    auto stage = MakeStage(game);
    stage.canvas.Get<Canvas>()->order = 10;
    auto& controller = game.With<ControllerDarts>();
    // Each level has an interval of scatter and not one value. DartsToFinish, for instance, plays
    // with the middle of it.
    controller.difficultyInvervalEasy = scatterWhenEasy;
    controller.difficultyInvervalMedium = scatterWhenMedium;
    controller.difficultyInvervalHard = scatterWhenHard;
    controller.differenceOfScoreForExtremeDifficulty = 60;
    controller.delayAfterThrow = 0.6f;
    controller.botsSlidersSpeed = 4;  // it stops them at exact values, so its aim stays the same
    // The bot takes the controller when it is made, so the controller has to be there first. The
    // way back is set here.
    controller.bot = game.With<DartsBot>(controller);
    controller.bot->delay = 0.2f;

    // The scale turns pixels into world units, so everything below the wall is laid out in pixels.
    auto& wall = stage.world.Add("Wall", {.scale = pixel}).Add("Pictures");
    wall.With<GrowsWithScreen>(1.1f);
    controller.target = wall.Add("Board").With<BoardView>();
    controller.dartShadow =
        wall.Add("DartShadow", {.size = {96, 120}, .pivot = {0.05f, 0.96f}, .active = false});
    controller.dartShadow->With<Image>("darts/shadow");
    controller.sight = wall.Add("Sight").With<Sight>();
    // Below the world and not the wall: ResultView scales its effects and labels by pixel itself,
    // and here they would otherwise be scaled twice.
    controller.resultView = stage.world.Add("Result").With<ResultView>();
    // A recipe and not a dart: it makes a dart of whatever object it is called with.
    controller.dartTemplate = [](SceneObject& dart) { dart.With<Dart>(); };
    controller.dartSpawnPoint = stage.world.Add("DartSpawnPoint", {.at = throwerPosition + hand});
    controller.botDartSpawnPoint = stage.world.Add("BotDartSpawnPoint", {.at = throwerPosition + hand});

    controller.touchArea = AddTouchArea(stage.canvas, controller);
    auto& seat = stage.canvas.Add("Seat", {.anchor = Anchors::Fill});
    controller.zoomInButton = AddZoomButton(seat, controller);
    controller.botsTurnText = AddBotsTurnText(seat);
    controller.camera = game.With<CameraRig>(stage.camera, seat);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "105_DARTS";
    info.title = "Darts";
    // The 301 is written out, so a change of Round::targetScore has to be made here too.
    info.description = "Aim well and get from 301 to exactly 0!";
    info.gameColor = Palette::leaf;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.keepsScoreOverResultFrom = 2;
    info.pvpScorePosition = LayoutPosition::Top;
    info.usesSmallerYourTurnIndicators = true;
    info.tutorialNumPages = numTutorialPages;
    // BuildScene and BuildTutorial are only handed over, so calling TheGame builds nothing yet.
    return {.info = info, .bank = "darts", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::darts
