// A level's layout as it is stored, and the level that is built from it.
#pragma once
#include "foundation/save/binary_stream.h"
#include "games/tiles/tile_match/model/level.h"

namespace lumidor::tile_match {

struct UsefulTileData {
    int layer = 0;
    int x = 0, y = 0;        // in fine cells, 0 to 31
    int forcedTileType = 0;  // an icon from 1 to 3, for tutorials
    friend auto operator<=>(const UsefulTileData&, const UsefulTileData&) = default;
};

// A header byte, a count, and 16 bits for each tile; with forced icons a second count and 16 bits for each.
struct UsefulLevelData {
    int iconsCount = 0;
    int initializeStackSize = 5;  // 5 to 8. The dealer always works with a whole stack
    std::vector<UsefulTileData> tilesData;

    static UsefulLevelData LoadFromBytes(BinaryReader& reader);
    void Write(BinaryWriter& writer) const;
};

// Without icons but for the forced ones. Layers are numbered as they first occur. Throws on bad data.
std::unique_ptr<Level> GetLevelFromUsefulLevelData(const UsefulLevelData& data);

}  // namespace lumidor::tile_match
