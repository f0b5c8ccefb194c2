// The person's moves. They are checked against the game and made at once, also while the view is catching up.
#include "games/cards/card_party/core/error_sink.h"
#include "games/cards/card_party/game_controller.h"
#include "games/cards/card_party/table.h"

namespace lumidor::card_party {
namespace {

// The constant false lets a caller log and leave in one return statement, or chain it behind || as
// UserMay does.
bool Refuse(const std::string& why)
{
    Log::Warning(why);
    return false;
}

}  // namespace

// The HUD announces presses without checking them; turn and state are tested in the draw, keep,
// discard and suit methods called here.
void CardPartyGameController::OnCreate()
{
    hudController->DrawPressed.Add(*this, [this] { UserDraw(); });
    hudController->KeepPressed.Add(*this, [this](CardArgs args) { UserKeepDrawn(args.Card); });
    hudController->DiscardPressed.Add(*this, [this](CardArgs args) { UserDiscardDrawn(args.Card); });
    hudController->SuitSelected.Add(*this, [this](SuitSelectedArgs args) { UserSelectSuit(args.Suit); });
    hudController->LastCardPressed.Add(*this, [this] { UserLastCard(); });
}

bool CardPartyGameController::UserClick(Vec2 screenPoint)
{
    // Without a game nothing is hit, so the code below, UserClickCard included, can use game_
    // freely.
    auto* clicked = game_ ? cardController->TouchableAt(camera->ScreenToWorld(screenPoint)) : nullptr;
    if (!clicked) return false;
    // The pile is known by the start of its name. Out of turn the click goes on to UserDraw, which
    // logs why it refuses; in turn but before the hand is interactive it is dropped without a
    // word.
    if (clicked->name.starts_with(CardPartyDrawPile::stackName)) {
        // Like the cards: not before the table shows that it is the person's turn.
        if (game_->IsUsersTurn() && !cardController->userHand->IsHandInteractive) return false;
        UserDraw();
        HasSomethingHappened = true;
        return true;
    }
    auto* card = clicked->Get<CardPartyCard>();
    if (!card) return Refuse(clicked->name + " was clicked, but it has no CardPartyCard component");
    return UserClickCard(*clicked, card->Card());
}

// Turn, state and card are tested in that order, so the log names the first reason that applies.
// True means that the card was played.
bool CardPartyGameController::UserClickCard(const SceneObject& clicked, CpCard card)
{
    if (!game_->IsUsersTurn())
        return Refuse(Format("{0}({1}) was clicked, but it's {2}'s turn", clicked.name, card,
                             IdOf(game_->CurrentPlayer())));
    if (game_->State() != CpGameState::PlayerTurnDiscardOrDraw)
        return Refuse(
            Format("{0}({1}) was clicked, but the game state is {2}", clicked.name, card, game_->State()));
    // Being playable is not enough: the card must also lie in the hand of the current player, who
    // is the person by now.
    if (!game_->CanDiscard(card) || !Contains(game_->CurrentPlayer()->Hand, card))
        return Refuse(Format("{0}({1}) was clicked, but it can not be discarded.", clicked.name, card));
    UserDiscard(card);
    return true;
}

void CardPartyGameController::UserDraw()
{
    auto refusal = Format("{0} User can't draw when game state is {1}", "UserDraw", game_->State());
    if (!UserMay("UserDraw", game_->State() == CpGameState::PlayerTurnDiscardOrDraw, refusal)) return;
    // UserDraw, UserKeepDrawn and UserDiscard keep this order: the check point before the game
    // changes, NoteStep after it. A refused move reaches neither.
    CheckPointReached();
    game_->Draw(eventLog_);
    NoteStep();
}

void CardPartyGameController::UserKeepDrawn(CpCard card)
{
    auto refusal = Format("{0} User can't keep when game state is {1}", "UserKeepDrawn", game_->State());
    if (!UserMay("UserKeepDrawn", game_->State() == CpGameState::PlayerTurnDiscardOrKeep, refusal)) return;
    CheckPointReached();
    game_->Keep(card, eventLog_);
    NoteStep();
}

void CardPartyGameController::UserDiscardDrawn(CpCard card)
{
    auto refusal =
        Format("{0} User can't discard when game state is {1}", "UserDiscardDrawn", game_->State());
    if (!UserMay("UserDiscardDrawn", game_->State() == CpGameState::PlayerTurnDiscardOrKeep, refusal)) return;
    // Only the card that the game holds open may go. An empty optional equals no card, so the
    // dereference happens only with a value.
    if (game_->DiscardOrKeepCard() == card && game_->CanDiscard(card))
        return UserDiscard(*game_->DiscardOrKeepCard());
    // A wrong card in the right state is reported as an error, while a wrong state or player is
    // only a warning.
    CardParty::ReportError(Format("{0} current player {1} cannot discard {2}", "UserDiscardDrawn",
                                  *game_->CurrentPlayer(), card));
}

void CardPartyGameController::UserSelectSuit(CpSuit suit)
{
    auto refusal = Format("{0} user can't select suit ({1}) when game state is {2}", "UserSelectSuit", suit,
                          game_->State());
    if (!UserMay("UserSelectSuit", game_->IsSelectingSuit(), refusal)) return;
    CheckPointReached();
    SelectSuit(suit);
}

// Tests nothing itself: UserClickCard and UserDiscardDrawn have done so before they call it.
void CardPartyGameController::UserDiscard(CpCard card)
{
    CheckPointReached();
    game_->Discard(card, eventLog_);
    NoteStep();
}

bool CardPartyGameController::UserMay(const char* action, bool isRightState, const std::string& refusal) const
{
    if (!isRightState) return Refuse(refusal);
    auto& player = *game_->CurrentPlayer();
    return player.IsUser() || Refuse(Format("{0} current player ({1} is {2}", action, player, player.Kind));
}

}  // namespace lumidor::card_party
