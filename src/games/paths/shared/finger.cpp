#include "games/paths/shared/finger.h"

#include "collections/list_extensions.h"
#include "models/by_variant.h"

namespace lumidor::paths {

bool IsUnderFinger(Vec2i tile, bool hasLine, const Path& selection, Vec2 finger)
{
    bool isApproached = !hasLine && !selection.empty() && AreNeighbours(selection.back(), tile) &&
                        !Contains(selection, tile) && !IsTouchingWithLeniency(selection.back(), finger, 0.1f);
    return IsTouchingWithLeniency(tile, finger, isApproached ? 0.2f : 0);
}

float OverwriteMargin(int touchAvoidOverwrite, int boardWidth)
{
    // The last four variants give the small cells of wide boards more room.
    float wide = 0.01f * float(std::clamp(boardWidth - 8, 0, 3));
    return ByVariant(touchAvoidOverwrite,
                     {0.3333f, 0.3666f, 0.4f, 0.4f, 0.4333f, 0.4666f, 0.5f, 0.4f + wide, 0.4f + 2 * wide,
                      0.4f + 3 * wide, 0.4f + 4 * wide},
                     0.4f, "Unexpected abVal for TouchAvoidOverwrite:{0}");
}

}  // namespace lumidor::paths
