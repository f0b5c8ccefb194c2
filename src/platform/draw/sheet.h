// The texture atlas on the GPU: all pictures and glyphs that a screen shows.
//
// A bank holds far more pictures than that, and memory that is touched costs time. So each is uploaded when
// it is first drawn, and no larger than it is shown: whole, or halved up to three times.
#pragma once
#include <array>
#include <unordered_map>
#include <vector>

#include "platform/base/math.h"

namespace lumidor {

struct Glyph;
struct Picture;

class Sheet {
public:
    // Where it lies: its lower left and upper right, in pixels from the sheet's top left. `shrinks` tells how
    // many of the picture's pixels fall on one of the screen, side by side.
    Rect PlaceOf(const Picture& picture, float shrinks);
    Rect PlaceOf(const Glyph& glyph);
    void Renew(const Picture& picture);  // its pixels have changed: upload them again

    // To be called before each drawing: starts anew when banks have changed or there was no room left.
    void Refresh();
    bool IsFull() const { return full_; }  // something has found no room since then

    // Its width and height. When it grows, all its contents are uploaded again.
    int Side() const { return side_; }
    struct Cell {
        const Picture* picture;  // or
        const Glyph* glyph;
        int halvings;
        int width, height;  // with what stands around
        int x = 0, y = 0;
    };
    std::vector<Cell> arrivals;  // still to be copied onto it

private:
    struct Shelf {
        int y, height, filled;
    };
    Rect Settle(Cell cell, Vec2 size, float around);
    bool FindRoom(Cell& cell);
    bool PutOnShelf(Cell& cell, int highestShelf);
    bool OpenShelf(int height);

    int side_ = 0;
    std::vector<Shelf> shelves_;
    std::vector<Cell> cells_;
    static constexpr int sizes = 4;
    std::unordered_map<const Picture*, std::array<Rect, sizes>> pictures_;  // by halvings
    std::vector<Rect> glyphs_;                                              // by their numbers
    int changes_ = 0;
    bool full_ = false;
};

}  // namespace lumidor
