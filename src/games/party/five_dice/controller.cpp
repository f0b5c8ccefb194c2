#include "games/party/five_dice/controller.h"

#include "foundation/log/timed_log.h"
#include "games/party/five_dice/saved_game.h"
#include "models/ab_settings.h"
#include "models/minigame_settings.h"

namespace lumidor::five_dice {
namespace {

constexpr float delayOnFirstTurn = 0.3f, delayAfterRestart = 1.2f, delayBetweenTurns = 1,
                delayAfterRoll = 0.1f;
constexpr float botDiceRollDelayAfterItemSelection = 0.3f;
constexpr float columnPause = 0.4f, columnAnimationDelay = 0.06f, bonusObjectScreenDuration = 1.5f;

}  // namespace

YazyController::YazyController(TableView& table) : table_(table)
{
    table.buttons.onRoll = [this] { RollDices(); };
    table.buttons.onPlay = [this] { OnPlayButtonClick(); };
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
    InitVariants();
    isAllFieldsOnDisplayedMode_ = MinigameSettings::Instance().YazyPreviewScores;
    MakeChangeTurnNotBlockInput();
    if (isVsComputer) {
        ActivateRestartButton();
        ShowBannerAd();
    }

    bool resumed = LoadState();
    if (!resumed) StartGame();
    ShowGame();
    PaintBackground(state_.currentPlayer);
    if (resumed) OnDidLoad();
    StartRoutine(TurnRoutine(delayOnFirstTurn));
}

void YazyController::InitVariants()
{
    InitAbSettings(Variants::Counts(), {.deprecated = {int(AbIndexes::PreviewScoresDefault)}});
    abSettings()->OverrideValue(AbIndexes::PreviewScoresDefault,
                                MinigameSettings::Instance().YazyPreviewScoresAbValue());
    variants_ = {abSettings()->Values()};
}

bool YazyController::LoadState()
{
    auto read = [this](auto& text) {
        YazyGameState state = DeserializeState(text);
        if (IsComputer(state.currentPlayer) && state.HasRolledOnTurn())
            throw std::runtime_error("The computer's turn is never saved half played");
        state_ = state;
    };
    return KeepSaved({
        .key = Format("yatzy_{0}", isVsComputer ? EnumName(difficultySetting) : "2p"),
        .write = [this] { return SerializeState(state_); },
        .read = read,
        .isOver = [this] { return state_.isFirstTurn || state_.IsOver(); },
        // The slot keeps the turn's start while the computer rolls, and the last turn until the result
        // counts.
        .isAtRest =
            [this] {
                return state_.IsOver() ? gameWon()
                                       : !(IsComputer(state_.currentPlayer) && state_.HasRolledOnTurn());
            },
    });
}

void YazyController::StartGame()
{
    state_ = {.currentPlayer = gameView()->GetNextStartingPlayer()};
    selected_.reset();
}

void YazyController::Restart()
{
    StartGame();
    table_.Unfocus();
    table_.bonusAchieved.FadeOut();
    ShowGame();
    StartRoutine(TurnRoutine(delayAfterRestart));
}

void YazyController::ShowGame()
{
    if (!isVsComputer) table_.TurnTo(state_.currentPlayer);
    table_.buttons.object.SetActive(false);
    table_.dice.Show(state_);
    ShowChoices(true);
    ShowScores();
}

void YazyController::ShowScores()
{
    for (Player side : sides)
        UpdatePlayerScore(side, state_.ColumnOf(side).Total(), {.callVictoryCallbackAutomatically = false});
}

Routine YazyController::TurnRoutine(float delay)
{
    Block(Busy);
    co_await PauseCo(delay);
    Player side = state_.currentPlayer;
    ShowTurn(side);
    table_.dice.Show(state_);
    if (isVsComputer)
        co_await table_.MoveBoardRoutine(IsComputer(side));
    else
        co_await table_.RotateRoutine(side);
    if (IsComputer(side))
        StartComputersTurn();
    else
        AwaitPerson();
}

// Shows the roll that the state already holds. `holds` are those from before it.
Routine YazyController::RollDicesRoutine(Holds holds)
{
    PlayAudio("roll");
    table_.dice.Roll(*state_.rolledDices, holds);
    co_await Seconds(DiceView::diceRollDuration + delayAfterRoll);
    if (GetScoreValueForDices(Score::YAZY, *state_.rolledDices) > 0) {
        PlayAudio("five_alike");
        table_.dice.PlayYazyParticles();
    }
}

Routine YazyController::CommitRoutine(Score box)
{
    Block(Busy);
    Player side = state_.currentPlayer;
    bool hadBonus = state_.ColumnOf(side).HasBonus();
    table_.card.Show({.red = state_.red, .blue = state_.blue}, {}, false);
    int points = state_.Choose(box);
    selected_.reset();
    Save();

    auto& cell = table_.card.Cell(side, box);
    cell.Show(RowElement::Look::Selected, points);
    if (IsComputer(side)) {
        PlayAudio("choose_box");
        co_await PauseCo(botDiceRollDelayAfterItemSelection * variants_.BotAnimationDelayAfterSelectAdj());
    }
    PlayAudio("choose_box");
    cell.Sparkle();
    table_.buttons.object.SetActive(false);
    if (state_.ColumnOf(side).IsFull()) co_await ColumnCompleteRoutine(side);
    table_.dice.MoveDicesToTarget(cell.object);
    co_await Seconds(DiceView::durationDiceToTarget);
    co_await RollUpNumber(side, box);
    cell.Sparkle();
    ShowScores();
    if (!hadBonus && state_.ColumnOf(side).HasBonus()) co_await CelebrateBonusRoutine(side);

    co_await PauseCo(0);
    if (state_.IsOver())
        GameFinished();
    else
        StartRoutine(TurnRoutine(delayBetweenTurns));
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
    constexpr float seconds = DiceView::delayBetweenDiceMovements * (numDice - 1);
    int points = *state_.ColumnOf(side)[box], upperSum = state_.ColumnOf(side).UpperSum();
    GameTween::Value(object, 0.f, 1.f, seconds).SetOnUpdate([=, this](float share) {
        int counted = int(share * points);
        table_.card.Cell(side, box).Show(RowElement::Look::Used, counted);
        if (IsLHS(box)) table_.card.Bonus(side).Show(upperSum - points + counted);
    });
    co_await Seconds(seconds);
}

Routine YazyController::CelebrateBonusRoutine(Player side)
{
    PlayAudio("bonus");
    table_.bonusAchieved.PopUp(PlayerMethods::GetColor(side), 1.5f);
    co_await Seconds(bonusObjectScreenDuration);
    table_.bonusAchieved.FadeOut();
}

// At least so long, and then until no question lies above the game.
Routine YazyController::PauseCo(float seconds)
{
    co_await Seconds(seconds);
    co_await Until([this] { return !IsHeldByApp(); });
}

}  // namespace lumidor::five_dice
