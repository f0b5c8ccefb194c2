/*
 * Keeps one object for each card and moves them to match a Table. Arrange asks a pile's view for
 * the spots and passes each card that is not held to Send, which picks the tween, the drawing
 * order and the lock. OnLateFrame unlocks cards that have arrived, then hides covered ones and
 * fits the ranks. Hold, MoveHeldTo and Release drag a run; a Show must follow Release before the
 * next late frame.
 */
#include "games/cards/shared/solitaire/card_table.h"

#include <ranges>

#include "collections/list_extensions.h"

namespace lumidor::cards {
namespace {

constexpr float dealStagger = 1 / 60.f;

}  // namespace

CardTable::CardTable(const TableSettings& settings) : settings(settings)
{
    object.With<SortingGroup>();  // so that no card covers a button
    for (CardInfo info : NewDeck(false))
        cardObjects[info.Index()] =
            &object.Add("Card", {.scale = CardScale(settings.cardWidth), .active = false})
                 .With<CardBase>(info);
}

PileBase& CardTable::operator[](PileId id) const
{
    return *piles_.at(IndexOf(piles_, [&](auto* pile) { return pile->id == id; }));
}

CardBase* CardTable::CardAt(Vec2 point) const
{
    CardBase* top = nullptr;
    for (auto* card : cardObjects) {
        // The place is the current one, so a moving card is hit where it is seen; the resting
        // scale keeps its swelling out of the touch area.
        Rect bounds = Rect::Around(card->object.At().xy(), cardSize * card->restingScale);
        if (!card->object.IsActiveSelf() || !bounds.Contains(point)) continue;
        if (!top || card->properties.group.order > top->properties.group.order) top = card;
    }
    return top;
}

Vec2 CardTable::FromScreen(Vec2 screen) const
{
    return object.ToLocal(myCamera->ScreenToWorld(screen)).xy();
}

// --- showing ----------------------------------------------------------------------------------------

void CardTable::Show(const Table& table)
{
    shown_ = table;
    for (auto& pile : table.AllPiles()) Arrange(pile, false);
}

void CardTable::Put(const Table& table)
{
    // Empties `held_` first, so that no later MoveHeldTo drags a card that has been put down.
    Release();
    for (auto* card : cardObjects) {
        // Resets every card, also those the table lacks; Arrange activates only the ones it finds
        // in a pile.
        card->SetValues({}, false);
        card->currentPile.reset();
        card->object.SetActive(false);
    }
    for (auto* pile : piles_) pile->locke = {};
    shown_ = table;
    // Taken over before the layout, so that OnLateFrame does not arrange the columns again for the
    // same spacing.
    spacing_ = CurrentSpacing();
    for (auto& pile : table.AllPiles()) Arrange(pile, true);
}

float CardTable::Deal(const Table& table)
{
    Put(table);
    float delay = 0;
    for (auto& column : table.GamePiles()) {
        for (CardInfo info : column.cards) {
            CardBase& card = GetCard(info);
            // Put has already laid the card at its goal, which must be read before SetValues
            // overwrites it.
            Vec2 to = card.restingPlace;
            card.SetValues(settings.dealFrom, false);
            card.Fly(to, settings.moveDuration, delay);
            if (info.isRevealed) card.Reveal(delay);
            // Set after SetValues, which clears it. OnLateFrame lifts the lock once the card has
            // landed.
            card.locked = true;
            delay += dealStagger;
        }
    }
    // With 28 cards and moves of 0.2 seconds this is 28 / 60 + 0.2, about 0.67.
    return delay + settings.moveDuration;
}

void CardTable::Arrange(const Pile& pile, bool atOnce)
{
    PileBase& view = (*this)[pile.id];
    auto spots = view.SpotsFor(pile.cards);
    view.cards.clear();
    for (std::size_t i = 0; i < spots.size(); ++i) {
        CardBase& card = GetCard(pile.cards[i]);
        Vec2 at = view.Position() + spots[i].at;
        view.cards.push_back(&card);
        // Set before Send, since a flight blends towards this scale.
        card.restingScale = view.object.Scale().x;
        if (atOnce) {
            // With place, side and pile already matching, Send finds nothing to animate and only
            // sets the order and the look.
            card.SetValues(at, pile.cards[i].isRevealed);
            card.currentPile = pile.id;
            card.object.SetActive(true);
        }
        if (!card.isHeld) Send(card, pile.id, pile.cards[i], at, spots[i].order);
    }
    view.OnShown(pile.cards);
}

void CardTable::Send(CardBase& card, PileId pile, CardInfo info, Vec2 at, int order)
{
    // Stock and waste share one pile id, so a change of side is what tells a draw or a return.
    bool isDrawn = pile.IsBigPile() && card.Info().isRevealed != info.isRevealed;
    // Release leaves the lock on and Hold has stopped the tween: locked but not moving means just
    // dropped. Such a card flies even if its resting place is unchanged, or it would stay where
    // the finger left it.
    bool wasLetGo = card.locked && !card.IsMoving();
    bool flies = card.currentPile != pile || isDrawn || wasLetGo;
    if (flies || at != card.restingPlace) {
        bool staysInStock = pile.IsBigPile() && card.currentPile == pile && !wasLetGo;
        // Must come before Fly or Move, which overwrite the resting place that DurationInStock
        // compares. The same pile also guarantees that `currentPile` is set there.
        float duration = staysInStock ? DurationInStock(card, info, at) : settings.moveDuration;
        if (flies)
            card.Fly(at, duration);
        else
            card.Move(at, duration);
    }
    // Cards that go back to the stock keep their order until they lie there, face down.
    if (flies) card.SetSortingLayer(SELECTED + (info.isRevealed ? order : card.restingOrder));
    // A card already in flight stays locked when arranged again, and so keeps its raised order
    // until it lands.
    card.locked |= flies;
    if (!card.locked) card.SetSortingLayer(order);
    card.restingOrder = order;
    card.currentPile = pile;
    card.properties.SetSuitBelowRank(pile.IsBigPile());
    if (info.isRevealed)
        card.Reveal();
    else
        card.Hide();
}

// A draw pushes the waste away from the stock, so a face-up card that moves towards it is closing up.
float CardTable::DurationInStock(const CardBase& card, CardInfo info, Vec2 to) const
{
    Vec2 stock = (*this)[*card.currentPile].Position();
    // With the stock at x = 3, a face-up card going from 1 to 2 comes nearer, 1 against 2, and
    // takes the return duration.
    bool closesUp = info.isRevealed && Distance(to, stock) < Distance(card.restingPlace, stock);
    return closesUp ? settings.bigPileReturnDuration : settings.bigPileDuration;
}

bool CardTable::IsAtRest() const
{
    // Becomes true only after OnLateFrame has unlocked the last card, not at the moment its tween
    // ends.
    return std::ranges::none_of(cardObjects, &CardBase::locked);
}

ColumnSpacing CardTable::CurrentSpacing() const
{
    bool isTall = myCamera && myCamera->ShownSize() * 2 > 9;
    ColumnSpacing spacing{.verticalDistance = (isTall ? 1.1f : 1) * settings.verticalDistance + 0.007f,
                          .hiddenDistance = (isTall ? 1.075f : 1) * settings.hiddenDistance + 0.0025f,
                          .cardHeight = cardSize.y * CardScale(settings.columnCardWidth) / 2};
    // Brought into the table's own coordinates, in which the columns lie.
    if (undoButton) spacing.lowestY = object.ToLocal(undoButton->Position()).y;
    return spacing;
}

void CardTable::OnLateFrame()
{
    if (auto spacing = CurrentSpacing(); shown_ && spacing != spacing_) {
        spacing_ = spacing;
        for (auto& column : shown_->GamePiles()) Arrange(column, false);
    }
    for (auto* card : cardObjects) {
        // Comes before HideCovered, which counts only unlocked cards as lying still.
        if (!card->locked || card->isHeld || card->IsMoving()) continue;
        card->locked = false;
        card->SetSortingLayer(card->restingOrder);
    }
    for (auto* pile : piles_) {
        HideCovered(*pile);
        FitRanks(*pile);
    }
}

// A card that lies exactly under another one is not drawn.
void CardTable::HideCovered(const PileBase& pile)
{
    auto rests = [](const CardBase* card) { return !card->locked && !card->IsMoving(); };
    auto& cards = pile.cards;
    for (int i = 0; i < int(cards.size()); ++i) {
        // Looking at both neighbours works whether orders rise or fall along the pile. Of three
        // cards on one spot with orders 0, 10 and 20, only the last is drawn.
        auto covers = [&](int other) {
            return other >= 0 && other < int(cards.size()) && rests(cards[other]) &&
                   cards[other]->restingPlace == cards[i]->restingPlace &&
                   cards[other]->restingOrder > cards[i]->restingOrder;
        };
        // Both cards must be at rest, so the lower one stays visible until the upper one has
        // landed.
        cards[i]->object.SetActive(!rests(cards[i]) || !(covers(i - 1) || covers(i + 1)));
    }
}

// Also while cards come and go.
void CardTable::FitRanks(const PileBase& pile)
{
    const CardBase* next = nullptr;
    for (auto* card : pile.cards | std::views::reverse) {
        // Runs from the last card back, so `next` is the card after this one in the column:
        // resting at 1.0 and 0.7 they give a step of 0.3. Outside columns `next` stays null and
        // the step 0.
        float step = next ? card->restingPlace.y - next->restingPlace.y : 0;
        card->properties.FitAbove(next ? &next->properties : nullptr, step);
        if (pile.id.IsGamePile()) next = card;
    }
}

// --- dragging ---------------------------------------------------------------------------------------

void CardTable::Hold(const CardList& run)
{
    for (CardInfo info : run) {
        CardBase& card = GetCard(info);
        card.StopMoving();
        card.isHeld = card.locked = true;
        card.properties.SetLifted(true);
        // A further SELECTED above the base of flying cards; each card of the run sorts above the
        // one before.
        card.SetSortingLayer(2 * SELECTED + ordersPerCard * int(held_.size()));
        held_.push_back(&card);
    }
    // Unless held cards spread, a run keeps the gap it had in its column: 0.2 for cards resting at
    // 1.0 and 0.8. A single card has no gap to measure.
    heldSpacing_ = settings.spreadsHeldCards || held_.size() < 2
                       ? spacing_.verticalDistance
                       : held_[0]->restingPlace.y - held_[1]->restingPlace.y;
}

void CardTable::MoveHeldTo(Vec2 at)
{
    for (auto* card : held_) {
        card->object.SetAt(at);
        at.y -= heldSpacing_;
    }
}

void CardTable::Release()
{
    // `locked` stays set, which is how Send knows the card was let go. If a late frame clears it
    // first, a card whose pile and place are unchanged is not sent back.
    for (auto* card : std::exchange(held_, {})) {
        card->isHeld = false;
        card->properties.SetLifted(false);
    }
    ResetHighlight();
}

std::vector<PileId> CardTable::TouchedPiles(PileKind kind, Vec2 at, Vec2 reach) const
{
    std::vector<PileId> touched;
    for (auto* pile : piles_)
        if (pile->id.kind == kind && Rect::Around(pile->Position(), reach * 2).Contains(at))
            touched.push_back(pile->id);
    return touched;
}

std::optional<PileId> CardTable::GetTouchedTargetPileIfAny(Vec2 at) const
{
    auto touched = TouchedPiles(PileKind::TargetPile, at, settings.targetPileDistance);
    if (touched.empty()) return {};
    return touched.front();
}

std::vector<PileId> CardTable::ColumnsInReach(Vec2 at) const
{
    std::vector<PileId> columns;
    for (auto* pile : piles_) {
        Vec2 away = at - pile->Position();
        // There is no lower limit, so a card held far down a long column still counts.
        if (pile->id.IsGamePile() && away.y <= settings.verticalOffset &&
            std::abs(away.x) <= settings.horizontalDistance)
            columns.push_back(pile->id);
    }
    return columns;
}

std::optional<PileId> CardTable::NearerColumn(const std::vector<PileId>& candidates, Vec2 at) const
{
    if (candidates.empty()) return {};
    auto distance = [&](int i) { return std::abs((*this)[candidates[i]].Position().x - at.x); };
    return candidates.size() == 1 || distance(0) < distance(1) ? candidates[0] : candidates[1];
}

void CardTable::HighlightOnly(std::optional<PileId> pile)
{
    // Without a pile none is equal, and every highlight goes off.
    for (auto* each : piles_) each->Highlight(each->id == pile);
}

void CardTable::HighlightBorders(const CardList& cards, const std::vector<PileId>& piles, bool state)
{
    for (CardInfo card : cards) GetCard(card).HighlightBorder(state);
    for (PileId pile : piles) (*this)[pile].HighlightBorder(state);
}

}  // namespace lumidor::cards
