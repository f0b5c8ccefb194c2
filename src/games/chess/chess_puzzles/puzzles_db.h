// The stored collection: its buckets, each loaded when first needed, and the two lists beside them.
#pragma once
#include "foundation/save/file_store.h"
#include "games/chess/chess_puzzles/puzzle.h"

namespace lumidor::chess_puzzles {

class PuzzlesDB2 {
public:
    // The nearest buckets first. It stops at the larger number, or after a few buckets once it has more than
    // the smaller one. The puzzles last as long as this object.
    std::vector<const PuzzleCompact*> GetPuzzlesAround(double userRating, int maxPuzzlesToConsider,
                                                       int maxMaxPuzzlesToConsider);
    // Always null: the buckets are sorted by rating, and there is no index by id.
    const PuzzleCompact* FindPuzzleWithID(std::uint32_t) const { return nullptr; }

private:
    void AddBucket(int number, std::vector<const PuzzleCompact*>& puzzles);

    FileStore<PuzzleBucket> fileStore_;
};

// Both are empty, with an error in the log, when their file is missing or damaged.
std::vector<std::uint32_t> LoadBadPuzzles();  // ids that are never shown
std::vector<ThemeEntry> LoadThemesMap();      // by bit

// Stands in when not a single bucket can be read.
PuzzleCompact SparePuzzle();

}  // namespace lumidor::chess_puzzles
