// Shows the Table of klondike or freecell. The rules move first; `Show` then takes every card that lies
// elsewhere to its new place, so no animation can ever lose a card or hold up a save.
#pragma once
#include <array>

#include "games/cards/shared/solitaire/pile_base.h"
#include "games/cards/shared/solitaire/stage.h"

namespace lumidor::cards {

// In the table's units and in seconds.
struct TableSettings {
    float cardWidth;                    // in pixels
    float columnCardWidth = cardWidth;  // columns may have more room than the row above them
    float verticalDistance, hiddenDistance = 0;
    // How far from a column, above it and beside it, and from a foundation a card may be dropped on it.
    float verticalOffset, horizontalDistance;
    Vec2 targetPileDistance;
    Vec2 dealFrom;
    bool spreadsHeldCards = false;  // a run from a squeezed column takes its usual room in the hand
    float moveDuration = 0.2f;
    float bigPileDuration = 0.16f;        // from the stock to the waste and back
    float bigPileReturnDuration = 0.12f;  // of the waste closing up after its top card has left
};

class CardTable : public Component {
public:
    const TableSettings settings;
    Ref<Camera> myCamera;         // columns are spaced more widely where it shows a tall screen
    Ref<SceneObject> undoButton;  // they end above it

    explicit CardTable(const TableSettings& settings);

    template<class T, class... Args>
    T& AddPile(Vec2 at, Args&&... args)
    {
        T& pile =
            object.Add("Pile", {.at = at, .scale = CardScale(settings.cardWidth)}).template With<T>(args...);
        piles_.push_back(&pile);
        return pile;
    }
    void AddColumn(Vec2 at, int index)
    {
        AddPile<GamePile>(at, index, spacing_).object.SetScale(CardScale(settings.columnCardWidth));
    }

    PileBase& operator[](PileId id) const;
    const std::vector<PileBase*>& AllPiles() const { return piles_; }
    CardBase& GetCard(CardInfo info) const { return *cardObjects[info.Index()]; }
    CardBase* CardAt(Vec2 point) const;  // the one drawn on top
    Vec2 FromScreen(Vec2 screen) const;

    // --- showing ---------------------------------------------------------------------------------------
    void Show(const Table& table);
    void Put(const Table& table);    // at once
    float Deal(const Table& table);  // the columns fly in, a card a frame; returns the seconds it takes
    bool IsAtRest() const;

    // --- dragging --------------------------------------------------------------------------------------
    void Hold(const CardList& run);
    void MoveHeldTo(Vec2 at);
    void Release();  // they go where the next Show says

    // --- where a dragged card is: in the order of the piles ---------------------------------------------
    std::vector<PileId> TouchedPiles(PileKind kind, Vec2 at, Vec2 reach) const;
    std::optional<PileId> GetTouchedTargetPileIfAny(Vec2 at) const;
    std::vector<PileId> ColumnsInReach(Vec2 at) const;
    // Of the first two the nearer one, and the second where they are as near.
    std::optional<PileId> NearerColumn(const std::vector<PileId>& candidates, Vec2 at) const;

    void HighlightOnly(std::optional<PileId> pile);
    void ResetHighlight() { HighlightOnly({}); }
    void HighlightBorders(const CardList& cards, const std::vector<PileId>& piles, bool state);

    void OnLateFrame() override;

private:
    void Arrange(const Pile& pile, bool atOnce);
    void Send(CardBase& card, PileId pile, CardInfo info, Vec2 at, int order);
    float DurationInStock(const CardBase& card, CardInfo info, Vec2 to) const;
    ColumnSpacing CurrentSpacing() const;
    void HideCovered(const PileBase& pile);
    void FitRanks(const PileBase& pile);

    std::array<CardBase*, deckSize> cardObjects;
    std::vector<PileBase*> piles_;
    ColumnSpacing spacing_;
    std::optional<Table> shown_;
    std::vector<CardBase*> held_;
    float heldSpacing_ = 0;
};

}  // namespace lumidor::cards
