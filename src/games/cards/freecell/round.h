// The rules of freecell: eight open columns, four foundations, and free cells that hold a card each.
#pragma once
#include <cstdint>
#include <functional>

#include "foundation/difficulty.h"
#include "games/cards/shared/solitaire/table.h"

namespace lumidor::freecell {

using namespace cards;

inline constexpr int numColumns = 8;

struct Rules {
    int numCells = 4;                     // without the bonus cell
    bool addOneLockedFreePile = true;     // one more, which the player may unlock
    bool applyDragPileSizeLimit = false;  // a run moves only where it could be moved card by card

    static Rules For(Difficulty difficulty)
    {
        return {.numCells = difficulty == Difficulty::Easy ? 5 : 4,
                .applyDragPileSizeLimit = difficulty == Difficulty::ExtraHard};
    }
};

class Round {
public:
    using IsLocked = std::function<bool(PileId)>;  // piles to leave alone, such as those with cards in flight

    Rules rules;
    Table table;
    std::vector<Move> lastMoves;  // the oldest first, the automatic ones included
    int numMoves = 0, numUndos = 0;
    bool wasJustUndone = false;  // nothing goes home by itself until the player moves again
    bool haveUnlockedExtraFreePile = false;
    std::int64_t timeSoFarOnThisPuzzleMs = 0;
    int loadedLevel = -1;  // the deal's number, if it has one
    bool loadedLevelWasFullyRandom = false;

    explicit Round(Rules rules = {}, const CardList& deal = {});

    std::span<const Pile> FreePiles() const { return table.OtherPiles(); }
    bool IsLockedRequiringRV(PileId pile) const;  // the bonus cell, until it is unlocked
    int NumEmptyCells() const;                    // that can be used
    int NumEmptyColumns() const;

    bool CanPlaceHere(PileId pile, CardInfo card) const;  // its own pile too, as it is without the card
    // Without a destination: whether it could go anywhere at all.
    bool DraggingTooManyCards(int nCards, std::optional<PileId> destPile,
                              bool emptiesItsColumn = false) const;
    bool IsLegal(const Move& move) const;
    // Where a tapped run goes: home, onto a column, into an empty column, or into a free cell.
    std::optional<PileId> GetFirstAvailablePosition(const CardList& run, const IsLocked& isLocked) const;

    void MoveCards(const Move& move, bool isAutoMove = false);  // a legal one
    Move Undo();                                                // throws where the last move doesn't fit

    // The cards that can safely go home now, in the order in which they do.
    std::vector<Move> PlanAutoMoves(const IsLocked& isLocked) const;
    bool AutoMovesFinish() const;    // they send home all that is left
    bool ColumnsAreInOrder() const;  // no card lies on a lower one, so all can go home
    // How stuck the player may be: 1 without any free space, and lower the more there is.
    float Stuckness() const;

    std::string ToString() const;
};

}  // namespace lumidor::freecell
