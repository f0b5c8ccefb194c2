// A column of spider: face-down cards, face-up ones, and on top the run of one suit that can be moved.
#pragma once
#include "games/cards/spider/rule_set.h"

namespace lumidor::spider {

inline constexpr int completeRun = 13;

class Column {
public:
    Column() = default;
    Column(ClassicCards cards, int faceUpIndex);

    const ClassicCards& Cards() const { return cards_; }  // the bottom card first
    int Count() const { return int(cards_.size()); }
    // Of the lowest face-up card, and of the lowest card of the top run; -1 in an empty column.
    int FaceUpIndex() const { return faceUpIndex_; }
    int TopSequenceIndex() const { return topSequenceIndex_; }
    int TopSequenceLength() const { return cards_.empty() ? 0 : Count() - topSequenceIndex_; }
    bool IsTopSequenceComplete() const { return TopSequenceLength() == completeRun; }

    // From the card to the top; empty when it is not in the top run.
    ClassicCards GetTopSubSequence(ClassicCard card) const;
    bool EndsWith(const ClassicCards& run) const;
    bool CanPlace(ClassicCard card) const;  // whatever the suit
    // How good a place this is for a run that it can take: higher is better.
    int RankMove(const ClassicCards& moveCards) const;

    bool Take(int count);  // from the top; tells whether a card was turned up
    // With `hideTop` the card that lay on top is turned face down again.
    void Place(const ClassicCards& run, bool hideTop = false);

    friend bool operator==(const Column&, const Column&) = default;

private:
    void RecalcIndexes();

    ClassicCards cards_;
    int faceUpIndex_ = -1, topSequenceIndex_ = -1;
};

}  // namespace lumidor::spider
