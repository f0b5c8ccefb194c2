// Volume, resolution and frame rate: applies the player's choices and stores them.
#pragma once
#include "platform/base/event.h"
#include "platform/scene/component.h"

namespace lumidor {

class SettingsManager : public Component {
public:
    static inline Ref<SettingsManager> Instance;
    Event<> OnSettingsLoaded;  // after the stored ones were applied

    void SetVolume(float volume, bool saveSettings);
    // Steps go from 0 to 1, up to what the display can do.
    void SetRenderScaleStep(float step, bool saveSettings);
    void SetFrameRateStep(float step, bool saveSettings);
    void SetMusicEnabled(bool enabled, bool saveSettings, bool autoStartStop);
    void SaveSettings();
    int GetBestFrameRate() const;  // the display's

    void OnCreate() override;  // applies what was kept
};

}  // namespace lumidor
