/*
 * Decides whether the finger counts as being on a tile.
 */
#include "games/paths/shared/finger.h"

#include "collections/list_extensions.h"

namespace lumidor::paths {

bool IsUnderFinger(Vec2i tile, bool hasLine, const Path& selection, Vec2 finger)
{
    // With the line's end at (2, 3), a finger at (2.4, 3.65) has left that cell by more than 0.1
    // and already counts as on (3, 3).
    bool isApproached = !hasLine && !selection.empty() && AreNeighbours(selection.back(), tile) &&
                        !Contains(selection, tile) && !IsTouchingWithLeniency(selection.back(), finger, 0.1f);
    return IsTouchingWithLeniency(tile, finger, isApproached ? 0.2f : 0);
}

}  // namespace lumidor::paths
