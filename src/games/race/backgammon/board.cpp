// What stands where, and how a play changes it. The move generator is in plays.cpp.
#include "games/race/backgammon/board.h"

#include <algorithm>

#include "foundation/text/format.h"

namespace lumidor::backgammon {
namespace {

constexpr Player sides[] = {Player::RED, Player::BLUE};

Pieces OutsideTheTrays(const BackgammonBoard& board)
{
    Pieces pieces = board.center;
    for (auto& pilon : board.Pilons) pieces.insert(pieces.end(), pilon.begin(), pilon.end());
    return pieces;
}

}  // namespace

BackgammonBoard BackgammonBoard::Of(const std::vector<Stack>& stacks)
{
    BackgammonBoard board;
    int dealt[2] = {};
    for (auto [pilon, count] : stacks)
        for (int i = 0; i < std::abs(count); ++i)
            (pilon == noPilon ? board.center : board.Pilons[pilon])
                .push_back({sides[count < 0], dealt[count < 0]++});
    board.FillSlots();
    return board;
}

BackgammonBoard BackgammonBoard::Opening()
{
    return Of({{0, 2}, {11, 5}, {16, 3}, {18, 5}, {23, -2}, {12, -5}, {7, -3}, {5, -5}});
}

void BackgammonBoard::FillSlots()
{
    slots_ = {};
    Pieces outside = OutsideTheTrays(*this);
    for (Player side : sides)
        for (int index = 0; index < piecesPerSide; ++index)
            if (std::ranges::count(outside, BackgammonPiece{side, index}) == 0) FreePlace(side) = index;
}

// --- what stands where ------------------------------------------------------------------------------

int BackgammonBoard::NumBorneOff(Player player) const
{
    return int(std::ranges::count_if(SlotOf(player), [](auto& place) { return place.has_value(); }));
}

int BackgammonBoard::NumOnCenter(Player player) const
{
    return int(std::ranges::count(center, player, &BackgammonPiece::PiecePlayer));
}

std::optional<BackgammonPiece> BackgammonBoard::GetPieceOnCenter(Player player) const
{
    auto found = std::ranges::find(center, player, &BackgammonPiece::PiecePlayer);
    if (found == center.end()) return {};
    return *found;
}

std::vector<int> BackgammonBoard::PilonsForCurrentPlayer() const
{
    std::vector<int> pilons;
    for (int pilon = 0; pilon < numberOfPilons; ++pilon)
        if (Holds(pilon, currentPlayer)) pilons.push_back(pilon);
    return pilons;
}

int BackgammonBoard::Pips(Player player) const
{
    int pips = NumOnCenter(player) * (numberOfPilons + 1);
    for (int pilon = 0; pilon < numberOfPilons; ++pilon)
        if (Holds(pilon, player))
            pips += int(Pilons[pilon].size()) * (player == Player::RED ? numberOfPilons - pilon : pilon + 1);
    return pips;
}

bool BackgammonBoard::IsValidState() const
{
    Pieces outside = OutsideTheTrays(*this);
    auto liesOnce = [&](auto& piece) { return std::ranges::count(outside, piece) == 1; };
    auto hasOneSide = [](const Pieces& pilon) {
        return std::ranges::all_of(
            pilon, [&](auto& piece) { return piece.PiecePlayer == pilon.front().PiecePlayer; });
    };
    return std::ranges::all_of(outside, liesOnce) && std::ranges::all_of(Pilons, hasOneSide) &&
           std::ssize(outside) + NumBorneOff(Player::RED) + NumBorneOff(Player::BLUE) == 2 * piecesPerSide;
}

// Points are numbered from 1, as their objects are.
std::string BackgammonBoard::ToString() const
{
    std::string text;
    for (Player side : sides) {
        text += Format("{0}{1}: bar {2}, off {3}, points", text.empty() ? "" : "\n", side, NumOnCenter(side),
                       NumBorneOff(side));
        for (int pilon = 0; pilon < numberOfPilons; ++pilon)
            if (Holds(pilon, side)) text += Format(" {0}x{1}", pilon + 1, Pilons[pilon].size());
    }
    return text;
}

// --- carrying plays out -----------------------------------------------------------------------------

std::optional<BackgammonPiece> BackgammonBoard::Step(BackgammonPlayData& play, int step)
{
    int to = play.pilonSteps[step];
    std::optional<BackgammonPiece> hit;
    if (IsPilonAvailableForStealing(to)) {
        hit = PieceOnTop(to);
        play.piecesRemoved.push_back({to, hit->PieceIndex});
        Put(*hit, center);
    }
    Put(play.pieceTarget, Pilons[to]);
    return hit;
}

std::optional<BackgammonPiece> BackgammonBoard::StepBack(const BackgammonPlayData& play, int step)
{
    int from = play.pilonSteps[step - 1], to = play.pilonSteps[step];
    Put(play.pieceTarget, from == noPilon ? center : Pilons[from]);
    auto found = std::ranges::find(play.piecesRemoved, to, &BackgammonPlayData::Hit::pilonIndex);
    if (found == play.piecesRemoved.end()) return {};
    BackgammonPiece hit{PlayerMethods::Invert(play.pieceTarget.PiecePlayer), found->pieceIndex};
    Put(hit, Pilons[to]);
    return hit;
}

void BackgammonBoard::Apply(BackgammonPlayData& play)
{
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

std::optional<int>& BackgammonBoard::FreePlace(Player player)
{
    return *std::ranges::find_if(slots_[player == Player::BLUE], [](auto& place) { return !place; });
}

void BackgammonBoard::RemovePiece(BackgammonPiece piece)
{
    std::erase(center, piece);
    for (auto& pilon : Pilons) std::erase(pilon, piece);
    for (auto& place : slots_[piece.PiecePlayer == Player::BLUE])
        if (place == piece.PieceIndex) place.reset();
}

void BackgammonBoard::Put(BackgammonPiece piece, Pieces& onto)
{
    RemovePiece(piece);
    onto.push_back(piece);
}

void BackgammonBoard::Put(BackgammonPiece piece, std::optional<int>& place)
{
    RemovePiece(piece);
    place = piece.PieceIndex;
}

}  // namespace lumidor::backgammon
