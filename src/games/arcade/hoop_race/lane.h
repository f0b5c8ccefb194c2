// One racer's half of the screen: a camera, a landscape and a ball on a layer of their own.
#pragma once
#include "games/arcade/hoop_race/ball.h"
#include "games/arcade/shared/hoops/scenery.h"
#include "platform/base/palette.h"

namespace lumidor::hoop_race {

constexpr int hoopsToWin = 10;
constexpr Tint skies[] = {Palette::Pair(0xEF5D60, 0x6A2F3A), Palette::Pair(0x3F7FE0, 0x1C3964)};  // by player

class Lane : public Component {
public:
    static constexpr int LayerOf(int playerId) { return 1 + playerId; }

    Lane(int playerId, SceneObject& half);  // `half` is its part of the canvas
    void ShowScore(int score);

    Ref<BallController> ball;
    Ref<hoops::HoopFlyerParticlesManager> particles;

private:
    void AddView(int playerId);

    std::vector<Ref<Graphic>> pips_;
};

}  // namespace lumidor::hoop_race
