// What follows a closed box: a queue of lines, handled one at a time, that can close a whole chain by itself.
#pragma once
#include "collections/deque.h"
#include "games/board/dots_and_boxes/board.h"

namespace lumidor::dots_and_boxes {

struct DrawnLine {
    int line = 0;
    std::vector<int> closedBoxes;
};

class DotsBoxesAutoplay {
public:
    // After the line that a player drew. Without `autocomplete` it draws no lines, and only takes its steps.
    DotsBoxesAutoplay(const DrawnLine& touched, Player player, bool autocomplete);

    bool IsDone() const { return lineQueueForAutoplay_.empty(); }
    // Handles the first line of the queue; nothing when that was drawn already.
    std::optional<DrawnLine> ExecuteAutoplay(Board& board);

private:
    void AddLineToAutoplay(int line) { lineQueueForAutoplay_.push_back(line); }
    void LookAgainFor(const DrawnLine& drawn);
    void QueueClosingLines(const Board& board, int near);

    int currentLineTouched_;
    Player player_;
    bool autocomplete_;
    Deque<int> lineQueueForAutoplay_;
};

}  // namespace lumidor::dots_and_boxes
