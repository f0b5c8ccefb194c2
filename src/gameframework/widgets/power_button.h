// The button of a power-up: a hint, an undo, a shuffle. Its badge tells what a tap costs.
//
//     auto& hint = AddPowerButton(canvas, "Hint", {.icon = "hint"}, {.at = {324, -440}}, [this] { Hint(); });
//     hint.SetNumber(state.freeHints);
//
// A controller hands the tap to `OnPowerUpButtonClick`, which knows what to do when no free use is left. A
// button that was never given a number shows no badge: its power-up is always free.
#pragma once
#include <optional>
#include <string>

#include "foundation/time/timers.h"
#include "framework/button.h"
#include "platform/draw/text.h"

namespace lumidor {

class PowerButton : public Component {
public:
    // --- what it is made of. AddPowerButton fills it in; any of it may be absent -----------------------
    Ref<WButton> button;
    Ref<SceneObject> value;  // free uses
    Ref<Text> valueText;
    Ref<SceneObject> valueToken;  // the player's tokens
    Ref<Text> valueTokenText;
    Ref<SceneObject> valueTokenFree;  // free uses beside them
    Ref<Text> valueTokenFreeText;
    Ref<SceneObject> add, addWithVideo;  // nothing left: tokens are offered, or only a video
    Ref<SceneObject> free;               // the same power-up again, for nothing
    Ref<SceneObject> inactive, locked, available;
    Ref<Text> label;
    Tint inactiveLabelColor = Palette::softInk.WithAlpha(0.5f);
    Ref<SceneObject> powerIncreaseAnimation;
    Ref<WTransition> processing;  // while a video loads
    AudioClipWithVolume powerIncreaseSound = "token";
    bool forceTreatAsNonInGameToken = false;  // never follows the balance by itself
    // When a tap does nothing although the game takes input. See rests_while.h.
    std::function<bool()> restsWhile;
    bool worksWhileBusy = false;  // a tap also does something while the game takes no other input

    // --- what it shows ---------------------------------------------------------------------------------
    void SetNumber(int number, bool doIncreaseAnimation = false, bool updateEvenIfNoChangeInNumber = false);
    // What isn't given is taken from the last number and the player's balance.
    void UpdateNumberOrToken(bool doIncreaseAnimation = false, std::optional<int> numFree = {},
                             std::optional<int> numTokens = {});
    void SetNoNumberAsAlwaysCanDoForFree();
    void SetCanRedoForFree();
    void SetInactive(bool inactive);
    void SetLocked(bool locked);
    void SetProcessing(bool areProcessing);

    int NumberOfFreeHintsAvailable() const { return numberOfFreeHintsAvailable_; }
    int LastNumTokens() const { return lastNumTokens_; }
    static bool ShowingTokensPopup();  // whether the app offers tokens now, rather than only a video

    void OnFrame() override;
    bool IsResting() const;

private:
    bool CaresForBalance();
    void UpdateAddButton(bool show);
    void ShowPicture();
    void PlayIncreaseAnimation();

    bool isInactive_ = false, isLocked_ = false, isProcessing_ = false, canDoThingsForFree_ = true;
    std::optional<bool> isInGame_, lastShowingTokensPopup_;
    int numberOfFreeHintsAvailable_ = -1, lastNumTokens_ = -1;
    std::optional<Tint> origLabelColor_;
    TimerExAppPauses updateTokenWaitTimer_, timeSinceIncreaseAnimationPlay_;
};

// The app's round button, with its name below it.
struct PowerButtonLook {
    std::string icon;   // white art, such as "hint"
    std::string label;  // an English text; none when empty
    float radius = 56;
    Tint face = Palette::disc, ink = Palette::ink, labelInk = Palette::softInk;
};
PowerButton& AddPowerButton(SceneObject& parent, std::string name, const PowerButtonLook& look,
                            const Place& place, std::function<void()> onTap = {});

}  // namespace lumidor
