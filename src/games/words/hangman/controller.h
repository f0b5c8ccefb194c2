// Plays hangman: tapped letters fill the word or pop a balloon, until the word is whole or the basket has
// landed.
#pragma once
#include <optional>

#include "framework/effect_pool.h"
#include "gameframework/loaders/game_state.h"
#include "games/words/hangman/round.h"
#include "games/words/hangman/saved_game.h"
#include "games/words/shared/hidden_word_controller.h"
#include "games/words/shared/word_common.h"
#include "ui/smart_toast.h"
#include "ui/sound_ascender.h"

namespace lumidor {
class KeyBase;
class WTransition;
}  // namespace lumidor

namespace lumidor::hangman {

class Drawing;
class Row;

class Hangman : public words::HiddenWordController {
public:
    // Set by the scene.
    Ref<Drawing> drawing;
    Ref<Row> row;
    Ref<WTransition> popupWin, popupLose;  // each with a Row of its own
    std::optional<ParticleSystemPool> revealedLetterEffect, wonLetterEffect;

    void OnStart() override;
    void Restart() override;
    bool GameHasDoneSomething() override { return round_.nRealGuesses > 0; }
    void GameIsAboutToExit() override;
    void FillTrackingInf(Json& inf) override;
    std::string DescribeState() override;

    void ParseInput(std::string_view text, KeyBase* key = nullptr);
    void OnHintButtonClick() { OnHintClick(); }
    int& NumHintsRemaining() override { return State().numHintsRemaining; }
    void ResetStreakIfMadeGuesses();

    // For a scene that shows the word on a popup of its own instead of the app's result.
    void ShowPopup(WTransition& popup);
    void OnWinPopupComplete() { OnPopupComplete(*popupWin); }
    void OnLosePopupComplete() { OnPopupComplete(*popupLose); }

private:
    StateForDiff& State() { return state_->CurState(); }

    void LoadData();
    void SetupNewWord();
    void SetRandomWord();
    int StartStage();
    void GiveStartHints();
    void OnDifficultyOrLanguageChange() override;

    void OnKeyTapped(KeyBase& key);
    void OnDisabledKeyTapped(const KeyBase& key);
    void AddGuess(char letter, KeyBase* key, float delay, bool isRealGuess);
    void RevealLetter(int place);
    void SetKeyDisabled(KeyBase& key, bool disabled);

    void OnWon();
    void OfferExtraLife();
    void DoGameOverFail();
    void ColorWord(bool won);
    void OnPopupComplete(WTransition& popup);
    void UpdateStats(bool succeeded);
    void UndoStatsFail();
    void ReportStats();

    // Answers when it will show; nothing if there is no letter to give.
    std::optional<float> ShowOneCorrectLetter(float delay);
    Routine GuessGivenLetterCo(char letter, float delay);
    void GiveHint(const PowerUpUse::Consume& onGaveHint) override;

    Round round_;
    words::WordCommon::Words solutions_;
    std::optional<words::WordCommon> wordCommon_;  // remembers the last words
    std::optional<GameState<StateForDiff>> state_;
    bool madeNewRecord_ = false;
    std::string lastValidKeyTapped_;
    bool showReportButton_ = false;
    SoundAscender soundAscender_{-1, false, false, 2};  // however slow the player, through two octaves
    SmartToast& tappingDisabledLetterToast_ = CreateSmartToast(
        "disabledLetterTap",
        "This letter is crossed-out as it's not part of the solution, so no point guessing it!", 5,
        {.yOffset = 60});
};

}  // namespace lumidor::hangman
