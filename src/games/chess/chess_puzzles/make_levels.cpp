// Makes the collection of puzzles, and lists it on the standard output:
//
//     make_chess_puzzles_levels src/games/chess/chess_puzzles/levels WORKFILE > puzzles.txt
//
// It plays a few thousand games against itself from the Hard opening book, and notes what it finds in the
// work file, from which a stopped run goes on. Then it orders the puzzles by hardness and deals them into the
// buckets. badPuzzles.json is kept by hand, from what bench/check_puzzles.py finds in the list.
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>

#include "foundation/save/file_util.h"
#include "foundation/save/resource_loaders.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "games/chess/chess_puzzles/making/description.h"
#include "games/chess/chess_puzzles/making/miner.h"
#include "games/chess/chess_puzzles/puzzle.h"
#include "platform/base/jobs.h"

namespace lumidor::chess_puzzles {
namespace {

constexpr int gameCount = 2880, firstGameForPromotions = 2160, gamesAtOnce = 40, threads = 2;
constexpr int firstBucket = 35, lastDenseBucket = 160, lastBucket = 250;
constexpr int denseShare = 3;  // a dense bucket holds so many times the puzzles of a higher one
// Nobody has rated them, so the picker finds them all equally popular and well tried.
constexpr int popularity = 90, plays = 2000;

// One row for each game: its puzzles, each followed by a bar.
std::vector<std::string> MineGames(const char* workFile)
{
    std::vector<std::string> games;
    std::ifstream done(workFile);
    for (std::string row; std::getline(done, row);) games.push_back(row);

    auto book = LoadScriptableAsset<OpeningDatabase>(OpeningDatabase::ResourceName(Difficulty::Hard));
    if (!book) throw std::runtime_error("The opening book is missing: build the target `assets`.");
    for (int first = int(games.size()); first < gameCount; first += gamesAtOnce) {
        games.resize(first + gamesAtOnce);
        Quarry quarry = first < firstGameForPromotions ? Quarry::Anything : Quarry::Promotions;
        auto mine = [&](int i) {
            for (Line& line : MineGame(*book, first + i, quarry)) games[first + i] += line.ToString() + "|";
        };
        Jobs::ForEach(gamesAtOnce, mine, threads);
        std::ofstream work(workFile, std::ios::app);
        for (int i = 0; i < gamesAtOnce; ++i) work << games[first + i] << "\n";
        std::fprintf(stderr, "%zu of %d games\n", games.size(), gameCount);
    }
    games.resize(gameCount);
    return games;
}

struct Candidate {
    Line line;
    std::uint32_t id;
    int hardness;
};

// The easiest first. Games with the same opening find the same traps: those count once.
std::vector<Candidate> Rank(const std::vector<std::string>& games)
{
    std::vector<Candidate> candidates;
    std::set<std::uint64_t> positions;
    for (auto& game : games) {
        for (auto& text : Split(game, '|')) {
            if (text.empty()) continue;
            Line line = Line::Parse(text);
            if (positions.insert(line.Before(1).ZobristHash).second)
                candidates.push_back({line, std::uint32_t(positions.size()), HardnessOf(line)});
        }
    }
    std::ranges::stable_sort(candidates, {}, &Candidate::hardness);
    return candidates;
}

// Spreads the ranks over the ratings.
int RatingOf(int rank, int count)
{
    std::int64_t denseRange = 10 * (lastDenseBucket + 1 - firstBucket),
                 upperRange = 10 * (lastBucket - lastDenseBucket);
    std::int64_t at = rank * (denseShare * denseRange + upperRange) / count;
    return 10 * firstBucket +
           int(at < denseShare * denseRange ? at / denseShare : at - (denseShare - 1) * denseRange);
}

PuzzleCompact MakePuzzle(const Candidate& candidate, int rating)
{
    PuzzleCompact puzzle{.id = candidate.id,
                         .rating = rating,
                         .themes = ThemesOf(candidate.line).Bits,
                         .pop = popularity,
                         .numPlays = plays};
    puzzle.SetFen(candidate.line.start.ToString());
    for (MoveCode move : candidate.line.moves) {
        puzzle.moves.push_back(std::uint8_t(GetFromSquare(move)));
        puzzle.moves.push_back(std::uint8_t(GetToSquare(move)));
    }
    puzzle.CheckPlayable();
    return puzzle;
}

void Write(const std::vector<Candidate>& candidates, const std::filesystem::path& folder)
{
    std::map<int, PuzzleBucket> buckets;
    std::vector<ThemeEntry> themes;
    for (auto& name : ThemeNames()) themes.push_back({name});
    for (int rank = 0; auto& candidate : candidates) {
        PuzzleCompact puzzle = MakePuzzle(candidate, RatingOf(rank++, int(candidates.size())));
        buckets[puzzle.rating / 10].puzzles.push_back(puzzle);
        std::printf("%u;%d;%s;", puzzle.id, puzzle.rating, candidate.line.ToString().c_str());
        for (int theme : Squares(puzzle.themes)) {
            ++themes[theme].Value;
            std::printf("%s ", themes[theme].Key.c_str());
        }
        std::puts("");
    }

    SaveToJsonFile(folder / Format("{0}.json", themesResource), themes, false);
    for (auto& [number, bucket] : buckets)
        SaveToBrotliFile(folder / Format("{0}_{1}.bytes", PuzzleBucket::resource, number), bucket.Save());
}

}  // namespace
}  // namespace lumidor::chess_puzzles

int main(int argc, char** argv)
{
    using namespace lumidor::chess_puzzles;
    if (argc != 3) {
        std::fputs("Usage: make_chess_puzzles_levels FOLDER WORKFILE\n", stderr);
        return 2;
    }
    Write(Rank(MineGames(argv[2])), argv[1]);
}
