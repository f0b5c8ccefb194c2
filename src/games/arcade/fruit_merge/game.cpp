/*
 * Puts the stage together: BuildScene makes the canvas, world and camera, adds the controller to
 * the game object, and hands it the pile, the dropper, the buttons and the two word popups.
 * TheGame wraps that builder, the tutorial's builder and the describing data into the one value
 * that the framework gets.
 */
#include "games/arcade/fruit_merge/game.h"

#include "gameframework/game_scene.h"
#include "games/arcade/fruit_merge/controller.h"
#include "games/arcade/fruit_merge/jar.h"
#include "games/arcade/fruit_merge/tutorial.h"

namespace lumidor::fruit_merge {
namespace {

PopupWords& AddWords(SceneObject& canvas, const char* name, const char* text)
{
    auto& words = canvas.Add(name, {.at = {0, 200}}).With<PopupWords>();
    words.Text().Set(text);
    return words;
}

// Places that scripts can name: Column0 to Column8.
void AddColumns(SceneObject& world)
{
    // The integer division count / 2 gives 4, so the middle column stands at x = 0. Each is 16.7 /
    // 9, about 1.86, wide, which puts Column0 at about -7.42 and Column8 at 7.42.
    constexpr int count = 9;
    constexpr float width = jar::width / count;
    for (int i = 0; i < count; ++i)
        world.Add("Column" + std::to_string(i), {.at = {width * (i - count / 2), 0}, .size = {width, 10}});
}

void BuildScene(SceneObject& game)
{
    auto [canvas, world, camera] = MakeStage(game);
    camera.size = jar::cameraSize;
    auto& controller = game.With<WatermelonGame>();
    controller.mainCamera = camera;
    controller.scenery = world.Add("Scenery");
    auto& dropper = world.Add("Dropper");
    // The pile has to exist before the dropper component, which is built with a reference to it.
    controller.pile = world.Add("Pile").With<Pile>();
    controller.dropper = dropper.With<Dropper>(*controller.pile);
    AddColumns(world);

    // The callbacks refer to the component itself, not to the local name, so they still work after
    // BuildScene has returned, for as long as the component lives.
    controller.undoButton = AddPowerButton(canvas, "Undo", {.icon = "undo"}, {.at = {-430, 654}},
                                           [&controller] { controller.OnUndoButtonClick(); });
    controller.sweepButton =
        AddPowerButton(canvas, "Sweep", {.icon = "fruit_merge/broom"}, {.at = {430, 654}},
                       [&controller] { controller.OnSweepSmallFruitsClick(); });
    controller.reportIssueButton =
        AddPowerButton(canvas, "ReportIssue", {.icon = "hint"}, {.at = {430, 520}, .active = false},
                       [&controller] { controller.OnReportIssueButtonClick(); });
    controller.boardFull = AddWords(canvas, "BoardFull", "The jar is full!");
    controller.watermelonCreated = AddWords(canvas, "WatermelonCreated", "Watermelon!");
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "95_WATERMELON";
    info.title = "Fruit Merge";
    info.description = "Merge fruits until you have a watermelon!";
    info.gameColor = Palette::honey;
    info.hasSinglePlayerScoreWithHighScore = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "fruit_merge", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::fruit_merge
