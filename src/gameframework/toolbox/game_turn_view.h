// Turn signs and joysticks that a game's own scene brings, one for each player, for hosts that manage them.
// The app's host has signs of its own and manages neither.
#pragma once
#include <map>

#include "gameframework/player.h"
#include "platform/scene/component.h"

namespace lumidor {

class JoystickMobile;

class GameTurnView : public Component {
public:
    Player player;
    bool hideTurnMessage = true;
    float hideTurnMessageAfterSeconds = 1, turnObjectScale = 1.3f;

    GameTurnView(Player player, SceneObject& turnObject) : player(player), turnObject_(turnObject) {}
    void OnCreate() override;
    void Show();
    void Hide();

private:
    Ref<SceneObject> turnObject_;
    bool isHiding_ = false;
    RoutineHandle hiding_;
};

class GameTurnManager : public Component {
public:
    static inline Ref<GameTurnManager> Instance;
    std::map<Player, Ref<GameTurnView>> playerTurnObjects;  // a player without one is passed over

    void OnCreate() override { Instance = this; }
    void ChangeTurn(Player playerTurn);
    void ChangeTeamTurn(Player teamTurn);
    void SetLeftHanded(bool redLeftHanded, bool blueLeftHanded);  // they get the signs of the second members

private:
    Ref<GameTurnView> currentPlayerTurn_;
};

class GameJoystickView : public Component {
public:
    Player player;
    Ref<JoystickMobile> joystickMobile;
    bool joystickIsActive = false;

    GameJoystickView(Player player, JoystickMobile& joystick);
    void OnStart() override;
    void ConfigureJoystick(bool playerIsPlaying, bool playerIsBot);
    void SetJoystickActive(bool active);
    void CopyJoystickEvents(const JoystickMobile& joystickToCopy);  // both then have the same listeners
};

}  // namespace lumidor
