// The toast view. Shows hints over a game, one at a time: a panel that slides in with a text and, where
// asked, a finger that points at something.
//
//     auto& toasts = AddToastHint(canvas);
//     toasts.ShowToast("Only **Kings** can be placed in empty columns!", 5, {});
//
// It hides after its time or at a tap. For 3 s after that no other one shows, so that hints never chain.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "foundation/time/timers.h"
#include "platform/scene/component.h"
#include "ui/localization.h"
#include "ui/toast_model.h"

namespace lumidor {

class Shape;
class Text;

class ToastHint : public Component, public ILocalizer {
public:
    bool currentlyShowing = false;      // until it starts to hide
    bool currentlyVisible = false;      // until it is gone from the screen
    TimerExAppPauses timeSinceLastHid;  // not started before the first hide
    Ref<SceneObject> closeButton;       // of the host: the limit for hints that must not stand too high
    // At an end of the screen, instead of above a game's buttons.
    bool standsAtBottom = false, standsAtTop = false;
    float bottomInset = 0;  // screen pixels that it keeps free there, as its reader sees it

    // Seconds from the start of hiding until a hint counts as gone. Games may change it; the host sets it
    // back for each game.
    static constexpr float usualWaitBeforeSetNotShowing = 0.6f;
    static inline float waitBeforeSetNotShowing = usualWaitBeforeSetNotShowing;

    // The text is translated here. `rotate180` turns the hint to the player on the other side. Tells whether
    // it is shown.
    bool ShowToast(const std::string& text, float autoHideAfter, const ToastOptions& options,
                   bool rotate180 = false);
    void Hide(bool instant = false);

    void Relocalize() override;
    void OnCreate() override;
    void OnFrame() override;
    void OnDeactivated() override;

    // Filled at start-up: how opaque panels are, and whether touching the screen hides a hint before the
    // finger is lifted.
    static inline std::function<float()> panelOpacity = [] { return 0.985f; };
    static inline std::function<bool()> hidesOnTouchDown;

private:
    void Write();
    void Place(bool rotate180);
    bool StandsAtAnEnd() const;
    float PlaceAtAnEnd() const;
    void ShowFinger();
    Routine ShowCo(float seconds);
    Routine FinishHidingCo();
    void FinishHiding();

    Ref<SceneObject> panel_, finger_;
    Ref<Shape> background_;
    Ref<Text> text_;

    std::string message_;
    ToastOptions options_;  // of the current hint
    TimerExAppPauses timeShowing_;
    bool hadTouchDown_ = false;
    RoutineHandle running_;
};

// Above everything else on the canvas.
ToastHint& AddToastHint(SceneObject& canvas);

}  // namespace lumidor
