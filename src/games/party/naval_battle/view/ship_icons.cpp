/*
 * Builds a centred row with one icon for each kind of ship in the fleet and updates the icons by
 * index. Icons are appended in fleet order but looked up by kind id, so the ids must run 0, 1, 2
 * and on in that order.
 */
#include "games/party/naval_battle/view/ship_icons.h"

#include "foundation/text/format.h"
#include "framework/transition.h"
#include "games/party/naval_battle/ship.h"
#include "games/party/naval_battle/view/effects.h"

namespace lumidor::naval_battle {
namespace {

constexpr float lengthPerCell = 30, height = 28, iconGap = 28;

}  // namespace

UIShip::UIShip() : image(object.With<Image>(""))
{
    countText_ = object.Add("Count", {.at = {0, -36}, .size = {80, 40}, .active = false})
                     .With<Text>("", TextStyle{.size = 32, .tint = Palette::ink, .weight = Weight::Bold});
}

void UIShip::SetCount(int count)
{
    count_ = count;
    countText_->Set(Format("x{0}", count));
    countText_->object.SetActive(count > 1);
    // This overwrites a colour set with SetShipColor.
    image->tint = count >= 1 ? enabledColor : disabledColor;
}

UIGameplayPlayerContainer::UIGameplayPlayerContainer()
{
    // Ends up as the left edge of the centred row: ships of 2 and 3 cells are 60 and 90 long, so
    // left is 14 - 44 - 59 = -89 and the row ends at 89.
    float left = iconGap / 2;
    for (auto kind : fleet) left -= (float(kind.size) * lengthPerCell + iconGap) / 2;
    for (auto kind : fleet) {
        float length = float(kind.size) * lengthPerCell;
        auto& icon =
            object.Add("ShipIcon", {.at = {left + length / 2, 0}, .size = {length, height}, .active = false});
        left += length + iconGap;

        auto& cross = icon.Add("Sunk", {.size = {48, 48}, .active = false});
        cross.With<Image>("shell/cross");
        cross.With<WTransition>(Looks::Pop());

        auto& ship = icon.With<UIShip>();
        ship.SetSprite(Format("naval_battle/icon_{0}", kind.size));
        // Raises the count from 0 to 1, which gives the icon its enabled colour and keeps the
        // number hidden.
        ship.AddShip();
        ships_.push_back(ship);
        icon.SetActive(true);
    }
}

void UIGameplayPlayerContainer::PlaySinkEffect(int index)
{
    auto& icon = ships_[index]->object;
    Appear(*icon.Child("Sunk"));
    PlayEffect(icon, Effect::Sink, {});
}

void UIGameplayPlayerContainer::SetAllShipsActive(bool active)
{
    for (auto kind : fleet) SetShipActive(kind.id, active);
}

void UIGameplayPlayerContainer::SetAllShipsColor(Tint color)
{
    for (auto kind : fleet) SetShipColor(kind.id, color);
}

}  // namespace lumidor::naval_battle
