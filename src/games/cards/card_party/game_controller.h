// Runs one game at the table: takes the person's moves, lets the computer players make theirs, and shows what
// the rules report, one event at a time.
//
// The rules run ahead of the view. So every decision is made on the game, never on what is on screen.
#pragma once
#include "foundation/difficulty.h"
#include "foundation/save/binary_checkpoint.h"
#include "games/cards/card_party/core/computer_player.h"
#include "games/cards/shared/player_profiles.h"
#include "platform/base/event.h"
#include "platform/draw/camera.h"

namespace lumidor::card_party {

class CardPartyCardController;
class CardPartyHudController;

struct GameOverArgs {
    const CpGame& Game;
};

class CardPartyGameController : public Component {
public:
    Event<GameOverArgs> GameOver;       // once the end has been shown
    Event<> CheckPointReached;          // before each action of the person
    Event<> Progressed;                 // the game or its log has changed
    bool HasFocus = false;              // without it nothing is dealt and no colour is named
    bool HasSomethingHappened = false;  // since the game was started or restored
    std::function<std::unique_ptr<ICpAi>(Difficulty)> CreateAi;

    // --- set by the scene -------------------------------------------------------------------------------
    cards::HeartsPlayerProfiles playerProfiles;
    Ref<Camera> camera;
    Ref<CardPartyHudController> hudController;
    Ref<CardPartyCardController> cardController;
    float cpuPlayerTurnPauseMin = 0.5f, cpuPlayerTurnPauseMax = 2, gameOverPauseSeconds = 1;

    void Play(Difficulty difficulty, std::shared_ptr<CpGame> game = nullptr);  // null: a new one
    // False, and a new game, when the checkpoint can't be read.
    bool Play(Difficulty difficulty, const BinaryCheckPoint& checkPoint);
    std::optional<BinaryCheckPoint> CreateCheckPoint() const;  // none without a game to go on with

    // --- the person's moves; one that isn't allowed now gives a warning ---------------------------------
    bool UserClick(Vec2 screenPoint);
    void UserDraw();
    void UserKeepDrawn(CpCard card);
    void UserDiscardDrawn(CpCard card);
    void UserSelectSuit(CpSuit suit);
    void UserLastCard() {}  // this table plays without calling the last card

    const CpGame* Game() const { return game_.get(); }
    const CpEventLog& EventLog() const { return eventLog_; }  // what has not been shown yet
    bool HasUnprocessedEvents() const { return !eventLog_.empty(); }
    bool IsAnimating() const;

    void OnCreate() override;

private:
    void ResetPlay();
    void InitPlay(Difficulty difficulty);
    std::vector<std::string> GeneratePlayerNames(int count) const;

    Routine PlaySequence();
    Routine ProcessEventsSequence();
    Routine GameOverSequence();
    void StepGame();
    void ProcessEvent(const CpEvent& event);
    void AddEventAnimationDuration(float seconds);
    void NoteStep();

    void CpuPlayerReact(const CpEvent& event);
    void CpuPlayerDiscardOrDraw();
    void CpuPlayerDiscardOrKeep(CpCard card);
    void CpuPlayerSelectSuit() { SelectSuit(ai_->PickSuit(*game_)); }
    void SelectSuit(CpSuit suit);

    bool UserClickCard(const SceneObject& clicked, CpCard card);
    void UserDiscard(CpCard card);
    bool UserMay(const char* action, bool isRightState, const std::string& refusal) const;

    std::shared_ptr<CpGame> game_;
    std::unique_ptr<ICpAi> ai_;
    CpEventLog eventLog_;
    double eventAnimationsEndTime_ = 0;  // in game time
};

}  // namespace lumidor::card_party
