// A player's name plate, and the sign that tells when the player loses a turn.
#pragma once
#include "games/cards/card_party/hud/flash.h"
#include "ui/localized_text.h"

namespace lumidor::card_party {

class CardPartyPlayerFrame : public Component {
public:
    explicit CardPartyPlayerFrame(Vec2 iconAt);  // where the sign comes up, from the plate

    void Init(const std::string& name);
    void ShowOnTurn(bool isOnTurn);
    void FlashSkip(Tint color) { skipFlash_.Flash(color); }
    Vec3 IconWorldPosition() const { return iconLocator_.Position(); }

private:
    Graphic& plate_;
    LocalizedRichText& playerNameText_;
    SceneObject& iconLocator_;
    CardPartyFlash& skipFlash_;
    const std::string localizedYou_ = "You";
};

}  // namespace lumidor::card_party
