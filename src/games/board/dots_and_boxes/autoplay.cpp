/*
 * Works through a queue of lines after a box is closed. StartAutoplay queues the touched line once
 * for each closed box; ExecuteAutoplay then takes one line per call, draws it if it is still free
 * and, with autocomplete, queues the lines around it that would close a box. Call it only while
 * IsExecuting holds, as it takes the first line without a check.
 */
#include "games/board/dots_and_boxes/autoplay.h"

namespace lumidor::dots_and_boxes {

void DotsBoxesAutoplay::StartAutoplay(const DrawnLine& touched, Player player, bool autocomplete)
{
    currentLineTouched_ = touched.line;
    player_ = player;
    autocomplete_ = autocomplete;
    boxQueueForAutoplay_.clear();
    for (int box : touched.closedBoxes) AddBoxToAutoplay(box);
    OnAutoplayStarted();
}

void DotsBoxesAutoplay::StopAutoplay()
{
    lineQueueForAutoplay_.clear();
    OnAutoplayCompleted();
}

// Each closed box has the player's own line examined once more.
void DotsBoxesAutoplay::AddBoxToAutoplay(int box)
{
    boxQueueForAutoplay_.push_back(box);
    AddLineToAutoplay(currentLineTouched_);
}

void DotsBoxesAutoplay::QueueClosingLines(const Board& board, int near)
{
    // With three sides drawn, one more line closes the box.
    auto lacksOneSide = [&](int box) { return board.NumberOfLinesCompleted(box) == 3; };
    for (int box : BoxesOf(near))
        for (int line : LinesOf(box))
            if (!board.IsDrawn(line) && std::ranges::any_of(BoxesOf(line), lacksOneSide) &&
                !Contains(lineQueueForAutoplay_, line))
                AddLineToAutoplay(line);
}

std::optional<DrawnLine> DotsBoxesAutoplay::ExecuteAutoplay(Board& board)
{
    int line = lineQueueForAutoplay_.RemoveFromFront();
    std::optional<DrawnLine> drawn;
    if (!board.IsDrawn(line)) {
        drawn = {line, board.Draw(line, player_)};
        for (int box : drawn->closedBoxes) AddBoxToAutoplay(box);
    }
    if (autocomplete_) QueueClosingLines(board, line);
    // Tested last, since this step may have queued more lines.
    if (!IsExecuting()) StopAutoplay();
    return drawn;
}

}  // namespace lumidor::dots_and_boxes
