/*
 * Collects candidate puzzles near a rating and loads the lists that go with them. The search
 * starts at the player's bucket and moves outward on both sides, taking pointers into buckets that
 * the file store holds. Each bucket and list is loaded under its own guard, so a failure leaves
 * that part out and the rest goes on.
 */
#include "games/chess/chess_puzzles/puzzles_db.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "games/chess/shared/engine/notation.h"
#include "platform/base/report.h"

namespace lumidor::chess_puzzles {
namespace {

// A ring is the two buckets at one distance from the player's.
constexpr int firstFarRing = 7, suspiciousRing = 12, ringLimit = 25;

}  // namespace

std::vector<const PuzzleCompact*> PuzzlesDB2::GetPuzzlesAround(double userRating, int maxPuzzlesToConsider,
                                                               int maxMaxPuzzlesToConsider)
{
    std::vector<const PuzzleCompact*> puzzles;
    auto withCounts = [&](const char* text) { return Format(text, maxPuzzlesToConsider, puzzles.size()); };
    // A rating of 855 starts at bucket 85, ring 1 adds 86 and 84, and the last ring, 24, adds 109
    // and 61.
    int start = int(userRating) / 10;
    for (int ring = 0; ring < ringLimit; ++ring) {
        if (ring == suspiciousRing)
            Log::Warning(withCounts("Shouldn't need to iterate this much to get {0} puzzles!? - added:{1}"));
        AddBucket(start + ring, puzzles);
        // Ring 0 is a single bucket, and without this test its puzzles would be added twice.
        if (ring > 0) AddBucket(start - ring, puzzles);
        int added = int(puzzles.size());
        // Tested after both sides are in, so the result may exceed the larger number. From ring 7
        // on, 15 buckets in, more than the smaller number is enough.
        if (added >= maxMaxPuzzlesToConsider || (ring >= firstFarRing && added > maxPuzzlesToConsider))
            return puzzles;
    }
    Log::Error(withCounts("Really shouldn't need to iterate this much to get {0} puzzles!? - added:{1}"));
    return puzzles;
}

void PuzzlesDB2::AddBucket(int number, std::vector<const PuzzleCompact*>& puzzles)
{
    Guarded("Loading a bucket of puzzles", [&] {
        if (auto* bucket = fileStore_.GetChunk(PuzzleBucket::resource, number))
            for (auto& puzzle : bucket->puzzles) puzzles.push_back(&puzzle);
    });
}

std::vector<std::uint32_t> LoadBadPuzzles()
{
    std::vector<std::uint32_t> badPuzzles;
    Guarded("#BAD - Error loading bad puzzles!?", [&] {
        auto loaded = LoadFromJsonFile<std::optional<std::vector<std::uint32_t>>>(badPuzzlesResource, false);
        if (!Enforce::NotNull(loaded, "#BAD - badPuzzles is null!?")) return;
        // Assigned before the check for emptiness, so an empty list is reported but still
        // returned.
        badPuzzles = *loaded;
        Enforce::GreaterThan(badPuzzles.size(), 0, "#BAD - badPuzzles.Count is empty!?");
    });
    return badPuzzles;
}

std::vector<ThemeEntry> LoadThemesMap()
{
    std::vector<ThemeEntry> themesMap;
    Guarded("themesMap null after loading!?",
            [&] { themesMap = LoadFromJsonFile<std::vector<ThemeEntry>>(themesResource, false); });
    // An entry's index is its theme's bit, so the entry may be appended only when the list ends
    // just before that bit.
    if (themesMap.size() == THEME_STARTS_IN_CHECK) themesMap.push_back({"startsInCheck", -1});
    return themesMap;
}

PuzzleCompact SparePuzzle()
{
    using namespace chess;
    // Black's rook leaves the back rank for a2, and White mates with d1d8.
    return {.fen = "r5k1/5ppp/8/8/8/7P/5PP1/3R2K1 b - -",
            .moves = {A8, A1 + 8, D1, D8},
            .rating = 350,
            .themes = std::uint64_t(1) << THEME_MATE | std::uint64_t(1) << THEME_MATE_IN_1};
}

}  // namespace lumidor::chess_puzzles
