// The end of a game for one: solved, lost, or over with a score.
//
// Built below an object that fills the screen and is switched off. It never closes itself: what the player
// chooses goes to the callback of `Show`, and the host hides it.
#pragma once
#include <array>
#include <functional>
#include <string>

#include "foundation/difficulty.h"
#include "gameframework/high_scores.h"
#include "platform/scene/component.h"

namespace lumidor {

struct GameInfo;
class Image;
class LocalizedRichText;
class ResultScreen;
class Text;
class WButton;

class GameOver : public Component {
public:
    enum class Kind { Success, Fail, WithScore };

    explicit GameOver(Kind kind);

    void Show(const GameInfo& gameInfo, Difficulty difficulty,
              std::function<void(bool playAgain)> onCompletion);
    // Before `Show`: how it ended with a score, beside the best ones now and before, and how long it took to
    // solve.
    void FillScores(double score, const BestScores& best, const BestScores& before);
    void SetPlayTime(double seconds) { playTime_ = seconds; }

    // The word that a word game was about. It is spelled after a loss, and can be reported if the game
    // allows.
    void SetCorrectWord(const std::string& word, const std::string& language, bool showReportButton);
    void SetLastWord(const std::string& word, const std::string& language, bool showReportButton);
    void HideCorrectWord();

    void OnPlayAgainClick() { Choose(true); }
    void OnCloseClick() { Choose(false); }  // also the back key

private:
    // The parts of the screen; those of other kinds stay empty. Built in game_over_look.cpp.
    void BuildSuccess(ResultScreen& screen);
    void BuildFail(ResultScreen& screen);
    void BuildWithScore(ResultScreen& screen);
    void AddValues(ResultScreen& screen, float fromTop);
    void Spell(const std::string& word);
    void AddReport(ResultScreen& screen);
    void AddButtons(ResultScreen& screen, const char* playAgain, float fromTop);

    void ShowSubtitle();
    void ShowStatistics();
    void ShowReport();
    void Choose(bool playAgain);
    void OnStatisticsButtonClicked();
    void OnReportBadWordButtonClicked();

    Kind kind_;
    const GameInfo* gameInfo_ = nullptr;
    Difficulty difficulty_ = Difficulty::Medium;
    std::function<void(bool)> onCompletionCallback_;
    bool didHomeOrPlayAgainAlready_ = false;
    double playTime_ = 0;
    std::string lastSetCorrectWord_, lastSetLang_;
    bool lastSetShowReportButton_ = false;

    Ref<Image> icon_;
    Ref<LocalizedRichText> subtitle_, playAgainText_;
    std::string defaultText_;  // of the main button
    Ref<WButton> statsButton_;
    Ref<SceneObject> correctWord_, buttonReport_, reportDone_;

    struct Value {
        Ref<Text> number;
        Ref<LocalizedRichText> name;
        Ref<SceneObject> bar;
    };
    Ref<SceneObject> values_;          // the first three of the game's statistics
    std::array<Value, 3> valueTexts_;  // these, or the best scores
    Ref<Text> scoreText_;
    Ref<LocalizedRichText> newBest_;
};

}  // namespace lumidor
