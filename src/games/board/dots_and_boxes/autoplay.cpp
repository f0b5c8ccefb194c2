#include "games/board/dots_and_boxes/autoplay.h"

namespace lumidor::dots_and_boxes {

DotsBoxesAutoplay::DotsBoxesAutoplay(const DrawnLine& touched, Player player, bool autocomplete)
    : currentLineTouched_(touched.line), player_(player), autocomplete_(autocomplete)
{
    LookAgainFor(touched);
}

// Each closed box has the player's own line examined once more.
void DotsBoxesAutoplay::LookAgainFor(const DrawnLine& drawn)
{
    for (std::size_t i = 0; i < drawn.closedBoxes.size(); ++i) AddLineToAutoplay(currentLineTouched_);
}

void DotsBoxesAutoplay::QueueClosingLines(const Board& board, int near)
{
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
        LookAgainFor(*drawn);
    }
    if (autocomplete_) QueueClosingLines(board, line);
    return drawn;
}

}  // namespace lumidor::dots_and_boxes
