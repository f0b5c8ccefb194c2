/*
 * Writes one player's score and, below it, the difficulty beside a small window onto a strip of
 * three bests. SetHighScore() writes a best, decides whether to celebrate and scrolls the strip to
 * its row, while ArrangeSmallLine() centres the line again on each late frame. The decision
 * compares the best with the score last given to SetScore(), which therefore has to be called
 * first, and looks at the period of the previous call.
 */
#include "gameframework/widgets/game_score.h"

#include "foundation/log/timed_log.h"
#include "foundation/text/numbers.h"
#include "framework/audio_manager.h"
#include "framework/tween/tween.h"
#include "gameframework/widgets/ground_ink.h"
#include "platform/draw/particles.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

using Period = GameScoreSinglePlayer::Period;

constexpr float heightOfEachPeriod = 44, scrollTime = 0.3f;
constexpr float dotWidth = 30;  // with the space around it
constexpr double secondsOfNewHigh = 4;

// Where the strip stands to show this row in its window.
float StripAt(Period period)
{
    // Today gives 44, ThisWeek 0 and AllTime -44. A row is placed at the opposite height, so row
    // and strip add up to 0 when it is in the window.
    return float(1 - int(period)) * heightOfEachPeriod;
}

// Makes the text's object as wide as the text, and returns that width.
float FitWidth(Text& text)
{
    float width = text.Get().empty() ? 0 : std::ceil(text.Preferred().x) + 2;
    text.object.SetSize({width, heightOfEachPeriod});
    return width;
}

void BuildNewHigh(SceneObject& effect)
{
    effect.With<Particles>(Burst{.count = 40,
                                 .picture = "spark",
                                 .tints = {Palette::honey, Palette::coral, Palette::white},
                                 .seconds = 1.1f,
                                 .size = 36,
                                 .speed = 620,
                                 .gravity = -700,
                                 .area = {240, 40}});
}

}  // namespace

std::string ScoreToString(double score)
{
    return ToPostfixedString(score, 999999, 999999, true);
}

GameScoreSinglePlayer::GameScoreSinglePlayer()
{
    TextStyle soft{.size = 34, .tint = Palette::softInk};
    auto at = [](float fromTop, float height) {
        return Place{.at = {0, -fromTop}, .size = {560, height}, .anchor = Anchors::Top};
    };
    scoreText_ =
        object.Add("Score", at(112, 84)).With<Text>("", TextStyle{.size = 72, .weight = Weight::Bold});
    auto& smallLine = object.Add("SmallLine", at(176, heightOfEachPeriod));
    difficultyText_ = smallLine.Add("Difficulty").With<LocalizedRichText>("", soft);
    dot_ = smallLine.Add("Dot", {.size = {dotWidth, heightOfEachPeriod}}).With<Text>("·", soft);
    strip_ = smallLine.Add("Window").Add("Strip");
    for (auto period : EnumValues<Period>())
        highScoreTexts_[int(period)] =
            strip_->Add("Best", {.at = {0, -StripAt(period)}}).With<LocalizedRichText>("", soft);
    for (auto* text : object.FindAll<Text>()) text->object.With<GroundInk>(*text);
    PlaceStrip(StripAt(Period::AllTime));
}

// Centres "MEDIUM mode · Best 980" as a whole. While the strip scrolls, its width blends from row to row.
void GameScoreSinglePlayer::ArrangeSmallLine()
{
    float best = 0;
    for (auto& text : highScoreTexts_) {
        float width = FitWidth(*text), y = text->object.At().y;
        text->object.SetAt({width / 2, y});
        // A row counts by how near it is to the window: with the strip at -22, halfway between
        // week and all time, widths of 120 and 180 give 150.
        best += width * std::max(0.f, 1 - std::abs(strip_->At().y + y) / heightOfEachPeriod);
    }
    float difficulty = FitWidth(*difficultyText_);
    // A difficulty of 200 and a best of 170 make 400 with the dot, so the line runs from -200 to
    // 200. If either is empty, the dot and its space go.
    float dot = difficulty > 0 && best > 0 ? dotWidth : 0, left = -(difficulty + dot + best) / 2;
    difficultyText_->object.SetAt({left + difficulty / 2, 0});
    dot_->object.SetActive(dot > 0);
    dot_->object.SetAt({left + difficulty + dot / 2, 0});
    strip_->Parent()->SetAt({left + difficulty + dot, 0});
}

