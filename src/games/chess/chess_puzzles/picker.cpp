/*
 * Scores the candidates around the player's rating and returns the one with the highest score. A
 * score adds up the puzzle's popularity, its distance in rating, its likeness to recent puzzles,
 * the player's results with it and a little luck. The constructor works out the player's usual
 * times once, and the terms for weaknesses compare single puzzles and themes with them. Explain
 * calls the same terms as Score, so its text follows any change to them.
 */
#include "games/chess/chess_puzzles/picker.h"

#include <algorithm>
#include <cmath>

#include "collections/list_extensions.h"
#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "platform/base/random.h"

namespace lumidor::chess_puzzles {
namespace {

// The sizes set an order: a recent puzzle falls far behind the others but can still win when
// nothing else is left, while a bad one ranks lower still.
constexpr float badScore = -100'000, recentPenalty = 10'000;
constexpr int enoughCandidates = 250, wellTriedPlays = 2000, enoughThemes = 5;
constexpr float trustByCount[] = {0, 0.3f, 0.45f, 0.6f, 0.75f, 0.9f, 1};  // of a theme's results

}  // namespace

Picker::Picker(const StateForDiff& state, const StateShared& shared, const Variants& variants,
               std::span<const std::uint32_t> badPuzzles, PickerWeights weights)
    : state_(state), shared_(shared), variants_(variants), badPuzzles_(badPuzzles), weights_(weights)
{
    // Averages the averages of the puzzles, so one that was tried many times weighs no more than
    // one tried once. Failed tries count too.
    for (auto& [id, results] : shared.allSolvedPuzzles)
        if (!results.empty())
            avSolveTime_.Add(float(MinMaxAvOf(results, &PuzzleResult::timeTakenMs).GetAverage()));
    for (auto& stats : shared.themeStats)
        if (stats.count > 0) avThemeDiff_.Add(stats.AverageTime());
}

const PuzzleCompact* Picker::SelectNextPuzzle(PuzzlesDB2& puzzlesDB, Random& random) const
{
    DisposableTimer timer("SelectNextPuzzle");
    int most = variants_.MostPuzzlesToConsider();
    auto candidates = puzzlesDB.GetPuzzlesAround(state_.userRating, std::min(most, enoughCandidates), most);
    // The minimum makes this only ever shorten the list; growing it would add null pointers, which
    // the loop below would follow.
    candidates.resize(std::min<std::size_t>(candidates.size(), variants_.CandidateCut()));

    const PuzzleCompact* best = nullptr;
    float bestScore = 0;
    for (auto* puzzle : candidates) {
        float score = Score(*puzzle, random.Value());
        // The first candidate is taken whatever its score, since scores may be negative. A tie
        // keeps the earlier one.
        if (best && score <= bestScore) continue;
        best = puzzle;
        bestScore = score;
    }
    if (Enforce::NotNull(best, "#PUZZLE_CHOOSE_LOGIC - no puzzle found!?!?"))
        Enforce::False(Contains(badPuzzles_, best->id),
                       Format("#BAD - bad puzzle {0} selected - shouldn't be possible!", best->id));
    return best;
}

float Picker::Score(const PuzzleCompact& puzzle, float luck) const
{
    if (Contains(badPuzzles_, puzzle.id)) return badScore;
    bool isRecent = std::ranges::any_of(state_.recentPuzzles,
                                        [&](auto& recent) { return recent.puzzle->id == puzzle.id; });
    // A puzzle without plays is left out here, which also keeps the division below from meeting a
    // zero.
    bool isUntried = puzzle.numPlays > 0 && puzzle.numPlays < wellTriedPlays;

    float score = float(10 * puzzle.pop);
    score -= isRecent ? recentPenalty : 0;
    score -= SimilarityToRecent(puzzle);
    score -= 0.5f * std::abs(float(puzzle.rating) - float(state_.userRating));
    // After 20 plays this costs 200 points, after 1000 only 4.
    score -= isUntried ? 2 * (float(wellTriedPlays) / float(puzzle.numPlays)) : 0;
    score -= 17 * float(CountResults(puzzle, true));
    score -= 1.9f * float(puzzle.MoveCount());
    score += ThemePreference(puzzle);
    score += luck * weights_.randomizePuzzleWeightingsAmount;
    score += weights_.favourTestingWeaknessesAmount * float(CountResults(puzzle, false));
    return score + WeaknessTerm(puzzle) + ThemeTermOf(puzzle).value;
}

int Picker::CountResults(const PuzzleCompact& puzzle, bool succeeded) const
{
    return int(std::ranges::count(shared_.ResultsOf(puzzle.id), succeeded, &PuzzleResult::succeeded));
}

// Above 0 when solving it took over twice the player's usual time, below 0 when it took under half.
float Picker::WeaknessTerm(const PuzzleCompact& puzzle) const
{
    AverageFloat solveTime;
    for (auto& result : shared_.ResultsOf(puzzle.id))
        if (result.succeeded) solveTime.Add(float(result.timeTakenMs));
    if (solveTime.n == 0) return 0;

    float taken = solveTime.GetAverage(), usual = avSolveTime_.GetAverage();
    auto strength = [&](float ratio) {
        // With a usual time of 10 s and the default weight, 30 s gives a ratio of 30 / 20 = 1.5
        // and a term of 0.2 * 9 = 1.8. The cap is reached at a ratio of 3.5, seven times the usual
        // time.
        return std::min(1.f, (ratio - 1) * 0.4f) * weights_.favourTestingWeaknessesAmount;
    };
    if (2 * usual < taken) return strength(taken / (2 * usual));
    if (0.5f * usual > taken) return -strength(0.5f * usual / taken);
    return 0;
}

// Above 0 for themes that take the player longer than their others.
Picker::ThemeTerm Picker::ThemeTermOf(const PuzzleCompact& puzzle) const
{
    ThemeTerm term;
    float usual = avThemeDiff_.GetAverage(), weight = weights_.favourTestingWeaknessesAmount;
    if (weight == 0 || avThemeDiff_.n < enoughThemes) return term;
    if (!Enforce::GreaterThan(
            usual, 0, [&] { return Format("avThemeDiff average is <=0!?: {0}, {1}", usual, avThemeDiff_); }))
        return term;

    float sum = 0;
    for (int theme = 0; theme < 64; ++theme) {
        const ThemeStats& stats = shared_.themeStats[theme];
        if (!puzzle.HasTheme(theme) || stats.count == 0) continue;
        ++term.count;
        // One result earns a trust of 0.3, and six or more earn 1; the minimum keeps the index
        // inside the table.
        float trust = trustByCount[std::min(stats.count, 6)], ratio = stats.AverageTime() / usual;
        if (ratio > 1) {
            float value = (ratio - 1) * trust;
            sum += value;
            if (value > term.hardestValue)
                std::tie(term.hardestTheme, term.hardestValue) = std::pair(theme, value);
        } else if (Enforce::True(ratio > 0, [&] {
                       return Format("Ratio is <=0!?: {0} - themeStat:{1}", ratio, stats);
                   })) {
            // The ratio is inverted so that both directions weigh the same: twice the usual time
            // adds 1 times the trust, half of it takes away 1 times the trust.
            sum -= (1 / ratio - 1) * trust;
        }
    }
    // The 7 damps puzzles with few known themes and avoids a division by zero when there are none.
    // One fully trusted theme at twice the usual time gives 9 * 3.5 / 8, about 3.9.
    term.value = sum * weight * 3.5f / float(term.count + 7);
    return term;
}

// People like mates, and dislike endgames and defending; beginners more so.
float Picker::ThemePreference(const PuzzleCompact& puzzle) const
{
    float rating = float(state_.userRating);
    // Counts from 0 to 3: a rating of 650 is below two of the limits and gives 2.
    float beginner = float((rating < 500) + (rating < 700) + (rating < 900));
    float mbMul1 = variants_.Factor(AbIndexes::MateBonus), mbMul2 = variants_.Factor(AbIndexes::MateIn1Bonus);
    float egMul = variants_.Factor(AbIndexes::EndgamePenalty),
          obMul = variants_.Factor(AbIndexes::DefencePenalty);
    float preference = 0;
    if (puzzle.HasTheme(THEME_MATE)) preference += mbMul1 * (3.7f + 0.27f * beginner);
    // Comes on top of the bonus for mate, as TagMate sets both themes.
    if (puzzle.HasTheme(THEME_MATE_IN_1)) preference += mbMul2 * (10.5f + 1.1f * beginner);
    if (puzzle.HasTheme(THEME_STARTS_IN_CHECK)) preference -= obMul * 10;
    if (puzzle.HasTheme(THEME_ENDGAME)) preference -= egMul * (4.5f + 0.3f * beginner);
    if (puzzle.HasTheme(THEME_DEFENSIVE_MOVE)) preference -= obMul * 2;
    return preference;
}

float Picker::SimilarityToRecent(const PuzzleCompact& puzzle) const
{
    float own = float(BitArray64{puzzle.themes}.NumSetBits()), similarity = 0, weight = 13;
    // Without themes there is nothing to compare, and own is the divisor below.
    if (own == 0) return 0;
    for (auto& recent : state_.recentPuzzles) {
        float shared = float(BitArray64::CountCommonSetBits({puzzle.themes}, {recent.puzzle->themes}));
        // Runs from 1, when the recent puzzle has all of this one's themes, to -1, when it has
        // none. With 3 of 4 shared, the first entry adds 13 * 0.5 = 6.5. Score subtracts the sum,
        // so unlike puzzles gain.
        similarity += weight * (shared / own - (own - shared) / own);
        // Entries further down the list count for less: 13, then 10.66, then about 8.7.
        weight *= 0.82f;
    }
    return similarity;
}

std::string Picker::Explain(const PuzzleCompact& puzzle, std::span<const ThemeEntry> themesMap) const
{
    ThemeTerm term = ThemeTermOf(puzzle);
    std::string hardest;
    // When no theme was slower than usual, hardestTheme is still -1. The cast turns that into a
    // huge number, so the test fails and no name is shown.
    if (std::size_t(term.hardestTheme) < themesMap.size())
        hardest = Format(":{0}:{1}", themesMap[term.hardestTheme].Key, term.hardestValue);
    return Format("{0}, {1}, {2}, themes:{3}{4}, {5}",
                  weights_.favourTestingWeaknessesAmount * float(CountResults(puzzle, false)),
                  WeaknessTerm(puzzle), term.value, term.count, hardest,
                  PastResultsToString(shared_.ResultsOf(puzzle.id)));
}

std::string PastResultsToString(std::span<const PuzzleResult> results)
{
    std::string text;
    for (auto& result : results)
        text += Format("{0}{1}:{2}s", text.empty() ? "" : ", ", result.succeeded ? 'S' : 'F',
                       result.timeTakenMs / 1000);
    return text;
}

}  // namespace lumidor::chess_puzzles
