// Plays the sample: taps become moves, until the tiles are done or the hearts are gone.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/dev/sample/board_view.h"
#include "games/dev/sample/saved_game.h"
#include "ui/smart_toast.h"

namespace lumidor::sample {

class SampleController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<BoardView> boardView;
    Ref<PowerButton> hintButton;

    void OnStart() override;
    bool CanRestart() override { return true; }
    void Restart() override;
    bool GameHasDoneSomething() override { return round_.HasBegun(); }
    std::string DescribeState() override;

    // What the player touches.
    void Tap(int tile);
    void Hint();

private:
    void OnExtraLifeAnswer(bool gotLife);

    Round round_;
    Progress progress_;
    SmartToast& inOrderToast_ = CreateSmartToast("inOrder", "Tap the numbers in their order!", 4);
};

}  // namespace lumidor::sample
