// The board with its numbers, in canvas pixels around its centre. Areas light up and flash.
#pragma once
#include "games/party/darts/target.h"
#include "platform/draw/graphic.h"
#include "platform/scene/object.h"

namespace lumidor::darts {

constexpr float targetRadius = 356;  // pixels in an aim unit

class AreaView : public Component {
public:
    const DartsTargetCollider& area;

    explicit AreaView(const DartsTargetCollider& area);

    void SetColor(Tint color);
    void ResetColor() { SetColor(defaultColor_); }
    void PlayHighlight();
    void StopHighlight() { highlightAnimation_->SetActive(false); }
    void PlayOnHitAnimation();

private:
    Tint defaultColor_, color_;  // color_: what it has or is fading to
    Ref<Graphic> graphics_;
    Ref<SceneObject> onHitAnimation_, highlightAnimation_;
};

class BoardView : public Component {
public:
    BoardView();

    Vec3 GetTargetPoint(Vec2 aim) const { return object.ToWorld(aim * targetRadius); }
    int GetScore(Vec2 aim, bool animate);  // `animate`: the area there flashes

    void HighlightPlays(int rest);  // the areas that would finish the game
    void StopHighlights();
    void ShowDetails(bool show);  // what the rings and the bulls are worth

private:
    std::vector<Ref<AreaView>> areas_, detailedModeHighlightedColliders_;
    Ref<SceneObject> hintsContainer_;
};

}  // namespace lumidor::darts
