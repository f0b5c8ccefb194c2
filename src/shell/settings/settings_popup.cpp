/*
 * Builds the settings page as a column of cards and connects every control to the place that keeps
 * its value. Changes go out through the callbacks at the top, or through lambdas in the rows, to
 * the managers, the user or the app. The other way round, toggles ask a getter, while the sliders
 * and the list of languages hold a copy that Open() refreshes. Which rows exist is decided once,
 * in the constructor, so a consent state that changes later does not alter the page.
 */
#include "shell/settings/settings_popup.h"

#include "foundation/user_settings.h"
#include "framework/haptic.h"
#include "models/user.h"
#include "platform/app/app.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/widgets/drop_down.h"
#include "platform/widgets/layout.h"
#include "platform/widgets/slider.h"
#include "services/ads/ads_manager.h"
#include "services/consent/consent_manager.h"
#include "shell/menu/games_list.h"
#include "shell/settings/settings_manager.h"
#include "shell/settings/settings_rows.h"
#include "shell/settings/toggle_button.h"
#include "ui/dark_mode.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

// The first follows the system; the others are in the order of the app's languages.
const char* const languages[] = {"Automatic", "English", "Português", "Deutsch",
                                 "Italiano",  "Español", "Français"};

void OnVolumeUpdate(float value)
{
    SettingsManager::Instance->SetVolume(value, true);
}

// The slider's own value is the step, unscaled, and Open() puts renderScaleStep back into the
// slider in the same way, so both directions have to keep to one scale. The frame rate below works
// alike.
void OnResolutionUpdated(float value)
{
    SettingsManager::Instance->SetRenderScaleStep(value, true);
}

void OnMaximumFPSUpdated(float value)
{
    SettingsManager::Instance->SetFrameRateStep(value, true);
}

// Options count from "Automatic" at 0, stored indices from the first real language, so the index
// is one less: "Deutsch" is option 3 and stored as 2. "Automatic" is stored as -1, which keeps the
// choice open, while the texts take the device's language for now.
void ChooseLanguage(int option)
{
    ThandrelSharedUserSettings::Instance().SetLocalizationIndex(option - 1);
    if (option > 0)
        LocalizationManager::Relocalize(option - 1);
    else
        LocalizationManager::Relocalize(DeviceLanguage());
    // Comes after the texts have changed, and only where a games list exists.
    if (auto list = GamesListPopupView::instance) list->StartRoutine(list->AdjustUnderlinesRoutine());
}

}  // namespace

SettingsPopupView::SettingsPopupView()
{
    AddCloseButton();
    Page()
        .Add("Title", {.at = {0, -120}, .size = {640, 90}, .anchor = Anchors::Top})
        .With<LocalizedRichText>("Settings", TextStyle{.size = 64, .weight = Weight::Bold});
    // With the pivot on its top edge, the column keeps its top 250 below that of the page,
    // whatever its height.
    auto& cards =
        Page().Add("Cards", {.at = {0, -250}, .size = {984, 0}, .anchor = Anchors::Top, .pivot = {0.5f, 1}});
    cards.With<Column>(40.f);
    AddSound(cards);
    AddLook(cards);
    AddSpeed(cards);
    AddPrivacy(cards);
}

void SettingsPopupView::AddSound(SceneObject& cards)
{
    SettingsCard card(cards, SettingsLook::app, Palette::azure);
    volumeSlider_ = card.AddSlider({"Volume", "", "sound"}, OnVolumeUpdate);
    card.AddToggle(
        {"Music", "", "music"}, [] { return SettingsModel::instance().musicEnabled; },
        [](bool on) { SettingsManager::Instance->SetMusicEnabled(on, true, true); });
    // The card ends here on a device that can't vibrate, so a row that doesn't depend on vibration
    // has to be added above this line.
    if (!Haptic::device) return;
    card.AddToggle(
        {"Vibration", "", "vibration"}, [] { return User::instance().haptic; },
        [](bool on) {
            // This goes straight to the user and not through SettingsManager as the music does, so
            // the row has to save it itself.
            User::instance().haptic = on;
            User::instance().Save();
        });
}

void SettingsPopupView::AddLook(SceneObject& cards)
{
    SettingsCard card(cards, SettingsLook::app, Palette::plum);
    card.AddToggle(
        {"Dark mode", "", "moon"}, [] { return App::Current().IsDark(); }, SetDarkModeEnabled);
    AddLanguages(card.Add({"Language", "", "globe"}, 380));
}

