/*
 * Shows a game's result on a card that is built once, hidden, and used again. Show replaces the
 * colour, both texts and the turn before the card appears, so nothing is left of an earlier
 * result; the button keeps the callback given at construction.
 */
#include "games/chess/chess/game_over_panel.h"

#include "models/popups/popup_card.h"
#include "platform/draw/shape.h"

namespace lumidor::chess {
namespace {

Text& AddLine(SceneObject& card, const char* name, float y, TextStyle style)
{
    style.align = Align::Left;
    return card.Add(name, {.at = {-190, y}, .size = {520, 76}}).With<LocalizedRichText>("", style);
}

}  // namespace

GameOverPanel::GameOverPanel(std::function<void()> onContinue)
    : card_(object.Add("Card", {.at = {0, -668}, .size = {1000, 170}, .active = false})),
      title_(AddLine(card_, "Title", 28, {.size = 64, .weight = Weight::Bold})),
      result_(AddLine(card_, "Result", -38, {.size = 42}))
{
    card_.With<Shape>(Palette::card, 44, 10);
    card_.With<WTransition>(Looks::Pop());
    AddButton(card_, {.text = "Continue", .onTap = std::move(onContinue)},
              {.at = {275, 4}, .size = {370, 120}});
}

void GameOverPanel::Show(const char* title, const char* result, std::optional<Player> winner, bool upsideDown)
{
    card_.Get<Shape>()->tint = winner ? PlayerMethods::GetBackgroundColor(*winner) : Palette::card;
    title_.Set(title);
    result_.Set(result);
    // The whole object turns around the board's centre, not the card around its own. This carries
    // the card from y = -668 to 668 and turns its text in the same step.
    object.SetTurn(upsideDown ? 180 : 0);
    Appear(card_);
}

void GameOverPanel::Hide()
{
    Disappear(card_);
}

bool GameOverPanel::IsShown() const
{
    return card_.IsActive();
}

}  // namespace lumidor::chess
