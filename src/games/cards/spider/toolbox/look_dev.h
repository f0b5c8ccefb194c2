// For developers: plays the table beside it with the mouse, without the app around it.
#pragma once
#include "games/cards/spider/game_controller.h"
#include "platform/base/random.h"
#include "platform/input/touch.h"

namespace lumidor::spider {

class SpiderLookDev : public Component {
public:
    SpiderGameController& gameController = *object.Get<SpiderGameController>();
    bool canTap = true;

    void OnStart() override
    {
        gameController.PlayNewGame(gameController.GetRound().ruleSet, Random::Current().Int(0, 1 << 16));
    }
    void OnFrame() override
    {
        gameController.hasFocus = canTap;
        if (const Touch* mouse = Input::Find(0); mouse && canTap)
            gameController.OnTouch(*mouse);
        else
            gameController.PressCancel();
    }
};

}  // namespace lumidor::spider
