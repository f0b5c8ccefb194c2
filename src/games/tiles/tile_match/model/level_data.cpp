/*
 * Packs a level's layout into bytes and back, and builds a Level from it. Write and LoadFromBytes
 * must agree bit for bit, and both use PlaceBits to tie a forced icon to its tile. In the built
 * level a tile without a forced icon has the number 0, which the dealer takes as still to be
 * dealt.
 */
#include "games/tiles/tile_match/model/level_data.h"

#include <algorithm>
#include <map>

namespace lumidor::tile_match {
namespace {

constexpr int smallestStackSize = 5;

// A tile's word has its layer and its place in whole tiles, and in the lowest two bits its half steps. The
// word that forces an icon has the icon there.
std::uint16_t PlaceBits(const UsefulTileData& tile)
{
    // Layer 1, x 5, y 8 gives 1024 + 128 + 16 = 1168. Write adds 2 for the odd x, and TileOf(1170)
    // returns the same three values. An x beyond 31 would spill into the layer's bits.
    return std::uint16_t(tile.layer << 10 | tile.x / 2 << 6 | tile.y / 2 << 2);
}

UsefulTileData TileOf(int word)
{
    return {word >> 10, 2 * (word >> 6 & 15) + (word >> 1 & 1), 2 * (word >> 2 & 15) + (word & 1)};
}

}  // namespace

UsefulLevelData UsefulLevelData::LoadFromBytes(BinaryReader& reader)
{
    int header = reader.ReadByte();
    // Eight icons, a stack of 7 and some forced icons are stored as 64 + 4 + 1 = 69, from which
    // this reads 8 and 2 + 5.
    UsefulLevelData data{header >> 3, (header >> 1 & 3) + smallestStackSize};
    for (int left = reader.ReadByte(); left > 0; --left)
        data.tilesData.push_back(TileOf(reader.ReadUInt16()));
    for (int left = header & 1 ? reader.ReadByte() : 0; left > 0; --left) {
        int word = reader.ReadUInt16();
        // The word lacks the half steps, but two tiles of one layer that differ only in those
        // would overlap, so the place is enough.
        for (auto& tile : data.tilesData)
            if (PlaceBits(tile) == (word & ~3)) tile.forcedTileType = word & 3;
    }
    return data;
}

void UsefulLevelData::Write(BinaryWriter& writer) const
{
    int numForced = int(std::ranges::count_if(tilesData, &UsefulTileData::forcedTileType));
    writer.WriteByte(iconsCount << 3 | (initializeStackSize - smallestStackSize) << 1 | (numForced > 0));
    writer.WriteByte(tilesData.size());
    for (auto& tile : tilesData) writer.WriteUInt16(PlaceBits(tile) | tile.x % 2 << 1 | tile.y % 2);
    if (numForced > 0) writer.WriteByte(numForced);
    for (auto& tile : tilesData)
        if (tile.forcedTileType != 0) writer.WriteUInt16(PlaceBits(tile) | tile.forcedTileType);
}

std::unique_ptr<Level> GetLevelFromUsefulLevelData(const UsefulLevelData& data)
{
    if (data.tilesData.empty()) throw std::runtime_error("The level has no tiles");
    auto level = std::make_unique<Level>();
    if (data.iconsCount > 0) level->iconsCount = data.iconsCount;
    // Stored layers 4, 4 and 2 become layers 0 and 1. Each round places at least the first tile
    // left, so the loop ends.
    for (auto rest = data.tilesData; !rest.empty();) {
        auto& layer = level->GetFirstEmptyLayer();
        auto isOnLayer = [value = rest.front().layer](auto& tile) { return tile.layer == value; };
        for (auto& tile : rest)
            if (isOnLayer(tile)) level->SetTile(layer, tile.x, tile.y).iconNumber = tile.forcedTileType;
        std::erase_if(rest, isOnLayer);
    }
    level->Validate();
    return level;
}

}  // namespace lumidor::tile_match
