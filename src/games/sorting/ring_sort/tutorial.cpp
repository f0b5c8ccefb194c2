/*
 * Builds the pages that teach the game, each a small board with a scripted run of taps.
 * BuildTutorial() first sets up the tutorial with a function that makes real bolts, then lets each
 * PlayStep function add its page in order. In the boards a bolt is written from the bottom up, and
 * the last number tells how many slots of the last bolt are open.
 */
#include "games/sorting/ring_sort/tutorial.h"

#include "games/sorting/ring_sort/bolt_controller.h"
#include "games/sorting/shared/sort_tutorial.h"

namespace lumidor::ring_sort {
namespace {

using namespace sorting;

void PlayStep01(SortTutorial& tutorial)
{
    tutorial.Page("Tap a bolt, then another.", "The top nut moves over.", BoardOf("0101 1010 - -", 4))
        .Select(0)
        .Pour(0, 2);
}

void PlayStep02(SortTutorial& tutorial)
{
    tutorial
        .Page("Same colour on same colour.", "Equal nuts move together, as far as there is room.",
              BoardOf("0111 21 2002 02", 4))
        .Select(0)
        .Wait(1)
        .Pour(0, 1)
        .Wait(0.6);
}

void PlayStep03(SortTutorial& tutorial)
{
    // The two pours complete bolts 2 and 3 and empty bolt 0, so the board is solved when
    // Celebrate() comes.
    tutorial
        .Page("One colour on each bolt.", "Sort them all to solve the level.", BoardOf("10 2222 000 111", 4))
        .Select(0)
        .Wait(0.15)
        .Pour(0, 2)
        .Wait(0.25)
        .Select(0)
        .Wait(0.45)
        .Pour(0, 3)
        .Celebrate()
        .Wait(1.4);
}

void PlayStep04(SortTutorial& tutorial)
{
    Board withHiddenNuts = BoardOf("0112 201 02 -", 4);
    // The nuts have to be hidden before the board is handed to the page.
    withHiddenNuts[0].HideColors();
    tutorial
        .Page("Some nuts are hidden.", "They show their colour when they come to the top.", withHiddenNuts)
        .Select(0)
        .Pour(0, 2)
        .Wait(0.8);
}

void PlayStep05(SortTutorial& tutorial)
{
    // The undo empties bolt 2 again. Without it a 0 would lie there and the 1 from bolt 1 couldn't
    // follow.
    tutorial
        .Page("Moved the wrong nut?", "You can undo as often as you like.", BoardOf("1010 1221 - 0022", 4))
        .Select(0)
        .Pour(0, 2)
        .Wait(0.3)
        .Undo()
        .Wait(0.3)
        .Select(1)
        .Pour(1, 2);
}

void PlayStep06(SortTutorial& tutorial)
{
    tutorial.Page("Empty bolts take any colour.", "Use them wisely!", BoardOf("- 0112 2011 2002", 4))
        .Select(2)
        .Pour(2, 0)
        .Wait(0.4);
}

void PlayStep07(SortTutorial& tutorial)
{
    tutorial.Page("Need more room?", "Unlock the extra bolt, slot by slot.", BoardOf("0121 1020 2102 -", 1))
        .Unlock()
        .Wait(0.4);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& nuts = area.With<NutPool>();
    // The bolts of all pages share the one pool that belongs to the area.
    auto makeBolt = [&nuts](SceneObject& object, Pile& pile, SortEffects& effects) -> Vessel& {
        auto& bolt = object.With<BoltController>(effects, nuts);
        bolt.Init(pile, allColorsPennick);
        bolt.InstantiateNuts(true, false);
        return bolt;
    };
    auto& tutorial = AddSortTutorial(area, 1, makeBolt);
    // The order here is the order of the pages, and their number has to agree with
    // numTutorialPages.
    for (auto addPage : {PlayStep01, PlayStep02, PlayStep03, PlayStep04, PlayStep05, PlayStep06, PlayStep07})
        addPage(tutorial);
}

}  // namespace lumidor::ring_sort
