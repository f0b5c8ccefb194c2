/*
 * Describes the game to the host and builds its scene on request. TheGame only hands over data and
 * two functions. BuildScene makes the reference picture, the board and the controller, and ties
 * them together: the controller gets references to both views, and the board reports presses back
 * to it.
 */
#include "games/arcade/sliding_picture/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/above_banner.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/arcade/sliding_picture/controller.h"
#include "games/arcade/sliding_picture/tutorial.h"
#include "platform/draw/shape.h"

namespace lumidor::sliding_picture {
namespace {

void BuildScene(SceneObject& game)
{
    auto& belowBar = MakeStage(game).canvas.Add("BelowBar", {.at = {0, 740}});
    belowBar.With<GrowsWithScreen>(1.13f);
    // Half the height is 727, so the top edge lies exactly on the origin of BelowBar.
    auto& all = belowBar.Add("All", {.at = {0, -727}, .size = {1080, 1454}});
    all.With<AboveBanner>();
    auto& controller = game.With<SlidingPuzzleGameController>();

    // The picture's 340 and a ring of 8 on each side make the 356 of the corners, inside a frame
    // of 376.
    auto& frame = all.Add("Reference", {.at = {0, 539}, .size = {376, 376}});
    frame.With<Shape>(Palette::card, 28.f, 10.f);
    controller.imageReference =
        frame.Add("Picture", {.size = {340, 340}}).With<Image>("sliding_picture/lake");

    // A ring in the colour of the frame rounds the picture's corners.
    frame.Add("Corners", {.size = {356, 356}}).With<Shape>(Palette::card, 24.f).outline = 8;
    // A board of 960 centred here reaches from -707 to 253, below the frame's lower edge at 351.
    controller.boardView = all.Add("Board", {.at = {0, -227}}).With<SlidingPuzzleLayoutOrganizer>();
    controller.boardView->onPress = [&controller](int piece) { controller.Press(piece); };
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "53_SLIDINGPICTURE";
    info.title = "Sliding Picture";
    info.description = "Slide the pieces until the picture is whole!";
    info.gameColor = Palette::teal;
    info.closeNeedsConfirmation = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "sliding_picture", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::sliding_picture
