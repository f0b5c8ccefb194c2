/*
 * Describes the game to the shell and builds its scene. TheGame hands over the details along with
 * the functions that build scene and tutorial, so nothing is created until they are called.
 * BuildScene places the board, buttons and keyboard on the canvas and gives the controller its
 * references to them, which OnStart relies on. The board's size on screen is worked out anew each
 * frame from the room left for it.
 */
#include "games/words/word_guess/game.h"

#include "framework/button.h"
#include "gameframework/game_scene.h"
#include "gameframework/widgets/power_button.h"
#include "games/words/shared/key_effects.h"
#include "games/words/word_guess/board_view.h"
#include "games/words/word_guess/controller.h"
#include "games/words/word_guess/submit_button.h"
#include "games/words/word_guess/tutorial.h"
#include "ui/keyboard.h"

namespace lumidor::word_guess {
namespace {

// Canvas pixels. Keyboard and buttons stand at the lower edge of the screen.
constexpr float keyboardLine = 297, buttonLine = 644;
// Kept free around the board. The space below is larger, as it holds the keyboard and buttons.
constexpr float aboveBoard = 232, belowBoard = 752, besideBoard = 40;

// The board is as large as the room that it lies in allows: on a tall screen it grows.
class FillsParent : public Component {
public:
    void OnFrame() override
    {
        Vec2 room = object.Parent()->Size(), size = object.Size();
        // The tighter side decides, so the board keeps its shape and never sticks out: a room of
        // 1000 by 900 and a board of 500 by 600 give the smaller of 2 and 1.5.
        object.SetScale(std::min(room.x / size.x, room.y / size.y));
    }
};

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    auto& controller = game.With<WordGuess>();

    // With the Fill anchor the size is what is added to the canvas, hence the negative values. On
    // a canvas 1920 high the room gets 1920 - 232 - 752 = 936, and its middle moves up by (752 -
    // 232) / 2 = 260.
    auto& room = canvas.Add("Room", {.at = {0, (belowBoard - aboveBoard) / 2},
                                     .size = {-2 * besideBoard, -aboveBoard - belowBoard},
                                     .anchor = Anchors::Fill});
    auto& board = room.Add("Board");
    controller.board = board.With<Board>();
    board.With<FillsParent>();

    controller.submitButton =
        canvas.Add("Submit", {.at = {-85, buttonLine}, .anchor = Anchors::Bottom}).With<SubmitButton>();
    // The click handler keeps a reference to the controller, which therefore has to live as long
    // as the button.
    controller.hintButton = AddPowerButton(canvas, "Hint", {.icon = "hint", .radius = 62},
                                           {.at = {283, buttonLine}, .anchor = Anchors::Bottom},
                                           [&controller] { controller.OnHintClick(); });
    controller.keyboard = AddKeyboard(canvas, {.at = {0, keyboardLine}, .anchor = Anchors::Bottom});
    controller.keyboard->hintEffect = words::BuildStruckKeyEffect;
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "74_WORDGUESS";
    info.title = "Word Guess";
    info.description = "Find the hidden word in six guesses!";
    info.gameColor = Palette::coral;
    info.hasStreakAsScore = true;
    info.hasLanguage = true;
    info.hasStatistics = true;
    info.showsSolution = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "word_guess", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::word_guess
