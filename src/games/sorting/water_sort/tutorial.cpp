/*
 * Builds the four pages of the tutorial, each from two texts, an opening board and a chain of
 * steps that select, pour and wait. MakeBottle supplies the game's own bottles.
 */
#include "games/sorting/water_sort/tutorial.h"

#include "games/sorting/shared/sort_tutorial.h"
#include "games/sorting/water_sort/bottle_controller.h"

namespace lumidor::water_sort {
namespace {

using namespace sorting;

Vessel& MakeBottle(SceneObject& object, Pile& pile, SortEffects& effects)
{
    auto& bottle = object.With<BottleController>(effects);
    bottle.Init(pile, allColors);
    return bottle;
}

}  // namespace

// The number of pages here has to agree with numTutorialPages in the header.
void BuildTutorial(SceneObject& area)
{
    Board withHiddenColors = BoardOf("0112 201 02 -", 4);
    withHiddenColors[0].HideColors();

    auto& tutorial = AddSortTutorial(area, 0.85f, MakeBottle);
    tutorial.Page("Tap a bottle, then another.", "The top colour pours over.", BoardOf("0101 1010 - -", 4))
        .Select(0)
        .Pour(0, 2)
        .Wait(1.2);
    // Bottle 2 has room for two, so 21 becomes 2111 and one 1 stays behind in 0111.
    tutorial
        .Page("Same colour on same colour.", "Pour into empty bottles, or onto the same colour.",
              BoardOf("2002 0111 21 02", 4))
        .Select(1)
        .Pour(1, 2)
        .Wait(1.2);
    // The two pours complete 0000 and 1111 and empty the first bottle, so the celebration comes
    // after a solved board.
    tutorial
        .Page("One colour in each bottle.", "Sort them all to solve the level.",
              BoardOf("10 2222 000 111", 4))
        .Select(0)
        .Pour(0, 2)
        .Wait(1.2)
        .Select(0)
        .Pour(0, 3)
        .Wait(1.4)
        .Celebrate()
        .Wait(0.8);
    tutorial.Page("Some colours are hidden.", "They show when they come to the top.", withHiddenColors)
        .Select(0)
        .Pour(0, 2)
        .Wait(2);
}

}  // namespace lumidor::water_sort
