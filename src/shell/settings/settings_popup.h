// The app's settings, from the gear in the menu. Each change counts at once.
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
