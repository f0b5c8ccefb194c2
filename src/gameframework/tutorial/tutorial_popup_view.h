// Shows how a game is played, page by page: with the buttons or a swipe. Some players can't, at the first
// showing, leave by "OK" before the last page.
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "foundation/time/timers.h"
#include "framework/button.h"
#include "framework/tween/anim_utils.h"
#include "models/popups/popup_view.h"
#include "ui/smart_toast.h"

namespace lumidor {

class Animator;
struct Game;
struct GameInfo;
class PrefixedLog;
class SwipeDetector;
class Timeline;
class ToastHint;

// A tutorial is driven by a Timeline with a marker for each page, as TutorialBuilder makes it, or else by an
// Animator with the clips "Step1", "Step2" and so on.
class TutorialPopupView : public DarkModeSupportingPopupView {
public:
    TutorialPopupView();

    // `pages` leaves some out: the numbers of those that are shown, from 0. The callback comes when it
    // closes.
    static void Open(const GameInfo& gameInfo, std::function<void()> onCloseCallback, bool isFirstTimeShowing,
                     std::optional<std::vector<int>> pages = {});

    void Open() override;
    void OnFrame() override;
    void CloseStarted() override;
    void CloseFinished() override;

private:
    void AddButtons(SceneObject& card);
    void EnsureActive(const PrefixedLog& log, std::string_view complaint);
    std::string GameId() const;
    void LoadTutorial();
    void UnloadTutorial();
    bool IsLoaded() const { return timeline_ || animator_; }
    void Turn(int by);
    void StepChanged();
    void PlayFromMarker(int page);
    bool HasPageBegunAnew();
    void UpdateButtons(bool instant);
    void OnNextStepPressed();
    void OnPrevStepPressed();
    void OkPressed();
    void BulgeNext(float delay = 0.175f, float timeMultiplier = 1);
    void BulgeOk(float delay = 0.175f, float timeMultiplier = 1);
    bool IsLastPage() const { return step_ == int(pages_.size()) - 1; }

    const Game* game_ = nullptr;
    std::vector<int> pages_;
    int step_ = 0;
    bool isFirstTimeShowing_ = false;
    std::function<void()> onCloseCallback_;

    Ref<SceneObject> content_, instructions_, progressDots_;
    Ref<WButton> nextStep_, prevStep_, okButton_;
    Ref<SwipeDetector> swipeDetector_;
    Ref<ToastHint> toastHint_;
    std::optional<ToastModel> toastModel_;
    std::optional<SmartToast> tapNextToast_;

    std::string loadedBank_;
    Ref<Timeline> timeline_;
    double lastTimelineTime_ = 0;
    Ref<Animator> animator_;
    int lastNormalizedTime_ = 0;  // whole loops of its clip
    TimerExcludingAppPauses timeSinceChangedStep_;
    Bulger nextBulger_, okBulger_;
};

}  // namespace lumidor
