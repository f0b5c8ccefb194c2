// The rules of spider: build runs from king to ace in one suit. Every move can be undone and redone.
#pragma once
#include <optional>

#include "games/cards/spider/column.h"
#include "games/cards/spider/pile_rows.h"

namespace lumidor::spider {

// Where a move begins and ends is a column's index or one of these. The numbers are part of checkpoints.
namespace MoveSrc {
inline constexpr int Stockpile = -1;
}
namespace MoveDst {
inline constexpr int Tableau = -2, Foundation = -1;
}

struct UndoableMove {
    int Src = 0;
    bool SrcFlipped = false;  // it turned up the card below
    int Dst = 0;
    ClassicCards Cards;  // the bottom one first; of a deal, card i went to column i

    bool IsDeal() const { return Src == MoveSrc::Stockpile; }
    bool IsToFoundation() const { return Dst == MoveDst::Foundation; }
    std::string ToString() const;
    friend bool operator==(const UndoableMove&, const UndoableMove&) = default;
};

class Round {
public:
    SpiderRuleSet ruleSet;
    int currentLevelSeed = -1;
    std::vector<Column> columns;  // the last one is the extra column
    SpiderStockpile stockpile;
    SpiderFoundation foundation;
    bool unlockedExtraPile = false;
    bool tableauNeedsCompletionCheck = false;        // something moved since complete runs were looked for
    bool HasSomethingHappened = false;               // the cards are on the table
    std::vector<UndoableMove> undoStack, redoStack;  // the top last
    int numMoves = 0, numUndos = 0;
    std::int64_t timeSoFarOnThisPuzzleMs = 0;

    explicit Round(SpiderRuleSet ruleSet = {});  // an empty table
    Round(SpiderRuleSet ruleSet, int seed);

    int NumActiveColumns() const { return ruleSet.tableauColumnCount() + unlockedExtraPile; }
    std::optional<int> TableauColumnIndex(ClassicCard card) const;
    bool IsGameFinished() const { return foundation.IsFull(); }
    bool IsWon() const;  // only complete runs are left, which go home by themselves
    bool HasUndoableMove() const { return !undoStack.empty(); }
    bool HasRedoableMove() const { return !redoStack.empty(); }
    // Where a tapped card goes with all above it: to the best column, and of equal ones the next to the
    // right.
    std::optional<int> FindBestMove(int column, ClassicCard card) const;

    // --- moves. Each tells what it did, and throws where the rules don't allow it ------------------------
    UndoableMove MoveRun(ClassicCard card, int toColumn);
    UndoableMove MoveToFoundation(int column);  // its complete run; not counted as a move
    UndoableMove DealFromStockpile();
    UndoableMove Undo();
    UndoableMove Redo();

    std::string ToString() const;

private:
    void Apply(UndoableMove& move);  // sets SrcFlipped
    void ApplyUndo(const UndoableMove& move);
    UndoableMove PushUndoableMove(UndoableMove move);
    Column& ActiveColumn(int index);
};

}  // namespace lumidor::spider
