/*
 * Implements the rules of pouring on piles of colours, some of them hidden, and the checks that
 * guard undoing. A pour returns a move that records how many colours went over and how many were
 * uncovered, which is all that undoing needs. Moves must therefore be undone from the last to the
 * first. The checks roll a copy of the board back in this way, while pouring and undoing
 * themselves check nothing.
 */
#include "games/sorting/shared/pile.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/text/text_forms.h"

namespace lumidor::sorting {
namespace {

// Taking colours one by one from the top reverses their order, which makes no difference within a
// run of one colour. `from` must hold at least `amount`.
void MoveColors(Pile& from, Pile& to, int amount)
{
    for (int i = 0; i < amount; ++i) {
        to.bottleColorIds.push_back(from.bottleColorIds.back());
        from.bottleColorIds.pop_back();
    }
}

// A pile with hidden colours must show at least one, and all it shows must be of one colour: the
// next colour down is uncovered only when everything above it has gone.
bool CheckHiddenColors(const Pile& pile)
{
    if (pile.numberOfColorsHidden == 0) return true;
    auto allHidden = [&] {
        return Format("Bottle: {0} - numberOfColorsHidden expected to be less than numberOfColorsInBottle!?",
                      pile);
    };
    int visible = pile.NumberOfColorsInBottle() - pile.numberOfColorsHidden;
    return Enforce::GreaterThan(visible, 0, allHidden) &&
           Enforce::Equal(pile.NumberOfTopColorLayers(), visible,
                          "Bottle with hidden cells has multiple colours revealed!");
}

}  // namespace

std::string Move::ToString() const
{
    return Format("[from:{0}, to:{1}, n:{2}, nRevealed:{3}]", from, to, amount, amountRevealed);
}

int Pile::GetNumTopSameColorIgnoringHidden() const
{
    // Searches from the top down for the first different colour: 0 2 2 gives 2. In an empty pile
    // both ends coincide, giving 0.
    auto other = std::find_if(bottleColorIds.rbegin(), bottleColorIds.rend(),
                              [this](int color) { return color != TopColorId(); });
    return int(other - bottleColorIds.rbegin());
}

int Pile::NumberOfTopColorLayers() const
{
    // Hidden colours don't count even if they match: 1 1 1 with two hidden gives 1, so a pour
    // can't carry off colours the player hasn't seen.
    return std::min(GetNumTopSameColorIgnoringHidden(), NumberOfColorsInBottle() - numberOfColorsHidden);
}

bool Pile::CanPourIntoBottle(int colorIndex) const
{
    // Only unlocked slots count as empty, so a fully locked pile refuses every colour although it
    // holds none.
    return NumEmptySlots() > 0 && (IsEmpty() || TopColorId() == colorIndex);
}

void Pile::AddColor(int colorId)
{
    if (Enforce::LessThan(NumberOfColorsInBottle(), numPerBottle)) bottleColorIds.push_back(colorId);
}

void Pile::HideColors()
{
    // The lower bound keeps an empty pile at 0 instead of -1.
    numberOfColorsHidden = std::max(0, NumberOfColorsInBottle() - 1);
}

std::string Pile::ToString() const
{
    return Format("[id:{0}, colors:{1}, nColors:{2}, nHidden:{3}, nUnlocked:{4}, npb:{5}, top:{6}]", id,
                  AsString2(bottleColorIds), NumberOfColorsInBottle(), numberOfColorsHidden,
                  numUnlockedSegments, numPerBottle, TopColorId());
}

Board BoardOf(std::string_view words, int unlocked, int numPerBottle)
{
    Pile empty{.numPerBottle = numPerBottle, .numUnlockedSegments = numPerBottle};
    Board board = {empty};
    // "01 1 -" gives piles 0 1, 1 and an empty one. Each space starts a pile, so a doubled space
    // adds an empty one; "-" only makes an empty pile visible in the text.
    for (char letter : words) {
        if (letter == ' ') {
            ++empty.id;
            board.push_back(empty);
        } else if (letter != '-') {
            board.back().AddColor(letter - '0');
        }
    }
    // Which pile is the extra one is known only after the last word.
    board.back().numUnlockedSegments = unlocked;
    return board;
}

Move Pour(Pile& src, Pile& dst)
{
    // The amount must be taken before any colour moves, since both piles' counts change with it. A
    // full destination gives 0.
    Move move{src.id, dst.id, std::min(src.NumberOfTopColorLayers(), dst.NumEmptySlots())};
    MoveColors(src, dst, move.amount);
    // Pouring the 2 off 3 1 1 2 with three hidden leaves 3 1 1, all hidden. Both 1s are then
    // revealed and one colour stays hidden. If part of the visible run remains, or the pile is
    // empty, nothing is revealed.
    if (!src.IsDoneRevealing()) move.amountRevealed = src.GetNumTopSameColorIgnoringHidden();
    src.numberOfColorsHidden -= move.amountRevealed;
    return move;
}

void Undo(Pile& src, Pile& dst, const Move& move)
{
    // The colours return on top of those the pour revealed, so adding `amountRevealed` hides
    // exactly these again.
    MoveColors(dst, src, move.amount);
    src.numberOfColorsHidden += move.amountRevealed;
}

bool IsSolved(const Board& board)
{
    return std::ranges::all_of(board, [](auto& pile) { return pile.IsEmpty() || pile.IsFullWithOneColor(); });
}

bool HasUsefulPour(const Board& board)
{
    return std::ranges::any_of(board, [&board](const Pile& src) {
        // A pile with hidden colours never counts as one colour here, even if they all match,
        // because pouring from it uncovers something.
        bool isOneColor = src.NumberOfTopColorLayers() == src.NumberOfColorsInBottle();
        return !src.IsEmpty() && std::ranges::any_of(board, [&](const Pile& dst) {
            return &dst != &src && dst.CanPourIntoBottle(src.TopColorId()) && !(isOneColor && dst.IsEmpty());
        });
    });
}

bool CheckCanUndo(const Board& board, const Move& lastMove, const std::vector<Move>& moves)
{
    auto check = [](bool holds, std::string_view text, const auto&... values) {
        return Enforce::True(holds, [&] { return Format(text, TextOf(values)...); });
    };
    int count = int(board.size()), amount = lastMove.amount;
    // Both indexes must be proved before the piles are looked up below.
    if (!check(lastMove.from >= 0 && lastMove.from < count, "srcBot null - lastMove:{0}, allBottlesSz:{1}!?",
               lastMove, count) ||
        !check(lastMove.to >= 0 && lastMove.to < count && lastMove.to != lastMove.from,
               "dstBot null - lastMove:{0}, allBottlesSz:{1}!?", lastMove, count))
        return false;
    const Pile &src = board[lastMove.from], &dst = board[lastMove.to];
    // The colours to take back must still be the destination's visible top run. The last check may
    // allow hidden colours up to the source's present count, because the returning ones, at least
    // one, will lie visible on top.
    return Enforce::GreaterThan(amount, 0) &&
           check(dst.NumberOfTopColorLayers() >= amount, "dstBot:{0} has less than {1} colors!?", dst,
                 amount) &&
           check(src.NumEmptySlots() >= amount,
                 "srcBot:{0} has too many colors already to fit {1} more!? - lastMove:{2}, dstBot:{3}, "
                 "moves:{4}",
                 src, amount, lastMove, dst, moves) &&
           check(src.numberOfColorsHidden + lastMove.amountRevealed <= src.NumberOfColorsInBottle(),
                 "Undoing the revealing would make all colours hidden!? - lastMove:{0}, srcBot:{1}", lastMove,
                 src);
}

// Goes back through all moves, so that no later undo can fail.
bool CheckStateOk(const Board& board, const std::vector<Move>& moves)
{
    auto isSound = [](const Pile& pile) {
        return Enforce::GreaterThanOrEqual(pile.NumEmptySlots(), 0) && CheckHiddenColors(pile);
    };
    if (!std::ranges::all_of(board, isSound)) return false;
    // Each move is checked against the board as it stood right after that move, so the copy has to
    // go back step by step.
    Board earlier = board;
    for (auto move = moves.rbegin(); move != moves.rend(); ++move) {
        if (!CheckCanUndo(earlier, *move, moves)) return false;
        Undo(earlier[move->from], earlier[move->to], *move);
        // An undo changes only these two piles; the others were found sound before.
        if (!isSound(earlier[move->from]) || !isSound(earlier[move->to])) return false;
    }
    return true;
}

std::string Describe(const Board& board, std::string_view kind)
{
    std::string text;
    for (auto& pile : board) {
        text += Format("{0}{1}:", kind, pile.id);
        // Runs over the full capacity, not just the unlocked slots, so that locked ones show too.
        // The hidden colours are the lowest, hence the comparison with the slot number.
        for (int slot = 0; slot < pile.numPerBottle; ++slot) {
            if (slot < pile.NumberOfColorsInBottle())
                text +=
                    Format(slot < pile.numberOfColorsHidden ? " {0}?" : " {0}", pile.bottleColorIds[slot]);
            else
                text += slot < pile.numUnlockedSegments ? " _" : " #";
        }
        text += "\n";
    }
    return text;
}

}  // namespace lumidor::sorting
