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

// The experiments by their stored index.
LUMIDOR_ENUM(MinigameAb, CheckersTakesForced = 0, CardsLook, DotsBoxesAutocomplete,
             WaterSortDifficultyCurveOld, WaterSortDifficultyCurveNew, ShowWordfinderTutorial,
             WaterSortDifficultyCurveNew2, FreecellEnableXHard, FlowEnableXHard, LudoFourToWin,
             LudoAutoRollDice, Z248EnableXHard = 12, SudokuHelpWithNotes, PoolUseGuideline, PoolUseNewStyle,
             NumberSumsMiniSumMode, NumberSumsAutoFinish, ForceShowNumberSumsTutorial, BlockBurstPowerButtons,
             BlockBurstExplainPowerButtonsInTutorial, ForceShowBlockBurstTutorial, ChessEnableXHard,
             ForceShowSpiderTutorial, SpiderUseNewText, YazyPreviewScores);

// One on/off setting: it reads the player's stored choice and otherwise asks a function for the
// standard. Being a function and not a value, the standard is worked out anew on each read, so an
// option nobody has touched follows a changed A/B value.
class GameOption {
public:
    GameOption(Model& model, std::string field, std::function<bool()> standard)
        : model_(model), field_(std::move(field)), default_(std::move(standard))
    {}
    // Copying is barred, so `auto on = settings.LudoFourToWin` doesn't compile; write `bool on` to
    // keep the current value.
    GameOption(const GameOption&) = delete;

    // The standard is computed before GetBool is entered, so it runs even when a choice is stored.
    operator bool() const { return model_.GetBool(field_, default_()); }
    bool operator=(bool on);
    // Leaves out the stored choice, so it can differ from what reading the option gives.
    bool Default() const { return default_(); }

private:
    // Only borrowed: the model has to outlive the option.
    Model& model_;
    std::string field_;
    std::function<bool()> default_;
};

LUMIDOR_ENUM(PowerButtonsAvailable, None, UndoHammer, UndoRefresh, UndoHint, UndoHammerRefresh,
             UndoHammerHint, UndoRefreshHint);

// Two sources meet here: model_ holds what players chose, set_ the A/B values by index. Server
// text and the setters below change set_; Get() reads it for the games. A stored choice wins over
// the A/B value in an option, but the int getters don't see that choice, so code that should
// respect the player reads the option.
class MinigameSettings {
    using Ab = MinigameAb;

    // First, because the switches below are made with them.
    Model model_{"MinigameSettings"};
    AbSettings set_;
    // Makes the fallback of an option from the A/B values that turn it on. With `unset` in the
    // list it is also on for players without a value: {4, unset} is on for 4 and -1, off for 0 and
    // 1.
    std::function<bool()> OnFor(Ab index, std::vector<int> values);

public:
    static MinigameSettings& Instance();

    MinigameSettings();
    AbSettings& Values() { return set_; }
    // The options need no rebuilding afterwards, because their fallbacks are asked again on the
    // next read.
    void ReapplyServerOverrides(const std::string& text) { set_.UpdateServerOverrides(text); }

    // --- switches ---------------------------------------------------------------------------------------
    GameOption CheckersTakesForced{model_, "checkers_takesForced",
                                   OnFor(Ab::CheckersTakesForced, {1, unset})};
    // Without `unset` in the list this stays off until the experiment gives 1.
    GameOption DotsBoxesAutocomplete{model_, "dotsBoxes_autocomplete", OnFor(Ab::DotsBoxesAutocomplete, {1})};
    // Shares the CardsLook experiment with SolitaireUseModernLook, so both start out alike; the
    // stored fields differ, so a choice made in one game leaves the other alone.
    GameOption FreecellUseModernLook{model_, "freecell_modern", OnFor(Ab::CardsLook, {1})};
    // No experiment stands behind this one: it is on until the player switches it off.
    GameOption FreecellAutoMove{model_, "freecell_automove", [] { return true; }};
    GameOption SolitaireUseModernLook{model_, "solitaire_modern", OnFor(Ab::CardsLook, {1})};
    GameOption LudoFourToWin{model_, "ludo_fourToWin", OnFor(Ab::LudoFourToWin, {4, unset})};
    // Turned on by 4 like LudoFourToWin, but off while there is no value.
    GameOption LudoAutoRollDice{model_, "ludo_autoRollDice", OnFor(Ab::LudoAutoRollDice, {4})};
    GameOption UnblockUseCarsLook{model_, "unblock_cars", [] { return false; }};
    // Up and Down split one experiment: 1 or no value turns Up on, 2 turns Down on, and 0 neither.
    // The fallbacks thus never turn on both, but the choices are stored apart, and nothing in
    // these declarations ties one to the other.
    GameOption NumberSumsMiniSumModeUp{model_, "numbersums_minisumModeUp",
                                       OnFor(Ab::NumberSumsMiniSumMode, {1, unset})};
    GameOption NumberSumsMiniSumModeDown{model_, "numbersums_minisumModeDown",
                                         OnFor(Ab::NumberSumsMiniSumMode, {2})};
    GameOption NumberSumsAutoFinish{model_, "numbersums_autoFinish", OnFor(Ab::NumberSumsAutoFinish, {4})};
    GameOption SudokuNotesAssistance{model_, "sudoku_notesAssistance", OnFor(Ab::SudokuHelpWithNotes, {1})};
    // On for four different values; a game that must tell them apart reads
    // PoolUseGuidelineAbValue().
    GameOption PoolUseGuideline{model_, "pool_useGuideline", OnFor(Ab::PoolUseGuideline, {1, 2, 3, 4})};
    GameOption PoolUseNewStyle{model_, "pool_useNewStyle", OnFor(Ab::PoolUseNewStyle, {1})};
    // Its value doesn't come from set_ but from the static function below; 0 and negative values
    // mean off.
    GameOption NumberDropAutoFall{model_, "numberDrop_autoFall",
                                  [] { return NumberDropAutoFallAbValue() > 0; }};
    GameOption YazyPreviewScores{model_, "yazy_previewScores", OnFor(Ab::YazyPreviewScores, {1})};

