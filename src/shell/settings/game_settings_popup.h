// The options of one game, and the way back to its first level.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "foundation/difficulty.h"
#include "gameframework/game_info.h"
#include "shell/menu/menu_screen.h"

namespace lumidor {

class GameDifficultyPopupView;
class ToggleButton;

// Works on behalf of the difficulty popup that it is given, and can be filled again while it is
// open.
class SettingsMiniGamePopupView : public MenuScreenPopupView {
public:
    static bool HasMinigameSettings(const GameInfo& gameInfo);
    static bool OffersReset(const GameInfo& gameInfo, Difficulty difficulty);

    SettingsMiniGamePopupView();
    // Before it opens.
    void UpdateGameInfo(const GameInfo& gameInfo, Difficulty difficulty,
                        GameDifficultyPopupView& difficultyPopupView);
    void CloseStarted() override;

private:
    void AddSwitches();
    void AddLooks(const OptionLooks& looks);
    void AddReset();
    // Stores the new state and switches off the option that this one excludes.
    void Set(const OptionSwitch& changed, bool on);
    void OnResetProgressTap();
    void OnResetProgressOk();
    std::string GetDifficultyStringColored() const;

    // Not owned; null until UpdateGameInfo has run.
    const GameInfo* gameInfo_ = nullptr;
    Difficulty difficulty_ = Difficulty::Medium;
    // Hears of a reset and of this screen's closing.
    Ref<GameDifficultyPopupView> difficultyPopupView_;
    Ref<GameHead> head_;
    Ref<SceneObject> cards_;
    // Pairs each option with its toggle, so that Set can find the one to switch off. Refilled
    // whenever the cards are.
    std::vector<std::pair<OptionOfGame, Ref<ToggleButton>>> toggles_;
};

}  // namespace lumidor
