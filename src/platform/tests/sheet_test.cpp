#include "platform/draw/sheet.h"

#include <gtest/gtest.h>

#include "platform/draw/pictures.h"

namespace lumidor {
namespace {

// A picture that grows from frame to frame, such as a capture of a part of the screen.
TEST(TextureSheet, PicturesOfEverGreaterHeightShareShelvesAndNeverOverlap)
{
    std::deque<Picture> pictures;
    Sheet sheet;
    sheet.Refresh();
    std::vector<Rect> places;
    for (int rows = 100; rows < 600; rows += 4) {
        Rect place = sheet.PlaceOf(pictures.emplace_back(Picture{.columns = 100, .rows = rows}), 1);
        Rect upright{{place.min.x, place.max.y}, {place.max.x, place.min.y}};
        for (auto& other : places) ASSERT_FALSE(upright.Overlaps(other)) << rows;
        places.push_back(upright);
    }
    EXPECT_FALSE(sheet.IsFull());

    // It doesn't stay that large for the next game.
    int grown = sheet.Side();
    Pictures::NoteChange();
    sheet.Refresh();
    EXPECT_LT(sheet.Side(), grown);
}

// Otherwise some of its pixels fall between those of the screen, and outlines get gaps.
TEST(TextureSheet, PicturesAreKeptNearlyAsSmallAsTheyAreShown)
{
    Picture suit{.columns = 160, .rows = 160};
    Sheet sheet;
    sheet.Refresh();
    for (float shrinks : {1.f, 3.f, 6.f, 11.f})  // the last in the corner of a card, in a small window
        EXPECT_LE(sheet.PlaceOf(suit, shrinks).Width() / 160 * shrinks, 2) << shrinks;
}

}  // namespace
}  // namespace lumidor
