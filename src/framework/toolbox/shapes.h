// Boxes, spheres and segments: containment tests and random positions, from the current random source.
#pragma once
#include <span>
#include <vector>

#include "platform/scene/object.h"

namespace lumidor {

// Axis-aligned. Its faces count as inside.
class Box {
public:
    enum class TipoBox { Transform, Vertici, Coordinate };  // by two objects, two corners or six bounds

    TipoBox tipoBox = TipoBox::Coordinate;
    Vec3 verticeAngoloUno, verticeAngoloDue;
    float xMinima = 0, xMassima = 0, yMinima = 0, yMassima = 0, zMinima = 0, zMassima = 0;

    Box(float xMin, float xMax, float yMin, float yMax, float zMin = 0, float zMax = 0)
        : xMinima(xMin), xMassima(xMax), yMinima(yMin), yMassima(yMax), zMinima(zMin), zMassima(zMax)
    {
        Aggiorna();
    }
    // By two opposite corners, in any order.
    Box(Vec3 one, Vec3 other) : tipoBox(TipoBox::Vertici), verticeAngoloUno(one), verticeAngoloDue(other)
    {
        Aggiorna();
    }
    Box(SceneObject& one, SceneObject& other)
        : tipoBox(TipoBox::Transform), verticeTransformUno_(one), verticeTransformDue_(other)
    {
        Aggiorna();
    }
    void Aggiorna();  // corners and bounds from what defines the box, after that has changed

    float width() const { return xMassima - xMinima; }
    float height() const { return yMassima - yMinima; }
    float depth() const { return zMassima - zMinima; }
    Vec3 GetDimensioni() const { return {width(), height(), depth()}; }
    Vec3 GetCentro() const { return Vec3{xMinima, yMinima, zMinima} + GetDimensioni() / 2; }
    Vec3 centro() const { return GetCentro(); }

    bool IsPositionInside(Vec3 position) const;
    bool IsPositionOutside(Vec3 position) const { return !IsPositionInside(position); }
    Vec3 Clampa(Vec3 position) const;
    Vec3 Random() const;

private:
    void CalcolaVettoriVertici();
    void CalcolaCoordinate();
    Ref<SceneObject> verticeTransformUno_, verticeTransformDue_;
};

struct Sfera {
    Vec3 origineSfera;
    float raggioSfera = 1;
};

struct Linea {
    Vec3 puntoA, puntoB;
    float lunghezza() const { return Distance(puntoA, puntoB); }
};

namespace VespinFramework {

bool IsInside(Vec3 position, const Box& box);
bool IsInside(Vec3 position, const Sfera& sphere, bool surfaceCounts = true);
Vec3 ClampBox(Vec3 position, const Box& box);

Vec3 RandomInsideBox(const Box& box);
Vec3 RandomInsideSphere(const Sfera& sphere);
Vec3 RandomOnSphere(const Sfera& sphere);
// Further than `radius` from every obstacle. The zero vector, with a warning, after so many failed tries.
Vec3 RandomInsideBox(std::span<const Vec3> obstacles, float radius, const Box& box, int tries = 100);

// Positions at least `minDistance` apart; fewer than `count` when one finds no room in so many redraws.
std::vector<Vec3> GeneraPosizioniCasuali(int count, float minDistance, const std::function<Vec3()>& draw,
                                         int tries = 100);
std::vector<Vec3> RandomInsideBox(int count, float minDistance, const Box& box, int tries = 100);
std::vector<Vec3> RandomInsideSphere(int count, float minDistance, const Sfera& sphere, int tries = 100);
std::vector<Vec3> RandomOnSphere(int count, float minDistance, const Sfera& sphere, int tries = 100);

}  // namespace VespinFramework
}  // namespace lumidor
