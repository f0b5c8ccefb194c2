// Lit solids with depth among the flat pictures: dice, balls, darts, tables.
#pragma once
#include <string>
#include <vector>

#include "platform/draw/graphic.h"
#include "platform/draw/pictures.h"

namespace lumidor {

// Corners and quads of a simple mesh; faces may carry a picture.
struct Mesh {
    struct Corner {
        Vec3 at, normal;
        Vec2 picture;  // 0 to 1 within the face's picture
        int face = 0;  // which of the solid's pictures
    };
    std::vector<Corner> corners;  // four for each quad

    // Both anticlockwise, seen from outside.
    void AddQuad(const Corner& a, const Corner& b, const Corner& c, const Corner& d);
    void AddTriangle(const Corner& a, const Corner& b, const Corner& c) { AddQuad(a, b, c, c); }

    static const Mesh& Box();       // edges of length 1, rounded a little; faces 0 to 5: +x -x +y -y +z -z
    static const Mesh& Ball();      // diameter 1; the picture wraps around it as a map around a globe
    static const Mesh& Cylinder();  // along y, height and diameter 1; faces: side, top, bottom
    static const Mesh& Cone();      // tip at +y
};

class Solid : public Graphic {
public:
    const Mesh* mesh;
    std::vector<std::string> pictures;  // lie on the tint; by face, the last one serves the rest
    float shine = 0.3f;

    Solid(const Mesh& mesh, Tint tint, std::vector<std::string> pictures = {})
        : Graphic(tint), mesh(&mesh), pictures(std::move(pictures))
    {}
    void Draw(DrawList& list) override;

private:
    std::vector<PictureFinder> found_;  // by face
};

}  // namespace lumidor
