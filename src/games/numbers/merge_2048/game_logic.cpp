#include "games/numbers/merge_2048/game_logic.h"

#include <algorithm>
#include <numeric>

namespace lumidor::merge_2048 {

NewTileSettings::NewTileSettings(Difficulty difficulty, DifficultyAggressiveness aggressiveness)
    : difficulty(difficulty)
{
    switch (aggressiveness) {
        case DifficultyAggressiveness::Low:
            justRandomProb = 0.4f;
            diffMoreExtremeProb = 0.25f;
            break;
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

NewTileInf Z048GameLogic::PickNewTile(const Board& board)
{
    bool moreExtreme = Draw(settings_.diffMoreExtremeProb);
    bool xMoreExtreme = Draw(settings_.diffXMoreExtremeProb);
    int value = DrawValue();
    if (settings_.difficulty == Difficulty::Medium || Draw(settings_.justRandomProb))
        return {DrawEmptyCell(board), value};

    auto tiles = WeightPossibleNewTiles(board, value);
    int count = int(tiles.size()), part = xMoreExtreme ? 4 : moreExtreme ? 3 : 2;
    int choice = std::max(count / part, 1);
    int first = settings_.difficulty == Difficulty::Easy ? 0 : count - choice;
    return tiles.at(first + rand_.Next(choice));
}

Vec2i Z048GameLogic::DrawEmptyCell(const Board& board)
{
    int skip = rand_.Next(board.CountEmpty());
    return *std::find_if(allCells.begin(), allCells.end(),
                         [&](Vec2i cell) { return board[cell] == 0 && skip-- == 0; });
}

std::vector<NewTileInf> Z048GameLogic::WeightPossibleNewTiles(const Board& board, int value)
{
    std::vector<NewTileInf> tiles;
    for (Vec2i cell : allCells) {
        if (board[cell] != 0) continue;
        Board next = board;
        next[cell] = value;
        tiles.push_back({cell, value, CalcGridQualityWithLookAhead(next)});
    }
    std::stable_sort(tiles.begin(), tiles.end(),
                     [](auto& a, auto& b) { return a.desirability > b.desirability; });
    return tiles;
}

// After the player's next move and the tile that follows it, of which a few are tried.
int Z048GameLogic::CalcGridQualityWithLookAhead(const Board& board)
{
    constexpr int samples = 8;
    std::vector<int> qualities;
    for (Vec2i direction : Board::allDirections) {
        Board moved = board;
        if (!moved.DoMove(direction).moved) continue;
        int sum = 2 * moved.CalcGridQuality();
        for (int i = 0; i < samples; ++i) {
            Board next = moved;
            next[DrawEmptyCell(moved)] = DrawValue();
            sum += next.CalcGridQuality();
        }
        qualities.push_back(sum / (samples + 2));
    }
    if (qualities.empty()) return board.CalcGridQuality();

    auto [worst, best] = std::minmax_element(qualities.begin(), qualities.end());
    double average = std::accumulate(qualities.begin(), qualities.end(), 0.) / double(qualities.size());
    return int(average + *worst + *best);
}

}  // namespace lumidor::merge_2048
