// What covers the board between two levels, so that the next one is set up unseen.
//
//     banner = canvas.Add("Banner").With<LevelBanner>(Palette::teal);
//     banner->Show(2, [this] { NextLevel(); ShowBetweenLevelsInterstitialMaybe(0, true); });
//
// It goes by itself and takes no touches: the game blocks its own input meanwhile.
#pragma once
#include <functional>

#include "gameframework/controller/ends_with_round.h"
#include "platform/base/palette.h"
#include "platform/scene/component.h"

namespace lumidor {

class LevelBanner : public Component, public EndsWithRound {
public:
    static constexpr float secondsToAppear = 0.95f;  // from the end of the delay to `onCovered`

    // Makes its object fill the parent. The host's bar stays in front, so `ground` should be the game's.
    explicit LevelBanner(Tint tint = Palette::leaf, Tint ground = Palette::paper, Tint ink = Palette::ink);

    // In game time. A second call takes the place of the first. Nothing comes once the player has left.
    void Show(float delay, std::function<void()> onCovered);
    void Hide();                           // at once; `onCovered` never comes
    bool IsDue() const { return isDue_; }  // between Show and `onCovered`
    void OnRoundEnd() override;

private:
    Routine ShowCo(float delay, std::function<void()> onCovered);

    Ref<SceneObject> cover_, emblem_;
    bool isDue_ = false;
};

}  // namespace lumidor
