/*
 * Turns stored level values into an opening board, moves a player's progress to the next level,
 * and writes and reads saved games as bit fields. Reading mirrors writing field by field, so the
 * order and widths on both sides must change together. A loaded position is accepted only if its
 * colour counts are right and undoing all its moves leads back to the level's opening board.
 */
#include "games/sorting/shared/saved_game.h"

#include <algorithm>
#include <map>

#include "foundation/save/require.h"

namespace lumidor::sorting {
namespace {

// Three bits reach 7, so neither a pile's count nor a move's amount may be greater. Five bits
// reach 31, enough for colours below `Pile::maxColors` and for stored values, which are one
// higher.
constexpr int indexBits = 5, colorBits = 5, amountBits = 3, countBits = 8, numMovesBits = 24;
constexpr int mostMoves = 100'000;

void CheckColorCounts(const Board& board)
{
    std::map<int, int> counts;
    for (auto& pile : board)
        for (int color : pile.bottleColorIds) ++counts[color];
    // Every colour must fill whole piles: with four to a pile, eight of a colour pass and six
    // don't. The board must not be empty.
    int numPerBottle = board.front().numPerBottle;
    for (auto [color, count] : counts) {
        Require(color < Pile::maxColors && count % numPerBottle == 0,
                Format("DeserializeState(#STATE) - Not right number of color {0} - {1} (npb:{2}", color,
                       count, numPerBottle));
    }
}

// `board` is a copy, so the caller's stays at the saved position. Undoing looks up piles without
// checking, so the moves must have passed `CheckStateOk` first.
bool LeadsBackTo(const Board& opening, Board board, const std::vector<Move>& moves)
{
    for (auto move = moves.rbegin(); move != moves.rend(); ++move)
        Undo(board[move->from], board[move->to], *move);
    // Only colours are compared, since the extra pile may have been unlocked after the opening.
    return std::ranges::equal(board, opening, {}, &Pile::bottleColorIds, &Pile::bottleColorIds);
}

}  // namespace

const Settings& GetSettings(Difficulty difficulty)
{
    // Static, so that the returned references stay valid.
    static constexpr Settings easySettings, mediumSettings, hardSettings, extraHardSettings;
    switch (difficulty) {
        case Difficulty::Easy: return easySettings;
        case Difficulty::Medium: return mediumSettings;
        case Difficulty::Hard: return hardSettings;
        case Difficulty::ExtraHard: return extraHardSettings;
        case Difficulty::Online: break;
    }
    Enforce::Fail(Format("Unexpected difficulty: {0}", difficulty));
    return easySettings;
}

Board OpeningBoard(const Bytes& vals, int numPerSlot, int numPerBottle)
{
    Board board;
    // Blocks are taken from the back, and each is read from its last used slot, the bottom, up to
    // the first 0. Stored colours are one higher than ids. With four slots, 0 0 1 2 3 3 3 3 gives
    // pile 0 as 2 2 2 2 and pile 1 as 1 0.
    for (int block = int(vals.size()) - numPerSlot; block >= 0; block -= numPerSlot) {
        Pile pile{.id = int(board.size()), .numPerBottle = numPerBottle, .numUnlockedSegments = numPerBottle};
        for (int slot = numPerBottle - 1; slot >= 0 && vals[block + slot] != 0; --slot)
            pile.AddColor(vals[block + slot] - 1);
        board.push_back(pile);
    }
    // The extra pile isn't among the values; it comes last, empty and fully locked.
    board.push_back({.id = int(board.size()), .numPerBottle = numPerBottle, .numUnlockedSegments = 0});
    return board;
}

// Leaves the level, hints, board and moves alone.
void Progress::ResetCounters()
{
    timeSoFarOnThisPuzzleMs = 0;
    hintsUsed = numMoves = numUndos = numUndoAlls = unlockedLockedBottle = hintedUpToMove = 0;
}

// Tells whether a hint was gained. `moves` must still be those of the level just finished, since
// they show whether any pour uncovered hidden colours.
bool Progress::GoNextLevel(const HintGifts& gifts, const Settings& settings)
{
    ++level;
    int before = hints.numRemaining;
    if (!gifts.isForRevealing) {
        hints.OnNextLevel([] {}, gifts.longestWait.value_or(settings.extraHintEveryMax));
    } else if (std::ranges::any_of(moves, [](auto& move) { return move.amountRevealed > 0; })) {
        ++hints.numRemaining;
        hints.numSolvedSinceLastGift = 0;
    } else {
        ++hints.numSolvedSinceLastGift;
    }
    return hints.numRemaining > before;
}

void CheckCounters(const Progress& progress)
{
    constexpr int most = 10'000'000;
    Require(progress.level >= 0 && progress.level < most, "Impossible level number");
    Require(progress.hints.numRemaining >= 0 && progress.hints.numRemaining < most &&
                progress.hints.currentGiftEvery > 0,
            "Impossible hints");
}

void WriteLevelHead(Base64Writer& writer, const LevelBase& level)
{
    writer.Add(level.id, 32);
    writer.AddSignedFloat(level.difficulty);
    writer.AddSignedFloat(level.percentSolvable);
    writer.Add(level.solutionMinDepth, 24);
    // Zeros hold the places of these fields; the reader reads and drops them so that the next ones
    // line up.
    writer.AddSignedFloat(0);  // two reserved fields
    writer.AddSignedFloat(0);
    writer.Add(level.bestFirstMoveFrom, indexBits);
    writer.Add(level.bestFirstMoveTo, indexBits);
}

void ReadLevelHead(Base64Reader& reader, LevelBase& level)
{
    level.id = reader.ReadUShort(32);
    level.difficulty = reader.ReadSignedFloat();
    level.percentSolvable = Half(reader.ReadSignedFloat());
    level.solutionMinDepth = reader.ReadInt(24);
    reader.ReadSignedFloat();
    reader.ReadSignedFloat();
    level.bestFirstMoveFrom = reader.ReadInt(indexBits);
    level.bestFirstMoveTo = reader.ReadInt(indexBits);
}

void WriteVals(Base64Writer& writer, const Bytes& vals)
{
    // The count takes eight bits, so at most 255 values fit.
    writer.Add(vals.size(), countBits);
    for (auto value : vals) writer.Add(value, colorBits);
}

Bytes ReadVals(Base64Reader& reader)
{
    Bytes vals(reader.ReadInt(countBits));
    for (auto& value : vals) value = reader.ReadByte(colorBits);
    Require(vals.size() >= 4, "Too few level values");
    return vals;
}

// Neither the capacity nor the unlocked slots are written here: reading takes them from the
// opening board and from `unlockedLockedBottle`.
void WritePosition(Base64Writer& writer, const Progress& progress)
{
    writer.Add(progress.board.size(), countBits);
    for (auto& pile : progress.board) {
        writer.Add(pile.NumberOfColorsInBottle(), amountBits);
        writer.Add(pile.numberOfColorsHidden, amountBits);
        for (int color : pile.bottleColorIds) writer.Add(color, colorBits);
    }
    writer.Add(progress.moves.size(), numMovesBits);
    for (auto& move : progress.moves) {
        writer.Add(move.from, indexBits);
        writer.Add(move.to, indexBits);
        writer.Add(move.amount, amountBits);
        writer.Add(move.amountRevealed, amountBits);
    }
}

void ReadPosition(Base64Reader& reader, const Board& opening, Progress& progress)
{
    // Must hold before the loop, which reads one entry for each pile of the opening.
    Require(reader.ReadInt(countBits) == int(opening.size()), "The number of bottles doesn't fit the level");
    // Ids and capacities come from the opening; the loop replaces only the colours and the hidden
    // counts.
    Board board = opening;
    for (auto& pile : board) {
        pile.bottleColorIds.resize(reader.ReadInt(amountBits));
        pile.numberOfColorsHidden = reader.ReadInt(amountBits);
        for (int& color : pile.bottleColorIds) color = reader.ReadInt(colorBits);
    }
    CheckColorCounts(board);
    // This counter must already be loaded when the position is read. The slots have to be set
    // before `CheckStateOk`, which would otherwise find any colours in the extra pile to be too
    // many.
    int unlocked = progress.unlockedLockedBottle;
    Require(unlocked >= 0 && unlocked <= board.back().numPerBottle, "Impossible number of unlocked slots");
    board.back().numUnlockedSegments = unlocked;

    int numMoves = reader.ReadInt(numMovesBits);
    // The field could hold over 16 million, so the count is limited before any move is read.
    Require(numMoves < mostMoves, "Too many moves");
    std::vector<Move> moves;
    while (int(moves.size()) < numMoves) {
        // Braces evaluate their contents from left to right, which keeps the reads in the order of
        // writing. Ordinary call arguments wouldn't promise that.
        moves.push_back({reader.ReadInt(indexBits), reader.ReadInt(indexBits), reader.ReadInt(amountBits),
                         reader.ReadInt(amountBits)});
    }
    // The order matters: `CheckStateOk` proves that each move can be undone, and only then does
    // `LeadsBackTo` undo them.
    Require(CheckStateOk(board, moves) && LeadsBackTo(opening, board, moves),
            "Loaded puzzle with bad state - let's restart it!!!!");
    progress.board = std::move(board);
    progress.moves = std::move(moves);
}

}  // namespace lumidor::sorting
