// Plays five dice: a person (RED) against the computer, or two people on one device.
//
// The state changes and is saved at once; the views follow in routines, during which input is blocked.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/party/five_dice/computer_player.h"
#include "games/party/five_dice/safe_routine.h"
#include "games/party/five_dice/table_view.h"
#include "ui/smart_toast.h"

namespace lumidor::five_dice {

constexpr const char *rollDicesSound = "roll", *selectDiceSound = "hold_die", *unselectDiceSound = "free_die",
                     *clickOptionSound = "choose_box", *yazySound = "five_alike",
                     *bonusAchievedSound = "bonus";

// A position for developers to try things out in.
struct YazyTestData {
    YazyGameState state;
};

class YazyController : public LevelControllerExt {
public:
    // The computer's pauses, in seconds. The scene may set others.
    float botDiceRollDelayStart = 0.5f, botDiceRollDelayBetweenRolls = 0.3f;
    float itemSelectionDelay = 1, botDiceRollDelayAfterItemSelection = 0.3f;

    explicit YazyController(TableView& table);

    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    void Restart() override;
    void OnResumeYes() override;
    bool GameHasDoneSomething() override { return !state_.isFirstTurn; }
    bool HasBanners() override { return true; }
    bool OnBackKey() override { return table_.Unfocus(); }
    std::string DescribeState() override { return state_.ToString(); }

    void OnTestLevelChanged(const YazyTestData& testData);  // ignores one that can't be played on

private:
    enum BlockingReason { Busy = 1 };

    // controller.cpp: the course of a game.
    void InitVariants();
    bool InitializeStateLoader();  // whether there was a game to load
    // The computer's turn starts anew: it has no half of one to go on with.
    bool IsComputersTurnHalfPlayed(const YazyGameState& state) const
    {
        return IsComputer(state.currentPlayer) && state.HasRolledOnTurn();
    }
    void InitGame();
    void StartLoadedGame();
    void ClearTable();  // of what a broken off turn was showing
    void ShowGame();
    void ShowScores();
    Routine ChangePlayerTurn(float delay);
    float DelayBeforeTurn() const;
    Routine RollDicesRoutine(Holds holds);
    void Record(Score box);
    Routine ForceInteract(Player side, Score box);
    Routine OnElementChosen(Player side, Score box);
    Routine ColumnCompleteRoutine(Player side);
    Routine RollUpNumber(Player side, Score box);
    Routine CelebrateBonusRoutine(Player side);
    Routine PauseCo(float seconds);

    // controller_person.cpp
    void AwaitPerson();
    void ShowChoices(bool isBusy = false);
    void RollDices();
    Routine PersonsRollRoutine(Holds holds);
    void ToggleHold(int die);
    void Select(Player side, Score box);
    void SetLastInteractedRowElement(Score box);
    void OnPlayButtonClickEvenWhenInactive();
    void OnPlayButtonClick();
    void OnBonusRollButtonClick();
    void RollBonusDices(const PowerUpUse::Consume& onGaveBonusRoll);
    bool CanTakeBonusRoll() const { return state_.OffersBonusRoll() && !state_.AllDicesSelected(); }
    void RollDicesInternal();
    void ConsiderToast();

    // controller_computer.cpp
    void StartComputersTurn();
    void ShowComputersTurn(BotTurn turn);
    void HoldComputerUnderPopups();
    Routine BotRoutine(BotTurn turn);
    Routine DoBotSelection(Score box);

    TableView& table_;
    YazyGameState state_;
    Variants variants_;
    // Who has the table. The state passes the turn as soon as a box is chosen.
    Player currentPlayer_ = Player::RED;
    std::optional<SafeRoutine> safeBotRoutine_;
    std::optional<Score> lastInteractedRow_;  // the selected box
    bool activateBonusTemplate_ = false;      // the box being scored earns the bonus
    bool isAllFieldsOnDisplayedMode_ = false;
    int timesTappedPlayWhenCant_ = 0;
    TimerExcludingAppPauses timeSinceTappedSomething_;
    SmartToast& needToSelectAFieldToast_ =
        CreateSmartToast("needToSelect", "Tap a box to select which combo to use!", 9, {.yOffset = -140});
};

}  // namespace lumidor::five_dice
