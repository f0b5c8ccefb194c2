// How each chapter looks: its background, and which picture each icon number has.
#pragma once
#include "games/tiles/tile_match/model/level_configs.h"
#include "games/tiles/tile_match/model/level_initializer.h"
#include "platform/base/color.h"

namespace lumidor::tile_match {

struct TileSetView {
    static constexpr int numMandatory = 3;

    const char* name;  // "Chapter03", or "Chapter03-Level07" for a single level
    Tint background;
    std::array<std::string_view, numMandatory> mandatory;  // icons 1 to 3, in every level; all others follow

    TileSet tileSet() const;
    std::string PictureOf(int iconNumber) const;
};

namespace TileSetsView {

const TileSetView& GetTileSetView(const LevelConfig* config);  // the last chapter's for an unknown level
const TileSetView& GetLastChapterTileSetView();

}  // namespace TileSetsView

}  // namespace lumidor::tile_match
