// How the board is seen: turned about its middle, from a slant, without perspective.
//
// Points of the stage are in board units, with z counting upwards from the board. On the screen they are
// canvas pixels of a board at full size.
#pragma once
#include "games/sorting/hexagon_sort/stack.h"
#include "games/sorting/shared/drawing.h"
#include "platform/base/math.h"

namespace lumidor::hexagon_sort {

constexpr float unit = 176;          // pixels
constexpr float STACK_SIZE = 0.13f;  // the height of a piece

// Above its cell. The lowest piece has the index 1.
constexpr Vec3 StackPosition(int stackIndex)
{
    return {0, 0, STACK_SIZE * float(stackIndex)};
}

struct Projection {
    static constexpr float usualTilt = 30, hammerTilt = 15;  // degrees from straight above

    float turn = 0, tilt = usualTilt;

    Vec2 Project(Vec3 point) const
    {
        Vec2 turned = point.xy().Rotated(turn);
        return Vec2{turned.x, turned.y * std::cos(tilt * pi / 180) + point.z * std::sin(tilt * pi / 180)} *
               unit;
    }
    Vec2 OnBoard(Vec2 projected) const
    {
        return Vec2{projected.x, projected.y / std::cos(tilt * pi / 180)}.Rotated(-turn) / unit;
    }
};

Tint ColorOf(HexaPieceType type);

// Paints flat hexagons. Each lies in the plane of the axes `x` and `y`, level unless they say otherwise.
class HexagonPainter {
public:
    struct Pose {
        Vec3 centre;
        Vec3 x{1, 0, 0}, y{0, 1, 0};
    };

    void DrawHexagon(DrawList& list, const Projection& view, const Pose& pose, float radius,
                     Color color) const;
    // `pose.centre` is that of its upper face.
    void DrawPiece(DrawList& list, const Projection& view, Pose pose, HexaPieceType type, bool isTop) const;

private:
    PictureFinder hexagon_;
    sorting::SignPainter sign_;
};

}  // namespace lumidor::hexagon_sort
