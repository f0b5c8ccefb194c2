/*
 * Creates the toasts that explain the rules and tells them when the player has shown a grasp of
 * them. The constructor has the controller make each toast once and keeps only references, so the
 * toasts must outlive this object. After a move that worked, OnCorrectMove uses the kind of pile
 * it ended on to pick the toasts that are no longer needed.
 */
#include "games/cards/freecell/hints.h"

namespace lumidor::freecell {
namespace {

constexpr const char* onlyAces =
    "Only **Aces** and then ascending numbered cards of the same suit can be placed on these four piles!";
constexpr const char* pileTooBig =
    "To move a pile this large, you'd need more free-cells or empty columns to move the individual cards "
    "through!\n\nNote - this rule is only enforced in **extra hard** difficulty.";
constexpr const char* basicLogic =
    "To move a card onto a column, it needs to have a number one less than the card it is being placed on "
    "top of, and be of the opposite (red / black) colour!";
constexpr const char* pileNotInOrder =
    "You can't move this pile, as the cards in it are not in the right order (descending with alternating "
    "red/black colours!";
constexpr const char* freeCellLocked =
    "You can't move a card to this free-cell, as it is **locked**. If you really want to use this bonus "
    "free-cell, then tap it to watch a video ad in order to unlock it!";
constexpr const char* tryUndoing =
    "If you're stuck, try **undoing** some moves!\nYou have unlimited free undos!";
constexpr const char* unlockedFreePile = "Bonus free-pile unlocked for this game!\n\nGood luck!";

// The word brings its own trailing space, so that it fits right before "free-cells". With 5 the
// text reads "All five free-cells are already occupied!"; with a count other than 4 or 5 it simply
// names no number.
std::string InWords(int numCells)
{
    return numCells == 4 ? "four " : numCells == 5 ? "five " : "";
}

}  // namespace

Hints::Hints(LevelControllerExt& game, int numCells)
    : onlyAcesToast(game.CreateSmartToast("onlyAces", onlyAces, 10, {.extendHeight = 40})),
      onlyOneCardInFreePileToast(game.CreateSmartToast(
          "onlyOneCardInFreePile",
          "Only one card can be placed in each of these " + InWords(numCells) + "free-cells!", 6)),
      allFreePilesFullToast(game.CreateSmartToast(
          "allFreeFull", "All " + InWords(numCells) + "free-cells are already occupied!", 5)),
      pileTooBigToast(
          game.CreateSmartToast("pileTooBig", pileTooBig, 10, {.extendHeight = 100, .yOffset = -90})),
      basicLogicToast(
          game.CreateSmartToast("basicLogic", basicLogic, 10, {.extendHeight = 90, .yOffset = -90})),
      pileNotInOrderToast(game.CreateSmartToast("pileNotInOrderToast", pileNotInOrder, 10,
                                                {.extendHeight = 80, .yOffset = -90})),
      freeCellLockedToast(
          game.CreateSmartToast("freeCellLockedToast", freeCellLocked, 10, {.extendHeight = 60})),
      undoToast(game.CreateSmartToast("undoToast", tryUndoing, 10, {.extendHeight = 50, .yOffset = -50})),
      unlockedFreePileToast(
          game.CreateToast("unlockedFreePileToast", unlockedFreePile, 3, {.extendHeight = 20}))
{}

void Hints::OnCorrectMove(PileId destination)
{
    // These two are told after a move to whatever kind of pile; the destination adds the others. A
    // move to a column thus reaches four toasts, one to a foundation three.
    std::vector understood{&allFreePilesFullToast, &pileTooBigToast};
    if (destination.IsTargetPile()) understood.push_back(&onlyAcesToast);
    if (destination.IsGamePile())
        understood.insert(understood.end(), {&basicLogicToast, &pileNotInOrderToast});
    if (destination.IsFreePile())
        understood.insert(understood.end(), {&onlyOneCardInFreePileToast, &freeCellLockedToast});
    for (auto* toast : understood) toast->OnCorrectEvent();
    // Being stuck is not tied to a kind of pile, so this toast stays out of the list and hears of
    // each correct move through a call of its own.
    undoToast.OnCorrectInputForStuckConsideration();
}

}  // namespace lumidor::freecell
