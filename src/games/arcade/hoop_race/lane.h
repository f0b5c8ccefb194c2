// One racer's half of the screen: a camera, a landscape and a ball on a layer of their own.
#pragma once
#include "games/arcade/hoop_race/ball.h"
#include "games/arcade/shared/hoops/scenery.h"
#include "platform/base/palette.h"
#include "ui/localized_text.h"

namespace lumidor::hoop_race {

constexpr int hoopsToWin = 10;
constexpr Tint skies[] = {Palette::Pair(0xEF5D60, 0x6A2F3A), Palette::Pair(0x3F7FE0, 0x1C3964)};  // by player

enum Layer { Due = 1, NonCollideConDue };  // of the two racers: they neither touch nor see each other

class Lane : public Component {
public:
    static constexpr int LayerOf(int playerId) { return playerId == 0 ? Due : NonCollideConDue; }

    Lane(int playerId, WTouchable& half);  // `half` is its part of the canvas
    void ShowScore(int score);
    void ShowName(const char* name);  // beside the score

    Ref<BallController> ball;
    Ref<hoops::HoopFlyerParticlesManager> particlesManager;
    Ref<hoops::CameraController> cameraController;

private:
    void AddView(int playerId, WTouchable& half);

    Ref<SceneObject> row_;  // of pips, with the name
    std::vector<Ref<Graphic>> pips_;
    Ref<LocalizedRichText> name_;
};

// Sets each lane's camera on its ball, and passes on the presses on its half.
struct CamerasManager {
    Ref<hoops::CameraController> Player1Camera, Player2Camera;

    void Init(BallController& player1, BallController& player2, const std::function<void(int id)>& inputJump);
};

}  // namespace lumidor::hoop_race
