// The sky that the ball flies through: its colour follows the score, and its floor and roof may close in.
#pragma once
#include "framework/behaviours/shaker.h"
#include "games/arcade/hoop_flyer/course.h"
#include "games/arcade/shared/hoops/landscape.h"
#include "games/arcade/shared/hoops/scenery.h"
#include "platform/base/palette.h"
#include "platform/draw/camera.h"

namespace lumidor::hoop_flyer {

// Used for the first row of the background table and for building the walls and the landscape, so
// that they agree at the start.
constexpr Tint firstSky = Palette::Pair(0x2A9DB5, 0x17505F);

class Arena : public Component {
public:
    Arena(Camera& camera, SceneObject& ball, WTouchable& sky);

    Ref<hoops::CameraController> cameraController;

    void UpdateBackground(std::int64_t score);
    void ShakeForSwish() { swishShaker_.OneShot(0.6f, 0.25f); }
    void StartShrinkWalls(Course& course);
    void ResetWalls(Course& course);
    void StopShaking() { wallShrinkingShaker_.intensitaCostante = 0; }

private:
    SceneObject& AddWall(const char* name, float turn, SceneObject& ball);
    Tween SlideWalls(float to, float seconds);
    void MoveWalls(float offset);
    void StayShrink(Course& course);
    void MoveWallsBack(Course& course);
    void StopShrink(Course& course) { course.OnWallsOpen(); }

    Camera& camera_;
    // The order matters: members are initialized as declared, and the second shaker is built under
    // the first.
    Shaker &swishShaker_, &wallShrinkingShaker_;
    SceneObject &wallFloor_, &wallRoof_;
    Ref<hoops::Countryside> landscape_;
    // The slide or wait that was started last; the next stage replaces it.
    Tween wallStep_;
    // 0 is fully open; a positive offset brings both walls closer to the middle.
    float wallOffset_ = 0;
    // The row of the background table now in use.
    int backgroundId_ = 0;
};

}  // namespace lumidor::hoop_flyer
