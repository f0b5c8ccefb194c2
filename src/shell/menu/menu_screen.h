// The menu's screens: popups that fill the screen instead of standing in its middle, and the parts that they
// share.
#pragma once
#include <functional>
#include <string>

#include "framework/button.h"
#include "models/popups/popup_card.h"

namespace lumidor {

struct GameInfo;
class Image;
class LocalizedRichText;

// Makes a popup fill the screen: a paper background, and on it the "Wrapper" that comes and goes, for its
// parts.
SceneObject& AddPaper(SceneObject& popup);

// On paper. The back key does what the button in the corner does.
class MenuScreenPopupView : public DarkModeSupportingPopupView {
public:
    MenuScreenPopupView();

protected:
    // Where a screen puts its parts: all that no notch hides. Parts at the top hang from there; the others
    // stand around the middle, where every shape of screen has 1080 x 1920 pixels.
    SceneObject& Page() const { return *page_; }
    void AddCloseButton();
    // Closes it once the screen that was just opened has covered it.
    void GiveWay();

private:
    Ref<SceneObject> page_;
};

SceneObject& AddCard(SceneObject& parent, const std::string& name, const Place& place, float radius = 56);

// What a game's screens begin with: its picture, its name and a line or more about it. It stands on the given
// place and grows upwards.
class GameHead : public Component {
public:
    explicit GameHead(float width = 900);
    void Show(const GameInfo& game);  // with its own description
    void Show(const GameInfo& game, const std::string& description);
    float Height() const;  // above its place
    void OnFrame() override;

private:
    float width_;
    Ref<Image> gameIcon_;
    Ref<LocalizedRichText> gameTitle_, gameDescription_;
};

}  // namespace lumidor
