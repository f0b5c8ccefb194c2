// The bar of the loading screen. It only ever rises.
#pragma once
#include <string>

#include "platform/scene/component.h"

namespace lumidor {

class LocalizedRichText;
class Text;

class LoaderProgressBar : public Component {
public:
    // --- set by the scene -----------------------------------------------------------------------------
    Ref<SceneObject> bar;  // hangs at the left end of its track, as wide as that at 100 %
    Ref<Text> progressLabel;
    Ref<Text> stepDescriptionLabel;
    bool interpolateValues = false;  // follows each new value over some frames
    bool useDots = true;
    float dotUpdateInterval = 0.5f;              // of the dots behind the step's text
    float maxSpeed = 0.025f;                     // in a frame
    float inscreaseTowardsTargetSpeed = 0.015f;  // the share of what is left, in a frame

    explicit LoaderProgressBar(float width) : width_(width) {}

    void SetProgress(float value, const std::string& stepDescription = {});
    Routine SetCompleteProgress();  // runs to 100 %
    void ResetProgress(bool updateVisuals);
    float CurrentValue() const { return currentValue_; }

    void OnActivated() override { Follow(); }  // it may have got its progress before it was shown

private:
    void Follow();
    Routine RiseCo(bool slowingDown);
    Routine DotsCo();
    void UpdateVisuals();

    float width_;
    float currentTargetValue_ = 0, currentValue_ = 0;
    std::string stepDescription_;
    int dotIndex_ = 0;
    RoutineHandle rising_, dots_;
};

}  // namespace lumidor
