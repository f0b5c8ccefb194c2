/*
 * Describes the game to the framework and builds its scene on demand. TheGame returns the texts,
 * options and two builder functions; BuildScene then makes the board, the controller and the roll
 * buttons and notices, and hands the controller references to them. The controller relies on these
 * being set before play starts, and the buttons call back into it.
 */
#include "games/race/ludo/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/above_banner.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "games/race/ludo/controller.h"
#include "games/race/ludo/geometry.h"
#include "games/race/ludo/tutorial.h"
#include "games/race/shared/buttons.h"
#include "models/minigame_settings.h"

namespace lumidor::ludo {
namespace {

// Half the notices' distance apart: RED's lies this far below the middle of the table, BLUE's as
// far above.
constexpr float boardY = -20, noticeLine = 610;  // the second from the middle of the board
constexpr float growthCentre = 316;              // here the notices fill the height when they are largest

void BuildScene(SceneObject& game)
{
    auto& all = MakeStage(game).canvas.Add("All", {.at = {0, growthCentre}});
    all.With<GrowsWithScreen>(1.24f);
    // The parent grows around growthCentre, so the table is moved back by the same amount: 316 +
    // (-20 - 316) puts it at -20 when nothing is scaled.
    auto& table = all.Add("Table", {.at = {0, boardY - growthCentre}, .size = {1080, 1400}});
    table.With<AboveBanner>();
    auto& controller = game.With<LudoController>();
    game.With<ToastsAtBottom>();
    // The board has to exist before the buttons, which are placed inside its dice places.
    auto& board = table.Add("Board").With<BoardView>();
    controller.boardView = board;

    auto addButton = [&](Player side) -> auto&
    {
        // The button fills the whole corner, 6 * 64 - 8 = 376 on a side. Its callback holds the
        // controller by reference, so the controller must live as long as the button.
        return race::AddRollButton(board.DicePlace(side), {.size = {cornerSize, cornerSize}},
                                   [&controller] { controller.ButtonTakeTurn(); });
    };
    controller.bottomButton = addButton(Player::RED);
    controller.topButton = addButton(Player::BLUE);
    const char* notice = "Three sixes in a row:\nthe turn is lost!";
    controller.bottomTextObject = race::AddMessage(table, {.at = {0, -noticeLine}}, notice);
    controller.topTextObject = race::AddMessage(table, {.at = {0, noticeLine}}, notice);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "70_LUDO";
    info.title = "Ludo";
    info.description = "Be the first to get all tokens to the end!";
    // A function rather than a text, so that the setting is read at each call. It keeps its own
    // copy of the description, because info is local to TheGame.
    info.currentDescription = [all = info.description] {
        return MinigameSettings::Instance().LudoFourToWin ? all
                                                          : "Be the first to move one token to the end!";
    };
    info.gameColor = Palette::azure;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.pvpScorePosition = LayoutPosition::Top;  // the bottom belongs to the banner
    info.redPiece = "red_disc";
    info.bluePiece = "blue_disc";
    info.usesSmallerYourTurnIndicators = true;
    info.options = {
        {"All four home", "Otherwise one token is enough to win", &MinigameSettings::LudoFourToWin},
        {"Roll automatically", "No need to tap the dice", &MinigameSettings::LudoAutoRollDice}};
    info.alwaysHintsAtOptions = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "ludo", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::ludo
