// A seat's name plate. It grows to make room for the hearts and the queen that the seat takes.
#pragma once
#include "games/cards/hearts/core/round.h"
#include "games/cards/hearts/hud/point_signs.h"

namespace lumidor::hearts {

class HeartsPlayerFrame : public Component {
public:
    bool isVertical = false;
    int order = 1;  // -1 puts the icons before the name
    float minProfileWidth = 104, profileNamePadding = 20, frameProfilePadding = 6;
    float framePointIconPadding = 16, profilePointIconSpacing = 6, spadeHeartIconSpacing = 6;
    Ease layoutAnimationCurve = Ease::OutCubic;
    float resizeAnimationDuration = 0.2f;

    HeartsPlayerFrame();

    bool SetPlayerName(const std::string& name, bool immediate);  // tells whether it changed
    void InitWithPoints(const std::string& name, int heartsPoints, bool hasQueen, bool immediate);
    void ClearPoints(bool immediate);
    void PrepareFor(const HsTrick& trick);  // makes room before the tokens arrive
    void CardTaken(HsCardId card);

    SceneObject& HeartTransform() const { return heartsFrame_.object; }
    SceneObject& SpadeTransform() const { return spadesFrame_.object; }

private:
    void Resize(bool immediate);
    void TweenTo(Vec2 from, Vec2 to, bool immediate, std::function<void(Vec2)> set);
    void ShowIcon(WTransition& icon, bool isShown, bool immediate);
    void ShowHeartsPoints(int points);

    Graphic& plate_;  // not seen without a name
    SceneObject& profile_;
    LocalizedRichText& playerNameText_;
    WTransition &heartsFrame_, &spadesFrame_;
    Text& heartsPointsText_;
    std::optional<std::string> name_;
    int heartsPoints_ = 0, displayedHeartsPoints_ = 0;
    bool hasQueen_ = false;
};

}  // namespace lumidor::hearts
