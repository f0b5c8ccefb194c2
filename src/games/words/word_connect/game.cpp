/*
 * Builds the scene and describes the game to the framework. TheGame returns the game's info along
 * with two builder functions, one for the scene and one for the tutorial. BuildScene makes the
 * stage, puts the controller on the scene object, and then fills the controller's fields with the
 * board, the guess text, the circle, the buttons and the popup as it creates them. Taps travel the
 * other way, through pointers to the controller's methods.
 */
#include "games/words/word_connect/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/level_banner.h"
#include "gameframework/widgets/power_button.h"
#include "games/words/word_connect/colors.h"
#include "games/words/word_connect/controller.h"
#include "games/words/word_connect/crossword_grid.h"
#include "games/words/word_connect/guess_text.h"
#include "games/words/word_connect/letter_circle.h"
#include "games/words/word_connect/tutorial.h"
#include "models/global_ab_settings.h"
#include "models/minigame_settings.h"
#include "platform/draw/canvas.h"

namespace lumidor::word_connect {
namespace {

// Canvas pixels. All but the board stand at the lower edge of the screen.
constexpr float buttonLine = 150, circleLine = 414, guessLine = 790, buttonsAside = 428;
constexpr float aboveBoard = 236, belowBoard = 866, besideBoard = 40;

// The x counts from the middle of the lower edge, so Up(-428, 150) stands to the left and Up(428,
// 150) to the right at the same height.
Place Up(float x, float fromBottom)
{
    return {.at = {x, fromBottom}, .anchor = Anchors::Bottom};
}

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game, ground).canvas;
    auto& controller = game.With<Wordfinder>();

    // Under Anchors::Fill the size is added to that of the parent, so negative numbers are
    // margins. The height loses 236 + 866 = 1102 and the centre moves up by (866 - 236) / 2 = 315,
    // which leaves 236 free above and 866 below.
    auto& room = canvas.Add("Room", {.at = {0, (belowBoard - aboveBoard) / 2},
                                     .size = {-2 * besideBoard, -aboveBoard - belowBoard},
                                     .anchor = Anchors::Fill});
    controller.grid = room.Add("Board").With<CrosswordGrid>();
    controller.guessText = canvas.Add("GuessText", Up(0, guessLine)).With<GuessText>();
    controller.circle = canvas.Add("Circle", Up(0, circleLine)).With<LetterCircle>();

    auto addButton = [&](const char* name, const char* icon, Place place,
                         void (Wordfinder::*onTap)()) -> auto&
    {
        // The tap handler copies onTap, which is a parameter and gone by the time of a tap. The
        // controller is a component of the scene object, so a reference to it is enough.
        auto& button = AddPowerButton(canvas, name, {.icon = icon, .radius = 62}, place,
                                      [&controller, onTap] { (controller.*onTap)(); });
        button.object.template Get<Shape>()->edgeTint = edgeOnGround;
        return button;
    };
    controller.hintButton =
        addButton("Hint", "hint", Up(-buttonsAside, buttonLine), &Wordfinder::OnHintClick);
    addButton("Shuffle", "shuffle", Up(buttonsAside, buttonLine), &Wordfinder::OnShuffleClick);
    controller.reportIssueButton =
        addButton("Report", "flag", Up(buttonsAside, guessLine), &Wordfinder::OnReportIssueClick).object;

    auto& popup = canvas.Add("NextLevel");
    popup.With<Group>();
    controller.nextLevelPopup = popup.With<LevelBanner>(Palette::honey, ground, Palette::white);
}

bool ForcesTutorial()
{
    return GlobalAbSettings::Instance().ShowTutorialFirstTime() ||
           MinigameSettings::Instance().ShowWordfinderTutorial();
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "75_WORDFINDER";
    info.title = "Word Connect";
    info.description = "Join the letters and fill the crossword!";
    info.gameColor = Palette::leaf;
    info.isLevelBased = true;
    info.hasLanguage = true;
    info.instantInit = true;
    info.tutorialNumPages = numTutorialPages;
    // Passed on without being called, so the settings are read when the framework asks and not
    // when the info is made.
    info.forcesTutorial = ForcesTutorial;
    return {.info = info, .bank = "word_connect", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::word_connect
