// The rules of klondike: seven columns, four foundations, and a stock that is turned one to three at a time.
#pragma once
#include <functional>

#include "foundation/difficulty.h"
#include "games/cards/shared/solitaire/table.h"

namespace lumidor::klondike {

using namespace cards;

inline constexpr int numColumns = 7;
// Stock and waste are one list in dealing order, of which the first `numDealt` cards are the waste.
inline constexpr PileId bigPile{PileKind::BigPile, 0};

// The numbers are part of saved games. DealCards, a draw of an unknown number of cards, is only ever read.
enum class MoveType { NormalMove, DealCards, MoveDeckBack, DealCardsFixed };

// What is needed to take the last move back.
struct RecordedMove : Move {
    MoveType moveType = MoveType::NormalMove;
    CardList revealedCards;  // the column's card that it turned up, if any
    int numCardsDealt = -1;

    std::string ToString() const;
    friend bool operator==(const RecordedMove&, const RecordedMove&) = default;
};

struct Scoring {
    int reachGamePile = 5;               // from the waste to a column
    int reachTargetPile = 10;            // lost again when the card leaves the foundation
    int revealCard = 0;                  // for each card that is turned face down again
    int resetBigPile[3] = {-5, -5, -5};  // for turning the waste over, by difficulty
};

class Round {
public:
    Table table{numColumns, PileKind::BigPile, 1};
    int numDealt = 0;
    std::optional<RecordedMove> lastMove;  // there is one step of undo
    int numMoves = 0, numUndosRemaining = 1, score = 0;
    int loadedLevel = -1;  // the deal's number, if it has one
    Scoring scoring;

    explicit Round(Difficulty difficulty = Difficulty::Easy) : difficulty_(difficulty) {}
    Round(Difficulty difficulty, const CardList& deal);  // in the order of ShuffleNumbered

    int CardsPerDraw() const { return int(difficulty_) + 1; }
    std::span<const CardInfo> Waste() const { return std::span(table[bigPile].cards).first(numDealt); }
    std::span<const CardInfo> Stock() const { return std::span(table[bigPile].cards).subspan(numDealt); }

    // What comes along when the card is picked up; nothing when it can't be.
    CardList Grab(CardInfo card) const;
    bool CanPlaceHere(PileId pile, CardInfo card) const;  // its own column too, as it is without the card
    // Where a tapped run goes: home if it can, else to the first column that takes it.
    std::optional<PileId> GetFirstAvailablePosition(const CardList& run,
                                                    const std::function<bool(PileId)>& isLocked) const;

    // The move must be one that Grab and CanPlaceHere allow.
    void MoveCards(const Move& move);
    // Draws, or turns the waste over when the stock is used up. False when both are empty.
    bool PressStock();
    bool CanUndo() const { return lastMove && lastMove->moveType != MoveType::MoveDeckBack; }
    void Undo();

    // Stock and waste are gone and every card lies face up: the rest goes home by itself.
    bool CanFinish() const;
    std::optional<Move> NextFinishingMove() const;

    std::string ToString() const;

private:
    void Transfer(const Move& move);
    int PointsFor(const Move& move) const;
    void AddToScore(int value) { score = std::max(0, score + value); }

    Difficulty difficulty_;
};

}  // namespace lumidor::klondike
