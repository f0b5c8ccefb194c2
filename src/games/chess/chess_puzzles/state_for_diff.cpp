/*
 * Keeps the progress at one difficulty and turns each finished puzzle into a change of rating.
 * Succeed and Fail read the time and hints stored for the current puzzle, and RetirePuzzle copies
 * the same fields into the recent ones. All three must therefore run before BeginPuzzle clears
 * those fields for the next puzzle. The length of the recent list and the total of puzzles done
 * feed back into how far the rating moves.
 */
#include "games/chess/chess_puzzles/state_for_diff.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/save/record_json.h"
#include "gameframework/widgets/powerup_count_handler.h"
#include "platform/base/report.h"

namespace lumidor::chess_puzzles {
namespace {

constexpr std::size_t mostRecentPuzzles = 20;

constexpr Settings easySettings{400, 3}, mediumSettings{700, 2}, hardSettings{1000, 1};

constexpr struct Tuning {
    Settings settings;
    float gainFactor, loss;
} tunings[] = {
    {easySettings, 0.9f, -66},
    {mediumSettings, 0.95f, -53},
    {hardSettings, 1, -40},
};

const Tuning& TuningOf(Difficulty difficulty)
{
    // The enum value is the index into the table, so both must keep the same order. Anything above
    // Hard is reported and treated as the first row.
    if (difficulty <= Difficulty::Hard) return tunings[int(difficulty)];
    Enforce::Fail(Format("Unexpected difficulty: {0}", difficulty));
    return tunings[0];
}

// From 35 for an answer at once, over 20 at the target time, to 0 at five times that.
float PointsForTime(float taken, float target)
{
    // With a target of 60 s, an answer after 30 s saves 0.5 and earns 27.5 points, and one after
    // 120 s saves -1 and earns 15. The target must not be zero.
    float saved = (target - taken) / target;
    return 20 + (taken < target ? 15 * saved : 5 * std::max(-4.f, saved));
}

}  // namespace

Settings GetSettings(Difficulty difficulty)
{
    return TuningOf(difficulty).settings;
}

std::string PuzzleResult::ToString() const
{
    return Format("[timeTaken:{0}ms succ:{1}, hints:{2}]", timeTakenMs, succeeded, hintsUsed);
}

std::string RecentPuzzleInf::ToString() const
{
    return Format("[puzzle:{0} timeTaken:{1}ms succ:{2}, hints:{3}]", puzzle, timeTakenMs, succeeded,
                  hintsUsed);
}

StateForDiff::StateForDiff(const Settings& settings)
    : userRating(settings.startElo),
      currentExtraHintEvery(settings.extraHintEveryInitial),
      numHintsRemaining(settings.startNumHints)
{}

void StateForDiff::Repair()
{
    constexpr int largestCount = 1'000'000;
    // Stays below the 41 bits that the packed results reserve for a time.
    constexpr std::int64_t longestTimeMs = std::int64_t(1) << 40;
    ConstrainRating();
    level = std::clamp(level, 1, largestCount);
    for (int* count : {&totalNumPuzzlesDone, &currentExtraHintEvery, &numSolvedSinceLastHintGift,
                       &numHintsUsedThisPuzzle, &numHintsRemaining, &currentStreak})
        *count = std::clamp(*count, 0, largestCount);
    timeSoFarOnThisPuzzleMs = std::clamp<std::int64_t>(timeSoFarOnThisPuzzleMs, 0, longestTimeMs);
    // DescribeFeedback reads the puzzle of each recent entry without a test, so entries without
    // one have to go.
    std::erase_if(recentPuzzles, [](auto& recent) { return !recent.puzzle; });
    // A puzzle that throws here is dropped alone; level, rating and hints stay.
    if (puzzle && !Guarded("Loading the puzzle in progress", [&] { puzzle->CheckPlayable(); }))
        puzzle.reset();
}

void StateForDiff::Succeed(Difficulty difficulty, const Variants& variants)
{
    ++level;
    ++currentStreak;
    AdjustUserRating(true, difficulty, variants);

    Settings settings = GetSettings(difficulty);
    // A default-built state, or a loaded one clamped by Repair, can hold 0 here, which is no
    // usable interval.
    if (currentExtraHintEvery == 0) {
        currentExtraHintEvery = settings.extraHintEveryInitial;
        Log::Warning(
            Format("Setting CurrentExtraHintEvery to initial value {0}, as was 0", currentExtraHintEvery));
    }
    GiftFreeUse(numHintsRemaining, numSolvedSinceLastHintGift, currentExtraHintEvery,
                settings.extraHintEveryMax);
}

void StateForDiff::Fail(Difficulty difficulty, const Variants& variants)
{
    // RetirePuzzle reports the puzzle as failed because of this flag, even if it is solved
    // afterwards. Nothing here tests the flag first, so a second call for the same puzzle would
    // take the loss again.
    failedAlready = true;
    currentStreak = 0;
    AdjustUserRating(false, difficulty, variants);
}

void StateForDiff::AdjustUserRating(bool succeeded, Difficulty difficulty, const Variants& variants)
{
    const Tuning& tuning = TuningOf(difficulty);
    float gain = PointsForTime(float(timeSoFarOnThisPuzzleMs), float(variants.GetTargetTime(difficulty)));
    gain *= tuning.gainFactor;
    // Taken off once, however many hints were used. It lowers the gain and has no effect on the
    // loss.
    if (numHintsUsedThisPuzzle > 0) gain -= float(variants.HintPenalty());

    // A new player's rating moves twice as fast, and that of an experienced one more and more slowly.
    float known = std::min(10.f, float(recentPuzzles.size()));
    // The factor falls from 2 without recent puzzles to 1 with ten or more. A first failure at
    // Medium costs 2 * 0.8 * 53 * 1.052631, about 89.3, and takes 700 to 610.7.
    float delta = (2 - known / 10) * 0.8f * (succeeded ? gain : tuning.loss) * 1.052631f;
    // The steps add up: from 41 puzzles on all four apply, leaving about 0.81 of the change.
    for (int done : {6, 11, 21, 41})
        if (totalNumPuzzlesDone >= done) delta *= 0.95f;
    userRating += delta;
    ConstrainRating();
}

void StateForDiff::ConstrainRating()
{
    userRating = std::clamp(userRating, lowestRating, highestRating);
}

PuzzleResult StateForDiff::RetirePuzzle()
{
    PuzzleResult result{timeSoFarOnThisPuzzleMs, !failedAlready, numHintsUsedThisPuzzle};
    // Stores a copy, so the current puzzle remains in place until BeginPuzzle replaces it.
    recentPuzzles.push_back({result, puzzle});
    if (recentPuzzles.size() > mostRecentPuzzles) recentPuzzles.erase(recentPuzzles.begin());
    ++totalNumPuzzlesDone;
    return result;
}

void StateForDiff::BeginPuzzle(PuzzleCompact next)
{
    puzzle = std::move(next);
    timeSoFarOnThisPuzzleMs = 0;
    failedAlready = finishedAlready = gotHintThisTurn = false;
    numHintsUsedThisPuzzle = 0;
}

int StateForDiff::MateToAnnounce(Difficulty difficulty, const Variants& variants)
{
    if (haveStoppedExplainingPuzzles || !variants.ExplainsMates(difficulty)) return 0;
    if (puzzle->HasTheme(THEME_MATE_IN_1)) return 1;
    // Half of the moves are the opponent's: a solution of four moves is a mate in two. The puzzle
    // must be set by now.
    if (puzzle->HasTheme(THEME_MATE)) return puzzle->MoveCount() / 2;
    // Reached only by a puzzle without a mate theme. Once true, the flag silences the announcement
    // for later mates too.
    haveStoppedExplainingPuzzles = variants.StopsExplaining(difficulty);
    return 0;
}

}  // namespace lumidor::chess_puzzles

namespace lumidor {

using chess_puzzles::StateForDiff;

Json JsonConv<StateForDiff>::WriteJson(const StateForDiff& state)
{
    return MembersToJson(state);
}

StateForDiff JsonConv<StateForDiff>::ReadJson(const Json& json)
{
    StateForDiff state;
    // One unreadable member is enough to drop the puzzle, while those that were read are kept.
    // Bounds are not checked here; that is Repair's work.
    if (!ReadEachMember(json, state)) state.puzzle.reset();
    return state;
}

}  // namespace lumidor
