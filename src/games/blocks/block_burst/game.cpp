/*
 * Describes the game to the framework and builds its scene. TheGame fills in the static facts and
 * hands over BuildScene and BuildTutorial as callbacks. BuildScene creates the controller first,
 * then the power buttons and the table's parts, and stores each in a field of the controller,
 * which works with them from then on.
 */
#include "games/blocks/block_burst/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/above_banner.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "games/blocks/block_burst/controller.h"
#include "games/blocks/block_burst/tutorial.h"
#include "games/blocks/block_burst/view/look.h"
#include "ui/localized_text.h"

namespace lumidor::block_burst {
namespace {

// The controller places the table and the buttons: it knows which of them this player has.
void BuildScene(SceneObject& game)
{
    // The two offsets add up to zero (738 - 738), so what is put under All keeps the stage's
    // coordinates although Room has its origin elsewhere.
    auto& room = MakeStage(game, ground).canvas.Add("Room", {.at = {0, 738}});
    room.With<GrowsWithScreen>(1.05f);
    auto& all = room.Add("All", {.at = {0, -738}, .size = {1080, 1750}});
    all.With<AboveBanner>();
    auto& controller = game.With<BlockBurstController>();
    game.With<ToastsAtBottom>();

    // Each button starts inactive. The name serves both as the object's name and as its label.
    auto addButton = [&all](const char* name, const char* icon) -> FeatureButtonController& {
        PowerButtonLook look{.icon = icon, .label = name, .labelInk = Palette::white};
        return AddPowerButton(all, name, look, {.active = false}).object.With<FeatureButtonController>();
    };
    controller.undoButtonCtrl = addButton("Undo", "undo");
    controller.hammerButtonCtrl = addButton("Hammer", "hammer");
    controller.refreshBlocksButtonCtrl = addButton("Refresh", "refresh");
    controller.hintButtonCtrl = addButton("Hint", "hint");

    auto& table = all.Add("Table");
    controller.table = table.With<TableView>();
    controller.introFakeGridCtrl = table.Add("Intro").With<IntroFakeGridController>();
    controller.hammerView = table.Add("ArmedHammer").With<HammerView>();
    controller.textCelebrationCtrl = table.Add("Celebrations").With<TextCelebrationController>();
    controller.noSpaceLeftHolder = table.Add("NoSpaceLeft").With<PopupWords>();
    controller.noSpaceLeftHolder->Text().Set("No more space!");
    controller.noSpaceLeftHolder->object.With<SortingGroup>(wordsOrder);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "116_BLOCKBURST";
    info.title = "Block Burst";
    info.description = "Fill rows and columns to burst them!";
    info.gameColor = Palette::plum;
    info.hasSinglePlayerScoreWithHighScore = true;
    info.instantInit = true;  // the intro holds the input back
    // The markers and the page count come from the same array, so a page added there changes both.
    info.tutorialPagesMarkerIndexes.assign(std::begin(tutorialMarkers), std::end(tutorialMarkers));
    info.tutorialNumPages = int(std::size(tutorialMarkers));
    info.showsTutorialPage = ShowsTutorialPage;
    // The setting is read at each call, so a change to it counts without building the info again.
    info.forcesTutorial = [] { return MinigameSettings::Instance().ForceShowBlockBurstTutorial(); };
    return {.info = info, .bank = "block_burst", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::block_burst
