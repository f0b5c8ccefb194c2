/*
 * Evaluates a cubic Bezier curve, after taking over the positions of the objects it follows, and
 * samples it into a line's local space.
 */
#include "framework/tween/curva_bezier.h"

#include "platform/draw/line.h"

namespace lumidor {

void CurvaBezier::Aggiorna()
{
    // In the order of Objects, since the index pairs each point with its object.
    Vec3* points[] = {&puntoIniziale, &manigliaIniziale, &manigliaFinale, &puntoFinale};
    for (int i = 0; i < 4; ++i)
        if (objects_[i]) *points[i] = objects_[i]->Position();
}

Vec3 CurvaBezier::GetPosition(float t)
{
    Aggiorna();
    float s = 1 - t;
    return puntoIniziale * (s * s * s) + manigliaIniziale * (3 * s * s * t) +
           manigliaFinale * (3 * s * t * t) + puntoFinale * (t * t * t);
}

void CurvaBezier::Disegna(Line& line, int risoluzione)
{
    line.points.clear();
    for (int i = 0; i < risoluzione; ++i)
        line.points.push_back(line.object.ToLocal(GetPosition(float(i) / float(risoluzione))).xy());
}

}  // namespace lumidor
