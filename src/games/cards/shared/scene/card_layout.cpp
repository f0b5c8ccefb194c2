/*
 * Turns a pile's transitions into resting places. Arrange fixes the order and hands over to one
 * method per family of layouts, and each of them uses Put for the place, turn, scale and sorting
 * order. Flags that a layout takes as input must be set in the transitions before the call.
 * Nothing moves here; the results are for CardAnimator.
 */
#include "games/cards/shared/scene/card_layout.h"

#include "foundation/log/enforce.h"

namespace lumidor::cards {

void CardLayout::Arrange(std::span<CardTransition> transitions) const
{
    // The hand and the column read the first card's size, so an empty pile must stop here.
    if (transitions.empty()) return;
    // This reorders the caller's transitions themselves, and the index in them decides both place
    // and sorting order.
    if (sort) std::ranges::sort(transitions, {}, [](auto& each) { return each.sceneCard->CardId(); });
    if (kind == LayoutKind::HorizontalInteractive) return ArrangeHorizontalInteractive(transitions);
    if (kind == LayoutKind::TableauColumn) return ArrangeTableauColumn(transitions);
    ArrangeSimple(transitions);
}

void CardLayout::Put(CardTransition& transition, int index, Vec3 local) const
{
    transition.position = object.ToWorld(local);
    transition.rotation = object.World().Euler().z;
    transition.scale = cardScale;
    transition.sortingOrder = baseSortingOrder + index;
}

void CardLayout::ArrangeSimple(std::span<CardTransition> transitions) const
{
    constexpr int fanned = 3;
    int count = int(transitions.size()), slots = int(staggerPositions.size());
    for (int i = 0; i < count; ++i) {
        auto& transition = transitions[i];
        Vec3 at;
        // Three cards at an offset of 0.3 lie at -0.3, 0 and 0.3.
        if (kind == LayoutKind::Horizontal) at.x = cardOffset * (i - (count - 1) / 2.f);
        // Of five cards, the first three stay at 0 and the last two rise by one and two offsets.
        if (kind == LayoutKind::DiscardStack)
            at.y = cardOffset * std::max(0, i - std::max(0, count - fanned));
        Put(transition, i, at);
        if (kind == LayoutKind::StaggerStack && slots > 0) {
            // The slots wrap round: with four slots and a first card of 3, the bottom card takes
            // slot 3 and the next slot 0.
            auto& slot = *staggerPositions.at((staggerFirstCard + i) % slots);
            transition.position = slot.Position();
            transition.rotation = slot.World().Euler().z;
        }
        transition.isRevealed = revealed;
        transition.canInteract = allCardsInteractive;
        transition.isDimmed = false;
        transition.animatingSortingOrderBoost = animatingSortingOrderBoost;
    }
}

void CardLayout::ArrangeHorizontalInteractive(std::span<CardTransition> transitions) const
{
    float width = transitions.front().sceneCard->CardWidth() * cardScale;
    float least = width * minCardVisibleRatio, most = width * maxCardVisibleRatio;
    int count = int(transitions.size());
    int numTouchable = int(std::ranges::count(transitions, true, &CardTransition::canInteract));

    // The free width goes to the cards that can be touched first, and what is left to the others.
    float used = count * least;
    // Twenty cards of width 1 use 4 of a layout width of 5 at the least ratio of 0.2. Two
    // touchable ones grow to the most, 0.5, which leaves 0.4, so the other 18 show about 0.222
    // each.
    auto widen = [&](int numCards) {
        float free = layoutWidth - used;
        if (numCards == 0 || free < 0.00001f) return least;
        float visible = std::min(most, least + free / numCards);
        used += (visible - least) * numCards;
        return visible;
    };
    // The order matters: the first call raises `used`, which the second one reads.
    float ofTouchable = widen(numTouchable), ofOthers = widen(count - numTouchable);
    auto visibleOf = [&](const CardTransition& each) { return each.canInteract ? ofTouchable : ofOthers; };

    // The last card is covered by none and counts in full. If that makes the row too wide, only
    // the visible parts are centred and the last card sticks out on the right.
    float rowWidth = used - visibleOf(transitions.back()) + width;
    float x = -(rowWidth > layoutWidth ? used : rowWidth) / 2;
    for (int i = 0; i < count; ++i) {
        auto& transition = transitions[i];
        Put(transition, i, {x + width / 2, transition.isStandout ? standoutOffset : 0, -zOffset * i});
        transition.isRevealed = revealed;
        transition.animatingSortingOrderBoost = animatingSortingOrderBoost;
        x += visibleOf(transition);
    }
}

void CardLayout::ArrangeTableauColumn(std::span<CardTransition> transitions) const
{
    int count = int(transitions.size()), i = 0;
    float y = 0;
    for (; i < count && !transitions[i].isRevealed; ++i, y -= faceDownCardOffset) {
        Put(transitions[i], i, {0, y, -zOffset * i});
        transitions[i].animatingSortingOrderBoost = animatingSortingOrderBoost;
    }

    int numSteps = count - i - 1;
    // `y` is zero or negative after the face-down cards, so adding it takes their share from the
    // room.
    float room = maxColumnHeight - transitions.front().sceneCard->CardHeight() * cardScale + y;
    float fitting = numSteps > 0 ? room / numSteps : maxTopSequenceCardOffset;
    float step = std::clamp(fitting, minFaceUpCardOffset, maxTopSequenceCardOffset);
    // With a room of 4 and 24 steps, 0.167 would fit but the step stays at 0.2, an overflow of
    // 0.8. Spread over 17 buried cards, that takes 0.8 / 16 = 0.05 off, so they step by 0.15.
    float buriedStep = fitting < step ? BuriedCardOffset(transitions, step * numSteps - room) : step;
    for (; i < count; ++i) {
        Put(transitions[i], i, {0, y, -zOffset * i});
        y -= transitions[i].canInteract ? step : buriedStep;
    }
}

// A column that is too long even at the smallest step squeezes the face-up cards that can't be moved, to half
// of that step at the most.
float CardLayout::BuriedCardOffset(std::span<const CardTransition> transitions, float overflow) const
{
    auto numBuried =
        std::ranges::count_if(transitions, [](auto& each) { return each.isRevealed && !each.canInteract; });
    // Fewer than two buried cards must not reach the division by `numBuried - 1`.
    if (overflow <= 0 || !Enforce::GreaterThan(numBuried, 1)) return minFaceUpCardOffset;
    return minFaceUpCardOffset - std::min(minFaceUpCardOffset / 2, overflow / (numBuried - 1));
}

}  // namespace lumidor::cards
