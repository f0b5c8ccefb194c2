// Plays card pairs as one routine: the deal, then turn after turn until the table is empty.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/arcade/card_pairs/card_view.h"
#include "games/arcade/card_pairs/computer_player.h"

namespace lumidor::card_pairs {

class MemoryController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<SceneObject> board;
    bool cardsStartInMiddle = false;  // instead of beyond the screen

    void OnStart() override;
    std::string DescribeState() override;

private:
    enum Reason { NoCardWanted = 1 };

    void AddCards();
    void Tap(int card);
    void TurnUp(int card);
    void PlayCardFlipAudio();

    Routine GameCo();
    Routine DealCo();
    Routine PersonChoosesCo();
    Routine BotChoosesCo();
    Routine ScoreCo(TwoCards pair);
    Routine PassTurnCo(TwoCards miss);

    Table table_;
    std::vector<Ref<MemoryCard>> cards_;  // by ID
    std::vector<int> chosenCards_;
    MemoryBot bot_{easyWindow};
    Player turn_ = Player::RED;
};

}  // namespace lumidor::card_pairs
