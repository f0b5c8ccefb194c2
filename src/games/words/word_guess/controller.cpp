/*
 * Runs a game from the choice of the word to the result. Screen keys and typed characters both end
 * in ParseInput, which edits the current Round through State(); the board, submit button and save
 * follow each change. SubmitRow turns a full row into marks, blocks input while they are shown and
 * ends the game on a win or loss. Characters typed during that block wait in typedAhead_ and are
 * played back in OnLateFrame. State() depends on state_, which OnStart fills before the first word
 * is begun or resumed.
 */
#include "games/words/word_guess/controller.h"

#include <stdexcept>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/random_pick.h"
#include "framework/haptic.h"
#include "framework/tween/anim_utils.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/widgets/power_button.h"
#include "games/words/word_guess/board_view.h"
#include "games/words/word_guess/submit_button.h"
#include "models/ab_settings.h"
#include "models/debug_options.h"
#include "models/experiment.h"
#include "platform/input/double_click.h"
#include "platform/input/touch.h"
#include "ui/fold_letters.h"
#include "ui/keyboard.h"
#include "ui/localization.h"

namespace lumidor::word_guess {
namespace {

constexpr int reminderToSubmit = 6000;  // ms
constexpr bool useLanguageNativeKeyboard = true;
constexpr const char *submitSound = "submit", *winSound = "win", *loseSound = "lose", *hintSound = "hint";

constexpr int rowIsBeingMarked = 1;  // a reason why the game takes no input

LUMIDOR_ENUM(AbIndexes, StuckHint, ReportButton);
constexpr Experiment stuckHint{AbIndexes::StuckHint, true, {false, true}};
constexpr Experiment reportButton{AbIndexes::ReportButton, false, {false, true}};
const ExperimentSet experiments{stuckHint.Retired(), reportButton};

// Occupied and Empty tell nothing about a letter, so its key stays unmarked.
KeyMark MarkOf(LetterState state)
{
    switch (state) {
        case LetterState::Correct: return KeyMark::Right;
        case LetterState::WrongSpot: return KeyMark::Near;
        case LetterState::Incorrect: return KeyMark::Wrong;
        case LetterState::Occupied:
        case LetterState::Empty: break;
    }
    return KeyMark::None;
}

}  // namespace

// --- start ------------------------------------------------------------------------------------------

void WordGuess::OnStart()
{
    LevelControllerExt::OnStart();
    // The two switches below are read from the values that this call sets up, so it has to come
    // first.
    InitAbSettings(experiments);
    helpsStuckPlayers_ = stuckHint.In(abSettings()->Values());
    showReportButton_ = reportButton.In(abSettings()->Values());
    ActivateRestartButton();
    submitButton->SetOnClick([this] { SubmitRow(); });
    shouldSubmitToast_.PointAt(submitButton.get());
    hintToast_.PointAt(hintButton.get());
    hintButton->worksWhileBusy = true;
    // Asked later, not now: state_ is still empty here, and State() may be called only once it has
    // been filled below.
    hintButton->restsWhile = [this] { return State().gameIsFinished; };
    keyboard->Init(language, useLanguageNativeKeyboard, {}, [this](KeyBase& key) { OnKeyTapped(key); });

    wordCommon_.emplace("wordguess");
    state_.emplace("wordguess", difficultySetting, language,
                   [](Difficulty difficulty, Language) { return StateForDiff(GetSettings(difficulty)); });
    // Moves the time since the last save from the timer into the state and restarts the timer, so
    // no stretch is counted twice. TimeSoFarOnThisPuzzle adds the two parts together.
    KeepSavedBy([this] {
        State().timeSoFarOnThisPuzzleMs += puzzleTimer_.GetMsAndReset();
        state_->SaveState();
    });
    // The word lists have to be there before BeginOrResume, which may pick a new word from them.
    LoadData();
    BeginOrResume();
    DebugOptions::CreateCategory("Statistics");
}

void WordGuess::LoadData()
{
    words_ = WordLists::Load(language);
    languageLoaded = language;
}

void WordGuess::BeginOrResume()
{
    // The finished flag is tested first because a won game holds the hidden word among its
    // guesses, which IsSound refuses. In this order an ordinary win isn't reported as damage.
    if (State().gameIsFinished || !Enforce::True(State().IsSound(), "The saved word is damaged"))
        return SetupRandomNewWord();
    RestoreState();
}

void WordGuess::RestoreState()
{
    ShowWord();
    if (IsGameReallyUnderway()) OnDidLoad();
}

void WordGuess::SetupRandomNewWord()
{
    auto hasRightLength = [](auto& word) { return word.size() == wordLength; };
    // The length filter keeps the rule that the rest of the game builds on: MarkGuess and the
    // board index wordLength letters without checking.
    auto word = wordCommon_->SelectWord(words_.solutions, difficultySetting, hasRightLength,
                                        GetSettings(difficultySetting).extraEasiness);
    if (!word) throw std::runtime_error("There is no word to guess");
    State().StartWord(*word);
    // ShowWord restarts the puzzle timer before Save adds its time to the state, so the new word
    // doesn't start with time that passed before it. The start hints come last, since ShowWord
    // resets the keyboard that they are struck out on.
    ShowWord();
    Save();
    GiveStartHints();
}

void WordGuess::GiveStartHints()
{
    // Each struck key is saved at once. If the game is left halfway through, ShowWord marks the
    // keys struck so far again, as KeyState reads incorrectHints.
    auto strikeOut = [this](KeyBase& key) {
        State().incorrectHints += key.Text();
        key.SetMark(KeyMark::Wrong);
        Save();
    };
    int count = GetSettings(difficultySetting).startHints;
    float seconds = keyboard->GiveHints(State().word, count, strikeOut, keyboard->object);
    WaitForStartHints(seconds);
}

void WordGuess::ShowWord()
{
    puzzleTimer_.Reset();
    // Characters that were typed ahead for the word before must not land in this one.
    typedAhead_.clear();
    board->Show(State());
    // The reset comes before the marks, which are then worked out afresh from the guesses and
    // hints in the state. Keys without text have no letter to look up and are passed over.
    keyboard->Reset(language, useLanguageNativeKeyboard);
    for (auto* key : keyboard->Keys())
        if (!key->Text().empty()) key->SetMark(MarkOf(State().KeyState(key->Text()[0])));
    UpdateSubmitButton();
    UpdateHintButton();
    hintToast_.OnLevelStartForStuckConsideration();
}

void WordGuess::Restart()
{
    if (LanguageChanged())  // while the result showed
        OnDifficultyOrLanguageChange();
    else
        SetupRandomNewWord();
}

void WordGuess::OnDifficultyOrLanguageChange()
{
    // Saved before the switch: afterwards State() is the game of the new difficulty and language,
    // and the time played would be added to that one.
    Save();
    state_->UpdateDifficultyAndLang(difficultySetting, language);
    if (LanguageChanged()) LoadData();
    BeginOrResume();
}

// --- typing -----------------------------------------------------------------------------------------

void WordGuess::OnKeyTapped(const KeyBase& key)
{
    // Backspace becomes a character so that screen keys and a real keyboard share one path.
    ParseInput(key.KeyCode() == KeyBase::backspace ? "\b" : key.Text());
}

void WordGuess::ParseInput(std::string_view text)
{
    for (char c : text) {
        // Asked again for each character, because a line feed may submit the row and block input.
        // What is left of the text is then dropped, which is why OnLateFrame hands over one
        // character at a time.
        if (!canTap()) return;
        if (c == '\b')
            DeleteLetter();
        else if (c == '\n' || c == '\r')
            SubmitRow();
        else
            EnterLetter(c);
    }
}

void WordGuess::EnterLetter(char letter)
{
    if (State().IsRowFull()) {
        // A letter beyond the fifth changes nothing. It brings up the reminder only if the row
        // would be accepted, so the player isn't told to submit a word that would be refused.
        if (CanSubmit()) shouldSubmitToast_.OnConfusedInputEvent();
        return;
    }
    // The state decides first: it turns down anything but letters, and board->Type reads the
    // letter that it has stored.
    if (!State().EnterLetter(letter)) return;
    board->Type(State());
    Save();
    hintToast_.OnCorrectInputForStuckConsideration();
    UpdateSubmitButton();
}

void WordGuess::DeleteLetter()
{
    if (!State().DeleteLetter()) return;
    board->Delete(State());
    Save();
    hintToast_.OnCorrectInputForStuckConsideration();
    UpdateSubmitButton();
}

// The hidden word of a saved game may have left the lists since.
bool WordGuess::CanSubmit()
{
    if (!State().IsRowFull()) return false;
    return State().Typed() == State().word || words_.IsValidWord(State().Typed());
}

void WordGuess::UpdateSubmitButton()
{
    // Three cases: no value while the row is incomplete, true for a full row that would be
    // accepted, false for one that wouldn't.
    std::optional<bool> canSubmit;
    if (State().IsRowFull()) canSubmit = CanSubmit();
    submitButton->SetCanSubmit(canSubmit);
}

// --- guesses ----------------------------------------------------------------------------------------

void WordGuess::SubmitRow()
{
    if (!canTap()) return;
    if (State().columnIndex == 0) return submitNoLettersToast_.OnConfusedInputEvent();
    if (!State().IsRowFull()) return submitNotFiveLettersToast_.OnConfusedInputEvent();
    shouldSubmitToast_.OnCorrectEvent();
    timeWaitingToSubmit_.SetNull();
    // A copy taken now, since Submit moves on to the next row while the marks are still to be
    // shown.
    std::string guess = State().Typed();
    // Menu words are caught before the word check, as they would fail it. The row is left as it is
    // and no guess is used up, so the same word can be submitted again and again.
    if (LUMIDOR_DEVELOPMENT && DeveloperMenus::IsMenuWord(guess)) {
        if (auto showMenu = developerMenus_.Submit(guess)) showMenu(*this);
        return;
    }
    if (!CanSubmit()) return RefuseWord();

    hintToast_.OnCorrectInputForStuckConsideration();
    for (auto* toast : {&submitNoLettersToast_, &submitNotFiveLettersToast_, &submitInvalidWordToast_})
        toast->OnCorrectEvent();
    PlayAudio(submitSound);
    // Submit runs before ShowMarks is entered, so there and in the board the guess is already the
    // row before rowIndex.
    ShowMarks(guess, State().Submit());
    UpdateSubmitButton();
    if (State().IsWon())
        OnWon();
    else if (State().IsLost())
        OnLost();
    // Comes after OnWon and OnLost, so that the guess and the result it led to are stored
    // together.
    Save();
}

void WordGuess::RefuseWord()
{
    EndDoubleClick();  // it would be refused twice
    board->Refuse(State().rowIndex);
    PlayAudio("error");
    LocalizedString validWordInLanguageString = submitInvalidWordToast_.Text();
    LocalizedString languageString = std::string(EnumName(language));
    submitInvalidWordToast_.OnConfusedInputEvent(
        {.textOverride = validWordInLanguageString.FormatString(languageString),
         .preventAutoTranslate = true});
}

// Tile after tile turns, and its key takes over what it tells.
void WordGuess::ShowMarks(const std::string& guess, const Marks& marks)
{
    Block(rowIsBeingMarked);
    // Input returns one step after the last tile: in an ordinary guess that tile is seen at 2.2
    // seconds and the block ends at 2.7, in the final one at 1.0 and 1.2.
    DoAfterDelay(Board::ShowIfCorrectDelay(State(), wordLength), [this] { Unblock(rowIsBeingMarked); });
    board->ShowMarks(State(), marks, [this, guess, marks](int column) {
        auto state = State().KeyState(guess[column]);
        // When a letter occurs twice in the guess, only its best mark reaches the key. With the
        // word CRANE and the guess EERIE, the first two E are wrong and leave the key alone; the
        // fifth is exact and sets it.
        if (marks[column] == state) keyboard->GetKey(guess[column])->SetMark(MarkOf(state));
        if (marks[column] == LetterState::WrongSpot)
            Haptic::LightFeedback();
        else
            Haptic::MediumFeedback();
    });
}

void WordGuess::OnWon()
{
    UpdateStats(true);
    if (State().GiftHint(GetSettings(difficultySetting))) UpdateHintButton(true);
    // The last tile of a final guess is seen at 1.0 seconds, so the sound at 1.15, the jump at 1.3
    // and the result at 1.85 follow it. Changing the staggering in the board means changing these
    // too.
    DoAfterDelay(1.15f, [this] {
        PlayAudio(winSound);
        Haptic::HeavyFeedback();
    });
    DoAfterDelay(1.3f, [this] { board->Celebrate(State().rowIndex - 1); });
    GameOverSuccess(1.85f, State().word, showReportButton_);
}

void WordGuess::OnLost()
{
    UpdateStats(false);
    DoAfterDelay(1.1f, [this] {
        PlayAudio(loseSound);
        Haptic::HeavyFeedback();
    });
    GameOverFail(1.5f, State().word, showReportButton_);
}

void WordGuess::UpdateStats(bool succeeded)
{
    // Runs before the report, which reads the statistics from the same state.
    State().FinishWord(succeeded);
    ReportWords(State(),
                {{"Average guesses", State().AverageGuesses()}, {"Best guesses", State().bestGuesses}});
}

// --- hints ------------------------------------------------------------------------------------------

void WordGuess::GiveHint(const PowerUpUse::Consume& onGaveHint)
{
    std::string letters = State().LettersToHint();
    // Leaves without calling onGaveHint, so no hint is used up.
    if (letters.empty()) {
        Log::Warning("Not doing anything, as no letters free!?");
        return cantHintAsAlreadyKnowAllLettersToast_.OnConfusedInputEvent(
            {.limitForSecondCase = 999999, .limitForSecondCasePerGame = 999999});
    }
    char letter = GetRandomElement(letters);
    // Kept in the state so that KeyState gives WrongSpot for the letter and ShowWord can mark its
    // key again after loading.
    State().correctButUnknownPosHints += letter;
    ++State().hintsUsed;
    auto& key = *keyboard->GetKey(letter);
    key.SetMark(KeyMark::Near);
    key.AdjustMovedForwards(true);
    AnimUtils::Bulge(key).SetOnComplete([&key] { key.AdjustMovedForwards(false); });
    PlayAudio(hintSound);
    Haptic::MediumFeedback();
    onGaveHint();
}

// Points at the submit button when a word is typed, and at the hints when the player is stuck.
void WordGuess::ConsiderHelp()
{
    // The timer is null unless a full row is waiting, and starts in the first frame that sees one.
    // At six seconds it starts over, so the reminder can come again; for a word that would be
    // refused it stays silent.
    if (!State().IsRowFull())
        timeWaitingToSubmit_.SetNull();
    else if (timeWaitingToSubmit_.IsNull())
        timeWaitingToSubmit_.Reset();
    if (timeWaitingToSubmit_.GetMs() > reminderToSubmit) {
        timeWaitingToSubmit_.Reset();
        if (CanSubmit()) shouldSubmitToast_.OnConfusedInputEvent();
    }
    // Runs at intervals and not each frame, since Stuckness goes through the guesses for all 26
    // letters.
    if (State().gameIsFinished || !helpsStuckPlayers_ || !stuckCheckTimer_.Finished()) return;
    stuckCheckTimer_.Reset();
    hintToast_.OnTickForStuckConsideration(State().Stuckness());
}

// --- each frame -------------------------------------------------------------------------------------

void WordGuess::OnFrame()
{
    HiddenWordController::OnFrame();
    // Only while input is blocked: at other times typed letters arrive as presses of the screen
    // keys and would be entered twice.
    if (!canTap() && TakesTyping()) typedAhead_ += FoldLetters(Input::Typed(), language);
    ConsiderHelp();
}

// After the letters that were typed in the same frame.
void WordGuess::OnLateFrame()
{
    if (Input::WentDown(Key::Return) && TakesTyping()) typedAhead_ += '\n';
    // Stops as soon as a line feed has submitted a row. The characters behind it stay queued until
    // the marks have been shown.
    while (canTap() && !typedAhead_.empty()) {
        char next = typedAhead_.front();
        typedAhead_.erase(0, 1);
        ParseInput({&next, 1});
    }
}

// --- for reports and scripts ------------------------------------------------------------------------

void WordGuess::FillTrackingInf(Json& inf)
{
    inf.Set("word", State().word);
    // Milliseconds to seconds; the conversion to float comes first and keeps the fraction, so 1500
    // becomes 1.5.
    inf.Set("play_time_total", float(TimeSoFarOnThisPuzzle()) / 1000);
    inf.Set("num_hints_used", State().hintsUsed);
}

std::string WordGuess::DescribeState()
{
    // Indexed by the number of the state, so a change in the order of LetterState has to be made
    // here too.
    constexpr char signs[] = "  .?+";  // by LetterState
    std::string text = Format("word {0}, free hints {1}", State().word, State().numHintsRemaining);
    for (int row = 0; row < numRows; ++row) {
        auto& letters = State().rows[row];
        if (!letters.empty()) text += "\n" + letters + " ";
        if (row < State().rowIndex)
            for (auto mark : MarkGuess(State().word, letters)) text += signs[int(mark)];
    }
    return text;
}

}  // namespace lumidor::word_guess
