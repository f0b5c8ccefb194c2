// A pile of classic cards, which may lie by rank and can be kept in a checkpoint.
#pragma once
#include "games/cards/shared/classic/classic_card.h"
#include "games/cards/shared/scene/card_pile.h"

namespace lumidor::cards {

enum class ClassicPileSort { Unsorted, AscendingRank, DescendingRank };

class ClassicCardPile : public CardPile<ClassicCard>, public IBinaryCheckPointSerializable {
public:
    ClassicPileSort sort = ClassicPileSort::Unsorted;  // of how they lie; the pile keeps its own order

    ClassicCards Values() const;
    void SaveToCheckPointWriter(BitWriter& writer) const override { WriteCards(writer, Values()); }
    // Takes the saved cards from the source and places them here.
    float RestoreFromCheckPointReader(BitReader& reader, ICardPlacement<ClassicCard>& sceneCardSrc,
                                      float delay);

protected:
    std::vector<CardTransition> Transitions(float initialDelay, const Cards& delayedCards) const override;
};

}  // namespace lumidor::cards
