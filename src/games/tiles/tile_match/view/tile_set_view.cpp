/*
 * Chooses the look of a level and maps icon numbers to pictures. GetTileSetView picks a row of a
 * fixed table; the row's tileSet lists the icon numbers and PictureOf turns a number into an image
 * path. Both go by the same list of pictures, so its length sets the highest number. The rows last
 * as long as the program, so a caller such as LevelView can keep their address.
 */
#include "games/tiles/tile_match/view/tile_set_view.h"

#include <algorithm>

#include "collections/list_extensions.h"
#include "foundation/text/format.h"
#include "platform/base/palette.h"

namespace lumidor::tile_match {
namespace {

using Palette::Pair;

// Icons from 4 up follow this order, so inserting or moving a name changes the pictures of
// existing numbers.
constexpr std::string_view pictures[] = {
    "acorn", "anchor", "apple",    "bee",  "bell",   "boat",      "butterfly", "carrot",    "cat", "cherry",
    "cloud", "drop",   "fir",      "fish", "flower", "frog",      "gem",       "grapes",    "key", "leaf",
    "lemon", "melon",  "mushroom", "moon", "note",   "ice_cream", "rainbow",   "snowflake", "sun", "umbrella",
};

constexpr Tint meadow{Palette::leafGround.light, Color::Hex(0x17352F)};
// The last row is also what unknown levels get, so the order matters there. The three names of a
// row must differ and occur in pictures, or PictureOf would count other than the 30 that tileSet
// does.
constexpr TileSetView tileSetViews[] = {
    {"Chapter01-Level01", meadow, {"apple", "drop", "sun"}},
    {"Chapter01", meadow, {"apple", "lemon", "grapes"}},
    {"Chapter02", Pair(0x257D57, 0x163326), {"flower", "carrot", "butterfly"}},
    {"Chapter03", Pair(0x20788A, 0x14323D), {"fish", "boat", "sun"}},
    {"Chapter04", Pair(0x9F5E32, 0x3A2519), {"acorn", "mushroom", "leaf"}},
    {"Chapter05", Pair(0x476FA8, 0x1B2A45), {"cloud", "umbrella", "rainbow"}},
    {"Chapter06", Pair(0xAB526D, 0x3D1E2B), {"ice_cream", "melon", "lemon"}},
    {"Chapter07", Pair(0x537735, 0x232F19), {"frog", "bee", "drop"}},
    {"Chapter08", Pair(0x8158C4, 0x2C2148), {"note", "bell", "cherry"}},
    {"Chapter09", Pair(0x3C7390, 0x192D3B), {"snowflake", "fir", "apple"}},
    {"Chapter10", Pair(0xB1534D, 0x3C1F1F), {"sun", "anchor", "melon"}},
    {"Chapter11", Pair(0x357874, 0x16302F), {"gem", "key", "mushroom"}},
    {"Chapter12", Pair(0x93589E, 0x31203A), {"butterfly", "rainbow", "bee"}},
    {"Chapter13", Pair(0x5660B3, 0x1E2140), {"moon", "cat", "flower"}},
};

}  // namespace

TileSet TileSetView::tileSet() const
{
    TileSet set;
    // With 30 pictures, 1 to 3 become mandatory and 4 to 30 the others.
    for (int icon = 1; icon <= int(std::size(pictures)); ++icon)
        (icon <= numMandatory ? set.mandatoryIconNumbers : set.otherIconNumbers).push_back(icon);
    return set;
}

std::string TileSetView::PictureOf(int iconNumber) const
{
    // In Chapter01 icons 1 to 3 are apple, lemon and grapes, then come 4 acorn, 5 anchor and 6
    // bee, as apple is skipped. 0 and 31 throw.
    std::vector<std::string_view> all(mandatory.begin(), mandatory.end());
    for (auto picture : pictures)
        if (!Contains(mandatory, picture)) all.push_back(picture);
    if (iconNumber < 1 || iconNumber > int(all.size()))
        throw std::out_of_range(
            Format("{0}: Cannot find TileView for icon {1} in {2}", name, iconNumber, "icons/"));
    return "icons/" + std::string(all[iconNumber - 1]);
}

const TileSetView& TileSetsView::GetTileSetView(const LevelConfig* config)
{
    if (config) {
        auto chapter = Format("Chapter{0:D2}", config->chapterNumber);
        // The level's own name is tried before the chapter's. Chapter 1, position 2 has no row of
        // its own and takes Chapter01; chapter 14 has neither and gets the last row.
        for (auto& name : {Format("{0}-Level{1:D2}", chapter, config->position), chapter})
            for (auto& view : tileSetViews)
                if (name == view.name) return view;
    }
    return GetLastChapterTileSetView();
}

const TileSetView& TileSetsView::GetLastChapterTileSetView()
{
    return *std::rbegin(tileSetViews);
}

}  // namespace lumidor::tile_match
