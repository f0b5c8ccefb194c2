/*
 * Draws a ship as one picture laid over its cells and shows or hides it, with or without a
 * transition. The hull is a child, so these changes leave the component's own object active.
 */
#include "games/party/naval_battle/view/ship_view.h"

#include "foundation/log/log.h"

namespace lumidor::naval_battle {
namespace {

// Indexed by the kind's id, so the order must follow the ids.
constexpr const char* pictures[fleetSize] = {"naval_battle/carrier", "naval_battle/battleship",
                                             "naval_battle/cruiser", "naval_battle/submarine",
                                             "naval_battle/patrol_boat"};

}  // namespace

Image& AddShipSprite(SceneObject& parent, ShipKind kind, float pitch, Tint color)
{
    // A ship of 3 cells at pitch 40 is 120 long; moving its centre by 40 puts the first cell's
    // centre on the origin.
    float length = float(kind.size) * pitch;
    return parent.Add("Hull", {.at = {(length - pitch) / 2, 0}, .size = {length, pitch}})
        .With<Image>(pictures[kind.id], color);
}

ShipView::ShipView(ShipKind kind, float pitch, Tint color)
    : graphics_(AddShipSprite(object, kind, pitch, color))
{
    graphics_->order = 1;
    graphics_->object.SetActive(false);
    transition_ = graphics_->object.With<WTransition>(Looks::Pop(0.35f));
}

void ShipView::SetActive(bool active, bool animated)
{
    // Appear is skipped for a hull that is already active, so repeated calls don't replay it.
    auto& hull = graphics_->object;
    if (!animated)
        hull.SetActive(active);
    else if (!active)
        transition_->Disappear();
    else if (!hull.IsActiveSelf())
        transition_->Appear();
}

void ShipView::SetColor(Tint color)
{
    Log::Debug([] { return "set color"; });
    graphics_->tint = color;
}

}  // namespace lumidor::naval_battle
