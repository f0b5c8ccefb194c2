#include "games/sorting/water_sort/game.h"

#include "games/sorting/water_sort/controller.h"
#include "games/sorting/water_sort/tutorial.h"

namespace lumidor::water_sort {
namespace {

void BuildScene(SceneObject& game)
{
    BuildSortScene(game, game.With<WaterSortController>(), Palette::teal);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = WaterSortLevel::gameId;
    info.title = "Water Sort";
    info.description = "Pour each color into its own bottle!";
    info.color = Palette::teal;
    info.isLevelBased = true;
    info.supportsProgressReset = true;
    info.unlockIcon = "tube";
    info.instantInit = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "water_sort", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::water_sort
