/*
 * Describes the game to the app and builds its scene. TheGame hands over BuildScene as a function;
 * when that runs, it creates the controller first and then fills in the parts the controller works
 * with: drawing, row, effects, hint button, keyboard and two popups. Taps on the button and the
 * popups come back to the controller through callbacks that refer to it.
 */
#include "games/words/hangman/game.h"

#include "framework/transition.h"
#include "gameframework/game_scene.h"
#include "gameframework/widgets/power_button.h"
#include "games/words/hangman/controller.h"
#include "games/words/hangman/drawing.h"
#include "games/words/hangman/row.h"
#include "games/words/hangman/tutorial.h"
#include "games/words/shared/key_effects.h"
#include "ui/localized_text.h"

namespace lumidor::hangman {
namespace {

// Canvas pixels, from the lower edge of the screen. The sky takes the room that is left.
constexpr float keyboardLine = 297, buttonLine = 668, wordLine = 872;
// The sky spans from 990 above the lower edge to 230 below the upper one. On a canvas of 1080 by
// 1920 that leaves 1000 by 700, exactly the least size that Drawing asks for, so larger margins
// here need a look at that limit.
constexpr float belowSky = 990, aboveSky = 230, besideSky = 40;

SceneObject::Builder Sparks(int count, std::vector<Tint> tints, float speed)
{
    Burst burst{.count = count, .picture = "spark", .tints = std::move(tints), .size = 24, .speed = speed};
    // As large as a tile, so the sparks come from its whole face and not from one point.
    burst.area = Tile::size;
    // Holds a copy of the burst, because the builder is used by the pool after this function has
    // returned.
    return [burst](SceneObject& effect) { effect.With<Particles>(burst); };
}

// Covers the keyboard, and is tapped away.
WTransition& AddWordPopup(SceneObject& canvas, const char* headline, std::function<void()> onComplete)
{
    auto& popup = canvas.Add(
        "Popup", {.at = {0, keyboardLine}, .size = {1060, 470}, .anchor = Anchors::Bottom, .active = false});
    popup.With<Shape>(Palette::wellLight, 56.f, 10.f);
    popup.With<WButton>(std::move(onComplete));
    popup.Add("Headline", {.at = {0, 110}, .size = {900, 100}})
        .With<LocalizedRichText>(headline, TextStyle{.size = 72, .weight = Weight::Bold});
    // This row is separate from the one in play, so the popup can show a word while the other row
    // is changed.
    popup.Add("Word", {.at = {0, -70}}).With<Row>();
    return popup.With<WTransition>(Looks::Pop());
}

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    auto& controller = game.With<Hangman>();

    // Fill with a negative size makes the sky smaller than the canvas. The margins differ, so its
    // middle moves up by (990 - 230) / 2 = 380.
    controller.drawing = canvas
                             .Add("Sky", {.at = {0, (belowSky - aboveSky) / 2},
                                          .size = {-2 * besideSky, -aboveSky - belowSky},
                                          .anchor = Anchors::Fill})
                             .With<Drawing>();
    auto& word = canvas.Add("Word", {.at = {0, wordLine}, .anchor = Anchors::Bottom});
    controller.row = word.With<Row>();
    // Added after the word, so that the sparks fly in front of the tiles.
    auto& effects = canvas.Add("Effects");
    controller.revealedLetterEffect.emplace(controller, Sparks(5, {Palette::honey}, 300), &effects);
    controller.wonLetterEffect.emplace(controller, Sparks(9, {Palette::honey, Palette::leaf}, 560), &effects);

    controller.hintButton = AddPowerButton(canvas, "Hint", {.icon = "hint", .radius = 62},
                                           {.at = {0, buttonLine}, .anchor = Anchors::Bottom},
                                           [&controller] { controller.OnHintButtonClick(); });
    controller.keyboard = AddKeyboard(canvas, {.at = {0, keyboardLine}, .anchor = Anchors::Bottom}, false);
    controller.keyboard->hintEffect = words::BuildStruckKeyEffect;
    // The popups come last because they have to lie over the keyboard.
    controller.popupWin =
        AddWordPopup(canvas, "Well done!", [&controller] { controller.OnWinPopupComplete(); });
    controller.popupLose =
        AddWordPopup(canvas, "Nice try!", [&controller] { controller.OnLosePopupComplete(); });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "76_HANGMAN";
    info.title = "Hangman";
    info.description = "Guess the word before the last balloon pops!";
    info.gameColor = Palette::azure;
    info.hasStreakAsScore = true;
    info.hasLanguage = true;
    info.closeNeedsConfirmation = true;  // a word in progress is not saved
    info.hasStatistics = true;
    info.showsSolution = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "hangman", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::hangman
