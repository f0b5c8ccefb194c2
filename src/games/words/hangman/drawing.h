// The drawing: balloons carry a fox through the sky. Each stage is a popped balloon, and brings the basket
// nearer to the ground.
#pragma once
#include <optional>
#include <vector>

#include "framework/effect_pool.h"

namespace lumidor::hangman {

// Fills its object, which has at least this size.
class Drawing : public Component {
public:
    static constexpr float leastWidth = 1000, leastHeight = 700;  // canvas pixels

    Drawing();

    void ShowStages(int count);  // of a new word: these balloons are missing, and all others whole
    void ShowStage(int index);   // the balloon pops
    void HideStage(int index);   // it is blown up again
    void FlyOn();                // into the distance: the word is found

    void OnFrame() override;

private:
    struct Stage {
        Ref<SceneObject> balloon, scrap;
    };
    void SetStage(int index, bool hasBalloon, bool hasScrap);
    int NumBalloons() const;  // that are whole

    Ref<SceneObject> flight_;  // basket and balloons
    Ref<SceneObject> worry_;   // the fox's, when few balloons are left
    std::vector<Stage> stages_;
    ParticleSystemPool pops_;
    float height_ = 1;                // follows the lift: 1 at the top of the sky, 0 on the ground
    std::optional<float> distance_;   // of a flight that goes on: 1 far away
    float swayAngle_ = 0, wind_ = 1;  // the wind drops when no balloon pops for a while
};

}  // namespace lumidor::hangman
