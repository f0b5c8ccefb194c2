/*
 * Builds the table's objects in code and leaves references to them in HeartsShared, through which
 * they are reached afterwards. AddTable puts the cards first, then the plates, the notices and the
 * passing panels. The order matters: each placement is built on the card manager, and the pass
 * controller takes over the user's hand, so both must exist by then. AddPopups fills in the
 * remaining references with three popups that lie on the canvas instead of the table.
 */
#include "games/cards/hearts/table.h"

namespace lumidor::hearts {
namespace {

constexpr Vec2 centre{0, 100};
constexpr float handScale = 1.5f, trickScale = 1.375f, opponentScale = 0.72f;
constexpr Vec2 trickCardSize = cards::cardSize * trickScale;
// From bottom to top: the opponents' hands, the trick, the user's hand, the cards chosen for
// passing. Each is the base for a placement's sorting, and the hundreds between them leave room
// for its cards.
enum CardOrder { opponentOrder = 100, trickOrder = 200, userOrder = 300, passOrder = 400 };

struct Seat {
    Vec2 hand;
    float turn;
    Vec2 played, won;  // its card in the trick; its tricks
    Vec2 plate;
    float platePivot;  // the plates at the sides grow inwards
};
// The user, left, top, right. The functions below pick seats by these indices, and the trick's
// spots are made in the same order, so the entries can't be moved around freely. The played
// positions include the centre: the left one is at -188, 100.
constexpr Seat seats[] = {
    {userHandAt, 0, centre + Vec2{0, -142}, {0, -1800}, {0, -780}, 0.5f},
    {{-452, 130}, -90, centre + Vec2{-188, 0}, {-446, 470}, {-520, -184}, 0},
    {{0, 640}, 0, centre + Vec2{0, 142}, {350, 640}, {0, 500}, 0.5f},
    {{452, 130}, 90, centre + Vec2{188, 0}, {446, 470}, {520, -184}, 1},
};

// Dereferences shared.cardManager, so the deck must have been set up before the first call.
template<class Placement>
Placement& AddPlacement(HeartsShared& shared, std::string name, const Place& place, float cardScale,
                        int order, bool isRevealed)
{
    auto& placement = shared.object.Add(std::move(name), place).template With<Placement>(*shared.cardManager);
    placement.cardScale = cardScale;
    placement.baseSortingOrder = order;
    placement.isHandRevealed = isRevealed;
    return placement;
}

HeartsPlayerHand& AddOpponent(HeartsShared& shared, const Seat& seat)
{
    auto& hand = AddPlacement<HeartsPlayerHand>(shared, "Opponent", {.at = seat.hand, .turn = seat.turn},
                                                opponentScale, opponentOrder, false);
    // The top hand isn't turned and the middle lies below it, hence the minus. The side hands are
    // turned so that their own upward direction points inwards, and plus does the same for them.
    hand.standOutOffset = seat.turn == 0 ? -28 : 28;  // towards the middle of the table
    hand.discardLoc = shared.object.Add("Won", {.at = seat.won, .turn = seat.turn + 14});
    return hand;
}

void AddCards(HeartsShared& shared)
{
    auto& deck = shared.object.Add("Deck");
    deck.With<SortingGroup>(cardsOrder);
    shared.cardManager = deck.With<HeartsCardManager>();
    shared.dealer = AddPlacement<HeartsCardPlacement>(shared, "Dealer", {.at = centre}, 1, 0, false);
    // The trick lies at the table's origin, so the seats' positions can be used for its spots
    // unchanged.
    shared.trickPlacement =
        AddPlacement<HeartsTrickPlacement>(shared, "Trick", {}, trickScale, trickOrder, true);
    for (auto& seat : seats)
        shared.trickPlacement->cardLocs.push_back(
            shared.trickPlacement->object.Add("Spot", {.at = seat.played}));

    shared.userHand =
        AddPlacement<HeartsUserHand>(shared, "Hand", {.at = userHandAt}, handScale, userOrder, true);
    shared.userHand->minCardVisibleRatio = 0.34f;  // shows rank and suit
    shared.userHand->discardLoc = shared.object.Add("Won", {.at = seats[0].won});
    shared.leftPlayerHand = AddOpponent(shared, seats[1]);
    shared.topPlayerHand = AddOpponent(shared, seats[2]);
    shared.rightPlayerHand = AddOpponent(shared, seats[3]);
}

HeartsHudController& AddHud(SceneObject& table)
{
    auto& plates = table.Add("Plates");
    plates.With<SortingGroup>(platesOrder);
    auto addFrame = [&](const Seat& seat) -> HeartsPlayerFrame& {
        // The pivot decides which way a plate grows with its content: 0 keeps the left edge in
        // place, 1 the right one, 0.5 the middle.
        return plates.Add("Plate", {.at = seat.plate, .pivot = {seat.platePivot, 0.5f}})
            .With<HeartsPlayerFrame>();
    };
    auto& hud = table.Add("Hud").With<HeartsHudController>();
    hud.scatterDistance = 0.35f;  // so that a player's hearts don't look like one pile
    hud.bottomFrame = addFrame(seats[0]);
    hud.leftFrame = addFrame(seats[1]);
    hud.topFrame = addFrame(seats[2]);
    hud.rightFrame = addFrame(seats[3]);
    return hud;
}

// --- panels -------------------------------------------------------------------------------------------

WTransition& AddPanel(SceneObject& table, std::string name, Vec2 at, Vec2 size, Order order)
{
    // Panels start switched off, so a new table shows none of them.
    auto& panel = table.Add(std::move(name), {.at = at, .size = size, .active = false});
    panel.With<SortingGroup>(order);
    return panel.With<WTransition>(Looks::Pop());
}

// Answers the panel's object, not the ground, so whatever is added next becomes a later sibling
// and is drawn over the ground.
SceneObject& AddGround(WTransition& panel, Tint tint)
{
    panel.object.Add("Ground", {.anchor = Anchors::Fill}).With<Shape>(tint, 44.f);
    return panel.object;
}

// Takes its width from the panel, less 24 at each side: 672 in a panel of 720. It therefore needs
// a panel with a real size, which the one around the pass button doesn't have.
LocalizedRichText& AddLine(SceneObject& panel, std::string text, float y, float size, Tint tint)
{
    return panel.Add("Line", {.at = {0, y}, .size = {panel.Size().x - 48, size * 1.3f}})
        .With<LocalizedRichText>(std::move(text),
                                 TextStyle{.size = size, .tint = tint, .weight = Weight::Bold});
}

WTransition& AddTurnMarker(SceneObject& table)
{
    // Lies exactly where the user's card will land and has that card's size, but in the layer
    // under the cards.
    auto& marker = AddPanel(table, "YourTurn", seats[0].played, trickCardSize, underlayOrder);
    marker.object.Add("Fill", {.anchor = Anchors::Fill}).With<Shape>(Palette::honey.WithAlpha(0.16f), 24.f);
    marker.object.Add("Ring", {.anchor = Anchors::Fill}).With<Shape>(Palette::honey, 24.f).outline = 10;
    marker.object.Add("Dot", {.size = {34, 34}}).With<Shape>(Palette::honey, 17.f);
    return marker;
}

WTransition& AddHeartsBrokenNotification(SceneObject& table)
{
    auto& notification = AddPanel(table, "HeartsBroken", {0, -296}, {720, 100}, panelsOrder);
    AddLine(AddGround(notification, Palette::darkInk), "Hearts are broken!", 0, 52, Palette::white);
    notification.entryAnimation.sound = WTransition::SoundParameters{.sound = {"hearts_broken"}};
    return notification;
}

// The wells and the spots for the cards hang on different parents and must still coincide. The
// wells are in the panel at 0, 130, shifted by 0, -80; the selection is on the table at the sum of
// both, 0, 50. The first well and the first spot thus both end up at -200, 50. Whoever moves one
// has to move the other, which the two shared constants take care of.
void AddPassArea(HeartsShared& shared, HeartsPassSelectionController& pass)
{
    constexpr Vec2 areaAt{0, 130}, spotsAt{0, -80};
    constexpr Tint shade = Color{0, 0, 0, 0.16f};
    pass.underlay = AddPanel(shared.object, "PassArea", areaAt, {660, 500}, underlayOrder);
    auto& area = AddGround(*pass.underlay, shade);
    pass.passSelectionTitleLabel = AddLine(area, "", 184, 60, Palette::white);
    pass.passRuleDescriptionLabel = AddLine(area, "", 106, 40, Palette::white);
    // Kept out of the panel, so the panel's pop animation doesn't carry the chosen cards along.
    pass.passSelection = AddPlacement<HeartsPassSelection>(shared, "PassSelection", {.at = areaAt + spotsAt},
                                                           trickScale, passOrder, true);
    for (float x : {-200.f, 0.f, 200.f}) {
        area.Add("Well", {.at = spotsAt + Vec2{x, 0}, .size = trickCardSize}).With<Shape>(shade, 22.f);
        pass.passSelection->cardLocs.push_back(pass.passSelection->object.Add("Spot", {.at = {x, 0}}));
    }
    for (Place place : {Place{.at = {-262, 184}, .turn = 180}, Place{.at = {262, 184}},
                        Place{.at = {0, 262}, .turn = 90}}) {  // left, right, across
        auto& sign = area.Add("Direction", place);
        sign.SetSize({84, 84});
        sign.With<Shape>(Palette::honey, 42.f);
        // The picture points right, hence the half turn for left and the quarter turn for across.
        sign.Add("Arrow", {.size = {60, 60}}).With<Image>("arrow_right", Palette::darkInk);
        pass.directionSigns.push_back(sign);
    }
    // A panel of its own, so the button can come and go while the area stays.
    pass.readyToPassUi = AddPanel(shared.object, "ReadyToPass", passButtonAt, {}, panelsOrder);
    // The handler holds a reference to the controller, which works because the controller sits on
    // the table that also owns the button.
    AddButton(pass.readyToPassUi->object,
              {.text = "Pass cards", .onTap = [&pass] { pass.OnPassConfirmationPressed(); }},
              {.size = {500, 124}});
}

void AddNoPassingNotice(SceneObject& table, HeartsPassSelectionController& pass)
{
    pass.noPassingUi = AddPanel(table, "NoPassing", centre, {700, 440}, panelsOrder);
    auto& notice = AddGround(*pass.noPassingUi, Palette::card);
    pass.noPassingTitleLabel = AddLine(notice, "", 136, 68, Palette::ink);
    AddLine(notice, "No passing in this round", 44, 44, Palette::softInk);
    AddButton(notice, {.text = "Continue", .onTap = [&pass] { pass.OnContinuePressed(); }},
              {.at = {0, -104}, .size = {440, 124}});
}

}  // namespace

HeartsShared& AddTable(SceneObject& parent, const Place& place)
{
    auto& table = parent.Add("Table", place);
    auto& shared = table.With<HeartsShared>();
    AddCards(shared);
    shared.hud = AddHud(table);
    shared.userTurnMarker = AddTurnMarker(table);
    shared.heartsBrokenNotification = AddHeartsBrokenNotification(table);

    auto& pass = table.With<HeartsPassSelectionController>();
    // Copied from what AddCards has stored, so this can't move above that call.
    pass.userHand = shared.userHand;
    AddPassArea(shared, pass);
    AddNoPassingNotice(table, pass);
    shared.passSelectionController = pass;
    return shared;
}

void AddPopups(SceneObject& canvas, HeartsShared& shared)
{
    auto addPopup = [&](const char* name, const char* restartLabel, const char* nextLabel) -> HeartsPopup& {
        // Each screen covers the canvas and starts switched off until its popup is shown.
        auto& screen = canvas.Add(name, {.anchor = Anchors::Fill, .active = false});
        screen.With<SortingGroup>(popupOrder);
        return screen.With<HeartsPopup>(restartLabel, nextLabel);
    };
    shared.statisticsPopup = addPopup("StatisticsPopup", "Restart", "Continue");
    shared.roundCompletePopup = addPopup("RoundCompletePopup", "Restart", "Continue");
    shared.gameCompletePopup = addPopup("GameCompletePopup", "New game", "OK");
    // Replaces the default sentence about the limit before the first Show, since the contents are
    // filled when a popup opens.
    shared.gameCompletePopup->GetContent<HeartsTextContent>()->textTemplate =
        "The game is over: the lowest score wins!";
}

}  // namespace lumidor::hearts
