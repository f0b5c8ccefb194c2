// Points, now and then, at what players overlook in the difficulty popup: the game's options and the star.
#pragma once
#include <string>

#include "foundation/time/timers.h"
#include "framework/transition.h"

namespace lumidor {

struct GameInfo;

class DifficultyHints : public Component {
public:
    // Each hint hangs on the button that it is about.
    DifficultyHints(SceneObject& settingsButton, SceneObject& favouriteButton);
    void Consider(const GameInfo& gameInfo);  // whenever the popup opens
    void OnFrame() override;

    // How often the player did something here.
    static int TimesDone(const std::string& what);
    static void NoteDone(const std::string& what);

private:
    bool WantsSettingsHint(const GameInfo& gameInfo) const;
    bool WantsFavouriteHint(const GameInfo& gameInfo) const;
    void Show(WTransition& hint);

    Ref<WTransition> gameSettingsHint_, favouriteHint_;
    TimerExAppPauses timeSinceShowedAnyToast_;
};

}  // namespace lumidor
