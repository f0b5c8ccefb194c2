/*
 * Puts a reduced card table on a tutorial's felt and maps its layout points into the area with the
 * same offset and scale, so that a finger pressed there meets the card.
 */
#include "games/cards/shared/solitaire/table_tutorial.h"

namespace lumidor::cards {
namespace {

constexpr float tableScale = 0.76f * pixelsPerUnit;
// The table's top row lies just below the upper edge of the felt.
constexpr Vec2 tableAt = TutorialBuilder::boardAt +
                         Vec2{0, TutorialBuilder::groundSize.y / 2 - 40 - Pixels(960 - 250) * tableScale};

}  // namespace

SceneObject& AddTutorialFelt(SceneObject& area, Tint felt)
{
    TutorialBuilder::AddGround(area, felt);
    auto& table = area.Add("Table", {.at = tableAt});
    table.SetScale({tableScale, tableScale, 1});
    return table;
}

Vec2 InTutorialArea(Vec2 onTable)
{
    return tableAt + onTable * tableScale;
}

void LayColumns(Table& table, const std::vector<std::string_view>& columns)
{
    // Replaces the cards of the first columns; those beyond the list keep theirs.
    for (int i = 0; i < int(columns.size()); ++i) table[PileId::Column(i)].cards = ParseCards(columns[i]);
}

}  // namespace lumidor::cards
