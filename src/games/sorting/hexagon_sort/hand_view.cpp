/*
 * Shows the stacks of the hand and moves the one that is being carried. CreateHand builds a tile
 * for each slot and one more as the carrier for stacks from the board. Hold marks a tile as
 * `handSelected`, CarryTo moves it with the finger, and OnHandDeselected puts it down and forgets
 * it, so these calls must come in that order.
 */
#include "games/sorting/hexagon_sort/hand_view.h"

#include "collections/list_extensions.h"
#include "foundation/text/format.h"
#include "framework/audio_manager.h"
#include "framework/tween/tween.h"
#include "platform/draw/shape.h"

namespace lumidor::hexagon_sort {
namespace {

constexpr float slotPitch = 1.4f * unit, offScreen = 10 * unit, handFillAnimationDuration = 0.1f,
                returnTime = 0.1f;
constexpr Vec2 slotSize{slotPitch, 250};
constexpr int heldOrder = 5;
constexpr const char* audioHandRefresh = "deal";

// Slot 1 is the middle: slots 0, 1 and 2 lie at minus one pitch, 0 and plus one pitch.
Vec2 StartPosition(int slot)
{
    return {slotPitch * float(slot - 1), -22};
}

}  // namespace

HandView::HandView()
{
    object.Add("Tray", {.size = {800, 196}}).With<Shape>(Palette::Pair(0xFFFFFF, 0x2E3244), 56.f, 10.f);
    handContainer = object.Add("Slots");
}

void HandView::CreateHand(const std::vector<Pieces>& hand)
{
    // The entry routine moves the tiles through `slots_`, so it has to stop before they are
    // deleted. The carrier is a child of the same container and is made anew below.
    entering_.Stop();
    handContainer->DeleteAllChildren();
    slots_.clear();
    for (int slot = 0; slot < int(hand.size()); ++slot)
        slots_.push_back(AddTile(Format("Hand-{0}", slot), {.at = StartPosition(slot), .size = slotSize},
                                 {.Status = TileState::Hand, .Stack = hand[slot]}));
    grabHand = AddTile("Hand-Grab", {}, {TileState::GrabHand});
}

HexagonSortTile& HandView::AddTile(std::string name, const Place& place, const HexagonSortStack& stack)
{
    auto& tile = handContainer->Add(std::move(name), place);
    tile.With<SortingGroup>();
    return tile.With<HexagonSortTile>(view_, stack);
}

void HandView::DoHandEnterAnimation()
{
    entering_.Stop();
    entering_ = StartRoutine(EnterCo());
}

// All stacks go off screen before the first slides in; otherwise the later ones would be seen
// lying in place. Three stacks take 0.3 seconds.
Routine HandView::EnterCo()
{
    for (int slot = 0; slot < int(slots_.size()); ++slot)
        slots_[slot]->object.SetAt(StartPosition(slot) + Vec2{offScreen, 0});
    for (int slot = 0; slot < int(slots_.size()); ++slot) {
        AudioManager::Play(audioHandRefresh);
        co_await DoEnterAnimation(slot);
    }
}

Routine HandView::DoEnterAnimation(int slot)
{
    GameTween::Move(slots_[slot], StartPosition(slot), handFillAnimationDuration)
        .SetLocalCoordinate()
        .SetCurve(Ease::OutQuad);
    // Waits as long as the slide lasts, so the next stack starts when this one has arrived.
    co_await Seconds(handFillAnimationDuration);
}

std::optional<int> HandView::SlotAt(Vec3 world) const
{
    // A placed stack leaves its slot with no pieces, and such a slot can't be picked up again.
    int slot = IndexOf(slots_, [&](auto& tile) {
        return !tile->pieces.empty() && tile->object.WorldRect().Contains(world.xy());
    });
    return slot < 0 ? std::nullopt : std::optional(slot);
}

void HandView::OnHandSelected(int slot)
{
    Hold(*slots_.at(slot));
}

void HandView::CopyStack(const Pieces& pieces)
{
    grabHand->pieces = pieces;
    grabHand->UpdateStackAmount(true);
    Hold(*grabHand);
}

// A slide that is still running would pull the tile away from the finger, so it is cancelled.
void HandView::Hold(HexagonSortTile& tile)
{
    handSelected = tile;
    GameTween::Cancel(tile.object);
    tile.object.Get<SortingGroup>()->order = heldOrder;
}

void HandView::CarryTo(Vec3 world, float worldScale)
{
    // The finger's place comes in world units and is converted for the container. Dividing the
    // scales makes the stack as big as those on the board: 1.08 there and 0.9 here give 1.2.
    handSelected->object.SetAt(handContainer->ToLocal(world).xy());
    handSelected->object.SetScale(worldScale / handContainer->World().Scale().x);
}

// The carrier isn't in `slots_`, so its slot is negative: its copy is cleared whether or not it
// was placed, and it has no place to slide back to. A hand stack that wasn't placed keeps its
// pieces and returns. CarriedTo must be read before this call, since `handSelected` is empty
// afterwards.
void HandView::OnHandDeselected(bool wasPlaced)
{
    HexagonSortTile& tile = *std::exchange(handSelected, {});
    int slot = IndexOf(slots_, [&](auto& other) { return other.get() == &tile; });
    if (wasPlaced || slot < 0) tile.pieces.clear();
    tile.UpdateStackAmount(true);
    tile.object.Get<SortingGroup>()->order = 0;
    tile.object.SetScale(1);
    if (slot >= 0) GameTween::Move(tile, StartPosition(slot), returnTime).SetLocalCoordinate();
}

}  // namespace lumidor::hexagon_sort
