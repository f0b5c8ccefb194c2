/*
 * Chooses where the next tile appears and what it is worth, kindly or harshly by difficulty.
 * PickNewTile either takes a random empty cell or lets WeightPossibleNewTiles rate each empty cell
 * by looking ahead over the player's possible moves, and then picks from the best or the worst end
 * of the list. The settings hold the probabilities, with negative ones standing for a default in
 * some of the getters. All these draws share rand_, so an extra or a missing one shifts the tiles
 * that follow.
 */
#include "games/numbers/merge_2048/game_logic.h"

#include <algorithm>
#include <numeric>

#include "foundation/random_pick.h"
#include "foundation/text/format.h"

namespace lumidor::merge_2048 {
namespace {

// What is drawn for each new tile, in this order.
struct Draws {
    bool moreExtreme, xMoreExtreme;
    int value;
    bool justRandom;
};

// Braces evaluate from left to right, which fixes the order of the draws. On medium, GetJustRandom
// takes no number, so a tile uses three draws there instead of four.
Draws Draw(const NewTileSettings& settings, SeededRandom& rand)
{
    return {settings.GetDiffMoreExtreme(rand), settings.GetDiffXMoreExtreme(rand), settings.GetAValue(rand),
            settings.GetJustRandom(rand)};
}

NewTileInf OnAnyEmptyCell(const Board& board, int value, SeededRandom& rand)
{
    // The number of empty cells to pass over: 2 picks the third one in the order of allCells. The
    // board needs at least one empty cell, or the result would be read from past the end.
    int skip = rand.Next(board.CountEmpty());
    return {*std::ranges::find_if(allCells, [&](Vec2i cell) { return board[cell] == 0 && skip-- == 0; }),
            value};
}

// Over the moves that are possible: the average, the best and the worst of what they lead to.
template<class Quality>
int LookAhead(const Board& board, Quality qualityOf)
{
    std::vector<int> qualities;
    for (Vec2i direction : Board::allDirections)
        if (Board moved = board.GenBoardForMove(direction); moved != board)
            qualities.push_back(qualityOf(moved));
    // A stuck board gets its own quality just once, not the sum of three below, which sets it well
    // behind boards of similar quality that can go on.
    if (qualities.empty()) return board.CalcGridQuality();

    auto [worst, best] = std::ranges::minmax(qualities);
    // Qualities of 100, 200 and 300 give 200 + 100 + 300 = 600.
    double average = std::accumulate(qualities.begin(), qualities.end(), 0.) / double(qualities.size());
    return int(average + worst + best);
}

}  // namespace

// --- settings ---------------------------------------------------------------------------------------

NewTileSettings::NewTileSettings(Difficulty difficulty, DifficultyAggressiveness aggressiveness)
    : difficulty(difficulty)
{
    switch (aggressiveness) {
        case DifficultyAggressiveness::Low:
            justRandomProb = 0.4f;
            diffMoreExtremeProb = 0.25f;
            break;
        // Keeps the members' default values; the other cases change only some of them.
        case DifficultyAggressiveness::Normal: break;
        case DifficultyAggressiveness::High:
            justRandomProb = 0.2f;
            diffXMoreExtremeProb = 0.5f;
            break;
        case DifficultyAggressiveness::ExtraHigh:
            justRandomProb = 0.11f;
            diffMoreExtremeProb = diffXMoreExtremeProb = 0.75f;
            if (difficulty == Difficulty::Easy) fourProb = 0.14f;
            if (difficulty == Difficulty::Hard) fourProb = 0.2f;
            break;
    }
}

NewTileSettings::NewTileSettings(Difficulty difficulty, float fourProb, float eightProb, float justRandomProb,
                                 float diffMoreExtremeProb, float diffXMoreExtremeProb, bool doubleLookahead)
    : difficulty(difficulty),
      fourProb(fourProb),
      eightProb(eightProb),
      justRandomProb(justRandomProb),
      diffMoreExtremeProb(diffMoreExtremeProb),
      diffXMoreExtremeProb(diffXMoreExtremeProb),
      doubleLookahead(doubleLookahead)
{}

bool NewTileSettings::GetDiffMoreExtreme(SeededRandom& rand) const
{
    // A negative probability stands for one half.
    return rand.NextDouble() < (diffMoreExtremeProb < 0 ? 0.5f : diffMoreExtremeProb);
}

bool NewTileSettings::GetDiffXMoreExtreme(SeededRandom& rand) const
{
    return rand.NextDouble() < diffXMoreExtremeProb;
}

int NewTileSettings::GetAValue(SeededRandom& rand) const
{
    double draw = rand.NextDouble();
    // One draw decides among all three: with 0.1 for eights and 0.2 for fours, a draw below 0.1
    // gives 8, one from there up to 0.3 gives 4, and the rest give 2.
    return draw < eightProb ? 8 : draw < eightProb + fourProb ? 4 : 2;
}

bool NewTileSettings::GetJustRandom(SeededRandom& rand) const
{
    // Medium places tiles purely at random, so the look-ahead in PickNewTile serves only the other
    // difficulties. A negative probability stands for 0.29.
    return difficulty == Difficulty::Medium ||
           rand.NextDouble() < (justRandomProb < 0 ? 0.29f : justRandomProb);
}

std::string NewTileSettings::ToString() const
{
    return Format(
        "diff:{0}, 4:{1}, 8:{2}, justRandom:{3}, diffMoreX:{4}, diffMoreXX:{5}, doubleLookahead:{6}",
        difficulty, fourProb, eightProb, justRandomProb, diffMoreExtremeProb, diffXMoreExtremeProb,
        doubleLookahead);
}

// --- looking ahead ----------------------------------------------------------------------------------

int CalcGridQualityWithLookAhead(const Board& board)
{
    return LookAhead(board, [](const Board& moved) { return moved.CalcGridQuality(); });
}

int CalcGridQualityWithLookAhead2(SeededRandom& rand, const Board& board, float fourProb, float eightProb)
{
    constexpr int samples = 8;
    // Only the value of each draw is used below, so just the chances for 4 and 8 matter here.
    const NewTileSettings atRandom(Difficulty::Medium, fourProb, eightProb, -1, -1, -1, false);
    return LookAhead(board, [&](const Board& moved) {
        // The board before the new tile weighs as much as two samples: a quality of 100 and
        // samples adding up to 1000 give (200 + 1000) / 10 = 120.
        int sum = 2 * moved.CalcGridQuality();
        for (int i = 0; i < samples; ++i) {
            Board next = moved;
            // There is an empty cell for it, since LookAhead passes only boards that changed:
            // tiles either merged or slid into a free cell.
            PlaceTile(next, OnAnyEmptyCell(moved, Draw(atRandom, rand).value, rand));
            sum += next.CalcGridQuality();
        }
        return sum / (samples + 2);
    });
}

// --- choosing ---------------------------------------------------------------------------------------

NewTileInf Z048GameLogic::PickNewTile(const Board& board)
{
    Draws draws = Draw(settings_, rand_);
    if (draws.justRandom) return OnAnyEmptyCell(board, draws.value, rand_);

    auto tiles = WeightPossibleNewTiles(board, {draws.value});
    // The best for the player come first. Being stable, the sort leaves equal tiles in the order
    // of allCells.
    std::ranges::stable_sort(tiles, std::greater(), &NewTileInf::desirability);
    int count = int(tiles.size()), part = draws.xMoreExtreme ? 4 : draws.moreExtreme ? 3 : 2;
    // Of 10 tiles with part 3, the choice is among 3: places 0 to 2 on easy, 7 to 9 otherwise. At
    // least one always remains to choose from.
    int choice = std::max(count / part, 1);
    int first = settings_.difficulty == Difficulty::Easy ? 0 : count - choice;
    // With one or two tiles the choice is a single one, so no random number is spent on it. On a
    // full board the list is empty and at() throws.
    return tiles.at(count <= 2 ? first : first + rand_.Next(choice));
}

std::vector<NewTileInf> Z048GameLogic::WeightPossibleNewTiles(const Board& board,
                                                              const std::vector<int>& values,
                                                              bool skipWeighting)
{
    std::vector<NewTileInf> tiles;
    for (Vec2i cell : allCells)
        for (int value : values)
            if (board[cell] == 0) tiles.push_back({cell, value});
    if (skipWeighting) return tiles;

    for (auto& tile : tiles) {
        Board next = board;
        PlaceTile(next, tile);
        // The double look-ahead draws its samples from rand_ too, so turning it on also changes
        // the tiles drawn later.
        tile.desirability =
            settings_.doubleLookahead
                ? CalcGridQualityWithLookAhead2(rand_, next, settings_.fourProb, settings_.eightProb)
                : CalcGridQualityWithLookAhead(next);
    }
    return tiles;
}

Vec2i Z048GameLogic::GetRandomDir()
{
    return Board::allDirections[rand_.Next(int(Board::allDirections.size()))];
}

Vec2i Z048GameLogic::GetRandomDirNonMT()
{
    // Leaves rand_ alone, so automatic play doesn't disturb the sequence that the new tiles are
    // drawn from.
    return GetRandomElement(Board::allDirections);
}

}  // namespace lumidor::merge_2048