void GameScoreSinglePlayer::SetIsStreak(bool streak)
{
    isStreak_ = streak;
    if (streak) difficultyText_->Set("Current Streak");
}

void GameScoreSinglePlayer::SetDifficulty(Difficulty difficulty)
{
    // During a streak the caption stays. SetIsStreak(false) lets the next difficulty in but
    // doesn't write one itself.
    if (!isStreak_) difficultyText_->Set(ToUpperCaseString(difficulty) + " mode");
}

void GameScoreSinglePlayer::SetScore(double score)
{
    scoreText_->Set(ScoreToString(score));
    lastSetScore_ = score;
}

void GameScoreSinglePlayer::WriteBest(Period period, double score)
{
    constexpr const char* texts[] = {"Today {0}", "This week {0}", "Best {0}"};
    highScoreTexts_[int(period)]->SetFormatted(texts[int(period)], ScoreToString(score));
}

void GameScoreSinglePlayer::InitHighScores(double today, double thisWeek, double allTime)
{
    WriteBest(Period::Today, today);
    WriteBest(Period::ThisWeek, thisWeek);
    WriteBest(Period::AllTime, allTime);
    // Keeps SetHighScore() from seeing a new best of all until SetScore() has been called again,
    // since it asks for a last score above 0.
    lastSetScore_ = -1;
}

void GameScoreSinglePlayer::SetHighScore(double highScore, Period period, bool isOnStart,
                                         bool scoreHasChanged)
{
    auto before = lastPeriod_;
    PrefixedLog log(
        Format("GameScore.SetHighScore({0},{1},isOnStart:{2},scoreHasChanged:{3},lastPeriod:{4}) #HIGH",
               highScore, period, isOnStart, scoreHasChanged, before));
    WriteBest(period, highScore);
    lastPeriod_ = period;
    if (isOnStart) {
        haveReachedAllTimeHigh_ = false;
        PlaceStrip(StripAt(Period::AllTime));
    } else {
        // True once per game: the flag stays set until the next call with isOnStart, so further
        // points above the old best don't celebrate again.
        bool isNewBest = period == Period::AllTime && !haveReachedAllTimeHigh_ && scoreHasChanged &&
                         lastSetScore_ > 0 && lastSetScore_ == highScore;
        if (isNewBest) haveReachedAllTimeHigh_ = true;
        if (before > period)
            log.Warning("period < lastPeriod - this should only happen if user restarts game within game");
        // An empty optional is less than any period, so a call without a previous period gives no
        // warning above, but here it has to be ruled out or it would celebrate. Going from Today
        // to ThisWeek does celebrate, even if the score is no best of all time.
        if (isNewBest || (before && *before < period)) PlayNewHigh(log);
        if (before == period) return;
    }
    VespinTween::Cancel(strip_);
    // The scroll starts at the strip's present height, so one that is cut short goes on without a
    // jump.
    VespinTween::Value(strip_, strip_->At().y, StripAt(period), scrollTime)
        .SetCurve(Ease::InOutQuad)
        .SetOnUpdate([this](float y) { PlaceStrip(y); });
}

// Rows outside the window have faded away.
void GameScoreSinglePlayer::PlaceStrip(float y)
{
    strip_->SetAt({0, y});
    for (auto& text : highScoreTexts_) {
        float distance = std::abs(y + text->object.At().y) / heightOfEachPeriod;
        // A row is gone at two thirds of its height from the window, and has an alpha of 0.25 when
        // two rows share the window equally.
        text->alpha = std::max(0.f, 1 - 1.5f * distance);
    }
}

void GameScoreSinglePlayer::PlayNewHigh(const PrefixedLog& log)
{
    if (newHighAnimation_) log.Warning("We already have a newHighAnimation instance!");
    // Removes a burst that is still there, so that newHighAnimation_ can stand for the one built
    // next.
    GameEnding();
    newHighAnimation_ = scoreText_->object.Build("NewBest", BuildNewHigh);
    newHighAnimation_->DestroyAfter(secondsOfNewHigh);
    GameTween::Punch(scoreText_->object, 1.2f);
    AudioManager::Play("new_best");
}

void GameScoreSinglePlayer::GameEnding()
{
    if (newHighAnimation_) newHighAnimation_->Destroy();
}

}  // namespace lumidor
