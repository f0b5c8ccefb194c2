// What players can switch in the settings of single games, and the A/B values that decide how a game behaves
// for those who never did.
//
//     auto& settings = MinigameSettings::Instance();
//     if (settings.LudoFourToWin) ...
//     settings.LudoFourToWin = false;       // the player's choice, stored at once
#pragma once
#include <functional>
#include <string>

#include "foundation/difficulty.h"
#include "models/ab_settings.h"

namespace lumidor {

class GameOption {
public:
    GameOption(Model& model, std::string field, std::function<bool()> standard)
        : model_(model), field_(std::move(field)), default_(std::move(standard))
    {}
    GameOption(const GameOption&) = delete;

    operator bool() const { return model_.GetBool(field_, default_()); }
    bool operator=(bool on);
    bool Default() const { return default_(); }

private:
    Model& model_;
    std::string field_;
    std::function<bool()> default_;
};

LUMIDOR_ENUM(PowerButtonsAvailable, None, UndoHammer, UndoRefresh, UndoHint, UndoHammerRefresh,
             UndoHammerHint, UndoRefreshHint);

class MinigameSettings {
    // First, because the switches below are made with them.
    Model model_{"MinigameSettings"};
    AbSettings set_;
    std::function<bool()> OnFor(int index, std::vector<int> values);

public:
    static MinigameSettings& Instance();

    MinigameSettings();
    AbSettings& Values() { return set_; }
    void ReapplyServerOverrides(const std::string& text) { set_.UpdateServerOverrides(text); }

    // --- switches ---------------------------------------------------------------------------------------
    GameOption CheckersTakesForced{model_, "checkers_takesForced", OnFor(0, {1, unset})};
    GameOption DotsBoxesAutocomplete{model_, "dotsBoxes_autocomplete", OnFor(2, {1})};
    GameOption FreecellUseModernLook{model_, "freecell_modern", OnFor(1, {1})};
    GameOption FreecellAutoMove{model_, "freecell_automove", [] { return true; }};
    GameOption SolitaireUseModernLook{model_, "solitaire_modern", OnFor(1, {1})};
    GameOption LudoFourToWin{model_, "ludo_fourToWin", OnFor(9, {4, unset})};
    GameOption LudoAutoRollDice{model_, "ludo_autoRollDice", OnFor(10, {4})};
    GameOption UnblockUseCarsLook{model_, "unblock_cars", [] { return false; }};
    GameOption NumberSumsMiniSumModeUp{model_, "numbersums_minisumModeUp", OnFor(16, {1, unset})};
    GameOption NumberSumsMiniSumModeDown{model_, "numbersums_minisumModeDown", OnFor(16, {2})};
    GameOption NumberSumsAutoFinish{model_, "numbersums_autoFinish", OnFor(17, {4})};
    GameOption SudokuNotesAssistance{model_, "sudoku_notesAssistance", OnFor(13, {1})};
    GameOption PoolUseGuideline{model_, "pool_useGuideline", OnFor(14, {1, 2, 3, 4})};
    GameOption PoolUseNewStyle{model_, "pool_useNewStyle", OnFor(15, {1})};
    GameOption NumberDropAutoFall{model_, "numberDrop_autoFall",
                                  [] { return NumberDropAutoFallAbValue() > 0; }};
    GameOption YazyPreviewScores{model_, "yazy_previewScores", OnFor(25, {1})};

    // --- values that games read, -1 while unset ---------------------------------------------------------
    int AbSettingValForCheckersTakesForced() const { return Get(0); }
    int AbSettingValForCardsLook() const { return Get(1); }
    int AbSettingValForDotsBoxesAutocomplete() const { return Get(2); }
    int WaterSortDifficultyCurveAbValueOld() const { return Get(3); }
    int WaterSortDifficultyCurveAbValueNew() const { return Get(4); }
    int ShowWordfinderTutorialAbValue() const { return Get(5); }
    int WaterSortDifficultyCurveAbValueNew2() const { return Get(6); }
    int FreecellEnableXHardAbValue() const { return Get(7); }
    int FlowEnableXHardAbValue() const { return Get(8); }
    int AbSettingValForLudoRequireForToEndToWin() const { return Get(9); }
    int AbSettingValForLudoAutoRollDice() const { return Get(10); }
    int Z248EnableXHardAbValue() const { return Get(12); }
    int SudokuHelpWithNotesAbValue() const { return Get(13); }
    int PoolUseGuidelineAbValue() const { return Get(14); }
    int PoolUseNewStyleAbValue() const { return Get(15); }
    int NumberSumsMiniSumModeAbValue() const { return Get(16); }
    int NumberSumsAutoFinishAbValue() const { return Get(17); }
    int ForceShowNumberSumsTutorialAbValue() const { return Get(18); }
    int BlockBurstPowerButtonsAbValue() const { return Get(19); }
    int BlockBurstExplainPowerButtonsInTutorialAbValue() const { return Get(20); }
    int ForceShowBlockBurstTutorialAbValue() const { return Get(21); }
    int ChessEnableXHardAbValue() const { return Get(22); }
    int ForceShowSpiderTutorialAbValue() const { return Get(23); }
    int SpiderUseNewTextAbValue() const { return Get(24); }
    int YazyPreviewScoresAbValue() const { return Get(25); }
    static int NumberDropAutoFallAbValue();  // one of the whole app's

