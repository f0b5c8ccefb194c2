// Runs a game at the table, round by round: the deal, the pass, thirteen tricks. Each step asks the rules,
// moves the cards, and starts the next when they have arrived. What happens between rounds is left to the
// controller.
#pragma once
#include "games/cards/hearts/core/saved_game.h"
#include "games/cards/hearts/hud/hud_controller.h"
#include "games/cards/hearts/hud/pass_selection.h"
#include "games/cards/shared/player_profiles.h"
#include "platform/draw/camera.h"

namespace lumidor::hearts {

struct GameState {
    std::string_view Description;
    bool AcceptsInput = false;

    static const GameState Ready, Dealing, SelectingPassCards, PassingCards, AiTurn, UserTurnWaiting,
        UserTurnAnimating, DealerCollecting, RoundComplete;

    std::string ToString() const { return std::string(Description); }
    friend bool operator==(GameState, GameState) = default;
};
inline constexpr GameState GameState::Ready{"Ready"}, GameState::Dealing{"Dealing"},
    GameState::SelectingPassCards{"Selecting cards to pass", true}, GameState::PassingCards{"Passing cards"},
    GameState::AiTurn{"AI taking turn"}, GameState::UserTurnWaiting{"Player turn: input", true},
    GameState::UserTurnAnimating{"Player turn: animating"},
    GameState::DealerCollecting{"Dealer collecting cards"}, GameState::RoundComplete{"Round complete"};

class HeartsShared : public Component {
public:
    using RoundCallback = std::function<void(const HsGame& game, bool skipMoonshotToast)>;
    static constexpr HsPlayerId UserPlayerId{0};

    Event<> Progressed;  // the game has changed

    // --- set by the scene, before it is switched on -------------------------------------------------------
    float secondsToShowNotification = 2, passedCardsPresentationTime = 2;
    float trickDiscardDelay = 1.5f, collectAnimationNextTrickBufferTime = 0.5f;
    cards::HeartsPlayerProfiles playerProfiles;
    Ref<HeartsCardManager> cardManager;
    Ref<HeartsCardPlacement> dealer;
    Ref<HeartsTrickPlacement> trickPlacement;
    Ref<HeartsUserHand> userHand;
    Ref<HeartsPlayerHand> leftPlayerHand, topPlayerHand, rightPlayerHand;
    Ref<HeartsPassSelectionController> passSelectionController;
    Ref<HeartsHudController> hud;
    Ref<WTransition> heartsBrokenNotification, userTurnMarker;
    Ref<Camera> gameCamera;  // optional, like the popups
    Ref<HeartsPopup> statisticsPopup, roundCompletePopup, gameCompletePopup;

    void OnCreate() override;
    void OnTeardown() override;

    const HsGame* Game() const { return game_ ? &*game_ : nullptr; }
    GameState State() const { return state_; }
    int TargetScore() const { return targetScore_; }
    void SetTargetScore(int targetScore);
    FlatGame DeflateGame() const;

    void StartGame(Difficulty difficulty, HeartsAbHardConfig hardConfig, int mediumHarder,
                   RoundCallback onRoundComplete);
    // Goes on where the game stopped. False when it is damaged or finished.
    bool StartGameFrom(const FlatGame& flatGame, RoundCallback onRoundComplete, bool showCurrentResults);
    void StartNextRound(std::string_view context);

    bool OnClick(Vec2 clickPosition);  // on the screen; tells whether it hit a card
    void CardPressed(const HeartsCard& card);

    // The round's points go from the plates into a popup's table. These answer the seconds they take.
    float ShowRoundPoints() { return hud->ShowRoundPoints(*game_); }
    float FinishRoundPoints(const HeartsPopup& popup, std::optional<HsPlayerId> moonShotPlayer);
    void ClearRoundPoints() { hud->ClearRoundPoints(); }

    void ShowStatisticsPopup(Difficulty difficulty, HeartsPopup::Action onNext,
                             HeartsPopup::Action onRestart);
    bool IsStatisticsOpen() const { return statisticsPopup && statisticsPopup->IsOpen(); }  // holds the game
    void ClosePopups();

private:
    HsPlayerState& UserPlayerState() { return game_->Players[UserPlayerId]; }
    void SetState(GameState state);
    void ResetCardsAndUi();
    void FitUserHandToView();
    void NamePlayers();
    void UndimAllCards();
    float DealDisplayCards();
    void DealerTakeAll(GameState gameStateAfter, bool teleport);
    void SetGameStateIn(GameState futureState, float seconds);
    void EndRound();

    Routine StartPassSelectionIn(float delay);
    void OnPassCardsSelected(HsPassCards selected);
    Routine AnimatePassCardsIn(float delay);
    void OnNoPassingContinue();

    void StartNextTrick();
    void StartNextPlayerTurn();
    void StartCurrentPlayerTurn();
    float DoAiTurn();
    void PlayerCardPressed(HsCardId card);
    float ShowPlay(HsCardId card);
    float LockUserHand();
    void StartNextPlayerTurnIn(float delay);
    Routine StartNextPlayerTurnInCo(float delay, HsCardId currentWinningCard);
    Routine TrickCompleteSequence();
    Routine WhileStatisticsOpenCo();
    Routine AfterStatisticsCo(std::function<void()> step);

    void InitPlates();
    void ResumeCompleteRound(bool showCurrentResults);
    void ResumeTrick(const HsTrick& trick, float dealTime);

    std::array<Ref<HeartsPlayerHand>, HsLib::PlayerCount> allHands_;  // by seat
    std::optional<HsGame> game_;
    GameState state_ = GameState::Ready;
    RoundCallback onRoundComplete_;
    int targetScore_ = HsGame::DefaultTargetScore;
    bool brokeHeartsNotificationShown_ = false;
};

}  // namespace lumidor::hearts
