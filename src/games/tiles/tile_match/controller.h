// Plays one level of tile match. The next level, or the next try, is a new game.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/tiles/tile_match/tutorials/tutorials_view.h"
#include "games/tiles/tile_match/view/game_over.h"
#include "games/tiles/tile_match/view/level_touch_handler.h"
#include "games/tiles/tile_match/view/power_view.h"

namespace lumidor::tile_match {

class TapMatchController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<LevelStackController> stackController;
    std::vector<Ref<PowerView>> powerViews;  // back, complete, reshuffle
    Ref<TutorialsView> tutorialsView;
    Ref<TapMatchGameOver> gameOver;

    void OnStart() override;
    void Initialize() override;
    void OnFrame() override;
    bool GameHasDoneSomething() override;
    bool OnBackKey() override { return gameOver->Decline(); }
    std::string DescribeState() override;

    LevelView& levelView() const { return stackController->levelView; }
    bool Reshuffle();

    // For developers: they win the level at once.
    void FinishLevelFast();
    void JumpToLevelFast(int levelToGo);

private:
    void GrantPowers();
    void LoadLevel();
    void NoteLevelInStatistics();
    Routine PlayLevelCo();
    void UpdateScore();
    void OnLevelCleared();
    void OnLevelFinished();

    int shownLevelNumber_ = 0;
    bool showsScore_ = true;  // not during a lesson
    float levelFinishDelay_ = 0.6f;
    int debugTargetLevel_ = -1;
    std::optional<LevelInitializer> levelInitializer_;
    std::optional<GameLevelTouchHandler> levelTouchHandler_;
};

}  // namespace lumidor::tile_match
