/*
 * Builds the object tree of the table and hands its parts to the two controllers. AddTable makes
 * the Hud branch first and then the Cards branch; each creates its controller, adds the piles,
 * frames, buttons and effects below it, and stores references to them in the controller's fields.
 * Positions come from the constants in the header and from the seats array, which both branches
 * share, so a hand and its plate are moved together there.
 */
#include "games/cards/card_party/table.h"

#include "framework/button.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"

namespace lumidor::card_party {
namespace {

using Kind = CardPartyCardLayout::LayoutKind;

// Where one player sits: the places of the cards and of the name plate, the turn of the hand in
// degrees, and the width its cards may spread over.
struct Seat {
    Vec2 hand, plate;
    float turn, maxSpread;
};
// Clockwise from the bottom: the person, then left, top and right. The person's turn and maxSpread
// are not read, since AddCards skips the first entry; the plate is read for all four.
constexpr Seat seats[] = {
    {userHandAt, {0, -800}, 0, 0},
    {{-446, tableCentre.y}, {-446, -92}, -90, 260},
    {{0, 670}, {0, 546}, 0, 480},
    {{446, tableCentre.y}, {446, -92}, 90, 260},
};

constexpr float pileCardScale = 0.82f, opponentCardScale = 0.484f;
constexpr float shuffleStagger = 0.008f;  // for up to a hundred cards
// Base sorting orders of the piles. The gaps leave room for the cards within a pile: from
// drawOrder to discardOrder there are 190 steps, and the whole deck has 108 cards.
enum Order { drawOrder = 10, discardOrder = 200, opponentOrder = 300, handOrder = 500, shownOrder = 700 };

// --- the cards ----------------------------------------------------------------------------------------

CardPartyCardLayout& AddLayout(SceneObject& parent, std::string name, Vec2 at, Kind kind, float cardScale,
                               Order order)
{
    auto& layout = parent.Add(std::move(name), {.at = at}).With<CardPartyCardLayout>(kind);
    layout.cardScale = cardScale;
    layout.baseSortingOrder = order;
    // Sorting is off unless a caller turns it on, as AddUserHand does. The other piles keep the
    // order in which cards reach them.
    layout.sort = false;
    return layout;
}

CardPartyDiscardPile& AddDiscardPile(SceneObject& table)
{
    auto& layout = AddLayout(table, "DiscardPile", tableCentre + Vec2{106, -4}, Kind::StaggerStack,
                             pileCardScale, discardOrder);
    layout.revealed = true;
    // A card on its way gets 200 + 1000 = 1200, which is above shownOrder at 700, so it isn't
    // hidden by the piles it crosses.
    layout.animatingSortingOrderBoost = 1000;
    // The slots are children of the pile and differ only in their turn, at most 12 degrees to
    // either side, so the heap looks thrown down by hand.
    for (float turn : {0.f, 11.f, -7.f, 5.f, -12.f, -3.f, 9.f})
        layout.staggerPositions.push_back(layout.object.Add("Slot", {.turn = turn}));
    return layout.object.With<CardPartyDiscardPile>();
}

CardPartyUserHand& AddUserHand(SceneObject& table)
{
    auto& layout = AddLayout(table, "Hand", userHandAt, Kind::HorizontalInteractive, 1, handOrder);
    layout.sort = layout.revealed = true;
    // The width, the two ratios and the offset depend on each other. With 25 cards each must still
    // show a strip that can be touched and stay within 540 of the middle; a test in game_test.cpp
    // checks both.
    layout.layoutWidth = 900;
    layout.standoutOffset = 46;
    layout.minCardVisibleRatio = 0.36f;
    layout.maxCardVisibleRatio = 0.77f;
    layout.zOffset = 0;
    return layout.object.With<CardPartyUserHand>();
}

CardPartyCardPile& AddOpponentHand(SceneObject& opponents, const Seat& seat)
{
    auto& object =
        AddLayout(opponents, "Opponent", seat.hand, Kind::Horizontal, opponentCardScale, opponentOrder)
            .object;
    // The whole object is turned, so a horizontal layout runs along the side of the screen for the
    // seats at -90 and 90.
    object.SetTurn(seat.turn);
    auto& hand = object.With<CardPartyCardPile>();
    hand.maxSpread = seat.maxSpread;
    return hand;
}

CardPartyCardPile& AddWaitingPlace(SceneObject& table, std::string name, Vec2 at, float cardScale)
{
    auto& pile = AddLayout(table, std::move(name), at, Kind::Stack, cardScale, shownOrder)
                     .object.With<CardPartyCardPile>();
    // A single card waiting here is not a player's last one and must not glow like it.
    pile.LastCardEffectEnabled = false;
    return pile;
}

CardPartyCardController& AddCards(SceneObject& table)
{
    table.With<CardPartyCardAnimator>(0.35f, Ease::OutCubic);
    table.With<cards::CardSoundFx>();
    // The fields below are filled one by one after the controller exists, so nothing may use it
    // before this function has returned.
    auto& cards = table.With<CardPartyCardController>();
    cards.drawPile = AddLayout(table, "DrawPile", drawPileAt, Kind::Stack, pileCardScale, drawOrder)
                         .object.With<CardPartyDrawPile>();
    cards.discardPile = AddDiscardPile(table);
    cards.userHand = AddUserHand(table);
    auto& opponents = table.Add("Opponents");
    // The first seat is left out because the person's hand is userHand. So playerHands[0] belongs
    // to seat 1 and playerHands[2] to seat 3.
    for (auto& seat : std::span(seats).subspan(1))
        cards.playerHands.push_back(AddOpponentHand(opponents, seat));
    cards.presentationHand = AddWaitingPlace(table, "Drawn", choicesAt, 1);
    cards.presentationHand->layout->revealed = true;
    cards.shufflerHand = AddWaitingPlace(table, "Shuffler", choicesAt + Vec2{0, 56}, pileCardScale);
    // At 0.008 seconds a card, a hundred cards start within 0.8 seconds.
    cards.shufflerHand->dealStaggerSeconds = cards.drawPile->dealStaggerSeconds = shuffleStagger;
    return cards;
}

// --- the display --------------------------------------------------------------------------------------

void AddButton(SceneObject& parent, std::string name, std::string text, const Place& place, Tint face,
               Tint ink, std::function<void()> onTap)
{
    auto& button = parent.Add(std::move(name), place);
    button.With<Shape>(face, 36.f, 8.f);
    // The label is 36 narrower than its button, so a long text stays clear of the rounded ends:
    // 404 of 440 for the draw button.
    button.Add("Label", {.size = place.size - Vec2{36, 0}})
        .With<LocalizedRichText>(std::move(text), TextStyle{.size = 48, .tint = ink, .weight = Weight::Bold});
    button.With<WButton>(std::move(onTap));
}

// The three sets of buttons a person may need during a turn. The taps capture hud by reference;
// that holds because the controller sits on the display object, above the overlay with the
// buttons.
void AddChoices(SceneObject& overlay, CardPartyHudController& hud)
{
    auto& draw = overlay.Add("DrawWidget", {.at = drawButtonAt, .active = false});
    AddButton(draw, "Draw", "Draw a card", {.size = {440, 100}}, Palette::plum, Palette::white,
              [&hud] { hud.RaiseDrawPressed(); });
    hud.drawWidget = draw.With<WTransition>(Looks::Pop());

    // Places within the widget count from choicesAt, so playButtonAt is converted: {270, -210} -
    // {0, -160} = {270, -50}. The keep button mirrors it at {-270, -50}, which leaves 250 between
    // the two for the drawn card.
    constexpr Vec2 size{290, 120}, right = playButtonAt - choicesAt;
    auto& keepOrPlay = overlay.Add("KeepOrPlayWidget", {.at = choicesAt, .active = false});
    AddButton(keepOrPlay, "KeepDrawn", "Keep it", {.at = {-right.x, right.y}, .size = size}, Palette::quiet,
              Palette::ink, [&hud] { hud.RaiseKeepPressed(); });
    AddButton(keepOrPlay, "PlayDrawn", "Play it", {.at = right, .size = size}, Palette::plum, Palette::white,
              [&hud] { hud.RaiseDiscardPressed(); });
    hud.keepOrPlayWidget = keepOrPlay.With<WTransition>(Looks::Pop());

    hud.selectSuitWidget =
        overlay.Add("SelectSuitWidget", {.at = colorButtonsAt})
            .With<CardPartySelectColorWidget>(
                *hud.cardSettings, [&hud](const std::string& name) { hud.RaiseSuitSelected(name); });
}

// The common part of every flash. It starts switched off and has no sign yet; the callers add one.
CardPartyFlash& AddFlash(SceneObject& parent, std::string name, const char* sound)
{
    auto& flash =
        parent.Add(std::move(name), {.size = {300, 300}, .active = false}).With<CardPartyFlash>(sound);
    flash.ShowTime = 0.4f;
    return flash;
}

CardPartyFlash& AddSignFlash(SceneObject& parent, std::string name, const char* picture, const char* sound)
{
    auto& flash = AddFlash(parent, std::move(name), sound);
    flash.sign = flash.object.Add("Sign", {.size = {220, 220}}).With<Image>(picture);
    return flash;
}

// Its child "Arrows" points at the top seat.
CardPartyFlash& AddTakeFlash(SceneObject& parent, int numCards)
{
    auto& flash = AddFlash(parent, Format("Take{0}Flash", numCards), "party_take");
    flash.sign = flash.object.Add("Count", {.size = {240, 160}})
                     .With<Text>(Format("+{0}", numCards), TextStyle{.size = 140, .weight = Weight::Bold});
    // The arrows have a parent of their own so that they can be turned to a seat while the count
    // stays upright.
    auto& arrows = flash.object.Add("Arrows");
    for (float y : {190.f, 246.f})
        flash.ActiveColorImages.push_back(
            arrows.Add("Arrow", {.at = {0, y}, .size = {100, 64}}).With<Image>("party/marker"));
    return flash;
}

void AddFlashes(SceneObject& overlay, CardPartyHudController& hud)
{
    auto& flashes = overlay.Add("Flashes", {.at = tableCentre});
    flashes.With<CardPartyActionCardNotification>();
    hud.skipFlash = AddSignFlash(flashes, "SkipFlash", "party/skip", "party_skip");
    hud.reverseFlash = AddSignFlash(flashes, "ReverseFlash", "party/reverse", "party_reverse");
    hud.take2Flash = AddTakeFlash(flashes, CpGame::NCardsForDrawTwo);
    hud.take4Flash = AddTakeFlash(flashes, CpGame::NCardsForDrawFour);
    // Found by the name given in AddTakeFlash; the two must be changed together.
    hud.take2Arrows = hud.take2Flash->object.Child("Arrows");
    hud.take4Arrows = hud.take4Flash->object.Child("Arrows");
}

// Stars that fly towards the top seat.
SceneObject& AddWinFx(SceneObject& overlay)
{
    auto& effect = overlay.Add("WinFx", {.at = tableCentre, .active = false});
    // Without gravity the stars keep a straight course, whichever way the effect is turned.
    effect.With<Particles>(Burst{.count = 70,
                                 .picture = "confetti/star",
                                 .tints = {Palette::coral, Palette::honey, Palette::leaf, Palette::azure},
                                 .seconds = 1.4f,
                                 .size = 50,
                                 .sizeSpread = 18,
                                 .speed = 750,
                                 .speedSpread = 350,
                                 .spread = 60,
                                 .gravity = 0});
    effect.With<WTransition>().entryAnimation.sound = WTransition::SoundParameters{.sound = {"cards_won"}};
    return effect;
}

CardPartyHudController& AddHud(SceneObject& display)
{
    auto& hud = display.With<CardPartyHudController>();
    auto& centre = display.Add("Centre", {.at = tableCentre});
    // The settings are read here, so hud.cardSettings must be set as soon as the controller has
    // been added.
    hud.suitColorField = centre.Add("Colour").With<CardPartySuitColorField>(*hud.cardSettings);
    hud.playDirectionIndicator = centre.Add("Direction").With<CardPartyPlayDirectionIndicator>();
    // Each graphic below the indicator takes the field's tint from now on, including one added to
    // the indicator later in its own constructor. The indicator must therefore be built before
    // this loop.
    for (auto* arrow : hud.playDirectionIndicator->object.FindAll<Graphic>())
        hud.suitColorField->alsoColored.push_back(*arrow);
    hud.turnIndicator = centre.Add("Turn", {.active = false}).With<CardPartyPlayerTurnIndicator>();

    auto& frames = display.Add("Frames");
    // All four seats get a frame, in seat order. A frame learns where the hand lies as seen from
    // its plate: {0, 270} for the person, {0, 124} for the top seat.
    for (auto& seat : seats)
        hud.playerFrames.push_back(
            frames.Add("Frame", {.at = seat.plate}).With<CardPartyPlayerFrame>(seat.hand - seat.plate));

    auto& overlay = display.Add("Overlay");
    overlay.With<SortingGroup>(overlayOrder);
    AddChoices(overlay, hud);
    AddFlashes(overlay, hud);
    hud.winFx = AddWinFx(overlay);
    return hud;
}

}  // namespace

Table AddTable(SceneObject& parent, const Place& place)
{
    auto& table = parent.Add("Table", place);
    table.With<SortingGroup>();
    // Braces evaluate from left to right, so the display is built before the cards. The references
    // returned point into the tree and are valid only as long as the table object lives.
    return {AddHud(table.Add("Hud")), AddCards(table.Add("Cards"))};
}

}  // namespace lumidor::card_party
