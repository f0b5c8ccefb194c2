#include "shell/settings/settings_manager.h"

#include <algorithm>

#include "foundation/screen_util.h"
#include "models/user.h"
#include "platform/scene/time.h"
#include "platform/sound/mixer.h"

namespace lumidor {
namespace {

constexpr int frameRateMinValue = 30;

void SaveIf(bool saveSettings)
{
    if (saveSettings) SettingsModel::instance().Save();
}

}  // namespace

void SettingsManager::OnCreate()
{
    Instance = this;
    auto& model = SettingsModel::instance();
    SetVolume(model.volume, false);
    SetFrameRateStep(model.fpsTargetStep, false);
}

void SettingsManager::SetVolume(float volume, bool saveSettings)
{
    SettingsModel::instance().volume = volume;
    Mixer::SetMasterVolume(volume);
    SaveIf(saveSettings);
}

void SettingsManager::SetFrameRateStep(float step, bool saveSettings)
{
    SettingsModel::instance().fpsTargetStep = step;
    int range = std::max(0, ScreenUtil::refreshRate() - frameRateMinValue);
    Time::SetFrameRate(frameRateMinValue + int(std::clamp(step, 0.f, 1.f) * float(range)));
    SaveIf(saveSettings);
}

void SettingsManager::SetMusicEnabled(bool enabled, bool saveSettings, bool)
{
    SettingsModel::instance().musicEnabled = enabled;
    SaveIf(saveSettings);
}

}  // namespace lumidor
