// What the controllers of both hoop games have in common: their world stands still while the app holds the
// game, as it does under a question.
#pragma once
#include "gameframework/controller/level_controller_ext.h"

namespace lumidor::hoops {

class HoopsController : public LevelControllerExt {
public:
    void OnFrame() override;

protected:
    bool CanFly() const { return canTap() && !isHeld_; }

private:
    void HoldStill(bool holds);

    bool isHeld_ = false;
};

}  // namespace lumidor::hoops
