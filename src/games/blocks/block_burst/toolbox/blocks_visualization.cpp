/*
 * Lays out a small piece for each block of the catalogue on a page, coloured by its group.
 */
#include "games/blocks/block_burst/toolbox/blocks_visualization.h"

#include "games/blocks/block_burst/view/block_controller.h"

namespace lumidor::block_burst {

void BuildBlocksVisualization(SceneObject& page)
{
    constexpr int columns = 6;
    constexpr int colorForGroup[] = {6, 0, 2};  // light, regular, heavy
    constexpr float spacing = 1.5f, scale = 0.25f;
    for (auto block : BlocksConfigData::AllBlockOptions()) {
        block.ColorIndex = colorForGroup[int(block.group)];
        // Columns run from -2.5 to 2.5 and the seven rows from 3 down to -3, which centres the
        // page.
        Vec2 place = Vec2(Vec2i{block.Id % columns, -(block.Id / columns)}) + Vec2{-2.5f, 3};
        page.Add("Piece").With<BlockController>(block).CenterAt(place * spacing, false, scale);
    }
}

}  // namespace lumidor::block_burst
