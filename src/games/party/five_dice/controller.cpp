/*
 * Runs the course of a game from loading or starting to the last box. ChangePlayerTurn hands the
 * table to a side and then starts the computer or waits for the person; both ways end in Record,
 * which changes the state, and ForceInteract, which shows the change and leads to the next turn or
 * the end. Because the state runs ahead of the views, currentPlayer_ follows it only when the
 * table really changes hands. Input stays blocked from Record until AwaitPerson opens it again.
 */
#include "games/party/five_dice/controller.h"

#include "foundation/log/timed_log.h"
#include "foundation/save/require.h"
#include "foundation/test_helper.h"
#include "gameframework/widgets/turn_background.h"
#include "games/party/five_dice/saved_game.h"
#include "models/ab_settings.h"
#include "models/minigame_settings.h"
#include "platform/input/touch.h"
#include "platform/scene/time.h"

namespace lumidor::five_dice {
namespace {

constexpr float delayOnFirstTurn = 0.1f, botDelayOnFirstTurn = 0.5f, moreDelayForRed = 1,
                moreDelayForBlue = 0.3f;
constexpr float delayAfterRestart = 1.2f, delayBetweenTurns = 1, delayAfterRoll = 0.1f;
constexpr float columnPause = 0.4f, columnAnimationDelay = 0.06f, bonusObjectScreenDuration = 1.5f;
constexpr float changeColorSpeed = 8;  // of the background

}  // namespace

YazyController::YazyController(TableView& table) : table_(table)
{
    // The handlers for rolling, playing, holding and choosing check canTap themselves; help has no
    // handler of its own, so its check is here.
    table.buttons.onRoll = [this] { RollDices(); };
    table.buttons.onPlay = [this] { OnPlayButtonClickEvenWhenInactive(); };
    table.buttons.onBonusRoll = [this] { OnBonusRollButtonClick(); };
    table.dice.onDie = [this](int die) { ToggleHold(die); };
    table.card.onCell = [this](Player side, Score box) { Select(side, box); };
    table.card.onHelp = [this](const char* message, SceneObject& label) {
        if (canTap()) table_.Focus(message, label);
    };
}

void YazyController::OnStart()
{
    PrefixedLogWithTimer log("Yazy.Start()");
    LevelControllerExt::OnStart();
    UseTestHelper(*this, &YazyController::OnTestLevelChanged);
    InitVariants();
    isAllFieldsOnDisplayedMode_ = MinigameSettings::Instance().YazyPreviewScores;
    MakeChangeTurnNotBlockInput();
    if (isVsComputer) ActivateRestartButton();
    if (InitializeStateLoader())
        StartLoadedGame();
    else
        InitGame();
    // Set before the first turn starts, so the background begins in the right colour instead of
    // blending over from the default RED.
    currentPlayer_ = state_.currentPlayer;
    PaintBackground(currentPlayer_);
    StartRoutine(ChangePlayerTurn(0));
}

void YazyController::InitVariants()
{
    InitAbSettings(Variants::experiments);
    // The override has to come before the values are copied into variants_, or the copy would miss
    // it.
    abSettings()->OverrideValue(AbIndexes::PreviewScoresDefault,
                                MinigameSettings::Instance().YazyPreviewScoresAbValue());
    variants_ = {abSettings()->Values()};
}

bool YazyController::InitializeStateLoader()
{
    auto read = [this](auto& text) {
        // Read into a local first: state_ is replaced only after the text has been parsed and
        // checked.
        YazyGameState state = DeserializeState(text);
        Require(!IsComputersTurnHalfPlayed(state), "The computer's turn is half played");
        state_ = state;
    };
    return KeepSaved({
        .key = isVsComputer ? Format("yatzy_{0}", difficultySetting) : "yatzy_2p",
        .write = [this] { return SerializeState(state_); },
        .read = read,
        .isOver = [this] { return state_.isFirstTurn; },
        // The slot keeps the turn's start while the computer rolls.
        .isAtRest = [this] { return !IsComputersTurnHalfPlayed(state_); },
    });
}

void YazyController::InitGame()
{
    // Leaves the turn to the caller, which starts ChangePlayerTurn with its own delay. The
    // selected box must be forgotten before ShowGame, which would mark it on the new card.
    state_ = {.currentPlayer = gameView()->GetNextStartingPlayer()};
    lastInteractedRow_.reset();
    if (isVsComputer) ShowBannerAd();
    ShowGame();
}

void YazyController::StartLoadedGame()
{
    if (!isVsComputer) table_.LoadedGameRotateBoard(state_.currentPlayer);
    ShowGame();
    OnDidLoad();
}

void YazyController::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    if (isVsComputer) ShowBannerAd();
}

