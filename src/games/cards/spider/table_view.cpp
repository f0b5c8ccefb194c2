/*
 * Shows a round as card objects in piles and animates its moves. The constructor builds the piles
 * and one object for each card of the deck; later deals reuse these objects. A new deal goes
 * through GatherCards, DealRows and DealColumns, while PutCards shows a round without animation.
 * The table only reads the round: the caller changes the round first and then calls Play or
 * PlayBack, which find the pile concerned from the counters as they stand after the change. Late
 * in the frame the trail is moved along with its card and the ranks are fitted to what the cards
 * leave uncovered.
 */
#include "games/cards/spider/table_view.h"

#include <ranges>

#include "games/cards/shared/solitaire/stage.h"

namespace lumidor::spider {
namespace {

using Kind = CardLayout::LayoutKind;

// The rows are laid out for a screen 1080 pixels wide, which leaves 1032 between the margins.
constexpr float margin = 24, topRow = 250, gap = 8, gapBelowTopRow = 70, stockFan = 20;  // pixels
constexpr float columnDropHeight = 6.5f;

// Slower than the other solitaires: with shorter moves an undo would never be queued.
constexpr float moveDuration = 0.3f, dropDuration = 0.15f;
constexpr float stagger = 0.04f, stockDealStagger = 0.05f, trailDuration = 2;
constexpr Vec3 trailEffectPos{0.27f, 0, 0};
// Each stock pile gets 20 sorting orders of its own, so its cards must not be more than that. The
// boost lifts flying cards over those at rest, and the trail's order of 3000 lies above both.
constexpr int ordersPerPile = 20, flyingBoost = 1000;

float CardWidth(SpiderRuleSet rules)
{
    return rules.nDecks == 2 ? 96 : 134;
}

void BuildTrail(SceneObject& trail)
{
    trail
        .With<Particles>(Burst{.count = 26,
                               .picture = "spark",
                               .tints = {Palette::honey, Palette::white},
                               .seconds = 1.1f,
                               .size = 40,
                               .speed = 200,
                               .gravity = -200,
                               .area = cardSize * 0.5f})
        .order = 3 * flyingBoost;
}

}  // namespace

// --- the scene --------------------------------------------------------------------------------------

SpiderTable::SpiderTable(const Round& round)
    : cardAnimator(object.With<CardAnimator>(moveDuration, Ease::OutCubic)),
      round_(round),
      cardWidth_(CardWidth(round.ruleSet)),
      dragAnimator(object.With<CardAnimator>(dropDuration, Ease::OutQuad)),
      foundation_(object.Add("Foundation", {.at = CardAt(margin, topRow, cardWidth_)})),
      stockpile_(object.Add("Stock", {.at = CardAt(1080 - margin - cardWidth_, topRow, cardWidth_),
                                      .size = cardSize * CardScale(cardWidth_)})),
      tableau(object.Add("Tableau")),
      trailEffectParent(object.Add("Trail", {.scale = CardScale(cardWidth_)})),
      trailEffectPool(*this, BuildTrail, &trailEffectParent)
{
    // The members above are initialized in the order of their declaration, so cardWidth_ has to
    // stay declared before the places that are measured with it.
    object.With<SortingGroup>();  // so that no card covers a button
    BuildRows();
    BuildColumns();
    // The place in cards_ is the card's deckIndex, by which CardOf finds it. The objects stay
    // hidden and blank until GatherCards gives them their faces.
    for (int i = 0; i < round.ruleSet.nDecks * deckSize; ++i) {
        cards_.push_back(&object.Add("Card", {.active = false})
                              .With<ClassicSceneCard>(felt.Shaded(0.3f).WithAlpha(0.26f)));
        cards_.back()->baseScale = CardScale(cardWidth_);
    }
}

// Puts the layout and the pile on the same object, with the settings common to the whole table.
// Further arguments go to the pile's constructor; a tableau column takes the round and its own
// index that way.
template<class Pile, class... Args>
Pile& SpiderTable::AddPile(SceneObject& place, Kind kind, int baseSortingOrder, Args&&... args)
{
    auto& layout = place.With<CardLayout>(kind);
    layout.sort = false;
    layout.zOffset = 0;
    layout.baseSortingOrder = baseSortingOrder;
    layout.animatingSortingOrderBoost = flyingBoost;
    auto& pile = place.With<Pile>(args...);
    pile.dealStaggerSeconds = stagger;
    pile.swelling = flightSwelling;
    pile.Initialize(cardAnimator);
    return pile;
}

void SpiderTable::BuildRows()
{
    // Lies where the stock lies, so that a new deal flies out from there. ForEachPile doesn't
    // visit it, so whoever gathers or deals has to empty it separately.
    dealerPile = &AddPile<ClassicCardPile>(object.Add("Dealer", {.at = stockpile_.At()}), Kind::Stack, 1);
    for (int i = 0; i < round_.ruleSet.NumRuns(); ++i) {
        auto& place =
            foundation_.Add(Format("Foundation{0}", i + 1), {.at = {Pixels(i * (cardWidth_ + gap)), 0}});
        AddWell(place.Add("Mark", {.scale = CardScale(cardWidth_)}));
        auto& pile = *completedPiles.emplace_back(&AddPile<ClassicCardPile>(place, Kind::Stack, 1));
        pile.layout->revealed = true;
        pile.sort = ClassicPileSort::AscendingRank;  // the king on top
    }
    // The pile that is dealt next lies on top, and furthest to the left.
    for (int behind = round_.ruleSet.NumStockPiles() - 1; behind >= 0; --behind) {
        // The furthest pile is created first and so becomes stockPiles[0], matching the round's
        // piles[0]. With five piles the offsets run from -80 to 0 pixels and the base orders from
        // 81 down to 1.
        auto& place = stockpile_.Add("Pile", {.at = {Pixels(-behind * stockFan), 0}});
        auto& pile = *stockPiles.emplace_back(
            &AddPile<ClassicCardPile>(place, Kind::Stack, 1 + behind * ordersPerPile));
        pile.layout->allCardsInteractive = true;
        pile.dealStaggerSeconds = stagger / 2;
    }
}

void SpiderTable::BuildColumns()
{
    int count = round_.ruleSet.tableauColumnCount();
    constexpr float rowWidth = Pixels(1080 - 2 * margin);
    // Ten columns of 96 pixels, for example, give (1032 - 96) / 9 = 104 pixels from one column to
    // the next, which leaves gaps of 8.
    float pitch = (rowWidth - Pixels(cardWidth_)) / (count - 1);
    // One more column widens the row by one pitch, and the scale brings it back to rowWidth: 1032
    // / 1136 is about 0.91 in the same example. The extra column stands on the right, so the
    // middle of the row moves by half a pitch, which the shift to the left makes good.
    tableauUnlockedScale = rowWidth / (rowWidth + pitch);
    tableauUnlockedXPos = -tableauUnlockedScale * pitch / 2;
    Vec2 card = cardSize * CardScale(cardWidth_);
    tableau.SetAt({origTableauXPos, TopRowY() - card.y / 2 - Pixels(gapBelowTopRow)});

    // Runs to `count` inclusive, because the extra column is built from the start and merely
    // switched on later. Ten columns stand at -4.5 to 4.5 pitches, and the extra one at 5.5.
    for (int i = 0; i <= count; ++i) {
        // A column's origin is the middle of its first card, half a card below the tableau's own.
        // The tableau's height is therefore the top edge of the first cards, on which
        // UpdateMaxColumnHeights relies.
        Vec2 at{(i - (count - 1) / 2.f) * pitch, -card.y / 2};
        auto& place = tableau.Add(Format("Column{0}", i + 1), {.at = at, .size = card});
        auto& mark = place.Add("Mark", {.scale = CardScale(cardWidth_)});
        auto& column = *tableauColumns.emplace_back(
            &AddPile<SpiderTableauColumn>(place, Kind::TableauColumn, 1, round_, i));
        column.well = AddWell(mark);
        column.layout->maxTopSequenceCardOffset = rankHeight * CardScale(cardWidth_);
        if (i == count) newColumnEffect = AddSparks(mark);
        // As wide as the pitch, so neighbouring zones meet without a gap. It starts at the top
        // edge of the first card and reaches down the same way however few cards the column has.
        column.dropRect = {{-pitch / 2, card.y / 2 - columnDropHeight}, {pitch / 2, card.y / 2}};
    }
}

void SpiderTable::UpdateActiveColumns()
{
    // Read from the round, so the round has to unlock the column before this is called.
    bool unlocked = round_.unlockedExtraPile;
    tableauColumns.back()->object.SetActive(unlocked);
    tableau.SetAt({unlocked ? tableauUnlockedXPos : origTableauXPos, tableau.At().y});
    tableau.SetScale(unlocked ? tableauUnlockedScale : tableauDefaultScale);
}

void SpiderTable::ShowNewColumnEffect()
{
    PlayEffect(*newColumnEffect);
}

// Measured from the top edge of the first card, since the layout's height counts that card whole.
bool SpiderTable::UpdateMaxColumnHeights(float lowestY)
{
    // World units become the tableau's own: a distance of 9 at a scale of 0.9 leaves room for 10.
    float height = (tableau.Position().y - lowestY) / tableau.World().Scale().y;
    // The first column speaks for the others, since their heights are set together. The tolerance
    // keeps rounding from counting as a change.
    if (std::abs(height - tableauColumns.front()->layout->maxColumnHeight) < 0.001f) return false;
    for (auto* column : tableauColumns) column->layout->maxColumnHeight = height;
    return true;
}

// --- dealing ----------------------------------------------------------------------------------------

// Calls `place` with each pile and the cards that the round has there.
template<class Place>
void SpiderTable::ForEachPile(Place place)
{
    // Views and round are matched by index alone, so both must have the same number of piles in
    // the same order, the extra column included.
    for (int i = 0; auto* pile : stockPiles) place(*pile, round_.stockpile.piles[i++]);
    for (int i = 0; auto* pile : completedPiles) place(*pile, round_.foundation.completedPiles[i++]);
    for (int i = 0; auto* pile : tableauColumns) place(*pile, round_.columns[i++].Cards());
}

float SpiderTable::ArrangePiles()
{
    float seconds = 0;
    // An empty list adds no cards, but each pile still lays out those it has.
    ForEachPile([&](ClassicCardPile& pile, auto&) { seconds = std::max(seconds, pile.PlaceSceneCards({})); });
    return seconds;
}

ClassicCardPile::Cards SpiderTable::CardsOf(const ClassicCards& cards) const
{
    ClassicCardPile::Cards found;
    for (ClassicCard card : cards) found.push_back(&CardOf(card));
    return found;
}

void SpiderTable::GatherCards()
{
    dealerPile->TakeAllCards();
    ForEachPile([](ClassicCardPile& pile, auto&) { pile.TakeAllCards(); });
    trailEffectPool.StopAllActive();
    newColumnEffect->object.SetActive(false);
    UpdateActiveColumns();

    ClassicCards deck = round_.ruleSet.GenerateCards();
    for (ClassicCard card : deck) {
        // A flight that is still under way would otherwise go on moving the card after it has been
        // put into the dealer's pile.
        GameTween::Cancel(CardOf(card));
        CardOf(card).Initialize(card, &sceneCardSettings);
        // Without a last transition, FitRanks takes the card as put down at once and doesn't
        // measure from where it lay in the old round.
        CardOf(card).lastTransition.reset();
    }
    dealerPile->TeleportSceneCards(CardsOf(deck));
    // PutCards may have hidden some of them.
    for (auto* card : cards_) card->object.SetActive(true);
}

float SpiderTable::DealRows()
{
    float seconds = 0;
    auto deal = [&](ClassicCardPile& pile, const ClassicCards& cards) {
        seconds = std::max(seconds, pile.PlaceSceneCards(CardsOf(cards)));
    };
    // This lets go of the columns' cards as well, so DealColumns has to follow to give them a
    // pile.
    dealerPile->TakeAllCards();
    for (int i = 0; auto* pile : stockPiles) deal(*pile, round_.stockpile.piles[i++]);
    for (int i = 0; auto* pile : completedPiles) deal(*pile, round_.foundation.completedPiles[i++]);
    return seconds;
}

float SpiderTable::DealColumns(float delay)
{
    float seconds = 0;
    for (int i = 0; auto* column : tableauColumns)
        seconds = std::max(seconds, column->PlaceSceneCards(CardsOf(round_.columns[i++].Cards()), delay));
    return seconds;
}

void SpiderTable::PutCards()
{
    GatherCards();
    dealerPile->TakeAllCards();
    ForEachPile(
        [&](ClassicCardPile& pile, const ClassicCards& cards) { pile.TeleportSceneCards(CardsOf(cards)); });
    // TakeAllCards leaves the objects below the dealer's pile until another pile takes them. A
    // card that is still there was placed nowhere, so the round doesn't have it.
    for (auto* card : cards_) card->object.SetActive(!card->object.IsBelow(dealerPile->object));
}

// --- moves ------------------------------------------------------------------------------------------

float SpiderTable::Play(const UndoableMove& move, MovedBy movedBy)
{
    // The round has already made the move, so its counters are one ahead: after the first deal
    // nextPileIdx is 1, and the pile to empty is 0. PlayBack comes after the undo and uses the
    // counters as they are.
    if (move.IsDeal()) return PlayDeal(move);
    auto& source = *tableauColumns[move.Src];
    auto run = source.PopCards(int(move.Cards.size()));
    if (move.IsToFoundation()) {
        ShowTrailEffect(*run.back());
        return source.ArrangeAndReveal(
            completedPiles[round_.foundation.nextEmptyPileIndex - 1]->PlaceSceneCards(run), true);
    }
    auto& destination = *tableauColumns[move.Dst];
    // A redo shares the quick animator of a drop, with 0.15 instead of 0.3 seconds.
    float seconds = movedBy == MovedBy::Tap ? destination.PlaceSceneCards(run)
                                            : destination.PlaceSceneCardsFromDrag(run, dragAnimator);
    float withSource = source.ArrangeAndReveal(seconds);
    return movedBy == MovedBy::Redo ? seconds : withSource;  // the next redo need not wait for a card to turn
}

// The rightmost column gets its card first.
float SpiderTable::PlayDeal(const UndoableMove& move)
{
    stockPiles[round_.stockpile.nextPileIdx - 1]->TakeAllCards();
    float seconds = 0, delay = 0;
    // Card i belongs to column i. With ten cards, the leftmost one sets out 9 * 0.05 = 0.45
    // seconds after the rightmost.
    for (int i = int(move.Cards.size()) - 1; i >= 0; --i, delay += stockDealStagger)
        seconds = std::max(seconds, tableauColumns[i]->PlaceSceneCard(CardOf(move.Cards[i]), delay));
    return seconds;
}

float SpiderTable::PlayBack(const UndoableMove& move)
{
    if (move.IsDeal()) {
        for (int i = 0; ClassicCard card : move.Cards) tableauColumns[i++]->TakeSceneCard(card);
        return stockPiles[round_.stockpile.nextPileIdx]->PlaceSceneCards(CardsOf(move.Cards));
    }
    if (move.IsToFoundation()) {
        // The trail would otherwise follow the card back to its column.
        currentTrailEffectCard = {};
        completedPiles[round_.foundation.nextEmptyPileIndex]->TakeAllCards();
    } else {
        tableauColumns[move.Dst]->TakeSceneCards(move.Cards);
    }
    return tableauColumns[move.Src]->PlaceSceneCards(CardsOf(move.Cards));
}

void SpiderTable::ShowTrailEffect(SceneCardBase& card)
{
    currentTrailEffectCard = card;
    currentTrailEffectTimer.Reset();
    trailEffectPool.PlayEffect(
        {.at = trailEffectPos, .useLocalPos = true, .autoDestroyAfter = trailDuration});
}

void SpiderTable::OnLateFrame()
{
    // The parent follows the card, and the effect hangs below it at a fixed offset. After two
    // seconds the effect is over and the parent stays where it is.
    if (currentTrailEffectCard && currentTrailEffectTimer.Seconds() <= trailDuration)
        trailEffectParent.SetPosition(currentTrailEffectCard->object.Position());
    ForEachPile([this](ClassicCardPile& pile, auto&) { FitRanks(pile); });
}

// Also while cards come and go.
void SpiderTable::FitRanks(const ClassicCardPile& pile) const
{
    const ClassicSceneCard* next = nullptr;
    // Goes from the top card down, so that the card covering the current one is already known. The
    // step between the two is turned into the pile's own units: 0.6 in the world at a scale of 0.5
    // is 1.2. Outside the columns `next` stays null, and each card is fitted as if nothing covered
    // it.
    for (auto* each : pile.SceneCards() | std::views::reverse) {
        auto& card = CardOf(each->Card());
        float step = 0;
        if (next && card.lastTransition && next->lastTransition)  // else they were put there at once
            step = (card.lastTransition->position.y - next->lastTransition->position.y) /
                   pile.object.World().Scale().y;
        card.cardProps.FitAbove(next ? &next->cardProps : nullptr, step);
        if (pile.layout->kind == Kind::TableauColumn) next = &card;
    }
}

// --- touches ----------------------------------------------------------------------------------------

SceneCardBase* SpiderTable::StockCardNear(Vec3 worldPoint) const
{
    constexpr Vec2 reach{0.9f, 0.65f};  // from a card's middle, of its size
    // The piles overlap and their areas even more so. The first one with cards is the next to be
    // dealt, so it has to be asked first.
    for (auto* pile : stockPiles) {
        if (pile->SceneCards().empty()) continue;
        Rect bounds = pile->SceneCards().front()->object.WorldRect();
        // Doubled because the reach counts from the middle to each side: a card 100 wide is hit up
        // to 90 from its middle, 40 beyond its edge.
        if (Rect::Around(bounds.Centre(), bounds.Size() * reach * 2).Contains(worldPoint.xy()))
            return pile->SceneCards().front();
    }
    return nullptr;
}

bool SpiderTable::IsInFoundationDropArea(Vec3 worldPoint) const
{
    constexpr Rect dropRect{{-5, -0.5f}, {5, 1.5f}};
    return IsInDropRect(dropRect, foundation_, worldPoint);
}

}  // namespace lumidor::spider
