/*
 * Describes the game to the app and builds its scene. TheGame() hands over BuildScene and
 * BuildTutorial as functions, so it builds nothing itself.
 */
#include "games/sorting/water_sort/game.h"

#include "foundation/text/format.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/sorting/water_sort/controller.h"
#include "games/sorting/water_sort/tutorial.h"
#include "platform/draw/image.h"

namespace lumidor::water_sort {
namespace {

void BuildScene(SceneObject& game)
{
    auto& controller = game.With<WaterSortController>();
    // The lines below use the vessels and the unlock button of the controller, so the shared scene
    // comes first.
    BuildSortScene(game, controller, Palette::teal);
    controller.vessels->Parent()->With<GrowsWithScreen>(1.06f);
    for (int unlocked = 0; unlocked < numSegments; ++unlocked) {
        auto& fill = controller.unlockPowerButton->available->Add(Format("Unlocked{0}", unlocked));
        fill.With<Image>(Format("unlocked_{0}", unlocked), Palette::teal);
        // The order counts: UpdateUnlockButton() compares a fill's position in this list with the
        // number of open segments, from 0 to 3.
        controller.unlockBottlePowerButtonIconFills.push_back(fill);
    }
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    // The names of the range files are made from the same id.
    info.id = WaterSortLevel::gameId;
    info.title = "Water Sort";
    info.description = "Pour each colour into its own bottle!";
    info.gameColor = Palette::teal;
    info.isLevelBased = true;
    info.supportsProgressReset = true;
    info.hasExtraHard = true;
    info.unlockIcon = "tube";
    info.instantInit = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "water_sort", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::water_sort