    // --- values that games read, -1 while unset ---------------------------------------------------------
    int AbSettingValForCheckersTakesForced() const { return Get(Ab::CheckersTakesForced); }
    int AbSettingValForCardsLook() const { return Get(Ab::CardsLook); }
    int AbSettingValForDotsBoxesAutocomplete() const { return Get(Ab::DotsBoxesAutocomplete); }
    int WaterSortDifficultyCurveAbValueOld() const { return Get(Ab::WaterSortDifficultyCurveOld); }
    int WaterSortDifficultyCurveAbValueNew() const { return Get(Ab::WaterSortDifficultyCurveNew); }
    int ShowWordfinderTutorialAbValue() const { return Get(Ab::ShowWordfinderTutorial); }
    int WaterSortDifficultyCurveAbValueNew2() const { return Get(Ab::WaterSortDifficultyCurveNew2); }
    int FreecellEnableXHardAbValue() const { return Get(Ab::FreecellEnableXHard); }
    int FlowEnableXHardAbValue() const { return Get(Ab::FlowEnableXHard); }
    // Reads the same index as the fallback of LudoFourToWin, whatever the player chose there.
    int AbSettingValForLudoRequireForToEndToWin() const { return Get(Ab::LudoFourToWin); }
    int AbSettingValForLudoAutoRollDice() const { return Get(Ab::LudoAutoRollDice); }
    int Z248EnableXHardAbValue() const { return Get(Ab::Z248EnableXHard); }
    int SudokuHelpWithNotesAbValue() const { return Get(Ab::SudokuHelpWithNotes); }
    int PoolUseGuidelineAbValue() const { return Get(Ab::PoolUseGuideline); }
    int PoolUseNewStyleAbValue() const { return Get(Ab::PoolUseNewStyle); }
    int NumberSumsMiniSumModeAbValue() const { return Get(Ab::NumberSumsMiniSumMode); }
    int NumberSumsAutoFinishAbValue() const { return Get(Ab::NumberSumsAutoFinish); }
    int ForceShowNumberSumsTutorialAbValue() const { return Get(Ab::ForceShowNumberSumsTutorial); }
    int BlockBurstPowerButtonsAbValue() const { return Get(Ab::BlockBurstPowerButtons); }
    int BlockBurstExplainPowerButtonsInTutorialAbValue() const
    {
        return Get(Ab::BlockBurstExplainPowerButtonsInTutorial);
    }
    int ForceShowBlockBurstTutorialAbValue() const { return Get(Ab::ForceShowBlockBurstTutorial); }
    int ChessEnableXHardAbValue() const { return Get(Ab::ChessEnableXHard); }
    int ForceShowSpiderTutorialAbValue() const { return Get(Ab::ForceShowSpiderTutorial); }
    int SpiderUseNewTextAbValue() const { return Get(Ab::SpiderUseNewText); }
    int YazyPreviewScoresAbValue() const { return Get(Ab::YazyPreviewScores); }
    static int NumberDropAutoFallAbValue();  // one of the whole app's

