// The app's settings, from the gear in the menu. Each change applies at once.
#pragma once
#include "shell/menu/menu_screen.h"

namespace lumidor {

class DropDown;
class Slider;

class SettingsPopupView : public MenuScreenPopupView {
public:
    SettingsPopupView();
    void Open() override;
    void ClosePressed() override;
    void ChangePrivacyOptions();
    void ResetConsent() {}  // for development builds of a consent service; no button calls it

private:
    void AddSound(SceneObject& cards);
    void AddLook(SceneObject& cards);
    void AddSpeed(SceneObject& cards);
    void AddPrivacy(SceneObject& cards);
    void AddLanguages(SceneObject& place);

    Ref<Slider> volumeSlider_, renderSlider_, fpsSlider_;
    Ref<DropDown> languageSelectDropDown_;
};

}  // namespace lumidor
