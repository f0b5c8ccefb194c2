/*
 * Decides whether a tile under the finger starts, extends or shortens the dragged line. The tests
 * run from cheap refusals to the final answer, and their order matters: cells already in the
 * selection are settled before the check for a joined line, so that a joined line can still be
 * walked back.
 */
#include "games/paths/flow/touch_rules.h"

#include "collections/list_extensions.h"
#include "games/paths/shared/finger.h"

namespace lumidor::flow {
namespace {

constexpr float backUpMargin = 0.27f;

}  // namespace

TouchRules::Answer TouchRules::IsTouching(const Round& round, const Path& selection, Vec2i tile,
                                          Vec2 finger) const
{
    using enum Verdict;
    auto isDot = [&](Vec2i cell) { return round.level.IsDot(cell); };
    auto isTaken = [&](Vec2i cell) { return isDot(cell) || round.GetLineForTile(cell); };
    const Line* line = round.GetLineForTile(tile);
    if (!paths::IsUnderFinger(tile, line != nullptr, selection, finger) || (line && line->cameFromHint))
        return {Missed};
    if (selection.empty()) return {isTaken(tile) ? Counts : Missed};

    Vec2i last = selection.back();
    auto hasLeftBy = [&](float margin) { return !paths::IsTouchingWithLeniency(last, finger, margin); };
    // The last cell counts at once, but an earlier one only when the finger has clearly left the
    // last.
    if (Contains(selection, tile)) return {tile == last || hasLeftBy(backUpMargin) ? Counts : Guarded};
    if (round.IsJoined(selection)) return {Missed};  // it can only be walked back

    Path skipped = paths::SkippedCells(selection, tile, isDot);
    // No cells between two tiles that aren't neighbours means that there is no clear way. A way
    // over a dot or another line is refused too, so only the tile itself can cut a line.
    if (!paths::AreNeighbours(last, tile) && (skipped.empty() || std::ranges::any_of(skipped, isTaken)))
        return {Missed};
    if (isDot(tile) && round.level.PieceAt(tile) != round.ColourOf(selection)) return {WrongDot};
    if (line && !hasLeftBy(overwriteMargin)) return {Guarded};
    return {Counts, skipped};
}

}  // namespace lumidor::flow
