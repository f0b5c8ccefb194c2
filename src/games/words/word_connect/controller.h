// Plays word connect: words that are drawn through the letter circle fill a crossword, level after level.
#pragma once
#include <optional>

#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/loaders/game_state.h"
#include "games/words/word_connect/level_list.h"
#include "games/words/word_connect/level_sets.h"
#include "games/words/word_connect/saved_game.h"
#include "ui/smart_toast.h"
#include "ui/sound_ascender.h"

namespace lumidor {
class LevelBanner;
}  // namespace lumidor

namespace lumidor::word_connect {

// Forward declarations are enough for the Ref members; a source file that calls into these classes
// has to include their headers.
class CrosswordGrid;
class GuessText;
class LetterCircle;

class Wordfinder : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<CrosswordGrid> grid;
    Ref<LetterCircle> circle;
    Ref<GuessText> guessText;
    Ref<PowerButton> hintButton;
    Ref<SceneObject> reportIssueButton;
    Ref<LevelBanner> nextLevelPopup;

    void OnStart() override;
    void OnFrame() override;
    void Restart() override;  // from the first level
    void GameIsAboutToExit() override;
    // Can be asked before there is a state, and then gives 0. The accessors further down have no
    // such check.
    int Level() override { return state_ ? State().level : 0; }
    // Changes the number alone; the crossword in currentLevel stays until another one is put
    // there.
    void SetLevel(int level) { State().level = level; }
    Json GetGeneralTrackingInfo(bool isStart) override;
    std::string DescribeState() override;

    void OnHintClick();
    void OnShuffleClick();
    void OnReportIssueClick();

    // Dereferences state_ unchecked, so it must hold a value before this or an accessor built on
    // it is called. Where a reference is returned, a write through it changes the current state
    // itself, with no separate step to put it back.
    StateForDiff& State() { return state_->CurState(); }
    // Besides state_, currentLevel has to be filled too, so a crossword must have been created or
    // restored first.
    Crossword& CurrentLevel() { return State().currentLevel.value(); }
    std::vector<WordPlacement>& PlacedWords() { return State().placedWords; }
    std::vector<PlacedHint>& PlacedHints() { return State().placedHints; }
    int& NumHintsRemaining() { return State().numHintsRemaining; }
    int& HintsUsed() { return State().hintsUsed; }
    // Adds the time kept in the state to what the timer has run since. Whoever moves the timer's
    // time into the state has to restart the timer as well, or that stretch counts twice: 40000 ms
    // kept and 2500 on the timer make 42500, and storing that without a restart would read as
    // 45000.
    std::int64_t TimeSoFarOnThisPuzzle() { return State().timeSoFarOnThisPuzzleMs + puzzleTimer_.Ms(); }

private:
    enum Blocker { Celebrating = 1 };
    // The note with which a letter lands.
    struct HintPop {
        bool playHintPop = false;
        int popN = 0;
        bool autoIncPopN = false;
    };

    void DoAbSettingsInit();
    void LoadData();
    void SaveState();
    void LoadLevel(bool needToGetNext);
    Crossword CreateLevel();
    void RestoreProgress();
    void PlaceStartHints();
    void SwitchDifficultyOrLanguage();

    void PlayNoteAndUpdateText();
    void UpdateGuessText();
    void OnTouchEnded();
    void BulgeAndRemoveGuessText();
    void ShakeAndRemoveGuessText();
    void PlaceWord(const WordPlacement& placement, bool checkForCompletion, float delay);
    void PlaceLetter(LetterAndPos letter, float delay, HintPop pop);
    void PlayLetterSound(float pitch, float volume = 0.5f);
    void PlayHintNote(SoundAscender& notes, int note, bool autoAscend);
    void PlayWrongWordSound();

    void GiveHint(const PowerUpUse::Consume& onGaveHint);
    bool PlaceARandomHint(float delay, HintPop pop);  // false when no letter is hidden
    void UpdateHintButton(bool justGotAHint);

    void CheckForCompletion();
    void DoLevelComplete();
    void OnNextLevelPopupComplete();
    void SetNextLevelPopupBlocksInput(bool blocks);
    void NextLevel();

    std::optional<LevelSets> levelSets_;
    std::string lastFilenamePostfixForDebug_;
    LevelList levels_;
    std::optional<GameState<StateForDiff>> state_;
    TimerExcludingAppPauses puzzleTimer_;  // since the last save
    SoundAscender hintNotes_{1500}, letterNotes_{1500};
    Ref<SmartToast> dragToast_;
};

}  // namespace lumidor::word_connect
