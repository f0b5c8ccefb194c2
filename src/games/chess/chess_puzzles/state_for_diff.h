// The player's progress at one difficulty: rating, level, streak, hints, and the puzzle in progress.
#pragma once
#include <optional>

#include "games/chess/chess_puzzles/puzzle.h"
#include "games/chess/chess_puzzles/variants.h"

namespace lumidor::chess_puzzles {

struct Settings {
    int startElo, startNumHints;
    int extraHintEveryInitial = 5, extraHintEveryMax = 6;  // solved puzzles for a free hint
};
Settings GetSettings(Difficulty difficulty);

struct PuzzleResult {
    std::int64_t timeTakenMs = 0;
    bool succeeded = false;
    int hintsUsed = 0;
    LUMIDOR_RECORD(timeTakenMs, succeeded, hintsUsed)

    std::string ToString() const;
};

struct RecentPuzzleInf : PuzzleResult {
    std::optional<PuzzleCompact> puzzle;
    LUMIDOR_RECORD(puzzle, timeTakenMs, succeeded, hintsUsed)

    std::string ToString() const;
};

struct StateForDiff {
    static constexpr double lowestRating = 350, highestRating = 2500;

    int level = 1;  // one more than the puzzles solved without a failure
    double userRating = 0;
    int totalNumPuzzlesDone = 0;
    int currentExtraHintEvery = 0, numSolvedSinceLastHintGift = 0;
    bool haveStoppedExplainingPuzzles = false;
    int moveN = 0;  // index of the solution's next move
    bool failedAlready = false, finishedAlready = false;
    int numHintsUsedThisPuzzle = 0, numHintsRemaining = 0;
    bool gotHintThisTurn = false;
    int currentStreak = 0;
    std::vector<RecentPuzzleInf> recentPuzzles;  // the oldest first
    std::optional<PuzzleCompact> puzzle;
    std::int64_t timeSoFarOnThisPuzzleMs = 0;
    LUMIDOR_RECORD(level, userRating, totalNumPuzzlesDone, currentExtraHintEvery, numSolvedSinceLastHintGift,
                   haveStoppedExplainingPuzzles, moveN, failedAlready, finishedAlready,
                   numHintsUsedThisPuzzle, numHintsRemaining, gotHintThisTurn, currentStreak, recentPuzzles,
                   puzzle, timeSoFarOnThisPuzzleMs)

    StateForDiff() = default;
    explicit StateForDiff(const Settings& settings);
    // After loading: keeps the counters within bounds, and drops a puzzle that can't be played.
    void Repair();

    // These use the time that is stored, so bring it up to date first.
    void Succeed(Difficulty difficulty, const Variants& variants);
    void Fail(Difficulty difficulty, const Variants& variants);
    PuzzleResult RetirePuzzle();  // into the recent ones

    void BeginPuzzle(PuzzleCompact next);
    bool LastPuzzleWasSuccess() const { return !recentPuzzles.empty() && recentPuzzles.back().succeeded; }
    // The number of moves that the line above the board announces; 0 when it only tells who is to move.
    int MateToAnnounce(Difficulty difficulty, const Variants& variants);

private:
    void AdjustUserRating(bool succeeded, Difficulty difficulty, const Variants& variants);
    void ConstrainRating();
};

}  // namespace lumidor::chess_puzzles

// Of a damaged record the counters that can be read stay, and the puzzle in progress is dropped.
template<>
struct lumidor::JsonConv<lumidor::chess_puzzles::StateForDiff> {
    static Json WriteJson(const chess_puzzles::StateForDiff& state);
    static chess_puzzles::StateForDiff ReadJson(const Json& json);
};
