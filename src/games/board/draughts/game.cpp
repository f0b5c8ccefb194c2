#include "games/board/draughts/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "gameframework/widgets/power_button.h"
#include "games/board/draughts/controller.h"
#include "games/board/draughts/tutorial.h"
#include "models/minigame_settings.h"
#include "models/popups/popup_card.h"
#include "platform/draw/shape.h"
#include "platform/input/shortcut.h"

namespace lumidor::draughts {
namespace {

constexpr Vec2 undoAt{0, -690}, besideUndo{300, -690}, aboveBoard{0, 654};

SceneObject& AddHiddenButton(SceneObject& canvas, const char* name, const char* text, Place place,
                             std::function<void()> onTap)
{
    place.active = false;
    auto& holder = canvas.Add(name, place);
    auto& button = AddButton(holder, {.text = text, .onTap = std::move(onTap), .accent = Palette::honey},
                             {.size = {400, 112}});
    RemoveShortcut(button);  // a stray Enter must not end the game
    button.object.Find<Text>()->style.size = 46;
    holder.With<WTransition>(Looks::Pop());
    return holder;
}

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    auto& controller = game.With<ControllerDama>();
    auto& board = canvas.Add("Board");
    board.With<GrowsWithScreen>(1.16f);
    controller.boardView = board.With<BoardView>([&controller](Vec2i square) { controller.OnTap(square); });
    controller.undoButton = AddPowerButton(canvas, "Undo", {.icon = "undo", .radius = 62}, {.at = undoAt},
                                           [&controller] { controller.OnUndoButtonTap(); });

    // The usual coral badge would vanish on RED's background.
    controller.undoButton->value->Get<Shape>()->tint = Palette::honey;
    controller.undoButton->valueText->tint = Palette::darkInk;

    controller.endTurnRed = AddHiddenButton(canvas, "EndTurnRed", "End turn", {.at = besideUndo},
                                            [&controller] { controller.OnEndTurnRedButtonClicked(); });
    controller.endTurnBlue =
        AddHiddenButton(canvas, "EndTurnBlue", "End turn", {.at = aboveBoard, .turn = 180},
                        [&controller] { controller.OnEndTurnBlueButtonClicked(); });
    controller.offerDrawRed = AddHiddenButton(canvas, "OfferDraw", "End in a draw", {.at = besideUndo},
                                              [&controller] { controller.OnOfferDrawRedTap(); });
    controller.offerDrawBlue =
        AddHiddenButton(canvas, "OfferDrawBlue", "End in a draw", {.at = aboveBoard, .turn = 180},
                        [&controller] { controller.OnOfferDrawBlueTap(); });
}

}  // namespace

Game TheGame()
{
    GameInfo info = board::TwoPlayerGameInfo();
    info.id = "23_DAMA";
    info.title = "Draughts";
    info.description = "Jump over your opponent's pieces and take them all!";
    info.gameColor = Palette::honey;
    info.options = {
        {"Must capture", "Whoever can take a piece has to", &MinigameSettings::CheckersTakesForced}};
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "draughts", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::draughts
