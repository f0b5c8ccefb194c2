// Plays ludo: a person (RED) against the computer, or two people on one device.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/race/ludo/board_view.h"
#include "games/race/ludo/computer_player.h"
#include "games/race/shared/popping.h"
#include "ui/smart_toast.h"

namespace lumidor::ludo {

// A turn passes from AwaitRoll to ButtonTakeTurn or TakeTurn, on through TurnRoutine and
// AwaitPlayerChoosePiece to MovePiece, and ends in ChangeTurn or GivePlayerAnotherMove, which wait
// for a roll again. Each stage starts the next by a routine or a delayed step, so a stage that
// returns without doing so stops the game. round_ holds the state of play; the flags beside it
// decide what a press means at the moment.
class LudoController : public LevelControllerExt {
public:
    // Set by the scene. The lower ones are RED's.
    Ref<BoardView> boardView;
    Ref<race::Popping> bottomButton, topButton;          // to roll
    Ref<race::Popping> bottomTextObject, topTextObject;  // after a third six

    void OnStart() override;
    void Initialize() override;
    void OnFrame() override;
    void OnResumeYes() override;
    bool CanRestart() override { return true; }
    void Restart() override;
    bool GameHasDoneSomething() override { return doneSomething_; }
    bool HasBanners() override { return true; }
    void FillTrackingInf(Json& inf) override;
    std::string DescribeState() override;

    // Reached from the roll button, from a press on the die and from the automatic roll, so it
    // checks for itself whether a roll is due.
    void ButtonTakeTurn();  // a person asks for a roll

    // Both sides begin with an open home stretch. A locked one stays so until it is opened, or the game is
    // left or restarted.
    void LockHomeStretch(Player player);
    void AllowPlayerToWin(Player player);

private:
    static constexpr const char *diceSound = "dice_rolling", *diceSixSound = "dice_six";
    static constexpr const char *unlockPieceSound = "unlock_piece", *moveSound = "move", *killSound = "kill";
    static constexpr const char *successSound = "success", *winSound = "win";
    static constexpr const char* unlockPadlockSound = "unlock_padlock";

    bool IsBot() const { return IsComputer(round_.currentPlayer); }
    const Variants& variants() const { return odds_.variants; }
    // Both buttons must have been set by the scene before this is called, as the reference is
    // taken without a check.
    race::Popping& currentButton() const
    {
        return round_.currentPlayer == Player::RED ? *bottomButton : *topButton;
    }

    // controller.cpp: the start and the end.
    void InitVariants();
    bool LoadState();
    void StartGame(Player startingPlayer);
    void DoStandardStartGameStuff();
    void RestoreState();
    void ShowScores();
    void NoteIfMoveWins();
    void EndGame();

    // controller_turn.cpp
    RoutineHandle After(float seconds, std::function<void()> step);
    // The step is taken by value so that it lives in the coroutine's own frame across the waits.
    Routine AfterCo(float seconds, std::function<void()> step);
    void AwaitRoll();
    void EnableCurrentDice();
    void EnableCurrentButton();
    void EnableCurrentButtonAndDice();
    void RollByItselfAfter(float seconds);
    void TakeTurn();
    // botChosenPiece stays empty for a person, who picks a piece only after seeing the roll.
    Routine TurnRoutine(int value, std::optional<Piece> botChosenPiece);
    Routine RotateDice(int value, std::optional<Piece> botMovePiece);
    void AwaitPlayerChoosePiece();
    Routine MovePiece();
    void CelebrateArrival(Piece piece);
    void PlaySuccess() { PlayAudio(successSound); }
    void GivePlayerAnotherMove(bool considerInterstitial, float extraBotWait);
    void ConsiderInterstitial();
    void ChangeTurn();
    void ClearTurnSigns();

    // controller_input.cpp
    void OnPress(Vec2 at);
    std::vector<Piece> PiecesByDistance(Vec2 at) const;
    std::optional<Piece> PieceChosenAt(Vec2 at) const;
    void ConsiderRollToast(Vec2 at);
    void ConsiderSafeNoCaptureToastShow(Slot slot);
    Routine ShowAnyQueuedToastNowThatMoved(Piece piece);

    Round round_;
    DiceOdds odds_;
    bool autoRollDice_ = false;
    // The first is taken back by the first accepted roll; the second is set once a person's roll
    // has left something to move, and cleared by the press that picks a piece.
    bool canTapToRoll_ = false, isChoosingPiece_ = false;
    bool doneSomething_ = false;
    // Kept so that a tap on the die can stop the automatic roll that is still pending.
    RoutineHandle autoRoll_;
    // Filled before a piece hops and emptied after it has landed; empty means that no toast is
    // due.
    Square queuedSafeNoCaptureToastShowSlot_;
    // Set by the toast's callback, to end the wait in ShowAnyQueuedToastNowThatMoved early.
    bool isToastHidden_ = false;

    SmartToast& selectPieceToast_ = CreateSmartToast(
        "selectPiece", "You've rolled the dice already. Now select the piece you wish to move!", 7);
    SmartToast& rollToast_ = CreateSmartToast(
        "roll", "You need to roll the dice before selecting a piece to move!", 7, {.yOffset = -60});
    SmartToast& safeNoCaptureToast_ = CreateSmartToast(
        "safeNoCapture", "This is a safe square, so no captures are possible on this square!", 8,
        {.yOffset = -140});
};

}  // namespace lumidor::ludo
