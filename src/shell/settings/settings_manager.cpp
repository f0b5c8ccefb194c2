/*
 * Passes the player's choices on to sound, ads, drawing, frame clock and music, and keeps them in
 * SettingsModel. Each setter updates the model first, then applies the value, and saves only if
 * asked. OnCreate uses the same setters for the stored values, without saving.
 */
#include "shell/settings/settings_manager.h"

#include <algorithm>

#include "foundation/screen_util.h"
#include "models/user.h"
#include "platform/app/app.h"
#include "platform/draw/renderer.h"
#include "platform/scene/time.h"
#include "platform/sound/mixer.h"
#include "services/ads/ads_manager.h"
#include "shell/main_view.h"

namespace lumidor {
namespace {

constexpr float renderScaleMinValue = 0.5f;
constexpr int frameRateMinValue = 30;

}  // namespace

void SettingsManager::OnCreate()
{
    // Set first and the event raised last, so that its listeners find both the instance and the
    // applied values.
    Instance = this;
    auto& model = SettingsModel::instance();
    SetVolume(model.volume, false);
    SetRenderScaleStep(model.renderScaleStep, false);
    SetFrameRateStep(model.fpsTargetStep, false);
    OnSettingsLoaded();
}

void SettingsManager::SaveSettings()
{
    SettingsModel::instance().Save();
}

int SettingsManager::GetBestFrameRate() const
{
    return ScreenUtil::refreshRate();
}

void SettingsManager::SetVolume(float volume, bool saveSettings)
{
    SettingsModel::instance().volume = volume;
    Mixer::SetMasterVolume(volume);
    AdsManager::instance().volume = volume;
    if (saveSettings) SaveSettings();
}

void SettingsManager::SetRenderScaleStep(float step, bool saveSettings)
{
    SettingsModel::instance().renderScaleStep = step;
    // The model keeps the step as given and only the effect is clamped: 0 draws at half scale, 0.5
    // at 0.75 and 1 at full.
    App::Current().Drawing().scale = Lerp(renderScaleMinValue, 1.f, std::clamp(step, 0.f, 1.f));
    if (saveSettings) SaveSettings();
}

void SettingsManager::SetFrameRateStep(float step, bool saveSettings)
{
    SettingsModel::instance().fpsTargetStep = step;
    // At 120 Hz the range is 90, so a step of 0.5 gives 75 frames. A display below 30 Hz gets a
    // range of 0 and stays at 30 for every step.
    int range = std::max(0, GetBestFrameRate() - frameRateMinValue);
    Time::SetFrameRate(frameRateMinValue + int(std::clamp(step, 0.f, 1.f) * float(range)));
    if (saveSettings) SaveSettings();
}

// Without autoStartStop only the choice is stored, and what is playing now is left alone.
void SettingsManager::SetMusicEnabled(bool enabled, bool saveSettings, bool autoStartStop)
{
    SettingsModel::instance().musicEnabled = enabled;
    if (autoStartStop && enabled) MainView::Instance()->StartMusic(0.75f);
    if (autoStartStop && !enabled) MainView::Instance()->StopMusic(0.85f);
    if (saveSettings) SaveSettings();
}

}  // namespace lumidor
