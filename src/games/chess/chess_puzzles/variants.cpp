/*
 * Turns the player's A/B values into the numbers the game uses. Each experiment knows its place in
 * values, the result for an unset value and the results of its variants. The getters read values
 * anew at each call, so a changed value counts at once. The experiments are also gathered in one
 * set, whose size decides how many values a Variants holds.
 */
#include "games/chess/chess_puzzles/variants.h"

namespace lumidor::chess_puzzles {
namespace {

using enum AbIndexes;

// Easy, Medium and Hard.
constexpr const char* badTargetTime = "Unexpected abValue: {0}";
// Indexed by difficulty in GetTargetTime, so the rows must stay in the order of Difficulty.
constexpr Experiment<int, 5> targetTimes[] = {
    {TargetTimeEasy, 11'000, {10'000, 10'500, 11'000, 11'000, 11'500}, badTargetTime},
    {TargetTimeMedium, 20'000, {18'000, 19'000, 20'000, 20'000, 21'000}, badTargetTime},
    {TargetTimeHard, 40'000, {36'000, 38'000, 40'000, 40'000, 42'000}, badTargetTime}};

// Each variant is a step of the factor.
constexpr NumberExperiment mateBonus{MateBonus, 7}, mateIn1Bonus{MateIn1Bonus, 7},
    endgamePenalty{EndgamePenalty, 8}, defencePenalty{DefencePenalty, 7};

constexpr int never = 0, untilAnotherKind = 1, onMediumUntilAnotherKind = 2;  // and 3: always
constexpr NumberExperiment explainMates{ExplainMates, 4};

constexpr Experiment hintPenalty{AbIndexes::HintPenalty, 10, {9, 10, 11, 12, 13, 14}};
constexpr Experiment mostPuzzles{
    Candidates, 250, {200, 250, 250, 250, 300, 350, 400, 450, 500}, "Unexpected abVal9: {0}"};
constexpr Experiment halvesCandidates{HalfCandidates, false, {false, true}};
constexpr Experiment freeRedoBadge{FreeRedoBadge, false, {false, true}};

}  // namespace

// Listed in the order of AbIndexes. A new experiment has to be added here too, or values gets no
// entry for it.
const ExperimentSet Variants::experiments{targetTimes[0],
                                          targetTimes[1],
                                          targetTimes[2],
                                          mateBonus,
                                          mateIn1Bonus,
                                          endgamePenalty,
                                          defencePenalty,
                                          explainMates,
                                          hintPenalty,
                                          mostPuzzles,
                                          halvesCandidates.Retired(),
                                          freeRedoBadge};

int Variants::GetTargetTime(Difficulty difficulty) const
{
    // A difficulty beyond Hard uses the row for Easy.
    auto& time = targetTimes[difficulty <= Difficulty::Hard ? int(difficulty) : 0];
    bool isBad = time.index.In(values) >= time.Count();
    // Only the first value out of range goes on to In(). Later ones, of whichever difficulty, get
    // the unset time directly: a 5 for Easy then gives 11'000. The flag is touched only when the
    // value is bad, as && stops before the exchange.
    if (isBad && std::exchange(reportedBadAbValue, true)) return time.ifUnset;
    return time.In(values);
}

int Variants::HintPenalty() const
{
    return hintPenalty.In(values);
}

bool Variants::HintButtonShowFreeWhenCanRedo() const
{
    return freeRedoBadge.In(values);
}

bool Variants::ExplainsMates(Difficulty difficulty) const
{
    return difficulty != Difficulty::Hard && explainMates.In(values) > never;
}

// True for variant 1 on any difficulty and for variant 2 on Medium. Variant 3 goes on announcing.
bool Variants::StopsExplaining(Difficulty difficulty) const
{
    int variant = explainMates.In(values);
    return variant == untilAnotherKind ||
           (variant == onMediumUntilAnotherKind && difficulty == Difficulty::Medium);
}

float Variants::Factor(AbIndexes bonusOrPenalty) const
{
    int step = ExperimentIndex(bonusOrPenalty).In(values);
    // Unset leaves the bonus or penalty unchanged. Step 0 gives 0.9, step 1 0.98, step 2 1.06 and
    // step 6 1.38, so no step is exactly 1.
    return step < 0 ? 1 : 0.9f + 0.08f * float(step);
}

int Variants::MostPuzzlesToConsider() const
{
    return mostPuzzles.In(values);
}

int Variants::CandidateCut() const
{
    // Twice the number to consider, or just that number when halved: 250 gives 500 or 250.
    return MostPuzzlesToConsider() * (halvesCandidates.In(values) ? 1 : 2);
}

}  // namespace lumidor::chess_puzzles
