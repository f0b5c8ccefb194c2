// Draws attention to an object: it grows, waits a moment and springs back.
//
//     AnimUtils::Bulge(star, {.delay = 0.2f, .bulgeAmount = 1.2f});
//
// An object that bulges again and again needs a Bulger, which remembers its true size.
#pragma once
#include "foundation/time/timers.h"
#include "framework/tween/sequence.h"

namespace lumidor {

struct BulgeOptions {
    float delay = 0;
    float timeMultiplier = 1;  // one bulge lasts a second, a quick one a third of that
    float initialScale = 1;    // at which it rests
    Vec2 initialScaleV{1, 1};  // the same for each direction
    float bulgeAmount = 1.44f;
    float pauseTimeMultiplier = 1;
    bool easeGrowPart = false;  // springs also when it grows
};

class AnimUtils {
public:
    static Tween Bulge(ObjWithTransform object, const BulgeOptions& options = BulgeOptions());
    static Tween QuickBulge(ObjWithTransform object, BulgeOptions options = BulgeOptions());
    // Animates a factor from 1 to the amount and back, for whatever the caller does with it.
    static Tween Bulge(ObjWithSceneObject owner, std::function<void(float)> applyBulge,
                       const BulgeOptions& options = BulgeOptions());

    // From transparent, which it is at once.
    static Tween FadeInAlpha(Graphic& graphic, float duration, float endAlpha = 1);
    // The size that was stored, or the present one, which is then stored.
    static Vec2 GetScale(ObjWithTransform object, std::optional<Vec2>& origScale);

    // At the end of the tween, in place of what was to be called there; at once if it does not run.
    static void DoAfterTween(Tween tween, Tween::Action action);
    // In a later frame, when none of the game's tweens runs on the object any more.
    static void DoAfterAllTweensCompleted(Component& target, Tween::Action action);
};

class Bulger {
public:
    std::optional<Vec2> origScale;  // from which every bulge starts and to which it returns

    // Nothing happens within so many seconds after the last one (or after the Bulger was made).
    void Bulge(ObjWithTransform object, BulgeOptions options = BulgeOptions(),
               float minTimeBetweenBulges = 0);
    void QuickBulge(ObjWithTransform object, BulgeOptions options = BulgeOptions(),
                    float minTimeBetweenBulges = 0);
    // Stores the current scale as the resting one, unless one is stored.
    void InitInitialObjScale(ObjWithTransform object) { AnimUtils::GetScale(object, origScale); }
    bool CanBulge(float minTimeBetweenBulges);  // if so, the timer restarts
    std::int64_t TimeSinceBulgedMs() const { return timeSinceBulged_.Ms(); }

private:
    TimerExcludingAppPauses timeSinceBulged_;
};

}  // namespace lumidor
