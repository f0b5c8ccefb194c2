/*
 * Holds the rules of mancala and the saved form of a position. NextHole defines the path of the
 * seeds, and both Move and GetNextHoles follow it, so an animation built on the latter agrees with
 * the rules. Move changes the counts, settles a capture and decides whose turn is next; the other
 * methods read the position.
 */
#include "games/board/mancala/board.h"

#include <numeric>
#include <utility>

#include "foundation/text/format.h"
#include "games/board/shared/saved_fields.h"

namespace lumidor::mancala {
namespace {

constexpr int playerBits = 3, countBits = 6;

int NextHole(int hole, Player sower)
{
    hole = (hole + 1) % numHoles;
    // Skips the other side's store: after hole 12 RED goes on to 0, and after hole 5 BLUE goes on
    // to 7.
    return IsMancala(hole) && OwnerOf(hole) != sower ? (hole + 1) % numHoles : hole;
}

}  // namespace

std::vector<int> GetNextHoles(int pit, int count)
{
    std::vector<int> targets;
    // The pit itself is not skipped. A round has 13 holes, so the thirteenth seed from pit 2 falls
    // back into pit 2.
    for (int hole = pit; count > 0; --count) targets.push_back(hole = NextHole(hole, OwnerOf(pit)));
    return targets;
}

Board Board::Dealt(int seedsPerPit, Player first)
{
    Board board{.currentPlayer = first};
    for (int hole = 0; hole < numHoles; ++hole) board.holes[hole] = IsMancala(hole) ? 0 : seedsPerPit;
    return board;
}

std::string Board::ToString() const
{
    std::string text;
    for (int hole = 0; hole < numHoles; ++hole)
        text += Format(IsMancala(hole) ? "({0})\t" : "{0} ", holes[hole]);
    text.pop_back();
    return text;
}

std::vector<int> Board::GetMoves() const
{
    std::vector<int> moves;
    for (int pit = 0; pit < numHoles; ++pit)
        if (CanPlay(pit)) moves.push_back(pit);
    return moves;
}

Sowing Board::Move(int pit)
{
    int last = pit, store = GetMancala(currentPlayer);
    for (int seeds = std::exchange(holes[pit], 0); seeds > 0; --seeds)
        ++holes[last = NextHole(last, currentPlayer)];

    // A count of 1 means the hole was empty before the last seed. The side is tested first because
    // a store has no opposite: GetOpposite(13) would be -1. If RED ends in an empty pit 1 with 4
    // seeds in pit 11, its store gains 5.
    bool captures = InSameSide(last, currentPlayer) && holes[last] == 1 && holes[GetOpposite(last)] > 0;
    if (captures) holes[store] += std::exchange(holes[last], 0) + std::exchange(holes[GetOpposite(last)], 0);
    // From a fresh deal of four, RED's pit 2 ends in hole 6 and RED plays again, while pit 5 ends
    // in hole 9 and the turn passes.
    if (last != store) currentPlayer = PlayerMethods::Invert(currentPlayer);
    return {last, captures};
}

int Board::NumSeeds() const
{
    return std::accumulate(holes.begin(), holes.end(), 0);
}

int Board::SeedsInPits(Player player) const
{
    // A side's six pits lie directly before its store, which for BLUE is 7 to 12 before 13.
    auto store = holes.begin() + GetMancala(player);
    return std::accumulate(store - pitsPerSide, store, 0);
}

bool Board::IsGameOver() const
{
    return SeedsInPits(Player::RED) == 0 || SeedsInPits(Player::BLUE) == 0;
}

int Board::ScoreOf(Player player) const
{
    return holes[GetMancala(player)] + (IsGameOver() ? SeedsInPits(player) : 0);
}

std::string SerializeState(const Board& board)
{
    Base64Writer writer;
    writer.Add(board.currentPlayer, playerBits);
    for (int seeds : board.holes) writer.Add(seeds, countBits);
    return writer.OutputToString();
}

Board DeserializeState(const std::string& text)
{
    Base64Reader reader(text);
    Board saved{.currentPlayer = board::ReadSide(reader, playerBits)};
    for (int& seeds : saved.holes) seeds = reader.ReadInt(countBits);
    // Six bits allow 63 seeds in a hole, so the total is checked too; the view has pictures for
    // mostSeeds and no more.
    Require(saved.NumSeeds() <= mostSeeds, "There are too many seeds");
    Require(!saved.IsGameOver(), "A side has no seeds to sow");
    return saved;
}

}  // namespace lumidor::mancala
