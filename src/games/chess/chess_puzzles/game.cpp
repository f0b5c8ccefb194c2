/*
 * Describes the game to the framework and builds its scene. TheGame returns the GameInfo together
 * with the functions that build the scene and the tutorial. BuildScene creates the controller
 * before the widgets, because each helper stores references to what it builds in the controller's
 * public fields. Taps travel the other way, through lambdas that hold the controller by reference,
 * so the controller must live as long as the buttons. The help buttons and the review row take
 * nearly the same place below the board, and the controller shows one or the other.
 */
#include "games/chess/chess_puzzles/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "gameframework/widgets/power_button.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "games/chess/chess_puzzles/colors.h"
#include "games/chess/chess_puzzles/controller.h"
#include "games/chess/chess_puzzles/tutorial.h"
#include "models/popups/popup_card.h"

namespace lumidor::chess_puzzles {
namespace {

// Canvas pixels. The board counts from the screen's centre, the streak from its top, the rest from the board.
constexpr float boardY = -20, streakY = -200, buttonY = -708, buttonRadius = 62;
// "Growing" sits at boardY + growsFrom = -350 and the table at +330 inside it, so unscaled the
// board is at -20. At a scale of 1.1 the table moves to -350 + 363 = 13, while the point at -350
// stays.
constexpr float growsFrom = -330;  // the point that stays in its place on wider screens

void AddTexts(SceneObject& canvas, SceneObject& table, ChessPuzzles& controller)
{
    // The streak hangs on the canvas, anchored to the top, so it does not grow with the table as
    // the other texts do.
    controller.currentStreakText =
        canvas.Add("Streak", {.at = {0, streakY}, .size = {700, 50}, .anchor = Anchors::Top})
            .With<LocalizedRichText>("", TextStyle{.size = 36, .tint = Palette::white});
    controller.whoToMoveText =
        table.Add("WhoToMove", {.at = {0, aboveBoard}, .size = {1000, 80}})
            .With<LocalizedRichText>("",
                                     TextStyle{.size = 60, .tint = Palette::white, .weight = Weight::Bold});
    auto look = Looks::Fade();
    look.entry.DelayBy(0.7f);  // in its place "Checkmate!" of the last puzzle fades away first
    controller.whoToMoveText->object.With<WTransition>(look);
    controller.topTexts = table.Add("Messages").With<TopTexts>();
}

void AddHelpButtons(SceneObject& table, ChessPuzzles& controller)
{
    // The name serves as the object's name and as the visible label. The inner lambda copies
    // onTap, a parameter that is gone by the time of a tap, but refers to the controller.
    auto add = [&](const char* name, const char* icon, float x,
                   void (ChessPuzzles::*onTap)()) -> PowerButton& {
        return AddPowerButton(
            table, name, {.icon = icon, .label = name, .radius = buttonRadius, .labelInk = Palette::white},
            {.at = {x, buttonY}}, [&controller, onTap] { (controller.*onTap)(); });
    };
    controller.hintButton = add("Hint", "hint", -120, &ChessPuzzles::OnHintClick);
    // Only the scene object is kept, since the controller's field is a plain SceneObject that it
    // shows and hides; the hint button is kept whole.
    controller.viewSolutionButton = add("Solution", "eye", 120, &ChessPuzzles::OnViewSolutionClick).object;
}

void AddReviewButtons(SceneObject& table, ChessPuzzles& controller)
{
    // Starts inactive, as a puzzle comes first; SwitchButtons(true) brings the row up and hides
    // the two help buttons.
    auto& row = table.Add("Review", {.at = {0, buttonY - 20}, .active = false});
    auto add = [&](const char* name, const char* icon, float x,
                   void (ChessPuzzles::*onTap)()) -> GrayableButton& {
        // The size is 2 * 62 = 124 each way, from which GrayableButton gets its radius of 62 back
        // by halving the width.
        return row.Add(name, {.at = {x, 0}, .size = Vec2{2, 2} * buttonRadius})
            .With<GrayableButton>(icon, [&controller, onTap] { (controller.*onTap)(); });
    };
    controller.postSolveButtons = row;
    controller.prevMoveButton = add("PrevMove", "back", -418, &ChessPuzzles::OnPrevMoveClick);
    controller.nextMoveButton = add("NextMove", "forward", -268, &ChessPuzzles::OnNextMoveClick);
    // The holder bulges, the button inside it scales when pressed.
    controller.nextPuzzleButton = row.Add("NextPuzzleHolder", {.at = {190, 0}, .size = {560, 130}});
    AddButton(*controller.nextPuzzleButton,
              {.text = "Next Puzzle", .onTap = [&controller] { controller.OnNextPuzzleClick(); }},
              {.size = {560, 130}});
    // At the button's right end, where the toast's hand doesn't cover the message above.
    controller.nextPuzzlePointerTarget = row.Add("PointerTarget", {.at = {450, 0}, .size = {100, 130}});
}

// Shown when the controller's showSecretPuzzleInfo is set.
void AddDeveloperInfo(SceneObject& table, ChessPuzzles& controller)
{
    // The flag is read once, while the scene is built, so changing it later doesn't show the row.
    // The text inside is made in either case, which keeps the controller's reference filled.
    auto& info = table.Add("DeveloperInfo", {.at = {0, -880}, .active = controller.showSecretPuzzleInfo});
    controller.secretCurPuzzleText =
        info.Add("Choice", {.size = {800, 50}}).With<Text>("", TextStyle{.size = 32, .tint = Palette::white});
    AddRoundButton(info, "Feedback", "mail", {.at = {460, 0}},
                   [&controller] { controller.OnSendFeedbackClick(); });
}

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game, Palette::plumGround).canvas;
    auto& growing = canvas.Add("Growing", {.at = {0, boardY + growsFrom}});
    growing.With<GrowsWithScreen>(1.13f);
    auto& table = growing.Add("Table", {.at = {0, -growsFrom}});
    auto& controller = game.With<ChessPuzzles>();
    game.With<ToastsAtTop>();
    controller.chessCore = AddChessBoard(table, plumBoard);
    // Needs the board that the line before has stored in the controller.
    TakeTouches(*controller.chessCore);
    AddTexts(canvas, table, controller);
    AddHelpButtons(table, controller);
    AddReviewButtons(table, controller);
    AddDeveloperInfo(table, controller);
}

}  // namespace

// The two builders are handed over as functions, so asking for the game's description builds no
// scene.
Game TheGame()
{
    GameInfo info;
    info.id = "81_CHESSPUZZLE";
    info.title = "Chess Puzzles";
    info.description = "Find the winning move!";
    info.gameColor = Palette::plum;
    info.isLevelBased = true;
    info.hasStatistics = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "chess_puzzles", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::chess_puzzles
