// "Level 37" and its difficulty, in the middle of the top bar of games with levels. Other games may put
// a caption of their own there.
#pragma once
#include "foundation/difficulty.h"
#include "platform/base/color.h"
#include "platform/scene/component.h"
#include "ui/localization.h"

namespace lumidor {

class CaptionText;
class GroundInk;
class LocalizedRichText;

class GameLevel : public Component {
public:
    LocalizedString levelTextString = "Level {0}";

    GameLevel();  // built below its object, which fills the bar

    void SetLevel(int level, bool doLevelUpAnimation = false);
    void SetDifficulty(Difficulty difficulty);
    void SetCaption(const CaptionText& title, const CaptionText& small);
    void TriggerLevelUpAnimation();
    void ClearLevelText();
    void SetTextColor(Tint color);
    void ResetTextColor();

private:
    Ref<LocalizedRichText> difficultyText_, levelText_;
    Ref<SceneObject> newLevelEffect_;
};

}  // namespace lumidor