    // --- what they mean ---------------------------------------------------------------------------------
    // Tutorials that the first play shows.
    bool ShowWordfinderTutorial() const { return Get(Ab::ShowWordfinderTutorial) == 1; }
    // Compares with 0, not with 1: a missing value, -1, shows the tutorial too, and only an
    // explicit 0 stops it.
    bool ForceShowNumberSumsTutorial() const { return Get(Ab::ForceShowNumberSumsTutorial) != 0; }
    bool ForceShowBlockBurstTutorial() const { return Get(Ab::ForceShowBlockBurstTutorial) != 0; }
    // Here a missing value means no, unlike in the two tests above.
    bool ForceShowSpiderTutorial() const { return Get(Ab::ForceShowSpiderTutorial) == 1; }

    // A missing value counts as yes; only 0 keeps this off.
    bool SpiderUseNewText() const { return Get(Ab::SpiderUseNewText) != 0; }
    int WaterSortDifficultyCurve() const;
    // The return type needs its namespace, because inside the class the method's own name hides
    // the enum.
    lumidor::PowerButtonsAvailable PowerButtonsAvailable() const;  // of the block-burst game
    static lumidor::PowerButtonsAvailable GetPowerButtonsAvailableForAbValue(int abVal);
    static int GetPowerButtonsAbValueFromEnum(lumidor::PowerButtonsAvailable value);
    // Fixed: the value that FreecellEnableXHardAbValue() returns has no influence here, and the
    // same goes for Flow below.
    static bool FreecellEnableXHard() { return true; }
    static bool FlowEnableXHard() { return true; }
    static bool IncludeWatermelonTutorial() { return true; }
    // Only 1 turns it on, so it is off while unset.
    bool Z248EnableXHard() const { return Get(Ab::Z248EnableXHard) == 1; }
    bool ChessEnableXHard() const { return Get(Ab::ChessEnableXHard) == 1; }
    bool GameHasExtraHard(const std::string& gameId) const;
    // Takes a function and not a bool, so that an answer resting on an A/B value, such as
    // ChessEnableXHard(), needn't be settled at registration.
    static void SetGameHasExtraHard(const std::string& gameId, std::function<bool()> has);  // by GameCatalog

    // --- for games to come ------------------------------------------------------------------------------
    void SetWaterSortDifficultyCurveAbValueOld(int value) { Set(Ab::WaterSortDifficultyCurveOld, value); }
    void SetWaterSortDifficultyCurveAbValueNew(int value) { Set(Ab::WaterSortDifficultyCurveNew, value); }
    void SetWaterSortDifficultyCurveAbValueNew2(int value) { Set(Ab::WaterSortDifficultyCurveNew2, value); }
    void SetWaterSortDifficultyCurve(
        int curve);  // only reports: the curve follows from the three values above
    void SetBlockBurstPowerButtonsAbValue(int value) { Set(Ab::BlockBurstPowerButtons, value); }
    void SetBlockBurstExplainPowerButtonsInTutorialAbValue(int value)
    {
        Set(Ab::BlockBurstExplainPowerButtonsInTutorial, value);
    }
    // The bool becomes 1 or 0, which fits the test for 1 in Z248EnableXHard().
    void SetZ248EnableXHard(bool on) { Set(Ab::Z248EnableXHard, on); }
    void SetPowerButtonsAvailable(lumidor::PowerButtonsAvailable value);
    // Passing false is not the same as leaving the value unset: it stores 0, which stops the
    // tutorial, while -1 would show it.
    void SetForceShowBlockBurstTutorial(bool on) { Set(Ab::ForceShowBlockBurstTutorial, on); }
    void SetChessEnableXHard(bool on) { Set(Ab::ChessEnableXHard, on); }
    void SetForceShowSpiderTutorial(bool on) { Set(Ab::ForceShowSpiderTutorial, on); }
    void SetSpiderUseNewText(bool on) { Set(Ab::SpiderUseNewText, on); }

    // --- progress that the player wants to lose ---------------------------------------------------------
    // The game forgets it when it starts next.
    void AddPendingProgressReset(const std::string& gameId, Difficulty difficulty);
    bool HasPendingProgressReset(const std::string& gameId, Difficulty difficulty, bool resetIfTrue);
    // Whether it is offered, in a game that supports it.
    bool ShouldShowProgressReset(const std::string& gameId, Difficulty difficulty, int levelReached);

    static bool PlayedAlready(const std::string& gameId);

private:
    // The options above can use this although it is declared further down, since member
    // initialisers see the whole class.
    static constexpr int unset = -1;
    // The enum's number is the key of the value, so renumbering would attach values to other
    // experiments. That is why 11 stays free between LudoAutoRollDice, 10, and Z248EnableXHard,
    // 12.
    int Get(Ab index) const { return set_.GetAbSetting(index); }
    void Set(Ab index, int value) { set_.OverrideValue(index, value); }
};

}  // namespace lumidor
