/*
 * Takes a game from its start to its end. OnStart reads the host's settings, picks a difficulty
 * and asks for a countdown, whose callback runs Initialize and opens the game to touches. Score
 * changes pass through ChangeScore, which recalculates the difficulty from the new lead and
 * finishes the game when its end test holds. The finishing methods lead to FinishOnce, where the
 * host's finished mark turns away a second attempt. That mark and the scores live in the host's
 * view, not in the controller.
 */
#include "gameframework/controller/level_controller.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/thread_util.h"
#include "platform/base/random.h"
#include "platform/scene/object.h"

namespace lumidor {

bool LevelController::gameWon() const
{
    return gameView() && gameView()->finished;
}

void LevelController::SetGameWon(bool won)
{
    if (gameView()) gameView()->finished = won;
}

Scores& LevelController::scores() const
{
    // Needs a host, unlike gameWon; ChangeScore tests for one before its callbacks come here.
    return GameView::instance->scores;
}

Component& LevelController::HostSteps()
{
    if (!hostSteps_) hostSteps_ = object.With<Component>();
    return *hostSteps_;
}

float LevelController::difficultyCalculated() const
{
    // Online plays by a value kept near the one drawn at the start, the others by one that may
    // span the whole interval.
    return difficultySetting == Difficulty::Online ? difficultyRandom : difficultyValue;
}

Vec2 LevelController::GetDifficultyInterval()
{
    switch (difficultySetting) {
        case Difficulty::Easy: return difficultyInvervalEasy;
        case Difficulty::Medium: return difficultyInvervalMedium;
        case Difficulty::Online: return difficultyInvervalOnline;
        case Difficulty::Hard:
        case Difficulty::ExtraHard: return difficultyInvervalHard;
    }
    return {};
}

void LevelController::OnStart()
{
    auto* host = gameView();
    if (!host) return Log::Warning("GameView.instance is null");

    host->finished = false;
    host->scores.Reset();
    isVsComputer = host->playingAgainstBot;
    difficultySetting = host->difficulty;

    Vec2 interval = GetDifficultyInterval();
    // Drawn after the setting is read from the host, as the interval depends on it. Later
    // calculations move difficultyRandom around this value.
    difficultyRandomSelectedAtStart_ = Random::Current().Float(interval.x, interval.y);
    // The scores were just reset, so the lead is 0 and difficultyValue starts in the middle: 0.25
    // for the default Easy interval of 0.1 to 0.4.
    CalculateDifficulty();
    SetControlliCPU();
    gameRotation = isVsComputer ? gameRotationSinglePlayer : gameRotationMultiplayerPlayer;

    // The controller may be gone before the countdown ends; the Ref is then empty and Initialize
    // is skipped.
    host->ShowCountdown(gameRotation, [self = Ref(*this)] {
        if (self) self->Initialize();
    });
}

void LevelController::Initialize()
{
    SetCanTap(true);
    inited = true;
    if (gameView()) gameView()->ShowCloseButton(true);
}

void LevelController::SetControlliCPU(bool showOpponentControls)
{
    if (playerControlsOpponent) playerControlsOpponent->SetActive(showOpponentControls);
}

void LevelController::TurnTimerCompleted()
{
    Log::Error("LevelController.TurnTimerCompleted is not implemented");
}

// --- finishing --------------------------------------------------------------------------------------

void LevelController::FinishOnce(float victoryScreenDelay, std::function<void()> showEnd)
{
    if (gameWon()) return Log::Info("Game already finished");
    // Marked before the delay, so a second finish does nothing while the victory screen is
    // pending.
    SetGameWon(true);
    SetCanTap(false);
    if (gameView()) gameView()->ShowCloseButton(false);
    ThreadUtil::CallLater(HostSteps(), victoryScreenDelay, std::move(showEnd));
}

void LevelController::GameFinished(float victoryScreenDelay)
{
    FinishOnce(victoryScreenDelay, [this] {
        if (gameView()) gameView()->ShowVictoryScreen();
    });
}

void LevelController::GameFinished(Player winner, float victoryScreenDelay)
{
    // Leaves the winner with the highest score, which is what decides in the call below.
    for (auto player : EnumValues<Player>()) scores().Set(player, player == winner ? 1 : 0);
    GameFinished(victoryScreenDelay);
}

void LevelController::GameFinishedSingle(GameFinishedState state, float victoryScreenDelay)
{
    FinishOnce(victoryScreenDelay, [this, state] {
        if (gameView()) gameView()->ShowVictoryScreenSinglePlayer(state);
    });
}

// --- scores -----------------------------------------------------------------------------------------

bool LevelController::ChangeScore(const std::function<double()>& change, const ScoreOptions& options,
                                  const std::function<bool(double)>& isTheEnd, Player forCallback)
{
    if (!gameView()) {
        Log::Warning("Controller/GameView instance null, so not doing anything.");
        return false;
    }
    // A finished game reports true without applying the change.
    if (gameWon()) return true;

    double score = change();
    // Runs after the change so that the lead includes it.
    CalculateDifficulty(options.difficultyCalculationType);
    if (!isTheEnd(score)) return false;
    // Without the automatic finish the callback still runs and the result is still true, but the
    // game goes on until something finishes it.
    if (options.callVictoryCallbackAutomatically) GameFinished(options.victoryScreenDelay);
    if (options.victoryCallback) options.victoryCallback(forCallback);
    return true;
}

bool LevelController::UpdatePlayerScore(Player player, double score, const ScoreOptions& options)
{
    auto change = [&] {
        gameView()->UpdateScore(player, score);
        return score;
    };
    return ChangeScore(
        change, options, [&](double now) { return now >= scoreToWin; }, player);
}

bool LevelController::IncreasePlayerScore(Player player, double points, const ScoreOptions& options)
{
    auto change = [&] {
        double score = scores().Increase(player, points);
        gameView()->UpdateScore(player, score);
        return score;
    };
    return ChangeScore(
        change, options, [&](double now) { return now >= scoreToWin; }, player);
}

bool LevelController::DecreasePlayerScore(Player player, int points, bool invertVictoryCondition,
                                          const ScoreOptions& options)
{
    auto change = [&] {
        double score = scores().Decrease(player, points);
        gameView()->UpdateScore(player, score);
        return score;
    };
    auto isTheEnd = [](double now) { return now <= 0; };
    return ChangeScore(change, options, isTheEnd,
                       invertVictoryCondition ? PlayerMethods::Invert(player) : player);
}

std::int64_t LevelController::GetPlayerScore(Player player) const
{
    return scores().Get(player);
}

double LevelController::GetPlayerScoreAsDouble(Player player) const
{
    return scores().GetAsDouble(player);
}

Player LevelController::GetPlayerWithHighestScore() const
{
    // Taking the front needs a host and at least one player taking part.
    return scores().GetPlayersWithPosition(gameView()->GetPlayersPlaying(), true).front().first;
}

std::int64_t LevelController::GetDifferenceInScores() const
{
    return GetPlayerScore(Player::RED) - GetPlayerScore(Player::BLUE);
}

void LevelController::SetDifficulty(float value)
{
    difficultyValue = value;
}

// The type None leaves both values as they are.
void LevelController::CalculateDifficulty(DifficultyCalculationType type)
{
    Vec2 interval = GetDifficultyInterval();
    auto within = [&](float value) { return std::clamp(value, interval.x, interval.y); };
    float start = difficultyRandomSelectedAtStart_, variation = difficultyRandomVariationPercentage;

    if (type == DifficultyCalculationType::Random) {
        // With a start of 0.6 and a variation of 0.2 this draws from 0.4 to 0.8, which the default
        // Medium interval cuts to 0.5 to 0.75.
        difficultyRandom = within(start + Random::Current().Float(-1, 1) * variation);
        difficultyValue = Random::Current().Float(interval.x, interval.y);
    } else if (type == DifficultyCalculationType::Variable) {
        float extreme = float(differenceOfScoreForExtremeDifficulty);
        // Runs from -1 to 1. With an extreme of 5, a lead of 2 gives 0.4 and one of 8 gives 1. The
        // extreme has to be above 0, as it is the divisor.
        float lead = std::clamp(float(GetDifferenceInScores()), -extreme, extreme) / extreme;
        difficultyRandom = within(start + variation * lead);
        // Maps the lead onto the interval: for 0.1 to 0.4, a lead of 0.4 gives 0.1 + 0.3 * 1.4 / 2
        // = 0.31.
        difficultyValue = interval.x + (interval.y - interval.x) * (lead + 1) / 2;
    }
}

}  // namespace lumidor
