/*
 * Derives the look of each slot from the board and a placement, and redraws all slots on each
 * Show. ScoreAnimation receives the board after the drop, puts the cleared blocks back for display
 * only, and lets ScoreCo burst them in rings around the piece. GetClosestSlot goes the other way,
 * from a point in the world to a slot.
 */
#include "games/blocks/block_puzzle/board_view.h"

#include <algorithm>
#include <cstdlib>

#include "platform/base/palette.h"

namespace lumidor::block_puzzle {
namespace {

constexpr float panelSize = 986, panelCorner = 40, panelEdge = 12;
constexpr Tint color1 = Palette::Pair(0xEDE8DD, 0x4E546E), color2 = Palette::emptyCell;
constexpr float delayBeforeAnimation = 0.06f, delayBetweenPops = 0.03f;

void BuildSparks(SceneObject& effect)
{
    effect.With<Particles>(Burst{.count = 5,
                                 .picture = "spark",
                                 .tints = {Palette::honey, Palette::honey, Palette::coral},
                                 .seconds = 0.5f,
                                 .size = 32,
                                 .speed = 330,
                                 .speedSpread = 160,
                                 .gravity = -700,
                                 .area = {50, 50}});
}

SlotLook LookOf(std::size_t slot, const Board& board, const Placement& preview)
{
    bool clears = preview.cleared[slot];
    // Blocked is tested first, so such a slot keeps its look even inside a completed line.
    if (board.blocked[slot]) return SlotLook::Blocked;
    if (board.occupied[slot]) return clears ? SlotLook::OccupiedScoreHighlighted : SlotLook::Occupied;
    if (!preview.covered[slot]) return SlotLook::Free;
    return clears ? SlotLook::ScoreHighlighted : SlotLook::Highlighted;
}

std::vector<Vec2i> SlotsOf(const SlotSet& set)
{
    std::vector<Vec2i> slots;
    for (Vec2i slot : allSlots)
        if (set[IndexOf(slot)]) slots.push_back(slot);
    return slots;
}

int StepsTo(Vec2i slot, const std::vector<Vec2i>& others)
{
    // Two slots are at most 16 steps apart, so 18 lies above any real distance; it is also the
    // result when `others` is empty.
    int least = 2 * size;
    for (Vec2i other : others)
        least = std::min(least, std::abs(slot.x - other.x) + std::abs(slot.y - other.y));
    return least;
}

}  // namespace

Vec2 BoardView::PlaceOf(Vec2i slot)
{
    constexpr int middle = size / 2;
    // Slot (4, 4) stands at the origin, and (0, 8) at (-424, 424).
    return (slot - Vec2i{middle, middle}) * pitch;
}

BoardView::BoardView() : solveParticle_(*this, BuildSparks)
{
    AdjustBackground();
    CreateGrid();
}

void BoardView::AdjustBackground()
{
    object.SetSize({panelSize, panelSize});
    object.With<Shape>(Palette::card, panelCorner, panelEdge);
}

void BoardView::CreateGrid()
{
    for (Vec2i slot : allSlots) {
        // Neighbouring boxes alternate in colour like a chessboard.
        bool isEven = (slot.x / boxSize + slot.y / boxSize) % 2 == 0;
        auto& made = object.Add("Slot", {.at = PlaceOf(slot)});
        slots_[IndexOf(slot)] = &made.With<Slot>(isEven ? color1 : color2);
    }
}

void BoardView::Show(const Board& board, const Placement& preview)
{
    for (std::size_t slot = 0; slot < slots_.size(); ++slot) slots_[slot]->Show(LookOf(slot, board, preview));
}

void BoardView::ScoreAnimation(Board board, Placement placement, std::function<void()> onDone)
{
    // Blocked slots help to complete a line but never pop. The others are already gone from the
    // board passed in, so they are set again to be seen bursting.
    SlotSet slotsToPop = placement.cleared & ~board.blocked;
    board.occupied |= slotsToPop;
    Show(board, placement);
    StartRoutine(ScoreCo(placement, slotsToPop, std::move(onDone)));
}

Routine BoardView::ScoreCo(Placement placement, SlotSet slotsToPop, std::function<void()> onDone)
{
    auto dropped = SlotsOf(placement.covered & placement.cleared);
    std::array<std::vector<Vec2i>, size> rings{
        dropped};  // the piece's own slots come twice: they burst harder
    // Each cleared line holds a slot of the piece, so no slot is more than 8 steps away and the
    // nine rings suffice.
    for (Vec2i slot : SlotsOf(placement.cleared)) rings[StepsTo(slot, dropped)].push_back(slot);

    co_await Seconds(delayBeforeAnimation);
    for (auto& ring : rings) {
        // Along a line the distance changes by at most one from slot to slot, so beyond an empty
        // ring there is nothing more.
        if (ring.empty()) break;
        for (Vec2i slot : ring) {
            // A blocked slot still belongs to its ring, which keeps its delay even if nothing in
            // it bursts.
            if (!slotsToPop[IndexOf(slot)]) continue;
            slots_[IndexOf(slot)]->PopRoutine();
            solveParticle_.PlayEffect(
                {.at = slots_[IndexOf(slot)]->object.Position(), .autoDestroyAfter = 1});
        }
        co_await Seconds(delayBetweenPops);
    }
    onDone();
}

std::optional<Vec2i> BoardView::GetClosestSlot(Vec3 position) const
{
    // This moves the origin to the lower left corner: the middle of the board becomes 4.5, which
    // rounds down to slot 4.
    Vec2 at = object.ToLocal(position).xy() / pitch + Vec2{size / 2.f, size / 2.f};
    Vec2i slot{std::clamp(int(std::floor(at.x)), 0, size - 1),
               std::clamp(int(std::floor(at.y)), 0, size - 1)};
    Vec2 away = at - Vec2{0.5f, 0.5f} - slot;
    // About 0.94 squares. Inside the board the distance is at most 0.5, so this limits only points
    // beyond the border: x = -0.4 is 0.9 from the centre of slot 0 and counts, x = -0.5 is 1.0
    // away and doesn't.
    constexpr float farthest = blockSize / pitch;
    if (std::max(std::abs(away.x), std::abs(away.y)) > farthest) return {};
    return slot;
}

}  // namespace lumidor::block_puzzle
