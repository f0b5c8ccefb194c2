/*
 * Deals pieces: a draw picks the easy, medium or hard list, then a shape from it and its
 * mirroring. Refill ignores the board, while DealAfterLife hands it on so that unfit pieces are
 * drawn again. The difficulty leaves the odds alone and decides about blocked slots and the time
 * of a refill. The generator is held by reference and must outlive the supply; its draws, in their
 * order, settle what comes.
 */
#include "games/blocks/block_puzzle/piece_supply.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"
#include "games/blocks/block_puzzle/pieces.h"

namespace lumidor::block_puzzle {
namespace {

constexpr float easyOdds = 0.46f, mediumOdds = 0.4f;
constexpr float easyFactorAfterLife = 1.45f, mediumFactorAfterLife = 1.35f;
constexpr int mostDraws = 300;  // for a piece that fits

// Players without a variant get a little fewer medium pieces than those of variant 1.
constexpr float variantStep = 0.03f;
constexpr int numVariants = 6;

float MediumShift(std::optional<int> variant)
{
    if (!variant) return -variantStep;
    // Variant 1 shifts nothing and variant 3 adds 0.06. A number that is out of range counts like
    // variant 1.
    return Enforce::InRange(*variant, 0, numVariants) ? float(*variant - 1) * variantStep : 0;
}

Cells MirroredAtRandom(Cells piece, Random& random)
{
    int x = random.Value() < 0.5f ? 1 : -1, y = random.Value() < 0.5f ? 1 : -1;
    // Mirrors around the pivot, which stays at {0, 0}, so cells may lie on either side of it.
    for (Vec2i& cell : piece) cell = {x * cell.x, y * cell.y};
    return piece;
}

}  // namespace

PieceSupply::PieceSupply(Difficulty difficulty, std::optional<int> mediumVariant, Random& random)
    : difficulty_(difficulty), mediumShift_(MediumShift(mediumVariant)), random_(random)
{}

SlotSet PieceSupply::DrawBlockedSlots()
{
    SlotSet blocked;
    if (difficulty_ != Difficulty::Hard) return blocked;
    for (Vec2i slot : GetRandomElement(Grids(), random_)) blocked.set(IndexOf(slot));
    return blocked;
}

void PieceSupply::Refill(Hand& hand, int numClearingMoves)
{
    Odds odds = OddsAfter(numClearingMoves, {easyOdds, mediumOdds});
    // A hand that is filled here leaves nothing for the loop below, so Easy isn't dealt twice at
    // the start.
    if (std::ranges::all_of(hand, &Cells::empty)) hand = CreatePieces(odds);
    if (difficulty_ != Difficulty::Easy) return;
    for (Cells& piece : hand)
        if (piece.empty()) piece = CreatePiece(odds);
}

Hand PieceSupply::DealAfterLife(const Board& board, int numClearingMoves)
{
    // About 0.67 and 0.54, together more than 1, so Draw doesn't reach the hard pieces. Even 40
    // clearing moves and a shift of -0.03 leave about 1.14.
    Odds raised{easyOdds * easyFactorAfterLife, mediumOdds * mediumFactorAfterLife};
    return CreatePieces(OddsAfter(numClearingMoves, raised), &board);
}

Hand PieceSupply::CreatePieces(const Odds& odds, const Board* ensureCanPlace)
{
    Hand hand;
    for (Cells& piece : hand) piece = CreatePiece(odds, ensureCanPlace);
    return hand;
}

PieceSupply::Odds PieceSupply::OddsAfter(int numClearingMoves, Odds base) const
{
    // 25 clearing moves make 2 steps, and from 40 on it stays at 4. The medium share is untouched,
    // so what easy pieces lose goes to the hard ones.
    int steps = std::clamp(numClearingMoves / 10, 0, 4);
    return {std::max(base.easy - 0.01f * float(steps), 0.f), base.medium + mediumShift_};
}

Cells PieceSupply::Draw(const Odds& odds)
{
    float draw = random_.Value();
    // With 0.46 and 0.4, draws up to 0.46 are easy, those up to 0.86 medium and the rest hard.
    auto& pieces = draw <= odds.easy                 ? EasyPieces()
                   : draw <= odds.easy + odds.medium ? MediumPieces()
                                                     : HardPieces();
    return MirroredAtRandom(GetRandomElement(pieces, random_), random_);
}

Cells PieceSupply::CreatePiece(Odds odds, const Board* ensureCanPlace)
{
    PrefixedLogWithTimer log("CreatePiece");
    for (int i = 0; i < mostDraws; ++i) {
        Cells piece = Draw(odds);
        if (!ensureCanPlace || ensureCanPlace->CanPlaceAnywhere(piece)) return piece;
        // Happens once, at draw 150, and only for this piece, as the odds are a copy.
        if (i == mostDraws / 2) odds.easy = std::min(2 * odds.easy, 1.f);
    }
    log.Error(Format("was unable to pick a new piece after {0} repeats (diff:{1}, easyProb:{2})", mostDraws,
                     EnumName(difficulty_), odds.easy));
    return {{0, 0}};  // a single cell fits as long as anything does
}

}  // namespace lumidor::block_puzzle
