// What follows a closed box: a queue of lines, handled one at a time, that can close a whole chain by itself.
#pragma once
#include "collections/deque.h"
#include "games/board/dots_and_boxes/board.h"
#include "platform/base/event.h"

namespace lumidor::dots_and_boxes {

struct DrawnLine {
    int line = 0;
    std::vector<int> closedBoxes;
};

class DotsBoxesAutoplay {
public:
    Event<> OnAutoplayStarted, OnAutoplayCompleted;

    // After a player's line has closed a box. Without `autocomplete` it draws nothing, and only takes its
    // steps.
    void StartAutoplay(const DrawnLine& touched, Player player, bool autocomplete);
    bool IsExecuting() const { return !lineQueueForAutoplay_.empty(); }
    // Handles the first line of the queue; nothing when that was drawn already.
    std::optional<DrawnLine> ExecuteAutoplay(Board& board);
    void StopAutoplay();

    const std::vector<int>& ClosedBoxes() const { return boxQueueForAutoplay_; }  // since the start, in order

private:
    void AddLineToAutoplay(int line) { lineQueueForAutoplay_.push_back(line); }
    void AddBoxToAutoplay(int box);
    void QueueClosingLines(const Board& board, int near);

    int currentLineTouched_ = 0;
    Player player_ = Player::RED;
    bool autocomplete_ = false;
    Deque<int> lineQueueForAutoplay_;
    std::vector<int> boxQueueForAutoplay_;
};

}  // namespace lumidor::dots_and_boxes
