// The base of every game's controller: difficulty, scores, and finishing exactly once.
//
// Games derive from `LevelControllerExt`, which adds what the app offers a game.
#pragma once
#include <functional>
#include <optional>

#include "gameframework/host/game_view.h"
#include "platform/base/math.h"

namespace lumidor {

LUMIDOR_ENUM(DifficultyCalculationType, None, Variable, Random);

class LevelController : public Component {
public:
    // --- set by the game's scene --------------------------------------------------------------------
    float gameRotationSinglePlayer = 0, gameRotationMultiplayerPlayer = 0;
    int scoreToWin = 1 << 30;                 // a score at or above it finishes the game
    Ref<SceneObject> playerControlsOpponent;  // shown only when a second person plays
    int differenceOfScoreForExtremeDifficulty = 5;
    // From how weak to how strong the computer plays, by the score lead; 0 to 1.
    Vec2 difficultyInvervalEasy{0.1f, 0.4f}, difficultyInvervalMedium{0.5f, 0.75f},
        difficultyInvervalHard{0.75f, 1};
    Vec2 difficultyInvervalOnline;
    float difficultyRandomVariationPercentage = 0.2f;
    float turnDuration = 0;

    // --- the running game ---------------------------------------------------------------------------
    bool isVsComputer = false;
    Difficulty difficultySetting = Difficulty::Medium;
    float gameRotation = 0;
    bool inited = false;  // Initialize has run

    virtual bool canTap() const { return canTap_; }  // the game takes touches
    virtual void SetCanTap(bool canTap) { canTap_ = canTap; }
    bool gameWon() const;  // the host's mark that the game has ended
    void SetGameWon(bool won);
    GameView* gameView() const { return GameView::instance.get(); }
    Scores& scores() const;
    float difficultyValue = 0, difficultyRandom = 0;
    float difficultyCalculated() const;  // strength of the computer now, 0 to 1
    float difficultyCalculatedInverse() const { return 1 - difficultyCalculated(); }
    float difficultyValueInverse() const { return 1 - difficultyValue; }
    float difficultyRandomInverse() const { return 1 - difficultyRandom; }
    bool playingOnlineMode() const { return difficultySetting == Difficulty::Online; }  // no menu offers it

    virtual Vec2 GetDifficultyInterval();
    void OnStart() override;    // asks for the countdown, after which Initialize runs
    virtual void Initialize();  // the game may be played from now on
    virtual bool GameHasDoneSomething() { return true; }  // leaving now would lose something
    virtual void TurnTimerCompleted();                    // in Online mode only
    void SetControlliCPU(bool showOpponentControls);
    void SetControlliCPU() { SetControlliCPU(!isVsComputer); }

    // --- finishing ----------------------------------------------------------------------------------
    virtual void GameFinished(float victoryScreenDelay = 0);  // the highest score wins
    virtual void GameFinished(Player winner, float victoryScreenDelay = 0);
    virtual void GameFinishedSingle(GameFinishedState state, float victoryScreenDelay = 0);

    // --- scores: true when the game is finished, or already was ------------------------------------
    struct ScoreOptions {
        bool callVictoryCallbackAutomatically = true;
        std::function<void(Player)> victoryCallback;
        float victoryScreenDelay = 0;
        DifficultyCalculationType difficultyCalculationType = DifficultyCalculationType::Variable;
    };
    bool UpdatePlayerScore(Player player, double score, const ScoreOptions& options);
    bool UpdatePlayerScore(Player player, double score) { return UpdatePlayerScore(player, score, {}); }
    bool IncreasePlayerScore(Player player, double points, const ScoreOptions& options);
    bool IncreasePlayerScore(Player player, double points = 1)
    {
        return IncreasePlayerScore(player, points, {});
    }
    // Finishes at 0. With `invertVictoryCondition` the callback gets the opponent.
    bool DecreasePlayerScore(Player player, int points, bool invertVictoryCondition,
                             const ScoreOptions& options);
    bool DecreasePlayerScore(Player player, int points = 1, bool invertVictoryCondition = false)
    {
        return DecreasePlayerScore(player, points, invertVictoryCondition,
                                   {.callVictoryCallbackAutomatically = false});
    }
    std::int64_t GetPlayerScore(Player player) const;
    double GetPlayerScoreAsDouble(Player player) const;
    Player GetPlayerWithHighestScore() const;
    std::int64_t GetDifferenceInScores() const;  // RED's lead
    void SetDifficulty(float value);
    void CalculateDifficulty(DifficultyCalculationType type = DifficultyCalculationType::Variable);

protected:
    // Changes a score and ends the game where `isTheEnd` says so.
    bool ChangeScore(const std::function<double()>& change, const ScoreOptions& options,
                     const std::function<bool(double)>& isTheEnd, Player forCallback);
    void FinishOnce(float victoryScreenDelay, std::function<void()> showEnd);
    // Owns the framework's own delays, which neither a restart nor the game's StopAllRoutines may stop.
    Component& HostSteps();

    bool canTap_ = false;
    float difficultyRandomSelectedAtStart_ = 0;

private:
    Ref<Component> hostSteps_;
};

}  // namespace lumidor
