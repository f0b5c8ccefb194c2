/*
 * Supplies the fallback behaviour of a game host. Operations that need a real host log an error
 * and return a neutral value, so a host that overrides too little still lets a game go on. Turn
 * order, the list of players and score keeping do work here, the first two by way of the virtual
 * IsPlayerPlaying. Controllers reach the current host through the static instance, which is set on
 * creation and cleared on teardown.
 */
#include "gameframework/host/game_view.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "models/popups/popup_view.h"

namespace lumidor {

Ref<GameView> GameView::instance;

void GameView::OnCreate()
{
    instance = this;
}

void GameView::OnTeardown()
{
    Log::Info("GameView - the host view is being destroyed");
    // Another host may have registered itself before this one goes, and its entry has to stay.
    if (instance == this || !instance) instance = nullptr;
}

void GameView::LogNotImplemented(const char* operation) const
{
    // typeid of the dereferenced pointer yields the dynamic type, so the log names the derived
    // host that lacks the override.
    Log::Error(ClassName(typeid(*this)) + "." + operation +
               " requires implementation! Please override it in the host that runs the game.");
}

std::string GameView::gameId() const
{
    LogNotImplemented("gameId");
    return {};
}

Player GameView::GetNextPlayerInTurnCycle(Player player) const
{
    static const std::vector<Player> DEFAULT_PLAYERS_ORDER = {Player::GREEN, Player::RED,  Player::YELLOW,
                                                              Player::BLUE,  Player::RED2, Player::BLUE2};
    return GetNextPlayerInTurnCycle(DEFAULT_PLAYERS_ORDER, player);
}

Player GameView::GetNextPlayerInTurnCycle(const std::vector<Player>& order, Player player) const
{
    auto at = std::find(order.begin(), order.end(), player);
    // A player who isn't in the order starts the search at the front. With {GREEN, RED, YELLOW}
    // and RED, next is 2 and the candidates are YELLOW, GREEN, then RED.
    auto next = at == order.end() ? 0 : at - order.begin() + 1;
    for (std::size_t i = 0; i < order.size(); ++i) {
        // The modulo wraps the search round; for the last player in the order, next already equals
        // the size.
        Player candidate = order[(next + i) % order.size()];
        if (IsPlayerPlaying(candidate)) return candidate;
    }
    // Reached when nobody in the order is playing, or when the order is empty, as the loop body
    // and its modulo never run then.
    throw std::runtime_error(Format("Cannot find {0} in playersOrder!", player));
}

bool GameView::IsPlayerBot(Player) const
{
    LogNotImplemented("IsPlayerBot");
    return false;
}

bool GameView::IsPlayerPlaying(Player) const
{
    LogNotImplemented("IsPlayerPlaying");
    return true;
}

std::vector<Player> GameView::GetPlayersPlaying() const
{
    std::vector<Player> playing;
    for (auto player : EnumValues<Player>())
        if (IsPlayerPlaying(player)) playing.push_back(player);
    // Sorted as EnumValues yields them, which need not be the turn order.
    return playing;
}

Player GameView::GetNextStartingPlayer()
{
    LogNotImplemented("GetNextStartingPlayer");
    return Player::RED;
}

void GameView::ShowPlayerStartSelection(std::function<void(Player)> onPlayerSelect)
{
    // Answers before returning, without any selection on screen. An empty callback would throw
    // std::bad_function_call.
    onPlayerSelect(GetNextStartingPlayer());
}

void GameView::ShowBannerAd()
{
    LogNotImplemented("ShowBannerAd");
}

bool GameView::IsRewardedAdReady()
{
    LogNotImplemented("IsRewardedAdReady");
    return false;
}

void GameView::ShowRewardedAd(std::function<void(bool, std::string)> callback)
{
    LogNotImplemented("ShowRewardedAd");
    // Reports "no reward", so that a caller waiting for the answer isn't left hanging.
    if (callback) callback(false, {});
}

void GameView::ShowHouseAd(int, std::function<void()> callback)
{
    LogNotImplemented("ShowHouseAd");
    if (callback) callback();
}

void GameView::ShowCloseButton(bool)
{
    LogNotImplemented("ShowCloseButton");
}

void GameView::ShowCountdown(float, std::function<void()> initialize)
{
    LogNotImplemented("ShowCountdown");
    // Runs at once, as the game sets itself up in this callback and would otherwise never begin.
    // Unlike the ad callbacks it isn't tested for being empty.
    initialize();
}

void GameView::ShowVictoryScreen()
{
    LogNotImplemented("ShowVictoryScreen");
}

void GameView::ShowVictoryScreenSinglePlayer(GameFinishedState)
{
    LogNotImplemented("ShowVictoryScreenSinglePlayer");
}

void GameView::Exit()
{
    LogNotImplemented("Exit");
}

void GameView::UpdateScore(Player player, double score)
{
    scores.Set(PlayerMethods::Normalize(player), score);
}

void GameView::UpdateScoreSingle(double score)
{
    // A game with a single score files it under RED, so readers must ask for that player.
    scores.Set(Player::RED, score);
}

void GameView::ChangeTurn(Player)
{
    LogNotImplemented("ChangeTurn");
}

void GameView::StartTurnTimer(Player, float, std::function<void()>)
{
    // The completion callback is dropped, so with this fallback no turn ever times out.
    LogNotImplemented("StartTurnTimer");
}

void GameView::StopTurnTimer()
{
    LogNotImplemented("StopTurnTimer");
}

void GameView::PlaceUIExitAtTop()
{
    LogNotImplemented("PlaceUIExitAtTop");
}

void GameView::PlaceUIExitAtBottom()
{
    LogNotImplemented("PlaceUIExitAtBottom");
}

void GameView::PlaceUIScoreAtTop()
{
    LogNotImplemented("PlaceUIScoreAtTop");
}

void GameView::PlaceUIScoreAtBottom()
{
    LogNotImplemented("PlaceUIScoreAtBottom");
}

void GameView::ShowUIScore(bool)
{
    LogNotImplemented("ShowUIScore");
}

void GameView::StopCountdown()
{
    LogNotImplemented("StopCountdown");
}

void GameView::MakeCountdownClickThrough()
{
    LogNotImplemented("MakeCountdownClickThrough");
}

void GameView::InitTurnView(GameTurnView&)
{
    LogNotImplemented("InitTurnView");
}

void GameView::PrepareTurnTimer()
{
    LogNotImplemented("PrepareTurnTimer");
}

void GameView::PlaceUIExitAtBottomCenter()
{
    LogNotImplemented("PlaceUIExitAtBottomCenter");
}

void GameView::PlaceUIScoreAtTopCenter()
{
    LogNotImplemented("PlaceUIScoreAtTopCenter");
}

void GameView::SetJoystickActive(Player, bool)
{
    LogNotImplemented("SetJoystickActive");
}

void GameView::InitGameJoystickView(GameJoystickView&)
{
    LogNotImplemented("InitGameJoystickView");
}

JoystickMobile* GameView::GetJoystickMobile(Player)
{
    LogNotImplemented("GetJoystickMobile");
    // Callers have to expect null from a host without joysticks.
    return nullptr;
}

}  // namespace lumidor
