/*
 * Reports a cell place outside a Grid2D by throwing std::out_of_range with the place and size.
 */
#include "collections/grid2d.h"

#include <stdexcept>

#include "foundation/text/format.h"

namespace lumidor {

void ThrowOutsideGrid(Vec2i place, int width, int height)
{
    throw std::out_of_range(
        Format("No cell ({0}, {1}) in a grid of {2} x {3}", place.x, place.y, width, height));
}

}  // namespace lumidor
