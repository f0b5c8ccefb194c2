// Where the bolts of a level stand, how large they are, and where each can be tapped. In canvas pixels.
#pragma once
#include <vector>

#include "platform/base/math.h"

namespace lumidor::ring_sort {

struct Layout {
    struct Bolt {
        Vec2 foot;
        Rect spot;  // those of neighbours overlap a little
    };

    Layout(int numBolts, int numPerBottle, bool isWide, float touchLeniency);

    std::vector<Bolt> bolts;
    std::vector<float> shelfHeights;
    float shelfWidth = 0, scale = 1, nutHeight = 0;
};

}  // namespace lumidor::ring_sort
