/*
 * Fills the end screen of a game and passes on what the player chooses. Scores, play time and the
 * word are handed in first; Show then writes the texts and switches the object on as its last
 * step. Which parts exist depends on the kind, so several methods test a part before they use it.
 * Home and play again both end in Choose, where one flag lets a single answer through until the
 * next Show.
 */
#include "gameframework/results/game_over.h"

#include <cmath>

#include "foundation/log/enforce.h"
#include "framework/button.h"
#include "gameframework/game_info.h"
#include "gameframework/host/game_menu.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/widgets/game_score.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "services/service_settings.h"
#include "ui/localized_text.h"

namespace lumidor {

void GameOver::Show(const GameInfo& gameInfo, Difficulty difficulty, std::function<void(bool)> onCompletion)
{
    // Only the address is kept, and later taps on report or statistics read it again, so the game
    // info has to outlive the showing.
    gameInfo_ = &gameInfo;
    difficulty_ = difficulty;
    onCompletionCallback_ = std::move(onCompletion);
    didHomeOrPlayAgainAlready_ = false;
    if (icon_) icon_->picture = gameInfo.gameIcon;
    ShowSubtitle();
    ShowStatistics();
    ShowReport();
    bool leadsToNextLevel =
        kind_ == Kind::Success && (gameInfo.isLevelBased || gameInfo.playButtonShowsLevel);
    // Set at each showing, because the screen can be used again: without defaultText_ the "Next
    // level" of an earlier win would stay.
    playAgainText_->Set(gameInfo.forceShowPlayAgainInGameOver ? "Play again"
                        : leadsToNextLevel                    ? "Next level"
                                                              : defaultText_);
    object.SetActive(true);
}

void GameOver::ShowSubtitle()
{
    bool isNamed = difficulty_ != Difficulty::Online;
    LocalizedString difficulty = isNamed ? ToCamelCaseString(difficulty_) : "";
    // Taking the time also resets it, so it cannot turn up again in a later game. Fractions are
    // cut: 125.7 reads "2 min 5 s", and 0.6 counts as no time.
    int seconds = int(std::exchange(playTime_, 0));
    if (kind_ == Kind::WithScore && isNamed)
        subtitle_->SetFormatted("Game over · {0}", difficulty);
    else if (kind_ == Kind::WithScore)
        subtitle_->Set("Game over");
    else if (seconds >= 60 && isNamed)
        subtitle_->SetFormatted("{0} · {1} min {2} s", difficulty, seconds / 60, seconds % 60);
    else if (seconds > 0 && isNamed)
        subtitle_->SetFormatted("{0} · {1} s", difficulty, seconds);
    else
        subtitle_->Set(difficulty.baseLocString);
}

void GameOver::ShowStatistics()
{
    auto statistics = gameInfo_->hasStatistics ? Statistics::GetStatistics(*gameInfo_, difficulty_)
                                               : std::vector<Statistic>();
    statsButton_->object.SetActive(!statistics.empty());
    if (!values_) return;
    // Asks for the word's own switch, as the screen around it may still be off. The word and the
    // values share one place, so only one of them may show.
    bool isSpelled = correctWord_ && correctWord_->IsActiveSelf();
    values_->SetActive(!statistics.empty() && !isSpelled);
    std::size_t count = std::min(statistics.size(), valueTexts_.size());
    for (std::size_t i = 0; i < valueTexts_.size(); ++i) {
        auto& cell = *valueTexts_[i].number->object.Parent();
        cell.SetActive(i < count);
        if (i >= count) continue;
        // Shares out the width less 20: of 800, three cells get 260 each and two get 390. With no
        // statistics each cell is skipped above, so nothing is divided by 0.
        cell.SetSize({(values_->Size().x - 20) / float(count), cell.Size().y});
        valueTexts_[i].number->Set(statistics[i].value);
        valueTexts_[i].name->Set(statistics[i].key);
    }
}

void GameOver::FillScores(double score, const BestScores& best, const BestScores& before)
{
    constexpr const char* praises[] = {"Best of today!", "Best of the week!", "Best of all time!"};
    const double scores[] = {best.today, best.thisWeek, best.allTime};
    const double older[] = {before.today, before.thisWeek, before.allTime};
    scoreText_->Set(ScoreToString(score));
    newBest_->object.Parent()->SetActive(false);
    for (int i = 0; i < 3; ++i) {
        bool isReached = score > 0 && score >= scores[i];
        auto& [number, name, bar] = valueTexts_[i];
        number->Set(ScoreToString(scores[i]));
        number->tint = isReached ? Palette::honeyText : Palette::ink;
        auto& track = *bar->Parent();
        float share = best.allTime > 0 ? float(scores[i] / best.allTime) : 0;
        // At least as wide as it is high, which keeps the ends round. On a track of 788 by 24, a
        // score of 250 against a best of 1000 gives 197, and 10 gives 24 instead of about 8.
        bar->SetSize({std::max(track.Size().y, track.Size().x * share), track.Size().y});
        bar->Get<Shape>()->alpha = isReached ? 1 : 0.55f;
        // Equalling the old best colours the number but earns no praise, and neither does the
        // first score of a period, where the older one is 0. Later rounds overwrite the text, so
        // the longest period wins.
        if (!isReached || older[i] == 0 || score <= older[i]) continue;
        newBest_->Set(praises[i]);
        newBest_->object.Parent()->SetActive(true);
    }
}

// --- words --------------------------------------------------------------------------------------------

void GameOver::SetLastWord(const std::string& word, const std::string& language, bool showReportButton)
{
    lastSetCorrectWord_ = word;
    lastSetLang_ = language;
    lastSetShowReportButton_ = showReportButton;
}

void GameOver::SetCorrectWord(const std::string& word, const std::string& language, bool showReportButton)
{
    // Stored before the test below, so a screen without a row for the word, as after a success,
    // can still offer the report.
    SetLastWord(word, language, showReportButton);
    if (!Enforce::NotNullKelvar(correctWord_, "SetCorrectWord() - this end has no room for a word")) return;
    correctWord_->SetActive(true);
    Spell(word);
}

void GameOver::HideCorrectWord()
{
    if (correctWord_) correctWord_->SetActive(false);
    lastSetCorrectWord_.clear();
    lastSetLang_.clear();
}

void GameOver::ShowReport()
{
    if (!buttonReport_) return;
    buttonReport_->SetActive(gameInfo_->showsSolution && !lastSetCorrectWord_.empty() &&
                             lastSetShowReportButton_ && ServiceSettings::Current().SendsEvents());
    reportDone_->SetActive(false);
}

void GameOver::OnReportBadWordButtonClicked()
{
    if (didHomeOrPlayAgainAlready_ || !Enforce::NotEmpty(lastSetCorrectWord_)) return;
    if (!GameMenu::instance) return;
    auto onReported = [self = Ref(this)] {
        if (!self) return;
        self->buttonReport_->SetActive(false);
        self->reportDone_->SetActive(true);
    };
    GameMenu::instance->ReportWord(lastSetCorrectWord_, gameInfo_->id, lastSetLang_, onReported);
}

// --- what the player chooses --------------------------------------------------------------------------

void GameOver::Choose(bool playAgain)
{
    if (std::exchange(didHomeOrPlayAgainAlready_, true)) return;
    // Cleared before the callback runs: if that sets the word of a next game, clearing afterwards
    // would wipe it out.
    lastSetCorrectWord_.clear();
    lastSetLang_.clear();
    if (Enforce::NotNull(onCompletionCallback_)) onCompletionCallback_(playAgain);
}

void GameOver::OnStatisticsButtonClicked()
{
    if (!didHomeOrPlayAgainAlready_ && GameMenu::instance)
        GameMenu::instance->OpenStatistics(*gameInfo_, difficulty_, [] {});
}

}  // namespace lumidor
