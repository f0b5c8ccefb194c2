/*
 * Describes the game to the framework and builds its scene. TheGame hands out BuildScene inside a
 * callback, so no object is created until a scene is wanted. BuildScene then sets up the stage,
 * the table with its cannons, the placement panel and, last, the controller that drives them all.
 */
#include "games/party/naval_battle/game.h"

#include "gameframework/game_scene.h"
#include "games/party/naval_battle/controller.h"
#include "games/party/naval_battle/tutorial.h"

namespace lumidor::naval_battle {
namespace {

constexpr Tint sea = Palette::Pair(0xC6E4EA, 0x174A57);  // while it is nobody's turn
constexpr Place placingBoard{.at = {0, 292}, .scale = 1.15f, .active = false};
constexpr Vec3 fullShake{36, 36, 0};

}  // namespace

void BuildScene(SceneObject& game, const BattleshipOptions& options)
{
    auto stage = MakeStage(game, sea);
    auto& table = stage.canvas.Add("Table");
    ControllerBattleship::Scene scene{.camera = stage.camera,
                                      .cameraShaker = table.With<Shaker>(fullShake),
                                      .world = stage.world,
                                      .table = table,
                                      .placingBoard = placingBoard};
    scene.gameUI = table.Add("GameUI").With<BattleshipGameUI>(options.boards);
    for (Player player : players) {
        // Both cannons stand at the same spot and start hidden; the controller shows the one whose
        // turn it is.
        auto& canon = table.Add("Canon", {.at = BetweenTheBoards(options.boards), .active = false})
                          .With<BattleshipCanon>(player);
        canon.lookAtAnimationTime = 0.35f;
        scene.canons[GetPlayerIndex(player)] = canon;
    }
    scene.placementUI =
        stage.canvas.Add("PlacementUI", {.anchor = Anchors::Fill}).With<BattleshipPlacementUI>();
    // The controller copies the scene, so every reference in it has to be set by now.
    auto& controller = game.With<ControllerBattleship>(options, scene);
    // Set after construction, so the constructor cannot depend on these four.
    controller.difficultyInvervalEasy = aimOnEasy;
    controller.difficultyInvervalMedium = aimOnMedium;
    controller.difficultyInvervalHard = aimOnHard;
    controller.differenceOfScoreForExtremeDifficulty = pointsOfThreeShips;
}

Game TheGame()
{
    GameInfo info;
    info.id = "56_NAVALBATTLE";
    info.title = "Naval Battle";
    info.description = "Hide your fleet and sink the other one first!";
    info.gameColor = Palette::azure;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.pvpScorePosition = LayoutPosition::Top;
    info.usesSmallerYourTurnIndicators = true;
    info.closeNeedsConfirmation = true;
    info.tutorialNumPages = numTutorialPages;
    // The options are made afresh for each scene that is built.
    auto scene = [](SceneObject& game) { BuildScene(game, StandardOptions()); };
    return {.info = info, .bank = "naval_battle", .scene = scene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::naval_battle
