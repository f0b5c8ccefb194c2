/*
 * Turns the game's events into what is seen around the cards, and answers for each how many
 * seconds the next one has to wait. HandleGameEvent picks a Show overload by the event's type;
 * these drive the indicators, flashes, colour field and widgets. GameStarted comes before the
 * events: it clears the leftovers of an earlier game and sets the table from the state alone, for
 * a new game as for a restored one. Effects that come later run as routines of this component.
 */
#include "games/cards/card_party/hud/hud_controller.h"

#include "foundation/scene_util.h"
#include "foundation/text/texts.h"
#include "games/cards/card_party/core/error_sink.h"

namespace lumidor::card_party {
namespace {

bool UserChoosesSuit(const CpGame& game)
{
    return game.IsUsersTurn() && game.IsSelectingSuit();
}

void TurnTowards(SceneObject& object, const CpPlayer& player)
{
    object.SetTurn(CardPartyPlayerTurnIndicator::RotationFor(player.Id));
}

}  // namespace

void CardPartyHudController::OnStart()
{
    // A game may have been started before OnStart runs; its table must not be blanked.
    if (hasGame_) return;
    for (auto& frame : playerFrames) frame->Init("");
    playDirectionIndicator->Hide();
    turnIndicator->object.SetActive(false);
}

void CardPartyHudController::RaiseSuitSelected(const std::string& name)
{
    // Case and outer blanks do not matter. A name that fits no playing suit raises no event and is
    // reported.
    for (CpSuit suit : playingSuits)
        if (ToLowerSafe(Trimmed(name)) == ToLowerSafe(EnumName(suit))) return RaiseSuitSelected(suit);
    CardParty::ReportError("Invalid suit name:" + name);
}

CardPartyPlayerFrame* CardPartyHudController::GetFrame(CpPlayerId player) const
{
    return player.Index >= 0 && player.Index < int(playerFrames.size()) ? playerFrames[player.Index].get()
                                                                        : nullptr;
}

// --- the start and the end ----------------------------------------------------------------------------

void CardPartyHudController::GameStarted(const CpGame& game)
{
    hasGame_ = true;
    // Has to come before the colour change below, which is itself a routine. It also ends delayed
    // calls that still refer to the previous game.
    StopAllRoutines();
    ChangeSuitColor(game.CurrentSuit().value_or(CpSuit::Wild), 0);
    for (auto& widget : {drawWidget, keepOrPlayWidget}) widget->object.SetActive(false);
    for (auto& flash : {reverseFlash, skipFlash, take2Flash, take4Flash}) flash->object.SetActive(false);
    selectSuitWidget->SwitchOff();
    winFx->SetActive(false);
    for (auto& player : game.Players())
        if (auto* frame = GetFrame(player.Id)) frame->Init(player.Name);
    LightFrameOf(game.CurrentPlayer());

    // Nobody is on turn in these states. The flag makes the first turn event place the marker with
    // a spin, as there is no earlier seat to move from.
    firstTurn_ = game.State() == CpGameState::SelectDealer || game.State() == CpGameState::GameOver;
    if (firstTurn_) {
        playDirectionIndicator->Hide();
        return turnIndicator->object.SetActive(false);
    }
    ShowDirection(game.PlayDirection());
    turnIndicator->FirstTurnShowAt(game.CurrentPlayer()->Id, game.PlayDirection());
    if (game.IsUsersTurn()) OfferChoices(game);
}

// No event will come for what happened before the start, so the buttons are worked out from the
// state.
void CardPartyHudController::OfferChoices(const CpGame& game)
{
    if (game.State() == CpGameState::PlayerTurnDiscardOrDraw && !game.HasAnyDiscards(*game.CurrentPlayer()))
        drawWidget->Appear();
    if (auto drawn = game.DiscardOrKeepCard(); drawn && game.CanDiscard(*drawn)) OfferKeepOrPlay(*drawn);
    if (game.IsSelectingSuit()) selectSuitWidget->Show();
}

void CardPartyHudController::GameWon(const CpPlayer& winner)
{
    TurnTowards(*winFx, winner);
    Appear(winFx);
}

void CardPartyHudController::Reset()
{
    playDirectionIndicator->Hide();
    turnIndicator->Hide();
    suitColorField->ShowSuit({});
    selectSuitWidget->Hide({}, CpPlayDirection::Clockwise);
    HideDrawAndKeep();
}

// --- events -------------------------------------------------------------------------------------------

float CardPartyHudController::HandleGameEvent(const CpEvent& event)
{
    return std::visit([&](auto& details) { return Show(details, *event.Game); }, event.details);
}

float CardPartyHudController::Show(const CpCardsDealtEvent&, const CpGame&)
{
    ShowDirection(CpPlayDirection::Clockwise);
    return 0;
}

float CardPartyHudController::Show(const CpPlayerTurnStarted& event, const CpGame& game)
{
    // The exchange reads the flag and clears it, so only one turn gets the spin.
    if (std::exchange(firstTurn_, false))
        turnIndicator->FirstTurnShowAt(event.CurrentPlayer->Id, event.PlayDirection);
    else
        turnIndicator->MoveTo(event.CurrentPlayer->Id, event.PlayDirection);
    LightFrameOf(event.CurrentPlayer);

    // A wild first card needs its colour before anybody draws. And a turn without a card to draw passes with
    // no other event.
    if (event.CurrentPlayer->IsUser() && !event.HasAnyDiscards && !game.IsSelectingSuit())
        drawWidget->Appear();
    else
        drawWidget->Disappear();
    return 0;
}

float CardPartyHudController::Show(const CpSkippedEvent& event, const CpGame& game)
{
    return FlashLostTurn(*skipFlash, *event.Skipped, game);
}

float CardPartyHudController::Show(const CpReversedEvent& event, const CpGame& game)
{
    DoAfterDelay(*this, playDirectionAnimationReverseDelay,
                 [this, direction = event.NewPlayDirection] { ShowDirection(direction); });
    // Waits for the longer of the two: with the delay at 0.5 s, a flash of 0.9 s gives 0.9 and one
    // of 0.3 s gives 0.5.
    return std::max(playDirectionAnimationReverseDelay,
                    reverseFlash->Flash(cardSettings->ColorFromSuit(game.CurrentSuit())));
}

float CardPartyHudController::Show(const CpDrewXEvent& event, const CpGame& game)
{
    bool isFour = event.Cards.size() == CpGame::NCardsForDrawFour;
    if (!isFour && event.Cards.size() != CpGame::NCardsForDrawTwo) return 0;
    TurnTowards(isFour ? *take4Arrows : *take2Arrows, *event.DrawingPlayer);
    return FlashLostTurn(isFour ? *take4Flash : *take2Flash, *event.DrawingPlayer, game);
}

float CardPartyHudController::Show(const CpDrewEvent& event, const CpGame&)
{
    drawWidget->Disappear();
    if (event.Player->IsUser() && event.CanDiscard) OfferKeepOrPlay(event.Card);
    return 0;
}

float CardPartyHudController::Show(const CpKeptEvent&, const CpGame&)
{
    HideDrawAndKeep();
    return 0;
}

float CardPartyHudController::Show(const CpDiscardedEvent& event, const CpGame& game)
{
    HideDrawAndKeep();
    // A wild card has no colour yet; CpSelectedSuitEvent brings it later.
    if (!event.Card.IsWild()) {
        ChangeSuitColor(event.Card.Suit, suitColorFieldDiscardDelay);
    } else if (UserChoosesSuit(game)) {
        // A restored game shows the buttons at once, so the choice may be made by then.
        DoAfterDelay(*this, showColorSelectPopupDelay, [this, &game] {
            if (UserChoosesSuit(game)) selectSuitWidget->Show();
        });
    }
    return suitColorField->TotalChangeColorAnimationTime();
}

float CardPartyHudController::Show(const CpSelectedSuitEvent& event, const CpGame& game)
{
    AudioManager::Play("party_colour");
    ChangeSuitColor(event.Suit, suitColorFieldSelectedDelay);
    // In a restored game the buttons may be there for a later wild card than this one.
    return UserChoosesSuit(game) ? 0 : selectSuitWidget->Hide(event.Suit, game.PlayDirection());
}

// --- parts of these -----------------------------------------------------------------------------------

void CardPartyHudController::OfferKeepOrPlay(CpCard card)
{
    // The keep and discard buttons send this card, so it is set before they can be pressed.
    keepOrPlayCard_ = card;
    keepOrPlayWidget->Appear();
}

void CardPartyHudController::HideDrawAndKeep()
{
    drawWidget->Disappear();
    keepOrPlayWidget->Disappear();
}

void CardPartyHudController::LightFrameOf(const CpPlayer* player)
{
    // Goes through every frame, so the previous player's light goes out too. With no player all
    // are dark.
    for (auto& frame : playerFrames) frame->ShowOnTurn(player && frame == GetFrame(player->Id));
}

float CardPartyHudController::FlashLostTurn(CardPartyFlash& flash, const CpPlayer& player, const CpGame& game)
{
    Tint color = cardSettings->ColorFromSuit(game.CurrentSuit());
    // The colour is taken now, as the suit may have changed when the delay ends, and the frame is
    // looked up by a copied id. The answer covers only the flash passed in, not the later one on
    // the frame.
    DoAfterDelay(*this, playerFrameSkipFlashDelay, [this, id = player.Id, color] {
        if (auto* frame = GetFrame(id)) frame->FlashSkip(color);
    });
    return flash.Flash(color);
}

void CardPartyHudController::ChangeSuitColor(CpSuit suit, float delay)
{
    // A waiting change must not land after a newer one. A discard sets the colour after 1 s; if a
    // suit is chosen 0.1 s later, its own change comes at 0.3 s, and the old one would overwrite
    // it at 1 s.
    delayedSuitColorRoutine_.Stop();
    delayedSuitColorRoutine_ = StartRoutine(ChangeSuitColorCo(suit, delay));
}

Routine CardPartyHudController::ChangeSuitColorCo(CpSuit suit, float delay)
{
    co_await Seconds(delay);
    suitColorField->ShowSuit(suit);
}

}  // namespace lumidor::card_party
