// What graphics add their shapes to. The renderer turns it into few draw calls.
#pragma once
#include <cstdint>
#include <vector>

#include "platform/base/color.h"
#include "platform/base/math.h"

namespace lumidor {

struct Mesh;

class DrawList {
public:
    struct Corner {
        Vec3 at;  // world space
        Vec2 uv;
        std::uint32_t color;  // straight RGBA, 8 bits each
        float a, b, c, d;     // meaning depends on the kind
        std::uint32_t kind;   // which formula paints it, and which atlas it reads
    };
    std::vector<Corner> corners;  // four for each quad: lower left, upper left, upper right, lower right
    float alpha = 1;              // of the groups above, set by the renderer
    bool dark = false;
    Transform world;  // of the object that draws

    void Quad(const Corner (&quad)[4]);
};

}  // namespace lumidor
