/*
 * Runs hangman from the choice of a word to the counting of its result. OnStart prepares keyboard,
 * saved state and word list, then SetupNewWord resets round_, picks a word and draws the first
 * stages; Restart goes through it again. Tapped, typed and given letters meet in AddGuess, which
 * changes round_ before it updates keys, drawing and tiles. From there a word ends in OnWon or in
 * OfferExtraLife. Reveals and given letters run after a delay, so they read round_ later than the
 * call that started them.
 */
#include "games/words/hangman/controller.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "framework/haptic.h"
#include "framework/transition.h"
#include "framework/tween/anim_utils.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/widgets/power_button.h"
#include "games/words/hangman/drawing.h"
#include "games/words/hangman/row.h"
#include "games/words/hangman/word_lists.h"
#include "models/ab_settings.h"
#include "models/debug_options.h"
#include "models/experiment.h"

namespace lumidor::hangman {
namespace {

constexpr int minLetters = 4;
constexpr float correctLetterDelayPerLetter = 0.3f;
constexpr bool useLanguageNativeKeyboard = true;
constexpr auto letterSound = "note_c", popSound = "balloon_pop", winSound = "win", loseSound = "lose";

constexpr auto unexpectedValue = "Unexpected value for abValue {1}: {0}";
LUMIDOR_ENUM(AbIndexes, ExtraStartStage, ReportButton);
constexpr Experiment extraStages{AbIndexes::ExtraStartStage, 0, {0, 1}, unexpectedValue};
constexpr Experiment reportButton{AbIndexes::ReportButton, false, {false, true}, unexpectedValue};
const ExperimentSet experiments{extraStages.Retired(), reportButton};

}  // namespace

// --- a new word -------------------------------------------------------------------------------------

void Hangman::OnStart()
{
    LevelControllerExt::OnStart();
    ActivateRestartButton();
    keyboard->Init(
        language, useLanguageNativeKeyboard, {}, [this](KeyBase& key) { OnKeyTapped(key); },
        [this](KeyBase& key) { OnDisabledKeyTapped(key); });

    wordCommon_.emplace("hangman");
    // The callback notes in madeNewRecord_ that a fresh state was needed, so isNewPlayer can be
    // worked out only after this.
    state_.emplace("hangman", difficultySetting, [this](Difficulty difficulty) {
        madeNewRecord_ = true;
        return StateForDiff(GetSettings(difficulty));
    });
    KeepSavedBy([this] { state_->SaveState(); });
    bool isNewPlayer = madeNewRecord_ && wordCommon_->RecentWordsCount() == 0;
    // Has to precede SetupNewWord, because StartStage reads these values.
    InitAbSettings(experiments, {.randomizeIfNothingSaved = isNewPlayer});
    showReportButton_ = reportButton.In(abSettings()->Values());
    // SetRandomWord picks from solutions_, so the list must be loaded before the first word is set
    // up.
    LoadData();
    SetupNewWord();
    DebugOptions::CreateCategory("Statistics");
}

void Hangman::LoadData()
{
    solutions_ = LoadSolutions(language);
    // Remembers which language solutions_ belongs to. Restart gives it to the keyboard, so keys
    // and words stay in the same language.
    languageLoaded = language;
}

void Hangman::Restart()
{
    if (LanguageChanged()) LoadData();  // maybe while the result showed
    keyboard->Reset(languageLoaded, useLanguageNativeKeyboard);
    row->Clear();
    SetupNewWord();
}

void Hangman::SetupNewWord()
{
    // Reset first, because SetRandomWord fills in the new word. The stage can follow later: a
    // letter given at the start reaches AddGuess after 0.1 s at the earliest, when stageN is set.
    round_ = {};
    SetRandomWord();
    round_.stageN = StartStage();
    drawing->ShowStages(round_.stageN);
    UpdateHintButton();
}

void Hangman::SetRandomWord()
{
    auto& settings = GetSettings(difficultySetting);
    // With maxLetters at 7, words of 4 to 7 letters pass, both ends included.
    auto wordIsOk = [&](const std::string& word) {
        return int(word.size()) >= minLetters && int(word.size()) <= settings.maxLetters;
    };
    // If no word fits, the round gets the five letters of ERROR, so the row still has tiles.
    round_.word = wordCommon_->SelectWord(solutions_, difficultySetting, wordIsOk, settings.extraEasiness)
                      .value_or("ERROR");
    row->SetNumTiles(int(round_.word.size()));
    Log::Info(Format("SetRandomWord - diff: {0}, initialHints: {1}", difficultySetting,
                     settings.numWrongLettersToGiveAtStartOfEachLevel));
    // Comes last, as the hints are chosen for round_.word.
    GiveStartHints();
}

int Hangman::StartStage()
{
    int usual = GetSettings(difficultySetting).startStage;
    // The experiment adds 0 or 1, so a startStage of 2 gives 2 or 3.
    int stage = usual + extraStages.In(abSettings()->Values());
    Log::Info(Format("SetupNewWord - diff: {0}, startStage: {1} (settings.startStage:{2})", difficultySetting,
                     stage, usual));
    return stage;
}

void Hangman::GiveStartHints()
{
    auto& settings = GetSettings(difficultySetting);
    // Wrong letters shown at the start just disable their keys. They don't pass through AddGuess,
    // so they cost no stage.
    auto showIncorrectHint = [this](KeyBase& key) { SetKeyDisabled(key, true); };
    float seconds = 0;
    if (int count = settings.numWrongLettersToGiveAtStartOfEachLevel; count >= 1)
        seconds = keyboard->GiveHints(round_.word, count, showIncorrectHint, keyboard->object);
    // The correct letter waits for the wrong ones: if those take 1.5 s, it is guessed at 1.6 s and
    // the wait becomes 1.6 s. When there is no letter to give, it stays 1.5 s.
    if (settings.startShowCorrectLetters > 0) seconds = ShowOneCorrectLetter(seconds).value_or(seconds);
    WaitForStartHints(seconds);
}

void Hangman::OnDifficultyOrLanguageChange()
{
    Save();
    state_->UpdateDifficulty(difficultySetting);
    ResetStreakIfMadeGuesses();
    DoRestart();
}

// --- guesses ----------------------------------------------------------------------------------------

void Hangman::OnKeyTapped(KeyBase& key)
{
    if (Enforce::True(key.KeyCode() != KeyBase::backspace, "Shouldn't be getting backspace in hangman!"))
        ParseInput(key.Text(), &key);
}

void Hangman::ParseInput(std::string_view text, KeyBase* key)
{
    for (char c : text) {
        // Asked again for each character, because the one before may have ended the word.
        if (!canTap()) return;
        if (c == '\b')
            Log::Info(
                "Shouldn't be receiving backspace in hangman! (unless testing on computer and typing it with "
                "keyboard)");
        else if (c == '\n' || c == '\r')
            Log::Info(
                "Shouldn't be receiving return/enter in hangman! (unless testing on computer and typing it "
                "with keyboard)");
        else
            AddGuess(c, key, 0, true);
    }
}

void Hangman::AddGuess(char letter, KeyBase* key, float delay, bool isRealGuess)
{
    // Given letters come without a key, so it is looked up here; marks and disabling below need
    // it.
    if (!key) key = keyboard->GetKey(letter);
    if (!key) return;  // it is no letter
    // From here on the letter is the one written on the key, so that round_ records guesses in a
    // single form.
    letter = key->Text()[0];
    if (round_.WasGuessed(letter))
        return Log::Warning(
            "Key entered that already guessed - shouldn't be possible! (unless testing on computer and "
            "typing it with keyboard)");
    tappingDisabledLetterToast_.OnCorrectEvent();
    lastValidKeyTapped_ = key->Text();
    // Letters from hints are left out of this count.
    if (isRealGuess) ++round_.nRealGuesses;

    auto places = round_.Guess(letter);
    if (places.empty()) {
        SetKeyDisabled(*key, true);
        // ShowStages takes a number of stages but ShowStage an index from 0: with stageN at 3,
        // index 2 is drawn.
        drawing->ShowStage(round_.stageN - 1);
        PlayAudio(popSound, {.randomPitch = 0.1f});
        if (round_.IsLost()) OfferExtraLife();
        return;
    }
    key->SetMark(ColorScheme::correctState);
    key->SetWBInteractable(false);
    // The places follow one another: a letter found three times appears at 0, 0.3 and 0.6 s when
    // delay starts at 0.
    for (int place : places) {
        DoAfterDelay(delay, [this, place] { RevealLetter(place); });
        delay += correctLetterDelayPerLetter;
    }
    // Decided by round_ and not by the tiles, so OnWon starts while later letters are still
    // waiting to pop in.
    if (round_.IsWon()) OnWon();
}

void Hangman::RevealLetter(int place)
{
    auto& tile = *row->tiles[place];
    tile.SetLetter(round_.word[place]);
    tile.PopIn();
    revealedLetterEffect->PlayEffect({.at = tile.object.Position(), .autoDestroyAfter = 2});
    soundAscender_.Play(AudioClipWithVolume(letterSound), {.autoAscend = true, .volume = 0.55f});
}

void Hangman::SetKeyDisabled(KeyBase& key, bool disabled)
{
    key.SetMark(disabled ? ColorScheme::incorrectState : ColorScheme::emptyState);
    key.SetWBInteractable(!disabled);
}

void Hangman::OnDisabledKeyTapped(const KeyBase& key)
{
    // The release of the very tap that disabled it.
    if (key.Text() == lastValidKeyTapped_) return lastValidKeyTapped_.clear();
    // The first call for the key just used was swallowed above and cleared lastValidKeyTapped_, so
    // a second tap on that key does get here.
    ConfusedInput input{.allowFinalCaseAfterCorrectEvents = true};
    if (round_.IsInWord(key.Text()[0]))
        input.textOverride = "You already correctly guessed this letter, so no need to guess it again!";
    tappingDisabledLetterToast_.OnConfusedInputEvent(input);
}

// --- the end of a word ------------------------------------------------------------------------------

void Hangman::OnWon()
{
    ColorWord(true);
    drawing->FlyOn();
    UpdateStats(true);
    if (State().GiftHint(GetSettings(difficultySetting))) UpdateHintButton(true);
    // Follows both the statistics and the gifted hint, so that one save keeps the two.
    Save();
    DoAfterDelay(0.3f, [this] {
        PlayAudio(winSound);
        Haptic::HeavyFeedback();
    });
    DoAfterDelay(0.4f, [this] {
        for (auto* tile : row->tiles) {
            AnimUtils::Bulge(tile->Text(),
                             {.timeMultiplier = 1.1f, .bulgeAmount = 1.3f, .pauseTimeMultiplier = 1.1f});
            wonLetterEffect->PlayEffect({.at = tile->object.Position(), .autoDestroyAfter = 2});
        }
    });
    GameOverSuccess(1.2f, round_.word, showReportButton_);
}

void Hangman::OfferExtraLife()
{
    // The loss is counted and saved before the question is shown, so it stands if the game closes
    // with the popup open. Accepting the life takes it back and saves again; declining counts
    // nothing more.
    UpdateStats(false);
    Save();
    auto onAnswer = [this](bool gotLife) {
        if (!gotLife) return DoGameOverFail();
        UndoStatsFail();
        Save();
        // Must precede HideStage, which needs the lowered number: if stageN falls from 8 to 7,
        // index 7 is hidden, the one that was drawn as 8 - 1.
        round_.TakeExtraLife();
        drawing->HideStage(round_.stageN);
    };
    ShowExtraLifePopup(onAnswer, {hintButton});
}

void Hangman::DoGameOverFail()
{
    ColorWord(false);
    PlayAudio(loseSound);
    Haptic::HeavyFeedback();
    GameOverFail(1.5f, round_.word, showReportButton_);
}

void Hangman::ColorWord(bool won)
{
    // Fills in the whole word, so a lost one also shows the letters that weren't found.
    row->ShowWord(round_.word, won ? ColorScheme::wonState : ColorScheme::lostState);
}

void Hangman::ShowPopup(WTransition& popup)
{
    // The popup has to contain a Row. It is filled right away, though the popup itself appears 2 s
    // later.
    auto& itsRow = *popup.object.Find<Row>();
    itsRow.SetNumTiles(int(round_.word.size()));
    itsRow.ShowWord(round_.word, ColorScheme::defaultState);
    DoAfterDelay(2, [popup = Ref(popup)] { popup->Appear(); });
}

void Hangman::OnPopupComplete(WTransition& popup)
{
    popup.Disappear();
    DoRestart();
}

// Leaving a word that was begun loses it. One that waits for the extra life is counted already.
void Hangman::GameIsAboutToExit()
{
    // Without a view, after a win or before anything was done, leaving costs neither the streak
    // nor a failure.
    if (!gameView() || gameWon() || !GameHasDoneSomething()) return;
    ResetStreak();
    if (!round_.IsLost()) UpdateStats(false);
}

void Hangman::ResetStreakIfMadeGuesses()
{
    if (GameHasDoneSomething()) ResetStreak();
}

// --- statistics -------------------------------------------------------------------------------------

void Hangman::UpdateStats(bool succeeded)
{
    State().AddWord(succeeded, round_.NumWrongGuesses());
    ReportStats();
}

void Hangman::UndoStatsFail()
{
    // Takes back the failure that OfferExtraLife counted, and stops at zero.
    if (State().totalFails > 0) --State().totalFails;
    ReportStats();
}

void Hangman::ReportStats()
{
    std::vector<Statistic> errors;
    // Average and best need at least one solved word; until then the report goes out with an empty
    // list.
    if (State().totalSuccesses > 0)
        errors = {{"Average errors", State().AverageGuesses2()}, {"Best errors", State().bestGuesses}};
    ReportWords(State(), errors);
}

// --- hints ------------------------------------------------------------------------------------------

void Hangman::GiveHint(const PowerUpUse::Consume& onGaveHint)
{
    // With no letter left to give, it ends before onGaveHint, so the hint isn't used up.
    if (!ShowOneCorrectLetter(0)) return;
    ++round_.hintsUsed;
    onGaveHint();
    Save();
}

std::optional<float> Hangman::ShowOneCorrectLetter(float delay)
{
    // Picks the letter now but guesses it later. The result is the moment of that guess, 0.1 s for
    // a delay of 0, which GiveStartHints uses as its waiting time; it is empty when there is no
    // letter to give.
    auto letter = round_.GiveLetter(Random::Current());
    if (!letter) return {};
    StartRoutine(GuessGivenLetterCo(*letter, delay + 0.1f));
    return delay + 0.1f;
}

Routine Hangman::GuessGivenLetterCo(char letter, float delay)
{
    co_await Seconds(delay);
    // It must not win a word that was lost meanwhile, nor one behind a question.
    if (!canTap()) co_await Until([this] { return canTap(); });
    // If the player has guessed the letter during the wait, AddGuess drops it with a warning and
    // nothing is counted twice.
    AddGuess(letter, nullptr, 0, false);
}

// --- for reports and scripts ------------------------------------------------------------------------

void Hangman::FillTrackingInf(Json& inf)
{
    inf.Set("word", round_.word);
    inf.Set("num_hints_used", round_.hintsUsed);
    inf.Set("extra_lifes_used", round_.extraLifesUsed);
}

std::string Hangman::DescribeState()
{
    // Wrong letters shown at the start don't appear here, because GiveStartHints marks their keys
    // without making a guess.
    std::string wrong(round_.incorrectGuesses.begin(), round_.incorrectGuesses.end());
    return Format("word {0}, shown {1}, wrong [{2}], stage {3} of {4}\n", round_.word, round_.Shown(), wrong,
                  round_.stageN, numStages) +
           Format("free hints {0}, solved {1}, failed {2}", NumHintsRemaining(), State().totalSuccesses,
                  State().totalFails);
}

}  // namespace lumidor::hangman
