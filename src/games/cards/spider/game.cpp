/*
 * Describes the two-deck and the one-deck game to the app and builds their common scene. Spider
 * fills in what the two share, and TheGame and TheOneDeckGame add id and texts. BuildScene creates
 * the table, the controllers and three buttons and hands them to SpiderOfflineController. The flag
 * for a single deck passes from Spider through the scene function to the game controller, which
 * builds its round by it.
 */
#include "games/cards/spider/game.h"

#include "games/cards/shared/solitaire/stage.h"
#include "games/cards/spider/controller.h"
#include "games/cards/spider/tutorial.h"
#include "models/minigame_settings.h"

namespace lumidor::spider {
namespace {

constexpr const char *twoDecksId = "109_SPIDERSOLITAIRE", *oneDeckId = "109_SPIDERETTE";
constexpr float buttonsY = 260, buttonPitch = 270, buttonsHeight = 340;  // the columns end above that

void BuildScene(SceneObject& game, bool useSingleDeck)
{
    auto [canvas, world, camera] = MakeCardStage(game, felt);
    auto& controller = game.With<SpiderOfflineController>();
    controller.gameController = &world.Add("Layout").With<SpiderGameController>(useSingleDeck);
    controller.gameController->gameCamera = camera;

    // Pivot y = 0 puts the lower edge on the anchor; the upper edge, 340 higher, is where
    // FitToScreen ends the columns.
    auto& buttons = canvas.Add(
        "Buttons", {.size = {0, buttonsHeight}, .anchor = Anchors::FillBottom, .pivot = {0.5f, 0}});
    controller.buttons = buttons;
    // The button handlers hold the controller by reference, so it must outlive them; both belong
    // to the scene of this game.
    controller.undoButton = AddTableButton(buttons, "Undo", "undo", true, {-buttonPitch, buttonsY},
                                           [&controller] { controller.OnUndoButtonPressed(); });
    controller.redoButton = AddTableButton(buttons, "Redo", "redo", true, {0, buttonsY},
                                           [&controller] { controller.OnRedoButtonPressed(); });
    controller.unlockButton = AddTableButton(buttons, "Column", "column", true, {buttonPitch, buttonsY},
                                             [&controller] { controller.OnAddColumnButtonPressed(); });
    controller.gameController->winEffect = AddWinEffect(canvas);
}

// Both are one game in two sizes: a player who knows either needs no tutorial.
bool ForcesTutorial()
{
    return MinigameSettings::Instance().ForceShowSpiderTutorial() &&
           !MinigameSettings::PlayedAlready(twoDecksId) && !MinigameSettings::PlayedAlready(oneDeckId);
}

Game Spider(bool useSingleDeck)
{
    GameInfo info;
    info.gameColor = useSingleDeck ? Palette::honey : Palette::plum;
    info.instantInit = true;
    info.hasStreakAsScore = true;
    info.hasStatistics = true;
    info.hasExtraHard = true;
    info.unlockIcon = "column";
    info.restartTitle = "Start a new game?";
    info.resumeTitle = "Continue the previous game?";
    info.tutorialNumPages = numTutorialPages;
    // Passed as a function, so the answer is worked out when asked for and not when the game is
    // described.
    info.forcesTutorial = ForcesTutorial;
    // The flag is captured by value, because the scene can be built after this call has returned.
    return {.info = info,
            .bank = "spider",
            .scene = [useSingleDeck](SceneObject& game) { BuildScene(game, useSingleDeck); },
            .tutorial = BuildTutorial};
}

}  // namespace

Game TheGame()
{
    constexpr const char* description = "Build sequences of cards from King to Ace to clear the table!";
    Game game = Spider(false);
    game.info.id = twoDecksId;
    game.info.title = "Spider Solitaire";
    game.info.description = description;
    // Reads the setting on each call, so the text is not fixed when the game is described. The
    // constant description needs no capture.
    game.info.currentDescription = [] {
        if (!MinigameSettings::Instance().SpiderUseNewText()) return description;
        return "Our most popular form of Solitaire! Build sequences of cards from King to Ace to move them "
               "to the top.";
    };
    return game;
}

Game TheOneDeckGame()
{
    Game game = Spider(true);
    game.info.id = oneDeckId;
    game.info.title = "Spiderette";
    game.info.description = "A quicker Spider with one deck. Build sequences from King to Ace!";
    game.info.gameIcon = "tiles/spider_one_deck";
    return game;
}

}  // namespace lumidor::spider
