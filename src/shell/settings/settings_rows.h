// Cards with a row for each setting, as all settings screens have them.
//
//     SettingsCard sounds(column, SettingsLook::app, Palette::azure);
//     sounds.AddToggle({"Music", "", "music"}, [] { return IsMusicOn(); }, [](bool on) { SwitchMusic(on); });
#pragma once
#include <functional>
#include <string>

#include "platform/base/palette.h"
#include "platform/scene/object.h"

namespace lumidor {

class Slider;
class ToggleButton;

struct SettingsLook {
    Vec2 row;
    float textSize, radius, margin, padding;
    static const SettingsLook app, game;
};
inline constexpr SettingsLook SettingsLook::app{{984, 162}, 48, 48, 48, 0};
inline constexpr SettingsLook SettingsLook::game{{900, 180}, 50, 56, 56, 10};

struct SettingsRow {
    std::string text;
    std::string smallText;  // a second line
    std::string icon;       // white, on a tile of the card's colour
};

class SettingsCard {
public:
    SettingsCard(SceneObject& column, const SettingsLook& look, Tint color = Palette::leaf);

    // With so much room for a control at the right end.
    SceneObject& Add(const SettingsRow& row, float controlWidth);
    ToggleButton& AddToggle(const SettingsRow& row, std::function<bool()> get, std::function<void(bool)> set);
    Slider& AddSlider(const SettingsRow& row, std::function<void(float)> set);

private:
    const SettingsLook& look_;
    Tint color_;
    Ref<SceneObject> card_;
    int rows_ = 0;
};

}  // namespace lumidor
