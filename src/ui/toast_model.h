// Toasts: hints that slide in over a game, and how often each was shown.
//
//     Toast toast(model, "restart", "Tap here to start again", 7, {.yOffset = 150});
//     toast.Show({.pointAt = restartButton, .pointAtDir = PointDir::UpRight});
//
// Games make theirs with LevelControllerExt::CreateToast. When a hint is worth showing is decided by the game
// or, from what the player does, by a `SmartToast`. Words between ** are highlighted.
#pragma once
#include <functional>
#include <limits>
#include <map>
#include <optional>
#include <string>

#include "foundation/enum_names.h"
#include "foundation/save/model.h"
#include "foundation/time/timers.h"
#include "platform/base/random.h"
#include "platform/base/ref.h"

namespace lumidor {

class SceneObject;

LUMIDOR_ENUM(PointDir, DownRight, UpLeft, UpRight, DownLeft);  // where the finger points

// How one show looks and behaves.
struct ToastOptions {
    float extendHeight = 0;  // room for more text than the panel would take by itself
    float yOffset = 0;       // canvas pixels upwards from its usual place
    Ref<SceneObject> pointAt;
    PointDir pointAtDir = PointDir::DownRight;
    std::function<void()> onHide;                // once it is gone
    int minTimeBeforeCanCloseWithTouchMs = 330;  // so that a tap already under way does not close it
    bool landscape = false;                      // for a game that is held sideways
    bool userHidingDisabled = false;             // touches do not close it
    float opacity = 1;                           // of the panel
    bool preventAutoTranslate = false;           // the text is shown as it is
    bool limitYOffsetToNotBeTooHigh = false;     // stays below the close button

    std::string ToString() const;  // for log lines
};

// The hints of one game, or of another screen with hints. How often each was shown is remembered for ever.
class ToastModel : public ModelBase {
public:
    // Shows a hint for so many seconds and tells whether it did: a view that is busy refuses.
    using ShowFunction = std::function<bool(const std::string& key, const std::string& message,
                                            float duration, const ToastOptions& options)>;
    // Told the shows before the next one, and the time since the last one in this run, if there was any.
    using Condition = std::function<bool(int numShows, const Timer* lastShow)>;

    ToastModel(std::string gameId, ShowFunction showToast);
    std::string_view storageName() const override { return "ToastModel"; }

    // All answer whether the hint is shown. One that was refused does not count.
    bool ShowToast(const std::string& key, const std::string& message, float duration,
                   const ToastOptions& options);
    bool ShowToastIfNeverShowed(const std::string& key, const std::string& message, float duration,
                                const ToastOptions& options);
    bool ShowToastIf(const std::string& key, const std::string& message, float duration,
                     const Condition& condition, const ToastOptions& options);

    int GetNumShows(const std::string& key) const { return GetPrefInt(key, 0); }
    void SetNumShows(const std::string& key, int numShows) { SetPrefInt(key, numShows); }
    void AddToShowCount(const std::string& key) { SetNumShows(key, GetNumShows(key) + 1); }
    void ResetCount(const std::string& key) { SetNumShows(key, 0); }
    const Timer* GetLastShow(const std::string& key) const;  // in this run; null when there was none

    // Beside a hint's count its user may keep a number of its own.
    using ModelBase::GetPrefInt;
    using ModelBase::SetPrefInt;

    // Reports one show in ten to the statistics of the app. Filled at start-up.
    static inline std::function<void(const std::string& gameId, const std::string& key, int totalShows)>
        trackToastShow;

private:
    ShowFunction showToast_;
    std::map<std::string, Timer> timeSinceLastShow_;
    Random random_;
};

struct ToastShape {
    float extendHeight = 0, yOffset = 0;
    bool landscape = false;
    float opacity = 1;
    bool limitYOffsetToNotBeTooHigh = false;
};

// What may differ from show to show.
struct ToastShow {
    std::string textOverride;  // instead of the toast's own message, unless empty
    Ref<SceneObject> pointAt;
    PointDir pointAtDir = PointDir::DownRight;
    std::function<void()> onHide;
    bool userHidingDisabled = false;
    std::optional<float> yOffsetOverride;
    bool preventAutoTranslate = false;
    std::string reasonForDebugLog;
};

class Toast {
public:
    Toast(ToastModel& model, std::string key, std::string message, float duration = 4,
          const ToastShape& shape = ToastShape());

    bool Show(const ToastShow& show = ToastShow());

    ToastModel& Model() const { return model_; }
    const std::string& Key() const { return key_; }
    const std::string& Text() const { return message_; }
    int ShowsThisGame() const { return showsThisGame_; }  // since this object was made
    int GetNumShows() const { return model_.GetNumShows(key_); }
    void AddToShowCount() { model_.AddToShowCount(key_); }
    void ResetCount();
    const Timer* GetLastShow() const { return model_.GetLastShow(key_); }
    std::int64_t LastShowMsOrMax() const;  // the largest number when it was not shown in this run

private:
    ToastModel& model_;
    std::string key_, message_;
    float duration_;
    ToastShape shape_;
    int showsThisGame_ = 0;
};

}  // namespace lumidor
