/*
 * Starts with one line per cell and makes many random moves, in each of which the end of a line
 * takes over a neighbour's tail or the whole neighbour. Once few enough lines are left and none is
 * too short, the cover becomes a level with dots at the ends of its lines. Levels already seen in
 * some form are dropped, and so are those with too many frontiers to count; the rest get a
 * hardness. One seeded generator feeds it all, so changing the order of the draws changes the
 * levels.
 */
#include "games/paths/flow/making/level_generator.h"

#include <cmath>
#include <numeric>
#include <set>

#include "foundation/random_pick.h"
#include "games/paths/flow/making/cover_counter.h"

namespace lumidor::flow {
namespace {

// Three cells leave one between a line's two dots. CountCovers keeps a dot's line as 1 + p below
// its first label, 16, so fifteen pieces are the most it can take.
constexpr int shortestLine = 3, mostPieces = 15, maxHeight = 12, maxFrontiers = 400'000;
constexpr Vec2i steps[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};

// Lines that cover a grid, none of which runs beside itself.
class Cover {
public:
    Cover(int width, int height) : owners_(width, height)
    {
        for (auto [owner, x, y] : owners_) {
            owners_.Set(x, y, int(lines_.size()));
            lines_.push_back({{x, y}});
        }
    }

    bool IsFinished(int numLines) const
    {
        return std::ssize(lines_) <= numLines &&
               std::ranges::all_of(lines_, [](auto& line) { return std::ssize(line) >= shortestLine; });
    }

    // An end steps onto a neighbouring line and takes its cells from there to one of its ends.
    void TryMove(int numLines, SeededRandom& random)
    {
        int taker = GetRandomIndex(lines_, random);
        if (random.Next(2)) std::ranges::reverse(lines_[taker]);
        Vec2i next = lines_[taker].back() + GetRandomElement(steps, random);
        if (!owners_.InBounds(next) || owners_.Get(next) == taker) return;
        int giver = owners_.Get(next);
        Path& from = lines_[giver];
        if (random.Next(2)) std::ranges::reverse(from);
        int kept = paths::IndexIn(from, next);
        // A line taken whole disappears, which is allowed while there are more than wanted.
        // Otherwise three cells must stay: a line of five can be cut at index 3 but not at 2.
        bool isAllowed = kept == 0 ? std::ssize(lines_) > numLines : kept >= shortestLine;
        auto taken = std::span(from).subspan(kept);
        // One contact is the step from the taker's end to `next`. A second would make the longer
        // line run beside itself.
        if (!isAllowed || NumContacts(taken, taker) > 1) return;

        for (Vec2i cell : taken) Append(taker, cell);
        // Comes after the copying, because `taken` looks into `from`.
        from.resize(kept);
        if (from.empty()) Remove(giver);
    }

    FlowLevel ToLevel(SeededRandom& random)
    {
        // Gives the pieces random numbers. From here on `owners_` no longer matches the order of
        // the lines, so no move may follow.
        Shuffle(lines_, random);
        FlowLevel level;
        level.grid = owners_;
        for (auto& line : lines_) {
            int piece = level.nPieces++;
            for (Vec2i cell : line) level.grid.Set(cell, piece + FlowLevel::lineOffset);
            for (Vec2i dot : {line.front(), line.back()}) level.grid.Set(dot, piece);
        }
        return level;
    }

private:
    int NumContacts(std::span<const Vec2i> cells, int line) const
    {
        int count = 0;
        for (Vec2i cell : cells)
            for (Vec2i step : steps)
                count += owners_.InBounds(cell + step) && owners_.Get(cell + step) == line;
        return count;
    }
    void Append(int line, Vec2i cell)
    {
        lines_[line].push_back(cell);
        owners_.Set(cell, line);
    }
    void Remove(int line)
    {
        // The last line fills the gap and its cells get the new index. The line removed must be
        // empty, or its cells would keep a wrong owner.
        std::swap(lines_[line], lines_.back());
        for (Vec2i cell : lines_[line]) owners_.Set(cell, line);
        lines_.pop_back();
    }

    std::vector<Path> lines_;
    Grid2D<int> owners_;
};

std::optional<FlowLevel> RandomLevel(int width, SeededRandom& random)
{
    constexpr int extraRows[] = {0, 0, 0, 1, 1, 2}, extraPieces[] = {-1, -1, 0, 0, 0, 1, 1, 2};
    int height = std::min(width + GetRandomElement(extraRows, random), maxHeight), area = width * height;
    int numLines = std::min((width + height) / 2 + GetRandomElement(extraPieces, random), mostPieces);
    Cover cover(width, height);
    for (int round = 0; round < 40; ++round) {
        // On 5 by 5 cells this is 500 tries a round, and 20,000 before it gives up.
        for (int i = 0; i < 20 * area; ++i) cover.TryMove(numLines, random);
        if (cover.IsFinished(numLines)) return cover.ToLevel(random);
    }
    return {};
}

// The same for a level, its mirror images and its other colourings.
std::string IdentityOf(const FlowLevel& level)
{
    std::set<std::string> images;
    for (auto grid : {level.grid, level.grid.CloneWithFlippedXY()}) {
        // Flipping across and down by turns passes through four images; with the axes swapped that
        // makes eight.
        for (int i = 0; i < 4; ++i) {
            std::string image(1, char(grid.width)), pieces;
            for (auto [cell, x, y] : grid) {
                char piece = char(cell % FlowLevel::lineOffset);
                if (pieces.find(piece) == pieces.npos) pieces += piece;
                image += char(pieces.find(piece));
            }
            images.insert(image);
            if (i % 2)
                grid.FlipVertical();
            else
                grid.FlipHorizontal();
        }
    }
    return *images.begin();
}

}  // namespace

std::vector<paths::Rated<FlowLevel>> MakeLevels(const paths::Band& band, int seed)
{
    SeededRandom random(seed * 100 + band.width);
    std::vector<paths::Rated<FlowLevel>> levels;
    std::set<std::string> seen;
    while (std::ssize(levels) < band.count) {
        auto level = RandomLevel(band.width, random);
        if (!level || !seen.insert(IdentityOf(*level)).second) continue;
        auto count = CountCovers(*level, maxFrontiers);
        if (!count) continue;
        // The cover that the level was made from is itself a solution, so a count of zero means
        // that the two disagree.
        if (count->covers == 0 || !level->IsSound())
            throw std::logic_error("Unsound level: " + level->ToString());
        level->isAlt = count->covers > 1;
        // Detours are what a player doesn't see at a glance.
        double hardness = 0.5 * std::log2(count->frontiers) + 1.5 * level->AvZigs() + 0.6 * level->height();
        // 1024 frontiers, 0.75 zigs on average and 5 rows give 5 + 1.125 + 3 = 9.125. Four times
        // the frontiers add 1.
        levels.push_back({std::move(*level), hardness});
    }
    return levels;
}

}  // namespace lumidor::flow
