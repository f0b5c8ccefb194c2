/*
 * Shows and hides the turn signs and switches the joysticks on and off. The views report to
 * GameView::instance, if there is one, and the manager picks signs from its map by player. Showing
 * a sign can start a routine that hides it after a delay, and isHiding_ keeps the disappearing
 * motion from starting twice.
 */
#include "gameframework/toolbox/game_turn_view.h"

#include "framework/transition.h"
#include "gameframework/host/game_view.h"
#include "ui/toolbox/joystick.h"

namespace lumidor {
namespace {

Routine HideLaterCo(GameTurnView* view)
{
    co_await Seconds(view->hideTurnMessageAfterSeconds);
    view->Hide();
}

}  // namespace

void GameTurnView::OnCreate()
{
    turnObject_->SetScale(turnObjectScale);
    if (GameView::instance) GameView::instance->InitTurnView(*this);
}

void GameTurnView::Show()
{
    isHiding_ = false;
    Appear(*turnObject_);
    // A routine left from an earlier Show would hide the sign too soon: with a delay of 1 second,
    // a sign shown again after 0.8 would go at 1.0 instead of 1.8.
    hiding_.Stop();
    if (hideTurnMessage) hiding_ = StartRoutine(HideLaterCo(this));
}

void GameTurnView::Hide()
{
    // The exchange sets the flag and returns its old value, so a second Hide does nothing until
    // Show clears it. For an inactive object the flag isn't touched.
    if (turnObject_->IsActiveSelf() && !std::exchange(isHiding_, true)) Disappear(*turnObject_);
}

void GameTurnManager::ChangeTurn(Player playerTurn)
{
    if (currentPlayerTurn_) currentPlayerTurn_->Hide();
    // For a player who isn't in the map this adds an empty entry, which the checks for null pass
    // over.
    currentPlayerTurn_ = playerTurnObjects[playerTurn];
    if (currentPlayerTurn_) currentPlayerTurn_->Show();
}

void GameTurnManager::ChangeTeamTurn(Player teamTurn)
{
    Player team = PlayerMethods::Normalize(teamTurn);
    if (team != Player::RED && team != Player::BLUE) return;
    for (auto& [member, view] : playerTurnObjects) {
        if (view && PlayerMethods::Normalize(member) == team) view->Show();
        if (view && PlayerMethods::Normalize(member) == PlayerMethods::Invert(team)) view->Hide();
    }
}

void GameTurnManager::SetLeftHanded(bool redLeftHanded, bool blueLeftHanded)
{
    if (redLeftHanded) playerTurnObjects[Player::RED] = playerTurnObjects[Player::RED2];
    if (blueLeftHanded) playerTurnObjects[Player::BLUE] = playerTurnObjects[Player::BLUE2];
}

GameJoystickView::GameJoystickView(Player player, JoystickMobile& joystick)
    : player(player), joystickMobile(joystick)
{}

void GameJoystickView::OnStart()
{
    if (GameView::instance) GameView::instance->InitGameJoystickView(*this);
}

void GameJoystickView::ConfigureJoystick(bool playerIsPlaying, bool playerIsBot)
{
    joystickIsActive = playerIsPlaying && !playerIsBot;
    joystickMobile->object.SetActive(joystickIsActive);
    object.SetActive(joystickIsActive);
}

void GameJoystickView::SetJoystickActive(bool active)
{
    joystickMobile->SetJoystickActive(active);
}

void GameJoystickView::CopyJoystickEvents(const JoystickMobile& joystickToCopy)
{
    joystickMobile->eventoOnPress = joystickToCopy.eventoOnPress;
    joystickMobile->eventoOnBeginDrag = joystickToCopy.eventoOnBeginDrag;
    joystickMobile->eventoOnKeep = joystickToCopy.eventoOnKeep;
    joystickMobile->eventoOnRelease = joystickToCopy.eventoOnRelease;
}

}  // namespace lumidor
