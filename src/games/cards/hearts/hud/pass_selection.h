// Lets the person choose three cards to pass, or tells that this round has no passing.
#pragma once
#include "games/cards/hearts/cards/hands.h"
#include "platform/base/event.h"
#include "ui/localized_text.h"

namespace lumidor::hearts {

class HeartsPassSelectionController : public Component {
public:
    // Each comes once in a round at most.
    Event<HsPassCards> CardsSelectedEvent;
    Event<> ContinueEvent;

    // --- set by the scene ---------------------------------------------------------------------------------
    Ref<HeartsPassSelection> passSelection;
    Ref<HeartsUserHand> userHand;
    Ref<WTransition> underlay, readyToPassUi, noPassingUi;
    Ref<LocalizedRichText> passSelectionTitleLabel, noPassingTitleLabel, passRuleDescriptionLabel;
    std::vector<Ref<SceneObject>> directionSigns;  // by HsPassRule

    void StartSelection(HsPassRule passRule, int roundNumber);
    void ShowNoPassingPopup(int roundNumber);
    void Clear(bool immediate);  // no card moves

    void PassCardPressed(const HeartsCard& card);
    void OnPassConfirmationPressed();
    void OnContinuePressed();

private:
    void Select(HsCardId card);
    void Deselect(HsCardId card);

    int activeSelectionCount_ = 0;  // cards that have landed in the pass area
    bool awaitsAnswer_ = false;
};

}  // namespace lumidor::hearts
