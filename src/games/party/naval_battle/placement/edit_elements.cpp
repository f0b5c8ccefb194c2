/*
 * Builds a ship's handles from its length: the move sign in the middle and a turn arrow at each
 * end.
 */
#include "games/party/naval_battle/placement/edit_elements.h"

#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::naval_battle {

BattleshipShipEditElements::BattleshipShipEditElements(int size, float pitch)
{
    // The origin is the ship's first cell. Size 3 and pitch 40 put the bow at 80, the move sign at
    // 40 and the arrows 22.4 to either side.
    float bow = float(size - 1) * pitch, aside = pitch * 0.56f;
    moveElement_ = object.Add("Move", {.at = {bow / 2, 0}, .size = {46, 46}});
    moveElement_->With<Shape>(Palette::white, 23.f);
    moveElement_->Add("Sign", {.size = {32, 32}}).With<Image>("shell/move", Palette::darkInk);

    // Both point the way that a tap turns the ship.
    rotateElement_ = object.Add("Rotate");
    rotateArrowUp_ =
        rotateElement_->Add("Arrow", {.at = {bow, aside}}).With<Image>("naval_battle/turn_arrow");
    rotateArrowDown_ =
        rotateElement_->Add("Arrow", {.at = {0, -aside}, .turn = 180}).With<Image>("naval_battle/turn_arrow");
}

}  // namespace lumidor::naval_battle
