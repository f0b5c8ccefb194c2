#include "games/words/word_guess/saved_game.h"

#include "foundation/log/enforce.h"
#include "gameframework/widgets/powerup_count_handler.h"

namespace lumidor::word_guess {

const Settings& GetSettings(Difficulty difficulty)
{
    static constexpr Settings easy{6, 3, 1, 5, 6}, medium{2, 0, 1, 5, 6}, hard{1, 0, 1, 5, 6};
    if (difficulty == Difficulty::Hard) return hard;
    if (difficulty == Difficulty::Medium) return medium;
    if (difficulty != Difficulty::Easy) Enforce::Fail(Format("Unexpected difficulty: {0}", difficulty));
    return easy;
}

void StateForDiff::StartWord(const std::string& newWord)
{
    static_cast<Round&>(*this) = {.word = newWord};
    timeSoFarOnThisPuzzleMs = 0;
    gameIsFinished = false;
}

void StateForDiff::FinishWord(bool succeeded)
{
    gameIsFinished = true;
    AddResult(succeeded);
    totalGuesses += rowIndex;
    if (rowIndex < bestGuesses || bestGuesses < 1) bestGuesses = rowIndex;
}

bool StateForDiff::GiftHint(const Settings& settings)
{
    if (currentExtraHintEvery < 1) currentExtraHintEvery = settings.extraHintEveryInitial;
    return GiftFreeUse(numHintsRemaining, numSolvedSinceLastHintGift, currentExtraHintEvery,
                       settings.extraHintEveryMax);
}

}  // namespace lumidor::word_guess
