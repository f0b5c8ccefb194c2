// The row of small ships that shows what is left of a fleet.
#pragma once
#include <vector>

#include "platform/draw/image.h"
#include "platform/draw/text.h"

namespace lumidor::naval_battle {

// One icon, with a count where it stands for several ships.
class UIShip : public Component {
public:
    Tint enabledColor = Palette::softInk, disabledColor = Palette::softInk.WithAlpha(0.35f);
    Ref<Image> image;

    UIShip();
    void SetSprite(std::string picture) { image->picture = std::move(picture); }
    void SetCount(int count);
    void AddShip() { SetCount(count_ + 1); }
    void SubtractShip() { SetCount(count_ - 1); }

private:
    Ref<Text> countText_;
    int count_ = 0;
};

class UIGameplayPlayerContainer : public Component {
public:
    UIGameplayPlayerContainer();

    // By the id of the ship's kind.
    void SetShipActive(int index, bool active) { ships_[index]->image->SetEnabled(active); }
    void SetShipColor(int index, Tint color) { ships_[index]->image->tint = color; }
    void PlaySinkEffect(int index);
    void SetAllShipsActive(bool active);
    void SetAllShipsColor(Tint color);

private:
    std::vector<Ref<UIShip>> ships_;
};

}  // namespace lumidor::naval_battle