void SettingsPopupView::AddLanguages(SceneObject& row)
{
    // The middle lies 48 + 190 = 238 left of the row's right edge, so that a choice 380 wide keeps
    // the margin of 48 that SettingsLook::app has. The 380 must match the control width given to
    // Add(), or the label's space would be wrong.
    auto& choice = row.Add("Languages", {.at = {-48 - 190, 0}, .size = {380, 96}, .anchor = Anchors::Right});
    choice.With<Shape>(Palette::quiet, 48);
    auto& dropDown = choice.With<DropDown>();
    dropDown.rowHeight = 104;
    for (auto* language : languages) dropDown.options.push_back({language, ""});
    dropDown.build = [](SceneObject& place, const DropDown::Option& option, bool chosen) {
        auto& text = place.Add("Text", {.at = {-34, 0}, .size = {240, 60}})
                         .With<LocalizedRichText>(
                             "", TextStyle{.size = 44, .weight = Weight::Bold, .align = Align::Left});
        // The names of languages already stand in their own language, unlike the first entry, so
        // the two go through different calls.
        if (option.text == languages[0])
            text.Set(option.text);
        else
            text.SetText(option.text);
        // One builder serves both the closed control and the rows of the open list, told apart by
        // the name of their place. The face has the arrow even though it shows the chosen option;
        // in the list only the chosen row has an icon, the tick.
        bool isFace = place.name == "Face";
        if (isFace || chosen)
            place.Add("Icon", {.at = {-50, 0}, .size = {48, 48}, .anchor = Anchors::Right})
                .With<Image>(isFace ? "down" : "tick", isFace ? Palette::softInk : Palette::leaf);
    };
    dropDown.buildPanel = [](SceneObject& panel) {
        panel.With<Shape>(Tint{Palette::card.light, Palette::quiet.dark}, 48).shadow = 48;
        panel.With<WTransition>(Looks::Pop()).onEnable = true;
    };
    dropDown.onChosen.Add(ChooseLanguage);
    languageSelectDropDown_ = dropDown;
    // The lambda captures a reference to the component itself and not to a local value, so it
    // stays valid after this function returns, for as long as the drop-down lives.
    auto& wholeRow = row.With<WButton>([&dropDown] { dropDown.Open(); });
    wholeRow.elements = {{.sceneObject = row}};  // doesn't shrink: the list takes its place from the choice
}

void SettingsPopupView::AddSpeed(SceneObject& cards)
{
    SettingsCard card(cards, SettingsLook::app, Palette::teal);
    renderSlider_ = card.AddSlider({"Sharpness", "", "sharpness"}, OnResolutionUpdated);
    fpsSlider_ = card.AddSlider({"Frame rate", "", "speed"}, OnMaximumFPSUpdated);
}

// Shows one of two rows or no card at all. Where consent applies, a button leads to the consent
// options and the app's own toggle is left out; elsewhere the toggle appears if there is a
// provider of ads. The first return has to come before the SettingsCard, whose constructor already
// adds a card to the column.
void SettingsPopupView::AddPrivacy(SceneObject& cards)
{
    bool consentApplies = ConsentManager::instance().consentApplies();
    if (!consentApplies && !AdsManager::HasProvider()) return;
    SettingsCard card(cards, SettingsLook::app, Palette::coral);
    if (consentApplies) {
        auto& row = card.Add({"Privacy options", "", "ads"}, 72);
        row.Add("Arrow", {.at = {-84, 0}, .size = {72, 72}, .anchor = Anchors::Right})
            .With<Image>("forward", Palette::softInk);
        row.With<WButton>([this] { ChangePrivacyOptions(); });
        return;
    }
    // The setting is optional: a user who has never chosen sees the switch off, and the value
    // stays unset until the first tap.
    card.AddToggle(
        {"Personalised ads", "", "ads"}, [] { return User::instance().targetedAds.value_or(false); },
        [](bool on) {
            User::instance().targetedAds = on;
            User::instance().Save();
        });
}

void SettingsPopupView::ChangePrivacyOptions()
{
    ConsentManager::instance().ChangePrivacyOptions();
}

// The back key folds the open list of languages first.
void SettingsPopupView::ClosePressed()
{
    // While the consent form is up the press is swallowed, so that neither the list nor the page
    // closes behind it.
    if (ConsentManager::instance().sdk->IsFormShowing()) return;
    if (languageSelectDropDown_->IsOpen())
        languageSelectDropDown_->Close();
    else
        Close();
}

// Fills only the controls that hold a copy; a ToggleButton reads its getter itself when it is
// activated. The + 1 undoes the shift in ChooseLanguage(): a stored -1 selects "Automatic", a
// stored 2 "Deutsch".
void SettingsPopupView::Open()
{
    MenuScreenPopupView::Open();
    volumeSlider_->SetValue(SettingsModel::instance().volume, false);
    renderSlider_->SetValue(SettingsModel::instance().renderScaleStep, false);
    fpsSlider_->SetValue(SettingsModel::instance().fpsTargetStep, false);
    languageSelectDropDown_->Set(ThandrelSharedUserSettings::Instance().LocalizationIndex() + 1, false);
}

}  // namespace lumidor
