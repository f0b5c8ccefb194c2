// The score of one player in the top bar. The line below it names the difficulty and the best of today, of
// the week or of all time: the next that can still be beaten.
#pragma once
#include <optional>
#include <string>

#include "foundation/difficulty.h"
#include "foundation/enum_names.h"
#include "platform/scene/component.h"

namespace lumidor {

class LocalizedRichText;
class PrefixedLog;
class Text;

// "4,812"; above 999,999 cut short, as in "1,234K".
std::string ScoreToString(double score);

class GameScoreSinglePlayer : public Component {
public:
    LUMIDOR_ENUM(Period, Today, ThisWeek, AllTime);

    GameScoreSinglePlayer();  // built below its object, which fills the bar

    void SetIsStreak(bool streak);  // it counts games won in a row
    void SetDifficulty(Difficulty difficulty);
    void SetScore(double score);
    void InitHighScores(double today, double thisWeek, double allTime);
    // Shows the best of a period, and celebrates when the score has just beaten that of a shorter one, or is
    // itself the new best of all.
    void SetHighScore(double highScore, Period period, bool isOnStart, bool scoreHasChanged);
    void GameEnding();
    void OnLateFrame() override { ArrangeSmallLine(); }

private:
    void WriteBest(Period period, double score);
    void PlaceStrip(float y);
    void ArrangeSmallLine();
    void PlayNewHigh(const PrefixedLog& log);

    Ref<LocalizedRichText> difficultyText_;
    Ref<Text> scoreText_, dot_;
    Ref<SceneObject> strip_;  // of the three bests
    Ref<LocalizedRichText> highScoreTexts_[3];
    Ref<SceneObject> newHighAnimation_;
    bool isStreak_ = false, haveReachedAllTimeHigh_ = false;
    double lastSetScore_ = 0;
    std::optional<Period> lastPeriod_;
};

}  // namespace lumidor
