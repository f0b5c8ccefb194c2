/*
 * Builds the scene of the game and the entry that describes it to the menu. BuildScene creates the
 * controller first and then fills its references one by one: board, power buttons, lessons, game
 * over view. The order matters, since the powers need the board's level view and the lessons pick
 * the powers by their position. The callbacks hold the controller by reference, so it must live as
 * long as they can be called.
 */
#include "games/tiles/tile_match/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/tiles/tile_match/controller.h"
#include "games/tiles/tile_match/tutorial.h"
#include "games/tiles/tile_match/tutorials/lessons.h"
#include "games/tiles/tile_match/view/power_actions.h"
#include "models/global_ab_settings.h"

namespace lumidor::tile_match {
namespace {

// Canvas pixels.
constexpr Vec2 boardAt{0, 190}, stackAt{0, -475};
constexpr float buttonsLine = -665, buttonPitch = 256;

// The order of the three calls to add is relied on elsewhere: GrantPowers and AddLessons find
// back, complete and reshuffle at 0, 1 and 2.
void AddPowers(SceneObject& table, TapMatchController& controller)
{
    auto add = [&](const char* name, Power power, RewardedAdReason reason, const char* icon,
                   const char* label) -> PowerView& {
        PowerButtonLook look{.icon = icon, .label = label, .radius = 62, .labelInk = Palette::white};
        // The count before adding gives the place: 0, 1 and 2 lead to x = -256, 0 and 256.
        Vec2 at{buttonPitch * (float(controller.powerViews.size()) - 1), buttonsLine};
        // Starts inactive; the controller's OnStart shows it if the level is high enough.
        auto& button = AddPowerButton(table, name, look, {.at = at, .active = false}).object;
        // Returns the view itself and not its entry in the vector, so the result stays valid when
        // the vector grows.
        return *controller.powerViews.emplace_back(
            button.With<PowerView>(power, reason, controller.levelView(), controller));
    };
    auto& back = add("BackPower", {"back", TutorialLevel::BackPower}, RewardedAdReason::Undo, "undo", "Undo");
    back.needsTileInStack = true;
    back.PerformAction = [&controller] {
        return BackPowerController::PerformBack(*controller.stackController);
    };
    add("CompletePower", {"complete", TutorialLevel::CompletePower}, RewardedAdReason::Hint, "hint", "Hint")
        .PerformAction = [&controller] {
        return CompletePowerController::PerformComplete(*controller.stackController);
    };
    add("ReshufflePower", {"reshuffle", TutorialLevel::ReshufflePower}, RewardedAdReason::Shuffle, "shuffle",
        "Shuffle")
        .PerformAction = [&controller] { return controller.Reshuffle(); };
}

void AddLessons(SceneObject& table, TapMatchController& controller, std::function<void()> giveUp)
{
    auto& lessons = table.Add("Tutorials").With<TutorialsView>(controller.levelView());
    auto& powers = controller.powerViews;
    lessons.Register<SolveTriplesTutorialView>("SolveTriples");
    lessons.Register<PowerTutorialView>("PowerBack", *powers[0],
                                        "**Undo** puts your last tile back. Try it!");
    lessons.Register<PowerTutorialView>("PowerComplete", *powers[1],
                                        "A **hint** completes a set of 3 for you. Try it!");
    lessons.Register<PowerTutorialView>("PowerReshuffle", *powers[2],
                                        "**Shuffle** mixes the tiles on the board. Try it!");
    // The same giveUp also serves the game over view, so both ways of giving up end in
    // SINGLE_LOSE.
    lessons.Register<FirstTimeLoseTutorialView>("FirstTimeLose", *controller.stackController, giveUp);
    controller.tutorialsView = lessons;
}

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game, Palette::leafGround).canvas;
    auto& controller = game.With<TapMatchController>();

    // The offsets of room and table cancel out, so positions on the table still count from the
    // canvas's origin. Only the point that scaling starts from moves, to y = 750: at 1.08 the
    // stack, 1225 below it, goes from -475 to -573.
    auto& room = canvas.Add("Room", {.at = {0, 750}});
    room.With<GrowsWithScreen>(1.08f);
    auto& table = room.Add("Table", {.at = {0, -750}});
    // Has to be set before AddPowers, which reaches the level view through it.
    controller.stackController = table.With<LevelStackController>(boardAt, stackAt);
    AddPowers(table, controller);
    auto giveUp = [&controller] { controller.GameFinishedSingle(GameFinishedState::SINGLE_LOSE); };
    AddLessons(table, controller, giveUp);

    auto goOn = [&controller] { CompletePowerController::Continue(*controller.stackController); };
    controller.gameOver = AddQuestions(game)
                              .Add("GameOver", {.anchor = Anchors::Fill, .active = false})
                              .With<TapMatchGameOver>(goOn, giveUp);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = TapMatchUser::GAME_ID;
    info.title = "Tile Match";
    info.description = "Collect three of a kind and clear the board!";
    info.gameColor = Palette::leaf;
    // A function, so the setting is read when the menu asks and not when this entry is built.
    info.menuPlacesUp = [] { return GlobalAbSettings::Instance().MoveTapMatchUpAbValue(); };
    info.playButtonShowsLevel = true;
    info.closeNeedsConfirmation = true;  // a level is not saved
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "tile_match", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::tile_match
