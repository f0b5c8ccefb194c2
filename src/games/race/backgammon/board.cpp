// What stands where, and how a play changes it. The move generator is in plays.cpp.
#include "games/race/backgammon/board.h"

#include <algorithm>

#include "foundation/text/format.h"

namespace lumidor::backgammon {
namespace {

// Bar first, then the points in order. A piece that lies twice is listed twice, which IsValidState
// relies on.
Pieces OutsideTheTrays(const BackgammonBoard& board)
{
    Pieces pieces = board.boardCenter.pieces;
    for (auto& pilon : board.Pilons) std::ranges::copy(pilon.PiecesOnPilon, std::back_inserter(pieces));
    return pieces;
}

}  // namespace

BackgammonBoard BackgammonBoard::Of(const std::vector<Stack>& stacks)
{
    BackgammonBoard board;
    int dealt[2] = {};
    // Each side's pieces are numbered through all its stacks, so no index is dealt twice: {0, 2},
    // {11, 5} gives RED's 0 and 1 to point 0, and 2 to 6 to point 11.
    for (auto [pilon, count] : stacks)
        for (int i = 0; i < std::abs(count); ++i) board.Put({sides[count < 0], dealt[count < 0]++}, pilon);
    board.FillSlots();
    return board;
}

BackgammonBoard BackgammonBoard::Opening()
{
    // Both sides get 15 pieces, and each BLUE stack mirrors a RED one at 23 minus its pilon, as 16
    // and 7.
    return Of({{0, 2}, {11, 5}, {16, 3}, {18, 5}, {23, -2}, {12, -5}, {7, -3}, {5, -5}});
}

void BackgammonBoard::FillSlots()
{
    // The trays are emptied and rebuilt from what is missing elsewhere, so this also suits a board
    // whose points were edited directly.
    boardSlots_ = {};
    Pieces outside = OutsideTheTrays(*this);
    for (Player side : sides)
        for (int index = 0; index < piecesPerSide; ++index)
            if (std::ranges::count(outside, BackgammonPiece{side, index}) == 0) AddPieceToSlot({side, index});
}

// --- what stands where ------------------------------------------------------------------------------

std::vector<int> BackgammonBoard::PilonsForCurrentPlayer() const
{
    std::vector<int> pilons;
    for (int pilon = 0; pilon < numberOfPilons; ++pilon)
        if (Pilons[pilon].Holds(currentPlayer)) pilons.push_back(pilon);
    return pilons;
}

bool BackgammonBoard::IsValidState() const
{
    Pieces outside = OutsideTheTrays(*this);
    auto liesOnce = [&](auto& piece) { return std::ranges::count(outside, piece) == 1; };
    auto hasOneSide = [](const BackgammonPilon& pilon) {
        return std::ranges::all_of(pilon.PiecesOnPilon,
                                   [&](auto& piece) { return pilon.Holds(piece.PiecePlayer); });
    };
    // The total finds a lost piece, which the other two checks cannot see. Empty points pass,
    // since all_of holds for an empty range.
    return std::ranges::all_of(outside, liesOnce) && std::ranges::all_of(Pilons, hasOneSide) &&
           std::ssize(outside) + SlotOf(Player::RED).NumberOfPieces() +
                   SlotOf(Player::BLUE).NumberOfPieces() ==
               2 * piecesPerSide;
}

// Points are numbered from 1, as their objects are.
std::string BackgammonBoard::ToString() const
{
    std::string text;
    for (Player side : sides) {
        text += Format("{0}{1}: bar {2}, off {3}, points", text.empty() ? "" : "\n", side,
                       boardCenter.NumberOfPieces(side), SlotOf(side).NumberOfPieces());
        for (int pilon = 0; pilon < numberOfPilons; ++pilon)
            if (Pilons[pilon].Holds(side))
                text += Format(" {0}x{1}", pilon + 1, Pilons[pilon].NumberOfPieces());
    }
    return text;
}

// --- carrying plays out -----------------------------------------------------------------------------

std::optional<BackgammonPiece> BackgammonBoard::Step(BackgammonPlayData& play, int step)
{
    int to = play.pilonSteps[step];
    std::optional<BackgammonPiece> hit;
    // The hit piece goes to the bar before the mover lands, so the point never holds both sides.
    // The hit is recorded in the play, because StepBack can no longer read it from the board.
    if (IsPilonAvailableForStealing(to)) {
        hit = Pilons[to].PieceOnTop();
        play.piecesRemoved.push_back({to, hit->PieceIndex});
        Put(*hit, noPilon);
    }
    Put(play.pieceTarget, to);
    return hit;
}

// Undoes one step: the mover leaves first, then the piece it hit returns from the bar. For steps
// {7, 5, 2} with a hit on 5, step 2 only moves the piece back to 5, and step 1 moves it to 7 and
// restores the hit. Taking step 1 back first would put both sides on 5.
std::optional<BackgammonPiece> BackgammonBoard::StepBack(const BackgammonPlayData& play, int step)
{
    int from = play.pilonSteps[step - 1], to = play.pilonSteps[step];
    Put(play.pieceTarget, from);
    auto found = std::ranges::find(play.piecesRemoved, to, &UndoPiecesRemovedData::pilonIndex);
    if (found == play.piecesRemoved.end()) return {};
    // Only the index was stored, as a hit piece always belongs to the mover's opponent.
    BackgammonPiece hit{PlayerMethods::Invert(play.pieceTarget.PiecePlayer), found->pieceIndex};
    Put(hit, to);
    return hit;
}

void BackgammonBoard::Apply(BackgammonPlayData& play)
{
    // A bear-off has just its origin in pilonSteps, so NumSteps is 0 and the loop below does
    // nothing.
    if (play.playOnClearMode()) AddPieceToSlot(play.pieceTarget);
    for (int step = 1; step <= play.NumSteps(); ++step) Step(play, step);
    dice.SetDiceUsage(play.diceIndex, true);
}

void BackgammonBoard::Undo(const BackgammonPlayData& play)
{
    if (play.playOnClearMode()) RemovePieceFromSlot(play.pieceTarget, play.pilonOrigin());
    for (int step = play.NumSteps(); step >= 1; --step) StepBack(play, step);
    dice.SetDiceUsage(play.diceIndex, false);
}

void BackgammonBoard::ChangeTurn()
{
    currentPlayer = PlayerMethods::Invert(currentPlayer);
    dice = {};
}

void BackgammonBoard::AddPieceToSlot(BackgammonPiece piece)
{
    RemovePiece(piece);
    boardSlots_[piece.PiecePlayer == Player::BLUE].AddPieceToSlot(piece.PieceIndex);
}

// Nobody tracks where a piece lies, so every place of its side is asked, and most of them do not
// hold it. Put and AddPieceToSlot call this first, which keeps a piece from lying in two places.
void BackgammonBoard::RemovePiece(BackgammonPiece piece)
{
    boardCenter.RemovePiece(piece);
    for (auto& pilon : Pilons) pilon.RemovePiece(piece);
    boardSlots_[piece.PiecePlayer == Player::BLUE].RemovePieceFromSlot(piece.PieceIndex);
}

// Apart from noPilon, the index must be from 0 to 23; it is not checked here.
void BackgammonBoard::Put(BackgammonPiece piece, int pilon)
{
    RemovePiece(piece);
    if (pilon == noPilon)
        boardCenter.AddPiece(piece);
    else
        Pilons[pilon].AddPiece(piece);
}

}  // namespace lumidor::backgammon
