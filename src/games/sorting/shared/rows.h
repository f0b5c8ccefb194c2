// How the piles of a level are divided into rows.
#pragma once
#include <vector>

namespace lumidor::sorting {

struct RowPlace {
    int row = 0;  // from the top
    int position = 0, numInRow = 1;

    float FromMiddle() const { return float(position) - float(numInRow - 1) / 2; }  // in spacings
};

// Row by row; where the rows can't be equal the lower ones hold more.
inline std::vector<RowPlace> DivideIntoRows(int count, int rows)
{
    std::vector<RowPlace> places;
    for (int row = 0; row < rows; ++row) {
        int numInRow = (count - int(places.size())) / (rows - row);
        for (int position = 0; position < numInRow; ++position) places.push_back({row, position, numInRow});
    }
    return places;
}

}  // namespace lumidor::sorting