void YazyController::OnFrame()
{
    // Blends towards the side that has the table, not the one in the state, so the colour doesn't
    // change while a box is still being counted.
    BlendBackground(*object.Find<Camera>(), currentPlayer_, changeColorSpeed * Time::Delta());
    HoldComputerUnderPopups();
    // Idle time counts only while the person could act and isn't touching the screen; otherwise
    // the clock starts over each frame.
    if (!canTap() || gameWon() || !Input::Touches().empty())
        timeSinceTappedSomething_.Reset();
    else
        ConsiderToast();
}

void YazyController::Restart()
{
    // Comes before the new state, so that the computer's old turn can't go on writing into the new
    // game.
    ClearTable();
    InitGame();
    StartRoutine(ChangePlayerTurn(delayAfterRestart));
}

void YazyController::OnTestLevelChanged(const YazyTestData& testData)
{
    auto& state = testData.state;
    // A position is refused before anything is torn down, so the running game goes on untouched.
    if (ResultCounts() || state.IsOver() || IsComputersTurnHalfPlayed(state)) return;
    EndRound();
    ClearTable();
    state_ = state;
    lastInteractedRow_.reset();
    ShowGame();
    StartRoutine(ChangePlayerTurn(0));
}

void YazyController::ClearTable()
{
    safeBotRoutine_.reset();
    table_.Unfocus();
    table_.bonusAchievedObject.FadeOut();
}

void YazyController::ShowGame()
{
    table_.buttons.Hide();
    table_.dice.Show(state_);
    // Busy, because the buttons must not invite a tap before AwaitPerson opens the turn.
    ShowChoices(true);
    ShowScores();
}

void YazyController::ShowScores()
{
    for (Player side : sides)
        UpdatePlayerScore(side, state_.ColumnOf(side).Total(), {.callVictoryCallbackAutomatically = false});
}

// Gives the table to the side that the state has on turn.
Routine YazyController::ChangePlayerTurn(float delay)
{
    // Not lifted in this routine: AwaitPerson does it, so input stays blocked throughout the
    // computer's turn.
    Block(Busy);
    co_await PauseCo(delay);
    Player side = currentPlayer_ = state_.currentPlayer;
    gameView()->ChangeTurn(side);
    table_.card.Show(state_, {}, isAllFieldsOnDisplayedMode_);
    table_.dice.Show(state_);
    if (isVsComputer)
        co_await table_.MoveBoardRoutine(IsComputer(side));
    else
        co_await table_.RotateRoutine(side);
    co_await PauseCo(DelayBeforeTurn());
    if (IsComputer(side))
        StartComputersTurn();
    else
        AwaitPerson();
}

// Against the computer the person gets the short delay on every turn, not just the first. Between
// two people only the first turn waits here: 0.1 + 1 = 1.1 seconds for RED, 0.1 + 0.3 = 0.4 for
// BLUE.
float YazyController::DelayBeforeTurn() const
{
    bool isRed = state_.currentPlayer == Player::RED;
    if (isVsComputer && isRed) return delayOnFirstTurn;
    if (!state_.isFirstTurn) return 0;
    if (isVsComputer) return botDelayOnFirstTurn;
    return delayOnFirstTurn + (isRed ? moreDelayForRed : moreDelayForBlue);
}

// Shows the roll that the state already holds. `holds` are those from before it.
Routine YazyController::RollDicesRoutine(Holds holds)
{
    PlayAudio(rollDicesSound);
    // The dice are dereferenced unchecked, so callers must have put the roll into the state.
    table_.dice.Roll(*state_.rolledDices, holds);
    co_await Seconds(diceRollDuration + delayAfterRoll);
    if (GetScoreValueForDices(Score::YAZY, *state_.rolledDices) > 0) {
        PlayAudio(yazySound);
        table_.dice.PlayYazyParticles();
    }
}

