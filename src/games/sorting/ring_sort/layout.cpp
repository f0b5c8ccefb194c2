/*
 * Works out a level's whole layout in one pass: the number of rows, the largest scale that fits
 * both width and height, the shelves, and then each bolt's foot and tap area. The scale comes
 * first because shelves and tap areas depend on it.
 */
#include "games/sorting/ring_sort/layout.h"

#include "games/sorting/ring_sort/hidden_rows.h"
#include "games/sorting/ring_sort/settings.h"
#include "games/sorting/shared/rows.h"

namespace lumidor::ring_sort {
namespace {

// By the number of bolts in a row.
constexpr float bottleScaleByNumInRow[] = {1.15f, 1.15f, 1.15f, 1.15f, 1.1f, 1,
                                           .88f,  .78f,  .68f,  .6f,   .54f, .5f};
// This table and the one for scales end at 11 bolts in a row, which three rows reach at 31 to 33
// bolts.
constexpr float xSpacingByNInRow[] = {0, 300, 300, 270, 232, 194, 165, 143, 125, 111, 100, 91};
constexpr float spotWidths[] = {1.19f, 1.19f, 1.19f, 1.14f, 1.09f, 1.05f, 1};  // the last for longer rows too
constexpr float widerWhenWide = 1.24f;                                         // bolts and spacing

constexpr float spotHeights[] = {1.1f, 1.14f, 1.26f, 1.36f, 1.02f};  // for three nuts and more

// The rows reach from the power buttons to the top bar.
constexpr float lowestShelf = -480, ceiling = 730, rowGap = 100, tallestRow = 600;
constexpr float maxBottleScaleWhenTight = 0.8f, maxBottleScaleWhenFourRows = 0.75f;

}  // namespace

Layout::Layout(int numBolts, int numPerBottle, bool isWide, float touchLeniency)
{
    int rows = NumRows(numBolts, numPerBottle), longestRow = (numBolts + rows - 1) / rows;
    bool isTight = rows == 3 && numPerBottle >= 6;
    nutHeight = isTight ? RingSortShared::nutHeightWhenGettingTight : RingSortShared::nutHeight;

    // A lifted nut may pass before the shelf above it, but not before the top bar.
    float post = nutHeight * float(numPerBottle) + 40, withLiftedNut = post + 2 * nutHeight - 20;
    // At scale 1 each lower row takes a post and a gap, while the top row needs its post and room
    // for a lifted nut.
    float fitsInHeight = (ceiling - lowestShelf) / (float(rows - 1) * (post + rowGap) + withLiftedNut);
    float wider = isWide ? widerWhenWide : 1;
    scale = std::min({bottleScaleByNumInRow[longestRow] * wider, fitsInHeight,
                      isTight ? maxBottleScaleWhenTight : 2, rows == 4 ? maxBottleScaleWhenFourRows : 2});
    // The distance from the lowest shelf to the highest. If the top row takes 400, then 1210 - 400
    // = 810 is left: two rows stand 600 apart, the most allowed, and are lifted by 105 to centre
    // them, giving shelves at 225 and -375. NumRows gives at least 2, so the division below is
    // sound.
    float spare = ceiling - lowestShelf - withLiftedNut * scale;
    float rowPitch = std::min(spare / float(rows - 1), tallestRow),
          lift = (spare - rowPitch * float(rows - 1)) / 2;
    for (int row = 0; row < rows; ++row)
        shelfHeights.push_back(lowestShelf + lift + rowPitch * float(rows - 1 - row));

    shelfWidth = xSpacingByNInRow[longestRow] * wider * float(longestRow - 1) + 220 * scale;
    // The table covers 3 to 7 nuts per bolt; other numbers would index outside it.
    float heightFactor = numPerBottle == 3 && rows == 4 ? 1.02f : spotHeights[numPerBottle - 3];
    float spotHeight = 390 * scale * (heightFactor + (rows == 2 ? 0.02f : 0));
    for (auto place : sorting::DivideIntoRows(numBolts, rows)) {
        float spacing = xSpacingByNInRow[place.numInRow] * wider;
        float widthFactor = spotWidths[std::min(place.numInRow, 6)] + (isWide ? 0.03f : 0);
        // Two bolts stand 300 apart, but the area is capped at 190 * 1.19 = 226 wide; ten stand
        // 100 apart and get 100. Both are before touchLeniency and on a screen that isn't wide.
        float spotWidth = std::min(spacing, 190 * wider) * widthFactor * touchLeniency;
        Vec2 foot{place.FromMiddle() * spacing, shelfHeights[place.row]};
        // Added in the order of bolt numbers, since the controller looks them up by pile id.
        bolts.push_back({foot, Rect::Around(foot + Vec2{0, post * scale / 2}, {spotWidth, spotHeight})});
    }
}

}  // namespace lumidor::ring_sort
