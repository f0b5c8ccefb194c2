/*
 * Keeps a box's corners and bounds in step, and tests, clamps and draws positions against boxes
 * and spheres. Aggiorna carries the data from whatever defines the box to the rest; the tests and
 * draws read only the bounds, so a changed corner or object counts only after the next Aggiorna.
 * The draws for many positions share one loop, GeneraPosizioniCasuali, and differ just in the
 * function that draws a candidate.
 */
#include "framework/toolbox/shapes.h"

#include <tuple>

#include "foundation/log/log.h"
#include "platform/base/random.h"

namespace lumidor {

void Box::CalcolaVettoriVertici()
{
    // With either object missing, the corners keep their last values and the box stays where it
    // was.
    if (!verticeTransformUno_ || !verticeTransformDue_) return;
    verticeAngoloUno = verticeTransformUno_->Position();
    verticeAngoloDue = verticeTransformDue_->Position();
}

void Box::CalcolaCoordinate()
{
    Vec3 one = verticeAngoloUno, other = verticeAngoloDue;
    // Corners at x = 4 and x = -1 give the bounds -1 and 4, so the corners may come in any order.
    std::tie(xMinima, xMassima) = std::minmax(one.x, other.x);
    std::tie(yMinima, yMassima) = std::minmax(one.y, other.y);
    std::tie(zMinima, zMassima) = std::minmax(one.z, other.z);
}

void Box::Aggiorna()
{
    if (tipoBox == TipoBox::Transform) CalcolaVettoriVertici();
    // For two objects or two corners the bounds follow from the corners. For given bounds it goes
    // the other way, and they are taken as they are, unsorted.
    if (tipoBox != TipoBox::Coordinate) return CalcolaCoordinate();
    verticeAngoloUno = {xMassima, yMassima, zMassima};
    verticeAngoloDue = {xMinima, yMinima, zMinima};
}

bool Box::IsPositionInside(Vec3 p) const
{
    // A box made without z bounds has both at 0, so a point at z = 0.5 is outside it.
    return p.x >= xMinima && p.x <= xMassima && p.y >= yMinima && p.y <= yMassima && p.z >= zMinima &&
           p.z <= zMassima;
}

Vec3 Box::Clampa(Vec3 p) const
{
    // Not std::clamp: bounds given by hand may be in the wrong order.
    auto clamp = [](float value, float min, float max) { return value < min ? min : std::min(value, max); };
    return {clamp(p.x, xMinima, xMassima), clamp(p.y, yMinima, yMassima), clamp(p.z, zMinima, zMassima)};
}

Vec3 Box::Random() const
{
    // Qualified, because inside Box the plain name means this method.
    auto& random = lumidor::Random::Current();
    return {random.Float(xMinima, xMassima), random.Float(yMinima, yMassima),
            random.Float(zMinima, zMassima)};
}

namespace VespinFramework {

bool IsInside(Vec3 position, const Box& box)
{
    return box.IsPositionInside(position);
}

bool IsInside(Vec3 position, const Sfera& sphere, bool surfaceCounts)
{
    float distance = Distance(position, sphere.origineSfera);
    return surfaceCounts ? distance <= sphere.raggioSfera : distance < sphere.raggioSfera;
}

Vec3 ClampBox(Vec3 position, const Box& box)
{
    return box.Clampa(position);
}

Vec3 RandomInsideBox(const Box& box)
{
    return box.Random();
}

Vec3 RandomInsideSphere(const Sfera& sphere)
{
    return sphere.origineSfera + Random::Current().InSphere() * sphere.raggioSfera;
}

Vec3 RandomOnSphere(const Sfera& sphere)
{
    return sphere.origineSfera + Random::Current().OnSphere() * sphere.raggioSfera;
}

Vec3 RandomInsideBox(std::span<const Vec3> obstacles, float radius, const Box& box, int tries)
{
    for (int i = 0; i < tries; ++i) {
        Vec3 drawn = box.Random();
        // A point exactly at the radius is rejected. Without obstacles the first draw is returned.
        if (std::ranges::all_of(obstacles, [&](Vec3 obstacle) { return Distance(obstacle, drawn) > radius; }))
            return drawn;
    }
    Log::Warning("RANDOM INSIDE BOX: non trovo punti che non intersechino gli ostacoli");
    return {};
}

std::vector<Vec3> GeneraPosizioniCasuali(int count, float minDistance, const std::function<Vec3()>& draw,
                                         int tries)
{
    std::vector<Vec3> positions;
    // The count of redraws is for one position and starts again after each success. The cast keeps
    // the comparison signed, so a negative count gives an empty list.
    for (int redraws = 0; int(positions.size()) < count;) {
        Vec3 drawn = draw();
        if (std::ranges::any_of(positions,
                                [&](Vec3 other) { return Distance(other, drawn) < minDistance; })) {
            // With tries = 100, the 101st miss in a row ends the search, and the positions found
            // so far are returned.
            if (++redraws > tries) break;
        } else {
            positions.push_back(drawn);
            redraws = 0;
        }
    }
    return positions;
}

std::vector<Vec3> RandomInsideBox(int count, float minDistance, const Box& box, int tries)
{
    return GeneraPosizioniCasuali(
        count, minDistance, [&] { return box.Random(); }, tries);
}

std::vector<Vec3> RandomInsideSphere(int count, float minDistance, const Sfera& sphere, int tries)
{
    return GeneraPosizioniCasuali(
        count, minDistance, [&] { return RandomInsideSphere(sphere); }, tries);
}

std::vector<Vec3> RandomOnSphere(int count, float minDistance, const Sfera& sphere, int tries)
{
    // The minimum distance is measured straight between the points, not along the surface.
    return GeneraPosizioniCasuali(
        count, minDistance, [&] { return RandomOnSphere(sphere); }, tries);
}

}  // namespace VespinFramework
}  // namespace lumidor
