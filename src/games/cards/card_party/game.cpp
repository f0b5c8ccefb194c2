/*
 * Describes the game to the framework and builds its scene. TheGame returns the texts and settings
 * together with BuildScene and BuildTutorial, which are passed as functions. BuildScene makes the
 * stage and the table first, because the controllers are then wired to their camera, hud and
 * cards.
 */
#include "games/cards/card_party/game.h"

#include "gameframework/game_scene.h"
#include "games/cards/card_party/controller.h"
#include "games/cards/card_party/table.h"
#include "games/cards/card_party/tutorial.h"
#include "platform/draw/screen.h"

namespace lumidor::card_party {
namespace {

void FitToScreen(CardPartyUserHand& hand)
{
    constexpr float besideHand = 90;  // canvas pixels
    // A canvas 1000 wide leaves 1000 - 2 * 90 = 820 for the hand.
    hand.layout->layoutWidth = Screen::CanvasSize().x - 2 * besideHand;
}

void BuildScene(SceneObject& game)
{
    GameStage stage = MakeStage(game);
    Table table = AddTable(stage.canvas);
    auto& hand = *table.cards.userHand;
    FitToScreen(hand);
    // The capture refers to the hand itself, not to a local of BuildScene, so it still holds after
    // the function returns.
    Screen::OnResized().Add(hand, [&hand] {
        FitToScreen(hand);
        hand.Rearrange();
    });
    auto& gameController = game.With<CardPartyGameController>();
    gameController.camera = stage.camera;
    gameController.hudController = table.hud;
    gameController.cardController = table.cards;
    gameController.cpuPlayerTurnPauseMin = 0.4f;
    gameController.cpuPlayerTurnPauseMax = 1;
    game.With<CardPartyOfflineController>(gameController);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "122_CARDPARTY";
    info.title = "Card Party";
    info.description = "Match colours and numbers, and be the first to play your last card!";
    info.gameColor = Palette::honey;
    info.isFourPlayer = true;
    info.restartTitle = "Start a new game?";
    info.restartYesText = "New";
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "card_party", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::card_party
