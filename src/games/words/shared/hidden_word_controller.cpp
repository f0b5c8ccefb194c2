/*
 * Handles frames, hints and statistics for games with a hidden word, while the derived game
 * supplies the hint count, the hint itself and the change of word. OnFrame looks for a new
 * difficulty or language, and WaitForStartHints holds that back for a while.
 */
#include "games/words/shared/hidden_word_controller.h"

#include "gameframework/statistics/base_statistics.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/widgets/power_button.h"
#include "ui/keyboard.h"

namespace lumidor::words {

void HiddenWordController::OnFrame()
{
    keyboard->SetRaycastingEnabled(canTap());
    // The check comes last, so it isn't even asked while taps are off or start hints are still
    // appearing.
    if (canTap() && !stillShowingStartHints_ && CheckForDifficultyOrLanguageChange())
        OnDifficultyOrLanguageChange();
}

void HiddenWordController::WaitForStartHints(float seconds)
{
    stillShowingStartHints_ = true;
    DoAfterDelay(seconds + 0.2f, [this] { stillShowingStartHints_ = false; });
}

void HiddenWordController::OnHintClick()
{
    if (!TakesHints()) return;
    // freeUses points at the game's own saved count, not at a copy.
    OnPowerUpButtonClick({
        .button = hintButton,
        .reason = RewardedAdReason::Hint,
        .givePowerUp = [this](auto onGaveHint) { GiveHint(onGaveHint); },
        .freeUses = &NumHintsRemaining(),
    });
}

void HiddenWordController::UpdateHintButton(bool justGotAHint)
{
    hintButton->SetNumber(NumHintsRemaining(), justGotAHint);
}

void HiddenWordController::ReportWords(const WordGameStatistics& record, std::vector<Statistic> more)
{
    std::vector<Statistic> statistics{{"Words solved", record.totalSuccesses},
                                      {"Percentage success", record.PercentSuccessStr()}};
    statistics.insert(statistics.end(), more.begin(), more.end());
    ReportStatistics(statistics);
}

}  // namespace lumidor::words
