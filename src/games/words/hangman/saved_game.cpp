/*
 * Holds the settings of the three difficulties and the counting rules of the record kept for each,
 * and passes that record to the shared JSON functions.
 */
#include "games/words/hangman/saved_game.h"

#include "foundation/log/enforce.h"
#include "games/words/shared/word_record.h"

namespace lumidor::hangman {

const Settings& GetSettings(Difficulty difficulty)
{
    // easiness, letters, stage, wrong and correct letters shown, hints, hint every
    static constexpr Settings easy{8, 7, 0, 3, 1, 1, 5};
    static constexpr Settings medium{3, 8, 1, 2, 0, 1, 5};
    static constexpr Settings hard{1, 8, 2, 0, 0, 1, 5};
    if (difficulty == Difficulty::Hard) return hard;
    if (difficulty == Difficulty::Medium) return medium;
    if (difficulty != Difficulty::Easy) Enforce::Fail(Format("Unexpected difficulty: {0}", difficulty));
    return easy;
}

void StateForDiff::AddWord(bool succeeded, int numWrongGuesses)
{
    AddResult(succeeded);
    if (!succeeded) return;
    totalGuesses += numWrongGuesses;
    // A negative best means that no word was solved yet; 0 is a real best, a word without a wrong
    // letter.
    if (numWrongGuesses < bestGuesses || bestGuesses < 0) bestGuesses = numWrongGuesses;
}

bool StateForDiff::GiftHint(const Settings& settings)
{
    // The countdown runs only if gifts are on. From 5, four solved words bring it to 1 and the
    // fifth to 0, which gives the hint and starts again at 5.
    if (settings.extraHintEvery <= 0 || --puzzlesTillNextHint >= 1) return false;
    puzzlesTillNextHint = settings.extraHintEvery;
    ++numHintsRemaining;
    return true;
}

}  // namespace lumidor::hangman

namespace lumidor {

Json JsonConv<hangman::StateForDiff>::WriteJson(const hangman::StateForDiff& state)
{
    return words::WordRecordToJson(state);
}

hangman::StateForDiff JsonConv<hangman::StateForDiff>::ReadJson(const Json& json)
{
    // Starts from zeros, not from a new player's free hints.
    hangman::StateForDiff state;
    words::ReadWordRecord(json, state);
    return state;
}

}  // namespace lumidor
