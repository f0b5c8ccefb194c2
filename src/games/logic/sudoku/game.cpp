/*
 * Describes the sudoku to the framework and builds its scene. TheGame returns a record that
 * carries BuildScene as a callback. BuildScene lays out lives, board, buttons and keypad and
 * stores each in the one controller. Taps travel the other way: the widgets call small lambdas,
 * and these call the controller, so no widget is wired to another here.
 */
#include "games/logic/sudoku/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "gameframework/widgets/lives_view.h"
#include "games/logic/sudoku/board_view.h"
#include "games/logic/sudoku/buttons.h"
#include "games/logic/sudoku/controller.h"
#include "games/logic/sudoku/keypad.h"
#include "games/logic/sudoku/tutorial.h"
#include "games/logic/sudoku/win_animation.h"
#include "models/minigame_settings.h"
#include "ui/localized_text.h"

namespace lumidor::sudoku {
namespace {

// Beside the hearts, over the board's left or right edge.
LocalizedRichText& AddNote(SceneObject& line, const char* name, Align align)
{
    constexpr Vec2 size{370, 60};
    constexpr float edge = 490;
    float side = align == Align::Left ? -1 : 1;
    // `at` is the middle of the note, so half its width comes off: 490 - 185 = 305 to either side.
    // The outer end is then flush with `edge`, and the notes reach inwards to 120, which leaves
    // 240 between them.
    return line.Add(name, {.at = {side * (edge - size.x / 2), 0}, .size = size})
        .With<LocalizedRichText>("", TextStyle{.size = 44, .tint = Palette::softInk, .align = align});
}

void BuildScene(SceneObject& game)
{
    // It grows about a point near the top, where the host's bar leaves the least room.
    auto& table = MakeStage(game).canvas.Add("Table", {.anchor = Anchors::Fill, .pivot = {0.5f, 0.8f}});
    table.With<GrowsWithScreen>(1.08f);
    // The callbacks below refer to the component itself, not to this local name. They still work
    // after BuildScene has returned, but only as long as the controller lives.
    auto& controller = game.With<SudokuController>();
    controller.winAnimation = game.With<WinAnimation>();

    auto& lives = table.Add("Lives", Down(250, 0.15f));
    controller.livesObject = lives.With<LivesView>();
    controller.difficultyText = AddNote(lives, "Difficulty", Align::Left);
    controller.leftText = AddNote(lives, "Left", Align::Right);
    controller.board = table.Add("Board", Down(816, 0.3f)).With<BoardView>();
    controller.board->onSelect = [&controller](Vec2i at) { controller.SelectCell(at); };
    controller.buttons = table.Add("Buttons", Down(1400, 0.55f))
                             .With<SudokuButtons>(SudokuButtons::Actions{
                                 .undo = [&controller] { controller.Undo(); },
                                 .clear = [&controller] { controller.Erase(); },
                                 .notes = [&controller] { controller.SetNotes(); },
                                 .hint = [&controller] { controller.Hint(); },
                             });
    controller.numbers = table.Add("Numbers", Down(1670, 0.7f)).With<SudokuNumbers>([&controller](int digit) {
        controller.SetValue(digit);
    });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "59_SUDOKU";
    info.title = "Sudoku";
    info.description = "Fill the grid with the digits 1 to 9!";
    info.gameColor = Palette::plum;
    info.hasStreakAsScore = true;
    info.hasStatistics = true;
    // The option is tied to its setting by a pointer to member, so renaming that member has to be
    // followed here.
    info.options = {
        {"Tidy notes", "Removes notes that can't be right", &MinigameSettings::SudokuNotesAssistance}};
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "sudoku", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::sudoku
