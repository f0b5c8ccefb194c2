/*
 * Builds the scene of a draughts game and describes the game to the host. TheGame hands over the
 * settings together with BuildScene and BuildTutorial as callbacks. BuildScene creates the
 * controller first, then the board and the buttons, whose taps lead back to that controller, and
 * stores each of these widgets in one of its fields. The end-turn button and the draw offer exist
 * once for each side, with BLUE's turned by 180 degrees.
 */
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

// Canvas pixels; all but the first from the board's centre.
constexpr float boardY = -20;
// The end-turn button and the draw offer of a side share one place, so no more than one of the two
// should be active at a time.
constexpr Vec2 undoAt{0, -680}, besideUndo{300, -680}, aboveBoard{0, 654};
constexpr float growsFrom = -260;  // the point that stays in its place on wider screens

// Puts the button into a holder that starts inactive. The holder is what the caller gets, so
// showing and hiding go through it and its pop transition.
SceneObject& AddHiddenButton(SceneObject& table, const char* name, Place place, ButtonLook look)
{
    place.active = false;
    auto& holder = table.Add(name, place);
    holder.With<WTransition>(Looks::Pop());
    // Has to be read before look is moved into AddButton.
    bool isQuiet = look.kind == ButtonKind::Quiet;
    auto& button = AddButton(holder, std::move(look), {.size = {400, 112}});
    button.object.Find<Text>()->style.size = 46;
    // As the round buttons; grey would look switched off.
    if (isQuiet) button.object.Get<Shape>()->tint = Palette::disc;
    RemoveShortcut(button);  // a stray Enter must not end the turn
    return holder;
}

SceneObject& AddEndTurn(SceneObject& table, const char* name, const Place& place, std::function<void()> onTap)
{
    return AddHiddenButton(table, name, place,
                           {.text = "End turn", .onTap = std::move(onTap), .accent = Palette::honey});
}

SceneObject& AddDrawOffer(SceneObject& table, const char* name, const Place& place,
                          std::function<void()> onTap)
{
    return AddHiddenButton(table, name, place,
                           {.text = "End in a draw", .onTap = std::move(onTap), .kind = ButtonKind::Quiet});
}

void BuildScene(SceneObject& game)
{
    auto& table = MakeStage(game).canvas.Add("Table", {.at = {0, boardY}});
    // Comes before the widgets because their callbacks capture it by reference; it has to live as
    // long as they can be tapped.
    auto& controller = game.With<ControllerDama>();
    // The two offsets cancel out: this holder lies at -260 and the board at +260 inside it, so the
    // board's centre stays at 0 of the table at normal size, while growth spreads from the
    // holder's point.
    auto& growing = table.Add("Growing", {.at = {0, growsFrom}});
    controller.boardSize = growing.With<GrowsWithScreen>(1.27f);
    controller.boardView =
        growing.Add("Board", {.at = {0, -growsFrom}}).With<BoardView>([&controller](Vec2i square) {
            controller.OnTap(square);
        });
    controller.undoButton = AddPowerButton(table, "Undo", {.icon = "undo", .radius = 62}, {.at = undoAt},
                                           [&controller] { controller.OnUndoButtonTap(); });
    // The usual coral badge would be too close to RED's background.
    controller.undoButton->value->Get<Shape>()->tint = Palette::honey;
    controller.undoButton->valueText->tint = Palette::darkInk;

    controller.endTurnRed = AddEndTurn(table, "EndTurnRed", {.at = besideUndo},
                                       [&controller] { controller.OnEndTurnRedButtonClicked(); });
    controller.endTurnBlue = AddEndTurn(table, "EndTurnBlue", {.at = aboveBoard, .turn = 180},
                                        [&controller] { controller.OnEndTurnBlueButtonClicked(); });
    controller.offerDrawRed = AddDrawOffer(table, "OfferDraw", {.at = besideUndo},
                                           [&controller] { controller.OnOfferDrawRedTap(); });
    controller.offerDrawBlue = AddDrawOffer(table, "OfferDrawBlue", {.at = aboveBoard, .turn = 180},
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
