/*
 * Describes the game to the framework and builds its scene. TheGame only hands over facts and the
 * two builder functions; the scene comes into being when BuildScene is called. That function puts
 * the controller on the table, gives it the strengths, and fills its public references with the
 * board, buttons and panel that it makes.
 */
#include "games/chess/chess/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "gameframework/widgets/power_button.h"
#include "games/chess/chess/colors.h"
#include "games/chess/chess/controller.h"
#include "games/chess/chess/strengths.h"
#include "games/chess/chess/tutorial.h"
#include "models/minigame_settings.h"
#include "models/popups/popup_card.h"
#include "platform/draw/shape.h"

namespace lumidor::chess {
namespace {

// Canvas pixels; all but the first from the board's centre.
constexpr float boardY = -20;
// The draw offer is 400 wide, so beside the undo button it begins at x = 300 - 200 = 100, clear of
// that button's edge at 62.
constexpr Vec2 undoAt{0, -680}, besideUndo{300, -680}, aboveBoard{0, 654};
constexpr float growsFrom = -260;  // the point that stays in its place on wider screens

SceneObject& AddDrawOffer(SceneObject& table, const char* name, Place place, std::function<void()> onTap)
{
    // An offer starts hidden, wherever the caller places it, and waits for the controller to show
    // it.
    place.active = false;
    auto& offer = table.Add(name, place);
    offer.With<WTransition>(Looks::Pop());
    auto& button =
        AddButton(offer, {.text = "Offer Draw", .onTap = std::move(onTap), .kind = ButtonKind::Quiet},
                  {.size = {400, 112}});
    button.object.Get<Shape>()->tint = Palette::disc;  // as the round buttons; grey would look switched off
    button.object.Find<Text>()->style.size = 46;
    return offer;
}

void BuildScene(SceneObject& game)
{
    auto& table = MakeStage(game).canvas.Add("Table", {.at = {0, boardY}});
    // The controller comes before the buttons, whose callbacks hold a reference to it and must not
    // outlive it.
    auto& controller = game.With<ControllerChess2>();
    controller.difficultyInvervalEasy = easyStrength;
    controller.difficultyInvervalMedium = mediumStrength;
    controller.difficultyInvervalHard = hardStrength;

    // The two offsets cancel out at scale 1, so the board's centre lies at the table's origin.
    // Growth starts from the outer object instead: at a scale of 1.1 the centre moves up to -260 +
    // 1.1 * 260 = 26, while the point at -260 stays.
    auto& growing = table.Add("Growing", {.at = {0, growsFrom}});
    controller.boardSize = growing.With<GrowsWithScreen>(1.27f);
    controller.chessCore = AddChessBoard(growing.Add("Middle", {.at = {0, -growsFrom}}), blueBoard);
    controller.chessCore->playTremolo = true;
    TakeTouches(*controller.chessCore);

    controller.undoButton = AddPowerButton(table, "Undo", {.icon = "undo", .radius = 62}, {.at = undoAt},
                                           [&controller] { controller.OnUndoButtonClicked(); });
    // The usual coral badge would be too close to RED's background.
    controller.undoButton->value->Get<Shape>()->tint = Palette::honey;
    controller.undoButton->valueText->tint = Palette::darkInk;
    controller.offerDrawRed = AddDrawOffer(table, "DrawOffer", {.at = besideUndo},
                                           [&controller] { controller.OnOfferDrawRedTap(); });
    // Turned by 180 degrees, to be read by the person on the far side of the device.
    controller.offerDrawBlue = AddDrawOffer(table, "DrawOfferBlue", {.at = aboveBoard, .turn = 180},
                                            [&controller] { controller.OnOfferDrawBlueTap(); });
    controller.offerDrawRedButtonText = controller.offerDrawRed->Find<Text>();
    controller.offerDrawBlueButtonText = controller.offerDrawBlue->Find<Text>();
    controller.gameOverPopup =
        table.Add("GameOver").With<GameOverPanel>([&controller] { controller.GameOverHomePressed(); });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "66_CHESS2";
    info.title = "Chess";
    info.description = "Think ahead and checkmate the king!";
    info.gameColor = Palette::azure;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    // A function, so that the setting is read when somebody asks and not when this description is
    // made.
    info.hasExtraHard = [] { return MinigameSettings::Instance().ChessEnableXHard(); };
    info.redPiece = "chess/white_king";
    info.bluePiece = "chess/black_king";
    info.usesSmallerYourTurnIndicators = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "chess", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::chess
