// The table, the paddles and the ball, seen from above, in the units of the rules.
#pragma once
#include "games/party/table_tennis/ball_view.h"
#include "games/party/table_tennis/match.h"
#include "platform/base/palette.h"

namespace lumidor::table_tennis {

constexpr Tint floorColor = Palette::Pair(0xFAE2AE, 0x40384C);

// The camera looks along the scene's z, as in every game, so the table's "up" is -z there.
constexpr Vec3 ToScene(Vec3 point)
{
    return {point.x, point.z, -point.y};
}

constexpr Vec3 FromScene(Vec3 point)
{
    return {point.x, -point.z, point.y};
}

class TableView : public Component {
public:
    TableView();

    void Reset(const Match& match);  // everything jumps to its place
    void NoteStep(const Match& match, const BallEvents& events);
    void Show(float share);  // so far from the last step but one to the last

private:
    struct Pose {
        Vec3 red, blue, ball;
    };

    void PlayImpact(const BallEvents::Contact& contact);

    Ref<SceneObject> red_, blue_;
    Ref<BallView> ball_;
    Pose before_, now_;
};

}  // namespace lumidor::table_tennis
