// What stands in place of the extra bottle while it is locked: a cover that opens at once, or a plate that
// the glass grows into segment by segment.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::water_sort {

class BottleLock : public Component {
public:
    BottleLock();  // its object stands at the bottle's foot

    void Show(int numUnlocked, bool partialUnlock);  // at once
    void PlayUnlock(int numUnlocked);                // the step that has just led to so many open segments

private:
    void SetShowingPartialUnlock(bool show) { lockedContentSegmentsParent->SetActive(show); }
    void Flash(int firstSegment, int endSegment);

    bool partialUnlock_ = true;
    Ref<SceneObject> lockedContent, lockIcon;
    Ref<SceneObject> lockedContentSegmentsParent, fill1LockIcon;
    Ref<SceneObject> unlockEffect;
};

}  // namespace lumidor::water_sort
