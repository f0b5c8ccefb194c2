// Plays a match: one shot a turn, until a side has three goals. A match is neither saved nor restarted.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/arcade/disc_soccer/flick_input.h"
#include "games/arcade/disc_soccer/goal.h"

namespace lumidor::disc_soccer {

class SoccerController : public LevelControllerExt {
public:
    static inline SoccerController* instance = nullptr;

    // Set by the scene.
    bool isWhiteGoal = false;  // the nets don't take the sides' colours
    Ref<Camera> mainCamera;
    std::vector<Ref<SoccerPlayer>> players;  // the bottom side's first
    Ref<SoccerBall> ball;
    Ref<SoccerGoal> goalTop, goalBottom;
    Ref<SoccerWall> walls;
    Ref<SceneObject> leftWall, rightWall, floor, ceiling;  // around the screen, should a piece get through
    Ref<FlickInput> flickInput;

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnTeardown() override;
    std::string DescribeState() override;

    // Where the pieces stand and who is to shoot. Reading changes nothing unless the sides match.
    std::string SerializePositions() const;
    bool DeserializePositions(const std::string& text);

private:
    void SetLimits();
    void ApplyAbValues();
    void UpdatePlayerRigidBodies();
    void ChooseFormation();
    void StartGame(Player startPlayer);
    void UpdateGameColors();

    void ChangeTurn();
    void BeginTurn();
    void SetHighlights(bool isOn);
    Routine PlayRoutine();
    void HandleThrow(SoccerPlayer& disc, Vec2 direction, float share);
    Routine AfterShotCo();
    Routine ClearGoalCo(Ref<SoccerGoal> goal);

    void OnBallInGoal(SoccerGoal& goal);
    void HandleGoal(SoccerGoal& goal);
    void HandleOwnGoal(SoccerGoal& goal);
    bool Score(Player scorer, SoccerGoal& goal);  // whether that ends the match
    Routine GoalCo(bool isOwnGoal);

    std::vector<SoccerPlayer*> Discs() const;
    std::vector<SoccerPlayer*> CurrentDiscs() const;
    std::vector<SoccerPiece*> Pieces() const;
    bool IsAtRest() const;

    Variants variants_;
    Player currentPlayer_ = Player::RED;
    bool isHandlingGoal_ = false;
    float outerBounceThreshold_ = 0;  // what the physics had before this game
};

}  // namespace lumidor::disc_soccer