    // --- what they mean ---------------------------------------------------------------------------------
    bool ShowWordfinderTutorial() const { return Get(5) == 1; }  // these at the first play
    bool ForceShowNumberSumsTutorial() const { return Get(18) != 0; }
    bool ForceShowBlockBurstTutorial() const { return Get(21) != 0; }
    bool ForceShowSpiderTutorial() const { return Get(23) == 1; }
    bool SpiderUseNewText() const { return Get(24) != 0; }
    int WaterSortDifficultyCurve() const;
    lumidor::PowerButtonsAvailable PowerButtonsAvailable() const;  // of the block-burst game
    static lumidor::PowerButtonsAvailable GetPowerButtonsAvailableForAbValue(int abVal);
    static int GetPowerButtonsAbValueFromEnum(lumidor::PowerButtonsAvailable value);
    // Its tutorial explains only buttons that the player has: refresh at marker 8, undo at 10, hint at 14.
    static bool ShowsBlockBurstTutorialPage(int marker);
    static bool FreecellEnableXHard() { return true; }
    static bool FlowEnableXHard() { return true; }
    static bool IncludeWatermelonTutorial() { return true; }
    bool Z248EnableXHard() const { return Get(12) == 1; }
    bool ChessEnableXHard() const { return Get(22) == 1; }
    bool GameHasExtraHard(const std::string& gameId) const;
    static void SetGameHasExtraHard(const std::string& gameId, std::function<bool()> has);  // by GameCatalog

    // --- for developers and tests -----------------------------------------------------------------------
    void SetWaterSortDifficultyCurveAbValueOld(int value) { set_.OverrideValue(3, value); }
    void SetWaterSortDifficultyCurveAbValueNew(int value) { set_.OverrideValue(4, value); }
    void SetWaterSortDifficultyCurveAbValueNew2(int value) { set_.OverrideValue(6, value); }
    void SetWaterSortDifficultyCurve(
        int curve);  // only reports: the curve follows from the three values above
    void SetBlockBurstPowerButtonsAbValue(int value) { set_.OverrideValue(19, value); }
    void SetBlockBurstExplainPowerButtonsInTutorialAbValue(int value) { set_.OverrideValue(20, value); }
    void SetZ248EnableXHard(bool on) { set_.OverrideValue(12, on); }
    void SetPowerButtonsAvailable(lumidor::PowerButtonsAvailable value);
    void SetForceShowBlockBurstTutorial(bool on) { set_.OverrideValue(21, on); }
    void SetChessEnableXHard(bool on) { set_.OverrideValue(22, on); }
    void SetForceShowSpiderTutorial(bool on) { set_.OverrideValue(23, on); }
    void SetSpiderUseNewText(bool on) { set_.OverrideValue(24, on); }

    // --- progress that the player wants to lose ---------------------------------------------------------
    // The game forgets it when it starts next.
    void AddPendingProgressReset(const std::string& gameId, Difficulty difficulty);
    bool HasPendingProgressReset(const std::string& gameId, Difficulty difficulty, bool resetIfTrue);
    // Whether it is offered, in a game that supports it.
    bool ShouldShowProgressReset(const std::string& gameId, Difficulty difficulty, int levelReached);

    static bool PlayedAlready(const std::string& gameId);

private:
    static constexpr int unset = -1;
    int Get(int index) const { return set_.GetAbSetting(index); }
};

}  // namespace lumidor
