/*
 * Judges one tile against one finger position and leaves the round and the selection as they are.
 * Quick misses come first, then the question of whether a line may start here, then whether the
 * current line can stay, go back or go on to the tile.
 */
#include "games/paths/fill/touch_rules.h"

#include "collections/list_extensions.h"
#include "games/paths/shared/finger.h"

namespace lumidor::fill {

TouchRules::Answer TouchRules::IsTouching(const Round& round, const Path& selection, Vec2i tile,
                                          Vec2 finger) const
{
    using enum Verdict;
    auto isMissing = [&](Vec2i cell) { return !round.level.IsPresent(cell); };
    bool isFilled = std::ssize(selection) == round.level.NumEmpty();
    if (isMissing(tile) || (isFilled && preventChangesOnceFilled)) return {Missed};
    if (!paths::IsUnderFinger(tile, false, selection, finger)) return {Missed};

    if (selection.empty()) {
        int index = paths::IndexIn(round.line, tile);
        // With hintedUpToMove at 3, indexes 0 to 2 are Hinted and index 3 Counts.
        if (index >= 0 && index < round.hintedUpToMove) return {Hinted};
        return {index >= 0 || tile == round.level.startSq ? Counts : Refused};
    }
    Vec2i last = selection.back();
    if (tile == last) return {Counts};
    if (Contains(selection, tile)) {
        // Going back is harder on a full line: the default 0.38 becomes 0.58.
        float margin = backUpMargin + (isFilled ? 0.2f : 0);
        return {paths::IsTouchingWithLeniency(last, finger, margin) ? Refused : Counts};
    }
    if (paths::AreNeighbours(last, tile)) return {Counts};

    Path skipped = paths::SkippedCells(selection, tile, isMissing);
    // One missing cell among those skipped refuses the whole jump.
    if (skipped.empty() || std::ranges::any_of(skipped, isMissing)) return {Refused};
    return {Counts, skipped};
}

}  // namespace lumidor::fill
