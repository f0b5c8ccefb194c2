// The computer's turn: worked out in the background, then shown roll by roll.
#include "games/party/five_dice/controller.h"

namespace lumidor::five_dice {

// The search works on copies of the column, odds and difficulty and on the Random it is given, so
// it doesn't touch state_ while it runs. The fallback does read state_, and aims at the middle of
// the ranking.
void YazyController::StartComputersTurn()
{
    Vec2 interval = GetDifficultyInterval();
    auto search = [column = state_.blue, usesNewLogic = variants_.UseNewBotLogic(),
                   odds = variants_.OddsFor(difficultySetting, state_.blue.Total() - state_.red.Total()),
                   difficulty = difficultySetting, interval](Random& random) {
        if (usesNewLogic) return PlayTurn(column, odds, random);
        return PlanTurn(column, RankFor(difficulty, random.Float(interval.x, interval.y)), random);
    };
    auto fallback = [this] { return PlanTurn(state_.blue, 0.5f, Random::Current()); };
    auto play = [this](BotTurn turn) { ShowComputersTurn(std::move(turn)); };
    Think(search, fallback, play, {.atLeast = botDiceRollDelayStart});
}

void YazyController::ShowComputersTurn(BotTurn turn)
{
    // safeBotRoutine_ is set exactly while a turn is being shown; HoldComputerUnderPopups and
    // ClearTable rely on that.
    safeBotRoutine_.emplace(*this, BotRoutine(std::move(turn)));
    safeBotRoutine_->OnCompletion = [this] { safeBotRoutine_.reset(); };
    safeBotRoutine_->Start();
}

// Runs every frame, so Pause and Resume are also called on a routine that is already paused or
// running.
void YazyController::HoldComputerUnderPopups()
{
    if (!safeBotRoutine_) return;
    if (IsHeldByApp())
        safeBotRoutine_->Pause();
    else
        safeBotRoutine_->Resume();
}

Routine YazyController::BotRoutine(BotTurn turn)
{
    for (auto& roll : turn.rolls) {
        state_.Roll(roll.dice, false);
        // state_.holds are still those from the roll before, which tell the dice view what stays
        // put; the new ones are set only after the dice have landed.
        co_await RollDicesRoutine(state_.holds);
        state_.holds = roll.holds;
        table_.dice.ShowHolds(roll.holds);
        table_.card.Show(state_, {}, isAllFieldsOnDisplayedMode_);
        // With all dice held no further roll follows, so the pause is skipped and the choice comes
        // next.
        if (!state_.AllDicesSelected())
            co_await Seconds(botDiceRollDelayBetweenRolls * variants_.BotAnimationDelayBetweenRollsAdj());
    }
    co_await DoBotSelection(turn.box);
}

Routine YazyController::DoBotSelection(Score box)
{
    co_await Seconds(itemSelectionDelay);
    Record(box);
    PlayAudio(clickOptionSound);
    co_await Seconds(botDiceRollDelayAfterItemSelection * variants_.BotAnimationDelayAfterSelectAdj());
    // The side is named outright, since Record has already passed the turn on in the state.
    co_await ForceInteract(Player::BLUE, box);
}

}  // namespace lumidor::five_dice
