// Plays the word guessing game: keys become letters, full rows become guesses, until the word is found or the
// rows are used up.
#pragma once
#include <optional>

#include "gameframework/loaders/game_state.h"
#include "gameframework/widgets/countdown_timer.h"
#include "games/words/shared/hidden_word_controller.h"
#include "games/words/shared/word_common.h"
#include "games/words/word_guess/developer_menus.h"
#include "games/words/word_guess/saved_game.h"
#include "games/words/word_guess/word_lists.h"
#include "ui/smart_toast.h"

namespace lumidor {
class KeyBase;
}

namespace lumidor::word_guess {

class Board;
class SubmitButton;

class WordGuess : public words::HiddenWordController {
public:
    // Set by the scene.
    Ref<Board> board;
    Ref<SubmitButton> submitButton;

    void OnStart() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void Restart() override;
    bool GameHasDoneSomething() override { return IsGameReallyUnderway(); }
    void FillTrackingInf(Json& inf) override;
    std::string DescribeState() override;

    void ParseInput(std::string_view text);  // letters, backspace and line feed
    void SubmitRow();
    int& NumHintsRemaining() override { return State().numHintsRemaining; }

private:
    StateForDiff& State() { return state_->CurState(); }
    bool IsGameReallyUnderway() { return !State().gameIsFinished && State().IsUnderway(); }
    std::int64_t TimeSoFarOnThisPuzzle() { return State().timeSoFarOnThisPuzzleMs + puzzleTimer_.Ms(); }

    void LoadData();
    void BeginOrResume();
    void RestoreState();
    void SetupRandomNewWord();
    void GiveStartHints();
    void ShowWord();  // with all that is known about it
    void OnDifficultyOrLanguageChange() override;

    // Typed letters press the keys on the screen; those that come while a guess is being marked wait.
    bool TakesTyping() { return !State().gameIsFinished && !IsHeldByApp(); }
    void OnKeyTapped(const KeyBase& key);
    void EnterLetter(char letter);
    void DeleteLetter();
    bool CanSubmit();
    void UpdateSubmitButton();
    void RefuseWord();
    void ShowMarks(const std::string& guess, const Marks& marks);
    void OnWon();
    void OnLost();
    void UpdateStats(bool succeeded);

    // Also while a guess is being marked.
    bool TakesHints() override { return inited && TakesTyping(); }
    void GiveHint(const PowerUpUse::Consume& onGaveHint) override;
    void ConsiderHelp();

    WordLists words_;
    std::optional<words::WordCommon> wordCommon_;  // remembers the last words
    std::optional<GameState<StateForDiff>> state_;
    TimerExcludingAppPauses puzzleTimer_;  // since the last save
    TimerExAppPauses timeWaitingToSubmit_;
    CountdownTimer<TimerExcludingAppPauses> stuckCheckTimer_{250};
    bool helpsStuckPlayers_ = true, showReportButton_ = false;
    std::string typedAhead_;  // on a real keyboard, while a guess is being marked
    DeveloperMenus developerMenus_;

    static constexpr ToastLook overButtons{.yOffset = 250}, overFinger{.yOffset = 440};
    SmartToast& submitNoLettersToast_ = CreateSmartToast(
        "submitNoLetters", "You need to enter a word by tapping letters, and then you can submit it!", 6,
        overButtons);
    SmartToast& submitNotFiveLettersToast_ = CreateSmartToast(
        "submitNotFiveLetters", "You need to enter a full\nfive-letter word.", 5, overButtons);
    SmartToast& submitInvalidWordToast_ = CreateSmartToast(
        "submitInvalidWord", "The word needs to be a valid {0} word in order to submit it!", 6, overButtons);
    SmartToast& cantHintAsAlreadyKnowAllLettersToast_ = CreateSmartToast(
        "alreadyKnowAllLetters",
        "No hint available, as all the letters in the solution word have already been revealed!", 7,
        overButtons);
    SmartToast& shouldSubmitToast_ = CreateSmartToast(
        "shouldSubmit", "Tap the submit button to submit the word you entered as a guess!", 6, overFinger);
    SmartToast& hintToast_ =
        CreateSmartToast("hint", "Need Help?\nTap the hint button to be shown one letter!", 6, overFinger);
};

}  // namespace lumidor::word_guess
