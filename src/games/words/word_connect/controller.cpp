/*
 * Runs a crossword game whose words are found by drawing through a circle of letters. OnStart
 * connects the circle, loads levels and saved state, and calls LoadLevel, through which each new
 * or resumed level passes. A finished touch goes from OnTouchEnded through PlaceWord to
 * CheckForCompletion, and a hint that was asked for reaches the same check through GiveHint.
 * Completion blocks play until the popup is done, and NextLevel then loads the next board. State()
 * holds the level and its progress, while languageLoaded is the language on the board, which can
 * differ for a while from the chosen `language`.
 */
#include "games/words/word_connect/controller.h"

#include "framework/haptic.h"
#include "gameframework/widgets/level_banner.h"
#include "gameframework/widgets/power_button.h"
#include "games/words/shared/language_code.h"
#include "games/words/word_connect/crossword_grid.h"
#include "games/words/word_connect/guess_text.h"
#include "games/words/word_connect/letter_circle.h"
#include "models/debug_options.h"
#include "models/minigame_settings.h"
#include "platform/draw/canvas.h"

namespace lumidor::word_connect {
namespace {

constexpr auto letterSound = "letter", rightWordSound = "right_word", repeatWordSound = "repeated_word",
               winSound = "win";
constexpr float hintOnStartInitialDelay = 0.2f, hintOnStartStaggering = 0.2f;

struct Feedback {
    int level;
    Language lang;
    Difficulty diff;
    WordList words;
    LUMIDOR_RECORD(level, lang, diff, words)
};

}  // namespace

// --- starting and loading ---------------------------------------------------------------------------

void Wordfinder::OnStart()
{
    PrefixedLogWithTimer log("Wordfinder.OnStart");
    LevelControllerExt::OnStart();
    circle->onSelectionChanged = [this] { PlayNoteAndUpdateText(); };
    circle->sequencer.listUpdatedMaybe = [this] { UpdateGuessText(); };
    circle->sequencer.onTouchEnded = [this] { OnTouchEnded(); };
    reportIssueButton->SetActive(false);
    dragToast_ = CreateSmartToast("dragFinger", "Drag your finger between the letters to form a word.", 5,
                                  {.yOffset = 262});
    for (const char* category : {"Current Level", "Settings", "Overall Progress"})
        DebugOptions::CreateCategory(category);

    // The order matters: LoadData needs levelSets_ from here and may replace the language, the
    // state is then made for the language that was really loaded, and LoadLevel needs both levels
    // and state.
    DoAbSettingsInit();
    LoadData();
    state_.emplace("wordfinder", difficultySetting, language,
                   [](Difficulty difficulty, Language) { return StateForDiff(GetSettings(difficulty)); });
    KeepSavedBy([this] { SaveState(); });
    // False takes up the saved level if there is one.
    LoadLevel(false);
    if (JustShowedBetweenLevelAd() && Level() > 0) DoAfterDelay(0.25f, [this] { TriggerLevelUpAnimation(); });
}

void Wordfinder::DoAbSettingsInit()
{
    InitAbSettings(experiments);
    abSettings()->OverrideValue(TutorialSwitch, MinigameSettings::Instance().ShowWordfinderTutorialAbValue());
    levelSets_.emplace(*abSettings());
}

void Wordfinder::LoadData()
{
    if (!words::CodeOf(language)) {
        Log::Error(Format("Language missing!?: '{0}'", language));
        // Changes the setting itself, so that the state and the tracking follow the English levels
        // too.
        language = Language::English;
    }
    lastFilenamePostfixForDebug_ = levelSets_->GetLevelDataFilenamePostfix(language, difficultySetting);
    levels_ = LevelList::Load(language, difficultySetting, lastFilenamePostfixForDebug_);
    languageLoaded = language;
}

void Wordfinder::SaveState()
{
    // Reading the timer also resets it, so each save adds only the time since the last one.
    State().timeSoFarOnThisPuzzleMs += puzzleTimer_.GetMsAndReset();
    state_->SaveState();
}

void Wordfinder::LoadLevel(bool needToGetNext)
{
    PrefixedLogWithTimer log("Wordfinder.LoadLevel(#LOAD)");
    // A state without a level, as at the first start, gets a new one even when none was asked for.
    bool isNew = needToGetNext || !State().currentLevel;
    if (isNew) State().StartLevel(CreateLevel());
    // Level() counts from 0, the player from 1. This comes after CreateLevel, which may have
    // skipped levels.
    UpdateLevel(Level() + 1, false);
    CurrentLevel().SetupFollowingLoad();
    grid->LoadCrossword(CurrentLevel());
    circle->Show(CurrentLevel().GetLetters());
    UpdateGuessText();
    UpdateHintButton(false);
    puzzleTimer_.Reset();
    if (isNew) {
        // The hints are placed before saving, so that a restart shows the same ones instead of
        // choosing others.
        PlaceStartHints();
        Save();
        TrackLevelStart();
    } else {
        // Tracked before the progress is restored, because that may complete the level at once.
        TrackLevelResume();
        RestoreProgress();
    }
}

// A level whose words can't be laid out is skipped.
Crossword Wordfinder::CreateLevel()
{
    constexpr int mostSkips = 10;
    // Each skip also moves the player's level on. After ten failures the sample words are laid out
    // instead, so the search ends even when no level of the list works.
    for (int skips = 0; skips < mostSkips; ++skips, SetLevel(Level() + 1))
        if (auto crossword = levels_.LayOut(Level()); !crossword.words.empty()) return crossword;
    return Crossword::CreateCrossword(SampleWords(languageLoaded), Level());
}

void Wordfinder::RestoreProgress()
{
    State().MapToCurrentLevel();
    // PlaceWord appends each word to PlacedWords() again, so the list is emptied first and the
    // loop runs over the old contents. Otherwise it would grow while being read, and hold each
    // word twice.
    for (auto& placement : std::exchange(PlacedWords(), {})) PlaceWord(placement, false, 0);
    // The hints stay in their list: PlaceLetter only shows them.
    for (auto [x, y, letter] : PlacedHints()) PlaceLetter({letter, {x, y}}, 0, {});
    // Checked once, when all is back. A level that was saved complete, before the next one was
    // loaded, is finished here.
    CheckForCompletion();
}

void Wordfinder::PlaceStartHints()
{
    int count = GetSettings(difficultySetting).numHintsToPlaceAtStartOfEachLevel;
    // A small board would be half solved by many hints: with seven open tiles or fewer, a setting
    // of 4 gives 2.
    if (State().AllNotGuessedTiles().size() <= 7) count = std::min(2, count);
    for (int i = 0; i < count; ++i)
        PlaceARandomHint(hintOnStartInitialDelay + hintOnStartStaggering * i,
                         {.playHintPop = true, .popN = i});
}

void Wordfinder::SwitchDifficultyOrLanguage()
{
    // Saved while the state still belongs to the old difficulty and language. LoadData must also
    // come before the state changes over, since it may put English in place of the chosen
    // language.
    Save();
    TrackLevelQuit();
    LoadData();
    state_->UpdateDifficultyAndLang(difficultySetting, language);
    LoadLevel(false);
}

void Wordfinder::Restart()
{
    // Comes before LoadLevel, which lays out the level that Level() names.
    SetLevel(0);
    NumHintsRemaining() = GetSettings(difficultySetting).startNumHints;
    LoadLevel(true);
}

void Wordfinder::GameIsAboutToExit()
{
    TrackLevelQuit();
    GameTween::CancelBelow(object);
}

// --- drawing a word ---------------------------------------------------------------------------------

void Wordfinder::OnFrame()
{
    if (canTap() && !circle->LettersMoving()) {
        // The switch comes before the touches, so that a touch is never matched against a board
        // about to be replaced.
        if (CheckForDifficultyOrLanguageChange()) SwitchDifficultyOrLanguage();
        circle->CheckTouches();
    } else if (circle->sequencer.InDrag()) {  // a question has come over the board
        circle->ResetLine();
        UpdateGuessText();
    }
}

void Wordfinder::PlayNoteAndUpdateText()
{
    // The note follows the length of the guess: the third letter plays note 2, and taking it back
    // plays note 1.
    PlayLetterSound(SoundAscender::GetPitch(int(circle->GuessWord().size()) - 1));
    UpdateGuessText();
}

void Wordfinder::UpdateGuessText()
{
    std::string guess = circle->GuessWord();
    if (guess.size() >= 2) dragToast_->OnCorrectEvent();
    guessText->Show(guess);
}

void Wordfinder::OnTouchEnded()
{
    std::string guess = circle->GuessWord();
    // There are four outcomes: a word already placed, a new word, a wrong guess of two or more
    // letters, and a mere tap. Find gives null for the last two.
    auto* placement = State().Find(guess);
    if (placement && State().IsPlaced(*placement)) {
        PlayAudio(repeatWordSound);
        BulgeAndRemoveGuessText();
        grid->AnimateRepeatedWord(*placement);
    } else if (placement) {
        PlaceWord(*placement, true, 0);
        PlayAudio(rightWordSound);
        Haptic::MediumFeedback();
        guessText->ShowVerdict(true);
        BulgeAndRemoveGuessText();
        // Saved after PlaceWord, so the new word is included. If it was the last one, the saved
        // level is complete, and RestoreProgress goes on from there after a restart.
        Save();
    } else if (guess.size() >= 2) {
        PlayWrongWordSound();
        guessText->ShowVerdict(false);
        ShakeAndRemoveGuessText();
    } else {
        // One letter or none is a tap rather than a guess, and counts towards showing the drag
        // advice, unless the finger was on another widget.
        if (!circle->IsFingerOnOtherWidget())
            dragToast_->OnConfusedInputEvent({.limitForSecondCase = 4, .limitForSecondCasePerGame = 2});
        DoAfterDelay(0.1f, [this] { UpdateGuessText(); });
    }
}

void Wordfinder::BulgeAndRemoveGuessText()
{
    // When the animation ends, the text is read from the circle again instead of being cleared, so
    // a guess begun meanwhile is shown.
    guessText->Bulge([this] { UpdateGuessText(); });
}

void Wordfinder::ShakeAndRemoveGuessText()
{
    guessText->ShakeHorizontal([this] { UpdateGuessText(); });
}

void Wordfinder::PlaceWord(const WordPlacement& placement, bool checkForCompletion, float delay)
{
    for (auto letter : placement.AllLetters()) PlaceLetter(letter, delay, {});
    // Recorded before the check, which compares the number of placed words with that of the level.
    PlacedWords().push_back(placement);
    // Callers that place several words pass false and check or finish once themselves.
    if (checkForCompletion) CheckForCompletion();
}

void Wordfinder::PlaceLetter(LetterAndPos letter, float delay, HintPop pop)
{
    grid->PlaceLetter(letter, delay, [this, pop] {
        if (pop.playHintPop) PlayHintNote(letterNotes_, pop.popN, pop.autoIncPopN);
    });
}

void Wordfinder::OnShuffleClick()
{
    if (circle->LettersMoving() || !canTap() || circle->sequencer.InDrag()) return;
    std::string shown = circle->Letters(), letters = ToUpperSafe(CurrentLevel().GetLetters());
    // The keys on the circle are moved to the level's letters, so there must be as many of one as
    // of the other.
    if (!Enforce::Equal(shown.size(), letters.size(), "Keys vs letters length mismatch")) return;
    circle->MoveKeysTo(ShuffledDifferently(letters, shown));
    PlayAudio("whoosh");
}

// --- sounds -----------------------------------------------------------------------------------------

void Wordfinder::PlayLetterSound(float pitch, float volume)
{
    PlayAudio(letterSound, {.pitch = pitch, .volume = volume});
}

void Wordfinder::PlayHintNote(SoundAscender& notes, int note, bool autoAscend)
{
    notes.Play([this](float pitch, float volume) { PlayLetterSound(pitch, volume); },
               {.note = note, .pitchMultiplier = 2, .autoAscend = autoAscend});
}

void Wordfinder::PlayWrongWordSound()
{
    // The letter sound twice, the second time lower, tells a wrong word.
    PlayLetterSound(3);
    DoAfterDelay(0.2f, [this] { PlayLetterSound(2.0023007f); });
}

// --- hints ------------------------------------------------------------------------------------------

void Wordfinder::OnHintClick()
{
    if (!canTap() || circle->sequencer.InDrag()) return;
    dragToast_->OnCorrectEvent();
    // GiveHint gets a callback that uses up the hint, and calls it only when a letter was really
    // placed.
    OnPowerUpButtonClick({.button = hintButton,
                          .reason = RewardedAdReason::Hint,
                          .givePowerUp = [this](auto onGaveHint) { GiveHint(onGaveHint); },
                          .freeUses = &NumHintsRemaining()});
}

void Wordfinder::GiveHint(const PowerUpUse::Consume& onGaveHint)
{
    // With no tile left to fill nothing is used up, neither a free hint nor a reward.
    if (!PlaceARandomHint(0, {.autoIncPopN = true})) return;
    PlayHintNote(hintNotes_, 0, true);
    // Counted before the check, so that a hint which ends the level is part of its count. Saving
    // comes last and takes in the hint, the counts and a possible completion.
    ++HintsUsed();
    onGaveHint();
    CheckForCompletion();
    Save();
}

bool Wordfinder::PlaceARandomHint(float delay, HintPop pop)
{
    // AddRandomHint records the hint in the state, and PlaceLetter only shows it, which is why
    // RestoreProgress can show it again without adding it.
    auto hint = State().AddRandomHint();
    if (hint) PlaceLetter({hint->letter, {hint->x, hint->y}}, delay, pop);
    return hint.has_value();
}

void Wordfinder::UpdateHintButton(bool justGotAHint)
{
    hintButton->SetNumber(NumHintsRemaining(), justGotAHint);
}

// --- the next level ---------------------------------------------------------------------------------

void Wordfinder::CheckForCompletion()
{
    // The usual end: each word was placed. Tiles that are still open rule out the other way of
    // ending, below.
    if (PlacedWords().size() == CurrentLevel().words.size()) return DoLevelComplete();
    if (!State().AllNotGuessedTiles().empty()) return;

    // Crossing words and hints have filled words that were never drawn.
    auto remaining = State().RemainingWords();
    Enforce::NotEmpty(remaining, "no remaining words!? - PlacedWords:" + TextOf(PlacedWords()) +
                                     ", curLevel.words:" + TextOf(CurrentLevel().words));
    Log::Info("completed level despite not guessing all words - will animate remaining word(s) too: " +
              TextOf(remaining));
    // False keeps PlaceWord from calling this method again, which would complete the level a
    // second time. The loop runs over a copy, so the words it places don't disturb it.
    for (auto& placement : remaining) PlaceWord(placement, false, 0.3f);
    DoLevelComplete();
}

void Wordfinder::DoLevelComplete()
{
    TrackLevelSuccess();
    // Stays until OnNextLevelPopupComplete, so nothing can be drawn on the finished board.
    Block(Celebrating);
    SetNextLevelPopupBlocksInput(false);
    DoAfterDelay(0.4f, [this] {
        grid->PlayCompletionEffect();
        PlayAudio(winSound, {.pitch = 1.1f - 0.35f * Random::Effects().Value()});
        Haptic::HeavyFeedback();
    });
    nextLevelPopup->Show(2, [this] { OnNextLevelPopupComplete(); });
}

void Wordfinder::OnNextLevelPopupComplete()
{
    // A language that was chosen meanwhile takes over in the next frame: this level counts for the old one.
    Language chosen = std::exchange(language, languageLoaded);
    NextLevel();
    // If French was chosen during an English popup, the English state advances and its next level
    // is loaded first. Then `language` is French again, and OnFrame can find the change and
    // switch.
    language = chosen;
    Unblock(Celebrating);
    ShowBetweenLevelsInterstitialMaybe(0, true,
                                       [this](bool blocks) { SetNextLevelPopupBlocksInput(blocks); });
}

// Whatever the host asks for, the popup lets touches pass: the next level can be played while it fades.
void Wordfinder::SetNextLevelPopupBlocksInput(bool)
{
    if (!DidShutdown()) nextLevelPopup->object.Get<Group>()->touchable = false;
}

void Wordfinder::NextLevel()
{
    // Advance must come first, because LoadLevel lays out the level that Level() then names. If it
    // answers true, the button shows a gained hint.
    if (State().Advance(GetSettings(difficultySetting))) UpdateHintButton(true);
    LoadLevel(true);
}

// --- for reports and scripts ------------------------------------------------------------------------

void Wordfinder::OnReportIssueClick()
{
    Log::Info("Wordfinder feedback info: " +
              ToJson(Feedback{Level(), languageLoaded, difficultySetting, CurrentLevel().Words()}));
}

Json Wordfinder::GetGeneralTrackingInfo(bool isStart)
{
    Json info;
    // languageLoaded rather than `language`, since these words are the ones on the board.
    info.Set("game", "wordFind").Set("words", CurrentLevel().Words()).Set("lang", EnumName(languageLoaded));
    // A level that has just begun has no time or hints to report. Milliseconds become seconds:
    // 83500 is sent as 83.5.
    if (!isStart)
        info.Set("play_time_total", float(TimeSoFarOnThisPuzzle()) / 1000).Set("hints_used", HintsUsed());
    return info;
}

std::string Wordfinder::DescribeState()
{
    std::string text = Format("level {0} of {1}, free hints {2}, hints used {3}\n{4}found", Level() + 1,
                              LevelFileName(languageLoaded, difficultySetting, lastFilenamePostfixForDebug_),
                              NumHintsRemaining(), HintsUsed(), State().ToString());
    for (auto& placement : PlacedWords()) text += " " + placement.word;
    text += "\nmissing";
    for (auto& placement : State().RemainingWords()) text += " " + placement.word;
    return text;
}

}  // namespace lumidor::word_connect
