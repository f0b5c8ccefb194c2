/*
 * Carries out the moves of a game and keeps the history to undo and redo them. A new move becomes
 * an UndoableMove, which Apply checks and carries out before it goes on the undo stack; Undo and
 * Redo then pass such records between the two stacks through ApplyUndo and Apply. Both compare the
 * table with the record and throw where they differ. Complete runs stay on the table until the
 * caller looks for them and sends them home with MoveToFoundation.
 */
#include "games/cards/spider/round.h"

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "games/cards/shared/scene/tableau_deal.h"

namespace lumidor::spider {
namespace {

void RequireFitting(bool fits, const UndoableMove& move)
{
    if (!fits) throw std::runtime_error("The move doesn't fit the table: " + move.ToString());
}

std::string Names(const ClassicCards& pile, int faceUpIndex)
{
    CardList infos;
    for (ClassicCard card : pile)
        infos.push_back({int(card.rank), Suit(card.suit), int(infos.size()) >= faceUpIndex});
    return CardListToString(infos);
}

}  // namespace

std::string UndoableMove::ToString() const
{
    return Format("UndoableMove {{ Src = {0}, SrcFlipped = {1}, Dst = {2}, Cards = {3} }}", Src, SrcFlipped,
                  Dst, Names(Cards, 0));
}

Round::Round(SpiderRuleSet ruleSet) : ruleSet(ruleSet), columns(ruleSet.tableauColumnCount() + 1)
{
    stockpile.piles.resize(ruleSet.NumStockPiles());
    foundation.completedPiles.resize(ruleSet.NumRuns());
}

Round::Round(SpiderRuleSet ruleSet, int seed) : Round(ruleSet)
{
    currentLevelSeed = seed;
    ClassicCards deck = ruleSet.Shuffled(seed);
    auto dealt = DealTableau(deck, ruleSet.InitialCardsDealt(), ruleSet.nDecks);
    for (int i = 0; i < int(dealt.size()); ++i) columns[i] = Column(dealt[i], int(dealt[i].size()) - 1);
    // Two decks leave 104 - 54 = 50 cards, five full piles of ten. One deck leaves 52 - 28 = 24
    // for four piles of up to seven, so the last one gets three cards and reaches only the first
    // three columns.
    for (auto& pile : stockpile.piles)
        while (!deck.empty() && pile.size() < dealt.size()) pile.push_back(RemoveLast(deck));
}

bool Round::IsWon() const
{
    // Each column is a copy, so taking runs off it leaves the table alone. The loop is for runs
    // that lie on top of each other.
    return !stockpile.HasCards() && std::ranges::all_of(columns, [](Column column) {
        while (column.IsTopSequenceComplete()) column.Take(completeRun);
        return column.Count() == 0;
    });
}

std::optional<int> Round::TableauColumnIndex(ClassicCard card) const
{
    int index = IndexOf(columns, [&](auto& column) { return Contains(column.Cards(), card); });
    if (index < 0) return {};
    return index;
}

std::optional<int> Round::FindBestMove(int column, ClassicCard card) const
{
    ClassicCards run = columns[column].GetTopSubSequence(card);
    std::optional<int> best;
    // Starts to the right and wraps round: from column 8 of ten it tries 9, 0, 1 and so on up to
    // 7, never 8 itself. Only a higher score replaces the best, so the first of equal ones stays.
    for (int step = 1, bestScore = 0; step < NumActiveColumns() && !run.empty(); ++step) {
        int index = (column + step) % NumActiveColumns();
        int score = columns[index].CanPlace(card) ? columns[index].RankMove(run) : 0;
        if (score <= bestScore) continue;
        bestScore = score;
        best = index;
    }
    return best;
}

UndoableMove Round::MoveRun(ClassicCard card, int toColumn)
{
    int from = TableauColumnIndex(card).value();
    auto move =
        PushUndoableMove({.Src = from, .Dst = toColumn, .Cards = columns[from].GetTopSubSequence(card)});
    ++numMoves;
    return move;
}

UndoableMove Round::MoveToFoundation(int column)
{
    auto& all = columns[column].Cards();
    ClassicCards run(all.end() - columns[column].TopSequenceLength(), all.end());
    return PushUndoableMove({.Src = column, .Dst = MoveDst::Foundation, .Cards = run});
}

UndoableMove Round::DealFromStockpile()
{
    auto move = PushUndoableMove({.Src = MoveSrc::Stockpile,
                                  .Dst = MoveDst::Tableau,
                                  .Cards = stockpile.piles.at(stockpile.nextPileIdx)});
    ++numMoves;
    return move;
}

// A run that goes home again after a redo takes the place of its recorded move, and the rest can still be
// redone.
UndoableMove Round::PushUndoableMove(UndoableMove move)
{
    // Must come before the push: it sets SrcFlipped, which the stored copy needs for its undo, and
    // if it throws, both stacks are still as they were.
    Apply(move);
    undoStack.push_back(move);
    if (move.IsToFoundation() && HasRedoableMove()) {
        // Say a redone move completes a run and the caller sends that run home: its recorded move
        // is dropped here and those below it stay. After a different move the recorded ones no
        // longer follow from the table, so they are cleared.
        UndoableMove redoMove = RemoveLast(redoStack);
        if (redoMove.Src == move.Src && redoMove.Dst == move.Dst) return move;
        Log::Warning(
            Format("PushUndoableMove() - clearing redo move stack even though move is to top, as moves "
                   "don't match - move:{0}, redoMove:{1}",
                   move, redoMove));
    }
    redoStack.clear();
    return move;
}

UndoableMove Round::Undo()
{
    UndoableMove move = RemoveLast(undoStack);
    ApplyUndo(move);
    redoStack.push_back(move);
    ++numUndos;
    return move;
}

UndoableMove Round::Redo()
{
    // PushUndoableMove would clear the moves that are still to be redone, so this pushes by
    // itself.
    UndoableMove move = RemoveLast(redoStack);
    Apply(move);
    undoStack.push_back(move);
    ++numMoves;
    return move;
}

Column& Round::ActiveColumn(int index)
{
    // The extra column is in the list even while it is locked, so the list's size is no limit
    // here: with ten columns, index 10 throws until unlockedExtraPile is set.
    if (index < 0 || index >= NumActiveColumns())
        throw std::out_of_range(Format("There is no column {0}", index));
    return columns[index];
}

void Round::Apply(UndoableMove& move)
{
    if (move.IsDeal()) {
        // For a new deal the two are the same; for a redo this shows that the stock is where the
        // record expects it. CanPlace isn't asked, as dealt cards may land on any card.
        RequireFitting(stockpile.TakePileForDeal() == move.Cards, move);
        for (int i = 0; i < int(move.Cards.size()); ++i) ActiveColumn(i).Place({move.Cards[i]});
        tableauNeedsCompletionCheck = true;
        return;
    }
    RequireFitting(ActiveColumn(move.Src).EndsWith(move.Cards), move);
    if (move.IsToFoundation()) {
        RequireFitting(move.Cards.size() == completeRun, move);
        foundation.PlaceCompletedSequence(move.Cards);
    } else {
        RequireFitting(ActiveColumn(move.Dst).CanPlace(move.Cards.front()), move);
        columns[move.Dst].Place(move.Cards);
        tableauNeedsCompletionCheck = true;
    }
    move.SrcFlipped = columns[move.Src].Take(int(move.Cards.size()));
}

void Round::ApplyUndo(const UndoableMove& move)
{
    if (move.IsDeal()) {
        // HasCards goes by nextPileIdx alone, so an empty pile put back would count as one still
        // to be dealt.
        RequireFitting(!move.Cards.empty(), move);
        for (int i = 0; i < int(move.Cards.size()); ++i) {
            RequireFitting(ActiveColumn(i).EndsWith({move.Cards[i]}), move);
            columns[i].Take(1);
        }
        stockpile.RestockPile(move.Cards);
        return;
    }
    if (move.IsToFoundation()) {
        RequireFitting(foundation.TakeLastCompletedSequence() == move.Cards, move);
    } else {
        RequireFitting(ActiveColumn(move.Dst).EndsWith(move.Cards), move);
        columns[move.Dst].Take(int(move.Cards.size()));
    }
    // CanPlace isn't asked here either: the run may go back onto a card it doesn't fit, which
    // SrcFlipped turns face down again.
    ActiveColumn(move.Src).Place(move.Cards, move.SrcFlipped);
}

std::string Round::ToString() const
{
    std::string text =
        Format("seed {0}, suits {1}, moves {2}, undos {3}, can undo {4}, can redo {5}, runs {6}\n",
               currentLevelSeed, ruleSet.nSuits, numMoves, numUndos, undoStack.size(), redoStack.size(),
               foundation.nextEmptyPileIndex);
    for (int i = 0; i < NumActiveColumns(); ++i)
        text += Format("Column{0}: {1}\n", i + 1, Names(columns[i].Cards(), columns[i].FaceUpIndex()));
    // No card's position reaches deckSize, so the stock is written as face down.
    for (int i = stockpile.nextPileIdx; i < int(stockpile.piles.size()); ++i)
        text += Format("Stock{0}: {1}\n", i + 1, Names(stockpile.piles[i], deckSize));
    return text;
}

}  // namespace lumidor::spider
