// A cubic Bezier path for MoveAlong. Its points may be changed at any time, or follow objects that move.
//
//     auto path = std::make_shared<CurvaBezier>(from, handle, otherHandle, to);
//     VespinTween::MoveAlong(ball, path, 0.6f);
//     path->puntoFinale.x += spin;   // in flight
#pragma once
#include <array>

#include "platform/scene/object.h"

namespace lumidor {

class Line;

class CurvaBezier {
public:
    // Start, the handle that it leaves towards, the handle from which it arrives, end.
    using Points = std::array<Vec3, 4>;
    using Objects = std::array<Ref<SceneObject>, 4>;

    Vec3 puntoIniziale, manigliaIniziale, manigliaFinale, puntoFinale;  // in the world

    CurvaBezier(Vec3 start, Vec3 startHandle, Vec3 endHandle, Vec3 end)
        : puntoIniziale(start), manigliaIniziale(startHandle), manigliaFinale(endHandle), puntoFinale(end)
    {}
    explicit CurvaBezier(const Points& points) : CurvaBezier(points[0], points[1], points[2], points[3]) {}
    explicit CurvaBezier(const Objects& objects) : objects_(objects) { Aggiorna(); }

    // From now on the points follow these objects. One that is gone leaves its point where it was.
    void AssegnaTransform(const Objects& objects) { objects_ = objects; }
    void Aggiorna();  // reads the objects' positions

    // 0 is the start, 1 the end.
    Vec3 GetPosition(float share);
    Vec3 GetPosizione(float share) { return GetPosition(share); }
    Vec3 operator()(float share) { return GetPosition(share); }
    // Gives the line so many points; the last is one step short of the end.
    void Disegna(Line& line, int risoluzione = 30);

private:
    Objects objects_;
};

}  // namespace lumidor