// Writes the box and saves. The card shows it as selected until its points have been counted up.
void YazyController::Record(Score box)
{
    Block(Busy);
    // Side and bonus are noted before Choose, which passes the turn on and may complete the bonus;
    // comparing before and after tells whether this very box earned it.
    Player side = state_.currentPlayer;
    bool hadBonus = state_.ColumnOf(side).HasBonus();
    state_.isPlayingBonusRoll = false;
    table_.buttons.UpdateButtons(state_, false, true);
    // Withdraws the offers while the side is still on turn. Selecting the box has to follow, or
    // Clear would wipe it again.
    table_.card.Clear(state_);
    table_.card.Cell(side, box).Select(state_.Choose(box));
    activateBonusTemplate_ = !hadBonus && state_.ColumnOf(side).HasBonus();
    lastInteractedRow_.reset();
    if (state_.IsOver()) {
        scores().Set(side, state_.ColumnOf(side).Total());  // it shows when the dice have landed
        NoteScores();
    }
    Save();
}

Routine YazyController::ForceInteract(Player side, Score box)
{
    PlayAudio(clickOptionSound);
    table_.card.Cell(side, box).Sparkle();
    // Needs Record to have run: the column is full only once the last box is written.
    if (state_.ColumnOf(side).IsFull()) co_await ColumnCompleteRoutine(side);
    co_await OnElementChosen(side, box);
}

Routine YazyController::OnElementChosen(Player side, Score box)
{
    auto& cell = table_.card.Cell(side, box);
    table_.dice.MoveDicesToTarget(cell.object);
    co_await Seconds(table_.dice.animation.durationDiceToTarget);
    co_await RollUpNumber(side, box);
    cell.Sparkle();
    table_.buttons.Disappear();
    if (activateBonusTemplate_) co_await CelebrateBonusRoutine(side);

    // No extra time, but it still waits for any question above the game to be closed.
    co_await PauseCo(0);
    if (state_.IsOver())
        GameFinished();
    else
        StartRoutine(ChangePlayerTurn(delayBetweenTurns));
}

Routine YazyController::ColumnCompleteRoutine(Player side)
{
    co_await Seconds(columnPause);
    for (Score box : rowOrder) {
        table_.card.Cell(side, box).Sparkle();
        co_await Seconds(columnAnimationDelay);
    }
    co_await Seconds(columnPause);
}

// The box and the bonus bar count up while the dice arrive.
Routine YazyController::RollUpNumber(Player side, Score box)
{
    float seconds = table_.dice.animation.SecondsOfLanding();
    // The box must already be recorded, as its points are dereferenced here.
    int points = *state_.ColumnOf(side)[box];
    table_.card.Bonus(side).TryFillingImageOnScore(box, points, seconds);
    // The total already holds bonus and box. If it is now 110 after a box of 12, the score shows
    // 98 first and 110 once the count is done.
    if (activateBonusTemplate_)  // it shows before the points of the box
        gameView()->UpdateScore(side, state_.ColumnOf(side).Total() - points);
    // The tween runs over the share, cut to whole points: 25 points show 12 at half time. The
    // captured copies make it independent of this routine's frame.
    GameTween::Value(object, 0.f, 1.f, seconds).SetCurve(Ease::Linear).SetOnUpdate([=, this](float share) {
        table_.card.Cell(side, box).SetValue(int(share * points));
    });
    co_await Seconds(seconds);
    ShowScores();
}

Routine YazyController::CelebrateBonusRoutine(Player side)
{
    PlayAudio(bonusAchievedSound);
    table_.card.Bonus(side).ShowAchieved();
    table_.bonusAchievedObject.PopUp(PlayerMethods::GetColor(side), 1.5f);
    co_await Seconds(bonusObjectScreenDuration);
    table_.bonusAchievedObject.FadeOut();
}

// At least so long, and then until no question lies above the game.
Routine YazyController::PauseCo(float seconds)
{
    co_await Seconds(seconds);
    co_await Until([this] { return !IsHeldByApp(); });
}

}  // namespace lumidor::five_dice
