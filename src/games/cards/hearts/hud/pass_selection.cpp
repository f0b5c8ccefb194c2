/*
 * Runs the choice of cards to pass. StartSelection opens the panel, presses move cards between the
 * hand and the pass area, and a confirmation sends the chosen cards once enough have landed. In a
 * round without passing, a popup that waits for Continue takes its place. Both ways share
 * awaitsAnswer_, which the first accepted answer uses up and Clear withdraws.
 */
#include "games/cards/hearts/hud/pass_selection.h"

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "foundation/scene_util.h"

namespace lumidor::hearts {
namespace {

constexpr const char* titleStringLocalized = "Round {0}";
constexpr const char* passLeftDescription = "Select 3 cards to pass left";
constexpr const char* passRightDescription = "Select 3 cards to pass right";
constexpr const char* passCrossDescription = "Select 3 cards to pass across";
// Indexed by the number of the pass rule, so the order must follow HsPassRule, as that of
// directionSigns must.
constexpr const char* descriptionByRule[] = {passLeftDescription, passRightDescription, passCrossDescription,
                                             ""};

}  // namespace

void HeartsPassSelectionController::StartSelection(HsPassRule passRule, int roundNumber)
{
    activeSelectionCount_ = 0;
    awaitsAnswer_ = true;
    passSelectionTitleLabel->SetFormatted(titleStringLocalized, roundNumber);
    passRuleDescriptionLabel->Set(descriptionByRule[int(passRule)]);
    for (int i = 0; auto& sign : directionSigns) sign->SetActive(i++ == int(passRule));
    underlay->Appear();
    userHand->SetAllCanInteract(true);
    userHand->AdjustCardsAnimated();
}

void HeartsPassSelectionController::ShowNoPassingPopup(int roundNumber)
{
    awaitsAnswer_ = true;
    noPassingTitleLabel->SetFormatted(titleStringLocalized, roundNumber);
    noPassingUi->Appear();
}

void HeartsPassSelectionController::Clear(bool immediate)
{
    // Stopped first, so that a card still on its way doesn't raise the count after the reset.
    StopAllRoutines();
    activeSelectionCount_ = 0;
    awaitsAnswer_ = false;
    for (auto panel : {underlay, readyToPassUi, noPassingUi}) {
        if (immediate)
            panel->object.SetActive(false);
        else
            panel->Disappear();
    }
    passSelection->Clear();
}

void HeartsPassSelectionController::PassCardPressed(const HeartsCard& card)
{
    if (Contains(passSelection->Cards, card.Card())) return Deselect(card.Card());
    if (Contains(userHand->Cards, card.Card())) return Select(card.Card());
    Log::Error("Pass card selected, but it's not in selection or player hand: " + card.object.name);
}

void HeartsPassSelectionController::Select(HsCardId card)
{
    if (passSelection->Cards.size() == HsPassCards::NCards) return;
    std::erase(userHand->Cards, card);
    userHand->AdjustCardsAnimated();
    // The count rises on landing: with two cards landed and a third in the air it is 2, and a
    // confirmation is still ignored.
    DoAfterDelay(*this, passSelection->AddCardAnimated(card), [this] {
        if (++activeSelectionCount_ == HsPassCards::NCards) readyToPassUi->Appear();
    });
}

void HeartsPassSelectionController::Deselect(HsCardId card)
{
    std::erase(passSelection->Cards, card);
    userHand->AddCardAnimated(card);
    // The old value is compared, so going from 3 to 2 hides the panel and going from 2 to 1 does
    // not. A card taken back in the air lowers the count at once and its landing raises it, so the
    // two cancel out.
    if (activeSelectionCount_-- == HsPassCards::NCards) readyToPassUi->Disappear();
}

// A panel can still be tapped while it fades.
void HeartsPassSelectionController::OnPassConfirmationPressed()
{
    // The count is checked first, so a tap that comes too early doesn't use up the answer.
    if (activeSelectionCount_ == HsPassCards::NCards && std::exchange(awaitsAnswer_, false))
        CardsSelectedEvent(passSelection->GetPassCards());
}

void HeartsPassSelectionController::OnContinuePressed()
{
    if (std::exchange(awaitsAnswer_, false)) ContinueEvent();
}

}  // namespace lumidor::hearts
