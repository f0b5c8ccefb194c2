// A pile on the table of klondike or freecell: its mark on the felt, and where its cards lie.
#pragma once
#include "foundation/bit_array.h"
#include "games/cards/shared/solitaire/card_base.h"

namespace lumidor::cards {

// The lowest sorting orders of columns, of other piles, and of cards that are held or fly.
inline constexpr int GAMEPILE = 10, TARGETPILE = 100, BIGPILE = 100, SELECTED = 1000;
inline constexpr int ordersPerCard = 3;

// As it is, a plain stack: a foundation or a free cell.
class PileBase : public Component {
public:
    struct Spot {
        Vec2 at;  // from the pile, in the table's units
        int order;
    };

    const PileId id;
    std::vector<CardBase*> cards;  // the bottom one first
    LockMulti locke;               // the game's own reasons

    explicit PileBase(PileId id);

    Vec2 Position() const { return object.At().xy(); }
    CardBase* PileEnd() const { return cards.empty() ? nullptr : cards.back(); }
    bool Contains(Vec2 point) const
    {
        return Rect::Around(Position(), cardSize * object.Scale().x).Contains(point);
    }
    bool HasCardsInFlight() const { return std::ranges::any_of(cards, &CardBase::locked); }
    // No card is taken from a locked pile, or tapped to it.
    bool locked() const { return locke.Locked() || HasCardsInFlight(); }
    void AddLock(int index) { locke.AddLock(index); }
    void RemoveLock(int index) { locke.RemoveLock(index); }

    virtual std::vector<Spot> SpotsFor(const CardList& list) const;
    virtual void OnShown(const CardList& list) { (void)list; }

    void Highlight(bool state);        // as the place where the held cards would land
    void HighlightBorder(bool state);  // while a hint refers to it

protected:
    Image& AddSign(std::string picture);

private:
    Shape& aura;
    Shape& background;
    Shape& border;
    Ref<CardBase> lastHighlightedCard;
};

class TargetPile : public PileBase {
public:
    explicit TargetPile(Suit suit) : PileBase(PileId::Foundation(suit)) { AddSign(SuitPicture(suit)); }
};

// What the columns of a table share, in the table's units.
struct ColumnSpacing {
    float verticalDistance = 0, hiddenDistance = 0;  // after a face-up and a face-down card
    float cardHeight = 0;                            // from a card's middle to its edge
    float lowestY = -1000;                           // that a column has to stay above
    friend bool operator==(ColumnSpacing, ColumnSpacing) = default;
};

class GamePile : public PileBase {
public:
    GamePile(int index, const ColumnSpacing& spacing) : PileBase(PileId::Column(index)), spacing_(spacing) {}

    // The face-up cards of a long column lie closer together.
    float GetVerticalDistanceForStackSize(int numHidden, int total) const;
    std::vector<Spot> SpotsFor(const CardList& list) const override;

private:
    const ColumnSpacing& spacing_;
    mutable float lastShrunkDistance_ = 0;  // so that the log tells of each only once
};

}  // namespace lumidor::cards
