/*
 * Keeps the books around a player's word. StartWord replaces the board part of a state and leaves
 * hints and statistics alone, FinishWord adds the outcome to the totals, and GiftHint advances the
 * counters that pay for free hints. The JSON conversion at the end stores it all and copes with a
 * record that can't be read whole.
 */
#include "games/words/word_guess/saved_game.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "gameframework/widgets/powerup_count_handler.h"
#include "games/words/shared/word_record.h"

namespace lumidor::word_guess {

const Settings& GetSettings(Difficulty difficulty)
{
    static constexpr Settings easySettings{6, 3, 1, 5, 6}, mediumSettings{2, 0, 1, 5, 6},
        hardSettings{1, 0, 1, 5, 6};
    if (difficulty == Difficulty::Hard) return hardSettings;
    if (difficulty == Difficulty::Medium) return mediumSettings;
    if (difficulty != Difficulty::Easy) Enforce::Fail(Format("Unexpected difficulty: {0}", difficulty));
    return easySettings;
}

void StateForDiff::StartWord(const std::string& newWord)
{
    // Assigns only the Round part, so hintsUsed and the old rows are cleared while
    // numHintsRemaining stays.
    static_cast<Round&>(*this) = {.word = newWord};
    timeSoFarOnThisPuzzleMs = 0;
    gameIsFinished = false;
}

void StateForDiff::FinishWord(bool succeeded)
{
    gameIsFinished = true;
    AddResult(succeeded);
    // Submit has already moved on, so rowIndex is the number of guesses made: 3 for a win in
    // three.
    totalGuesses += rowIndex;
    // Below 1 means that there is no best yet.
    if (rowIndex < bestGuesses || bestGuesses < 1) bestGuesses = rowIndex;
}

bool StateForDiff::GiftHint(const Settings& settings)
{
    if (currentExtraHintEvery < 1) {
        currentExtraHintEvery = settings.extraHintEveryInitial;
        Log::Warning(
            Format("Setting CurrentExtraHintEvery to initial value {0}, as was 0", currentExtraHintEvery));
    }
    return GiftFreeUse(numHintsRemaining, numSolvedSinceLastHintGift, currentExtraHintEvery,
                       settings.extraHintEveryMax);
}

}  // namespace lumidor::word_guess

namespace lumidor {

Json JsonConv<word_guess::StateForDiff>::WriteJson(const word_guess::StateForDiff& state)
{
    Json json = words::WordRecordToJson(state);
    // The row being typed counts too, hence + 1; after a sixth guess rowIndex is 6 and the clamp
    // keeps the range inside the array.
    int numRows = std::clamp(state.rowIndex + 1, 0, word_guess::numRows);
    json.Set("rows", std::vector(state.rows.begin(), state.rows.begin() + numRows));
    return json;
}

word_guess::StateForDiff JsonConv<word_guess::StateForDiff>::ReadJson(const Json& json)
{
    word_guess::StateForDiff state;
    if (!words::ReadWordRecord(json, state)) state.gameIsFinished = true;
    return state;
}

}  // namespace lumidor
