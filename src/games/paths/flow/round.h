// One level in play: the committed lines. A colour has one at the most, and no cell lies on two.
//
// The line being dragged is the sequencer's selection, and not among them.
#pragma once
#include "games/paths/flow/level.h"

namespace lumidor::flow {

struct Line {
    Path tiles;                 // from the dot on which it was started
    bool cameFromHint = false;  // it can be neither touched nor cut
    friend bool operator==(const Line&, const Line&) = default;
};

struct Round {
    FlowLevel level;
    std::vector<Line> lines;

    const Line* GetLineForTile(Vec2i tile) const;
    int ColourOf(const Path& line) const { return level.PieceAt(line.front()); }
    bool IsJoined(const Path& line) const { return line.size() > 1 && level.IsDot(line.back()); }
    bool IsComplete() const;  // every pair is joined; empty cells don't matter
    bool HaveAnyLinesReally() const;
    bool IsSound() const;  // its lines could have been drawn

    // A drag begins: removes that colour's line and returns the selection, which is the dot, or the line up
    // to the tile.
    Path TakeLineAt(Vec2i tile);
    void CutOff(Vec2i tile);  // the line through it loses the tile and all that follows
    // The line's other dot, when that is next to its end.
    std::optional<Vec2i> ClosingTile(const Path& line) const;
    // The finger lifts. A line that ends next to its other dot is joined to it.
    const Line& Commit(Path line);

    // The solution's line of a colour that is not joined yet. Empty when there is none. `hintChoice` is the
    // A/B value of which colours are preferred.
    Path ChooseHint(int hintChoice, Random& random) const;
    void PlaceHint(const Path& hint);

    float Stuckness() const;  // how stuck the player seems, -0.25 to 1.25

private:
    void RemoveLine(int colour);
};

}  // namespace lumidor::flow
