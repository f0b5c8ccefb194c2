// A hint that decides by itself when it is worth showing. The game only tells what the player does:
//
//     if (!slide.changed()) return hint.OnConfusedInputEvent();   // a tap or drag that did nothing
//     hint.OnCorrectEvent();                                      // one that did
//
// The first useless input of a new player brings the hint at once; later on it needs several in a row, and
// after a few shows it stays away.
#pragma once
#include "foundation/time/event_counter.h"
#include "ui/toast_model.h"

namespace lumidor {

class Component;

// What is known about a useless input, and how easily it brings the hint.
struct ConfusedInput {
    std::string textOverride;  // instead of the hint's own text, unless empty
    bool allowFinalCaseAfterCorrectEvents = false;
    int limitForSecondCase = 4, limitForSecondCasePerGame = 2;  // shows, ever and in this game
    std::function<void()> onChoseToShow, onChoseNotToShow, onHide;
    int maxShowsPerGame = 9999;
    int waitExtraNEventsBeforeConsider = 0;
    bool preventAutoTranslate = false;
};

class SmartToast : public Tracked {
public:
    Toast toast;

    // Its delays run on the parent and end with it.
    SmartToast(Component& parent, ToastModel& toastModel, const std::string& key, const std::string& message,
               float duration, const ToastShape& shape = ToastShape(), bool trackNumCorrectEver = false);

    void OnCorrectEvent();
    // Judged a moment later, so that a correct input of the same gesture comes first.
    void OnConfusedInputEvent(const ConfusedInput& input = ConfusedInput());
    // Lets n such inputs pass after each correct one, and some more after each show.
    void CallOnConfusedAfter(float n, int minNBetweenShows = 3, const ConfusedInput& input = ConfusedInput());
    // A player on a high level knows the rules: more such inputs are ignored there.
    void OnConfusedInputEventConsideringLevel(int level, bool considerLevel = true, float minN = -1,
                                              int minNBetweenShows = 3,
                                              const ConfusedInput& input = ConfusedInput());

    // Now, whatever the player did. It points where PointAt says. Tells whether it is shown.
    bool JustShowToast(ToastShow show = ToastShow());

    // For players who do nothing at all. The factor tells how stuck the game thinks they are: 1 waits 5 s,
    // 0 waits 7.5 s, -1 never shows.
    void OnTickForStuckConsideration(float stucknessFactor);  // every frame
    void OnCorrectInputForStuckConsideration();
    void OnLevelStartForStuckConsideration() { timeSinceLevelStart_.Reset(); }

    // What the finger points at from the next show on.
    void PointAt(SceneObject* object, PointDir dir = PointDir::DownRight);
    void PointAt(Component* component, PointDir dir = PointDir::DownRight);
    void DontPointAtAnything() { pointAt_ = {}; }

    const std::string& Text() const { return toast.Text(); }
    void AddToShowCount() { toast.AddToShowCount(); }
    int NumShows() const { return toast.GetNumShows(); }
    int NumCorrectThisSession() const { return correctEvents_.Count(); }
    int NumConfusedThisSession() const { return confusedEvents_.Count(); }
    int NumCorrectEver() const;  // only with `trackNumCorrectEver`

    // While the developers' panel is open nothing is judged. Filled at start-up.
    static inline std::function<bool()> isDebugPanelVisible;

private:
    void Judge(const ConfusedInput& input);
    std::optional<std::string> ReasonToShow(const ConfusedInput& input) const;
    bool IsStuck(float stucknessFactor) const;

    Ref<Component> parent_;
    EventCounter correctEvents_, confusedEvents_;
    int nConfusedSinceCorrect_ = 0;  // all that were judged...
    int nTimesSinceCorrect_ = 0;     // ...and those that CallOnConfusedAfter counted
    Ref<SceneObject> pointAt_;
    PointDir pointAtDir_ = PointDir::DownRight;
    bool trackNumCorrectEver_;

    TimerExAppPauses timeSinceLastTap_, timeSinceLastGoodTap_, timeSinceLevelStart_;
    bool stuckShownAlreadySinceLastInput_ = false;
};

}  // namespace lumidor
