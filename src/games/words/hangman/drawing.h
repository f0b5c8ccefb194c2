// The drawing: balloons carry a fox through the sky. Each stage is a popped balloon, and brings the basket
// nearer to the ground.
#pragma once
#include <vector>

#include "framework/effect_pool.h"

namespace lumidor::hangman {

// Fills its object, which is `width` wide and at least `leastHeight` high.
class Drawing : public Component {
public:
    static constexpr float width = 1000, leastHeight = 700;  // canvas pixels

    Drawing();

    void ShowStages(int count);  // at once; the others are hidden
    void ShowStage(int index);   // the balloon pops
    void HideStage(int index);   // it is blown up again

    void OnFrame() override;

private:
    struct Stage {
        Ref<SceneObject> balloon, scrap;
    };
    void SetStage(int index, bool isShown);
    float Lift() const;  // the share of the balloons that is whole

    Ref<SceneObject> flight_;  // basket and balloons
    std::vector<Stage> stages_;
    ParticleSystemPool pops_;
    float height_ = 1;  // follows the lift: 1 at the top of the sky, 0 on the ground
    float swayAngle_ = 0;
};

}  // namespace lumidor::hangman
