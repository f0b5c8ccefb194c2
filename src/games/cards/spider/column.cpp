/*
 * Keeps a spider column's cards together with two indexes, of the lowest face-up card and of the
 * movable run on top. Whatever changes the cards ends in RecalcIndexes, on which the queries and
 * the rating of moves rely.
 */
#include "games/cards/spider/column.h"

#include <algorithm>

namespace lumidor::spider {
namespace {

bool IsOneLower(ClassicCard card, ClassicCard than)
{
    return int(card.rank) + 1 == int(than.rank);
}

}  // namespace

Column::Column(ClassicCards cards, int faceUpIndex) : cards_(std::move(cards)), faceUpIndex_(faceUpIndex)
{
    RecalcIndexes();
}

void Column::RecalcIndexes()
{
    int top = Count() - 1;
    // The upper bound comes last, so that an empty column, with top at -1, gets -1 and not 0.
    faceUpIndex_ = std::min(std::max(faceUpIndex_, 0), top);
    while (top > faceUpIndex_ && cards_[top].suit == cards_[top - 1].suit &&
           IsOneLower(cards_[top], cards_[top - 1]))
        --top;
    topSequenceIndex_ = top;
}

ClassicCards Column::GetTopSubSequence(ClassicCard card) const
{
    return {std::find(cards_.end() - TopSequenceLength(), cards_.end(), card), cards_.end()};
}

bool Column::EndsWith(const ClassicCards& run) const
{
    return !run.empty() && GetTopSubSequence(run.front()) == run;
}

bool Column::CanPlace(ClassicCard card) const
{
    return cards_.empty() || IsOneLower(card, cards_.back());
}

int Column::RankMove(const ClassicCards& moveCards) const
{
    constexpr int completing = 1000, ontoItsSuit = 40, ontoAnotherSuit = 10, intoAnEmptyColumn = 1;
    bool sameSuit = cards_.empty() || cards_.back().suit == moveCards.front().suit;
    // A run of 8 onto 5 of its suit completes 13.
    if (sameSuit && TopSequenceLength() + moveCards.size() == completeRun) return completing;
    if (cards_.empty()) return intoAnEmptyColumn;
    return TopSequenceLength() + (sameSuit ? ontoItsSuit : ontoAnotherSuit);
}

bool Column::Take(int count)
{
    cards_.resize(cards_.size() - count);
    // Has to be asked before RecalcIndexes clamps the index: with 5 cards face up from index 3,
    // taking 2 leaves 3, and 3 >= 3 means a card turns.
    bool turnsACard = !cards_.empty() && faceUpIndex_ >= Count();
    RecalcIndexes();
    return turnsACard;
}

void Column::Place(const ClassicCards& run, bool hideTop)
{
    // Reverses such a turn: index 2 becomes 3 again.
    if (hideTop && !cards_.empty()) ++faceUpIndex_;
    cards_.insert(cards_.end(), run.begin(), run.end());
    RecalcIndexes();
}

}  // namespace lumidor::spider
