// Chooses the next puzzle: near the player's rating, unlike the recent ones, preferring their weak themes.
#pragma once
#include "foundation/statistics.h"
#include "games/chess/chess_puzzles/puzzles_db.h"
#include "games/chess/chess_puzzles/state_shared.h"

namespace lumidor {
class Random;
}

namespace lumidor::chess_puzzles {

struct PickerWeights {
    float randomizePuzzleWeightingsAmount = 2;
    float favourTestingWeaknessesAmount = 9;
};

// Lives for one choice: it keeps references to its arguments.
class Picker {
public:
    Picker(const StateForDiff& state, const StateShared& shared, const Variants& variants,
           std::span<const std::uint32_t> badPuzzles, PickerWeights weights = {});

    // Null, with an error in the log, when there is no candidate.
    const PuzzleCompact* SelectNextPuzzle(PuzzlesDB2& puzzlesDB, Random& random) const;
    float Score(const PuzzleCompact& puzzle, float luck) const;  // luck from 0 to 1
    // The parts of the score that come from the player's past, for developers.
    std::string Explain(const PuzzleCompact& puzzle, std::span<const ThemeEntry> themesMap) const;

private:
    struct ThemeTerm {
        float value = 0;
        int count = 0;
        int hardestTheme = -1;
        float hardestValue = -99999;
    };

    float WeaknessTerm(const PuzzleCompact& puzzle) const;
    ThemeTerm ThemeTermOf(const PuzzleCompact& puzzle) const;
    float ThemePreference(const PuzzleCompact& puzzle) const;
    float SimilarityToRecent(const PuzzleCompact& puzzle) const;
    int CountResults(const PuzzleCompact& puzzle, bool succeeded) const;

    const StateForDiff& state_;
    const StateShared& shared_;
    const Variants& variants_;
    std::span<const std::uint32_t> badPuzzles_;
    PickerWeights weights_;
    AverageFloat avSolveTime_, avThemeDiff_;
};

std::string PastResultsToString(std::span<const PuzzleResult> results);  // "F:12s, S:4s"

}  // namespace lumidor::chess_puzzles
