// The touches of one player: a finger anywhere in their half holds the paddle, and four keys stand in for
// one.
#pragma once
#include "games/party/table_tennis/paddle.h"
#include "platform/draw/camera.h"
#include "platform/scene/object.h"

namespace lumidor::table_tennis {

class PaddleInput : public Component {
public:
    PaddleInput(const Racchetta& paddle, Camera& camera);

    void CoverBothHalves();                                                  // where nobody plays opposite
    std::optional<Vec3> TakeFinger() { return std::exchange(finger_, {}); }  // of this frame, if there is one

    void OnFrame() override;

private:
    const Racchetta& paddle_;
    Ref<SceneObject> keyHand_;  // the keys move it, and their finger lies there
    std::optional<Vec3> finger_;
};

}  // namespace lumidor::table_tennis
