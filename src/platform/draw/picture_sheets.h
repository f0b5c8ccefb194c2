// Where the pictures lie that the graphics system has at hand.
//
// A bank holds far more pictures than a screen shows, and memory that is touched costs time, so each picture
// is taken over from its bank when it is first drawn, onto a sheet that it shares with others.
#pragma once
#include <unordered_map>
#include <vector>

#include "platform/base/math.h"

namespace lumidor {

struct Picture;

class PictureSheets {
public:
    struct Seat {
        int sheet;
        Rect area;  // lower left and upper right of the picture, as shares of the sheet from its top left
    };
    const Seat& SeatOf(const Picture& picture);

    struct Sheet {
        int width, height;
        struct Shelf {
            int y, height, filled;
        };
        std::vector<Shelf> shelves;
        int filled = 0;  // by shelves, from the top
    };
    std::vector<Sheet> sheets;

    // What is still to be copied onto the sheets, by whoever has them: cells with repeated edges.
    struct Arrival {
        const Picture* picture;
        int sheet, x, y;
    };
    std::vector<Arrival> arrivals;

private:
    bool Fit(Sheet& sheet, int width, int height, int& x, int& y);
    std::unordered_map<const Picture*, Seat> seats_;
    int changes_ = 0;
};

}  // namespace lumidor
