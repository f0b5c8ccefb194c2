// All of the table but its cards: names, turn, direction, colour, flashes and the person's buttons.
#pragma once
#include "games/cards/card_party/core/rules.h"
#include "games/cards/card_party/hud/indicators.h"
#include "games/cards/card_party/hud/player_frame.h"
#include "games/cards/card_party/hud/select_color_widget.h"
#include "games/cards/card_party/hud/suit_color_field.h"
#include "platform/base/event.h"

namespace lumidor::card_party {

struct CardArgs {
    CpCard Card;
};
struct SuitSelectedArgs {
    CpSuit Suit;
};

// Shows the game and passes on presses, but makes no move itself: whoever subscribes to the events
// checks them and plays. The references and delays are plain members for the scene to fill before
// the first call.
class CardPartyHudController : public Component {
public:
    Event<> DrawPressed, LastCardPressed;
    Event<CardArgs> KeepPressed, DiscardPressed;
    Event<SuitSelectedArgs> SuitSelected;

    // --- set by the scene -------------------------------------------------------------------------------
    const CardPartyCardSettings* cardSettings = &CardPartyCardSettings::Default();
    // CpPlayerId::Index is the place in this list, so the order has to follow the seats.
    std::vector<Ref<CardPartyPlayerFrame>> playerFrames;  // by seat
    Ref<CardPartyPlayDirectionIndicator> playDirectionIndicator;
    Ref<CardPartyPlayerTurnIndicator> turnIndicator;
    Ref<CardPartySuitColorField> suitColorField;
    Ref<WTransition> drawWidget, keepOrPlayWidget;
    Ref<CardPartySelectColorWidget> selectSuitWidget;
    Ref<CardPartyFlash> reverseFlash, skipFlash, take2Flash, take4Flash;
    Ref<SceneObject> take2Arrows, take4Arrows, winFx;  // turned towards a seat
    // Seconds before the field takes the new colour, after a discard and after a choice of suit.
    float suitColorFieldDiscardDelay = 1, suitColorFieldSelectedDelay = 0.2f;
    // The reverse delay is also the least time for which a reverse holds up the next event.
    float playerFrameSkipFlashDelay = 1, playDirectionAnimationReverseDelay = 0.5f;
    float showColorSelectPopupDelay = 0.5f;

    // --- what the buttons call --------------------------------------------------------------------------
    void RaiseDrawPressed() { DrawPressed(); }
    // This and the discard press send the card that OfferKeepOrPlay stored last, so they make
    // sense only while that widget is up.
    void RaiseKeepPressed() { KeepPressed({keepOrPlayCard_}); }
    void RaiseDiscardPressed() { DiscardPressed({keepOrPlayCard_}); }
    void RaiseSuitSelected(const std::string& name);
    void RaiseSuitSelected(CpSuit suit) { SuitSelected({suit}); }
    void RaiseLastCardPressed() { LastCardPressed(); }

    // --- what the game calls ----------------------------------------------------------------------------
    void GameStarted(const CpGame& game);         // new or restored; it must last until the next call
    float HandleGameEvent(const CpEvent& event);  // answers the seconds for which the next event must wait
    void GameWon(const CpPlayer& winner);
    void Reset();
    void ChangeSuitColor(CpSuit suit, float delay);  // replaces a change that still waits
    void ShowDirection(CpPlayDirection direction) { playDirectionIndicator->ShowDirection(direction); }
    CardPartyPlayerFrame* GetFrame(CpPlayerId player) const;

    void OnStart() override;

private:
    float Show(const CpCardsDealtEvent& event, const CpGame& game);
    float Show(const CpPlayerTurnStarted& event, const CpGame& game);
    float Show(const CpSkippedEvent& event, const CpGame& game);
    float Show(const CpReversedEvent& event, const CpGame& game);
    float Show(const CpDrewXEvent& event, const CpGame& game);
    float Show(const CpDrewEvent& event, const CpGame& game);
    float Show(const CpKeptEvent& event, const CpGame& game);
    float Show(const CpDiscardedEvent& event, const CpGame& game);
    float Show(const CpSelectedSuitEvent& event, const CpGame& game);
    // Catches event types without an overload of their own. The plain overloads win over this
    // template, so a new type compiles and goes unseen until it gets one.
    float Show(const auto&, const CpGame&) { return 0; }

    void OfferChoices(const CpGame& game);
    void OfferKeepOrPlay(CpCard card);
    void HideDrawAndKeep();
    void LightFrameOf(const CpPlayer* player);
    float FlashLostTurn(CardPartyFlash& flash, const CpPlayer& player, const CpGame& game);
    Routine ChangeSuitColorCo(CpSuit suit, float delay);

    // firstTurn_ is set while no player is on turn yet and cleared by the first turn event.
    // hasGame_ is never cleared, also not by Reset.
    bool firstTurn_ = false, hasGame_ = false;
    RoutineHandle delayedSuitColorRoutine_;
    CpCard keepOrPlayCard_;
};

}  // namespace lumidor::card_party
