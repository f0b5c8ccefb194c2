// What graphics add their shapes to. The renderer turns it into few draw calls.
#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "platform/base/color.h"
#include "platform/base/math.h"
#include "platform/draw/sheet.h"
#include "platform/draw/stroke.h"

namespace lumidor {

struct Picture;

class DrawList {
public:
    // The formulas that paint a quad. What uv and a to d mean to each stands in shaders.h.
    enum Kind : std::uint32_t { Pictured, Lettered, Rounded, Ringed, Shaded, Stroked, Lit };

    struct Corner {
        Vec3 at;  // world space
        Vec2 uv;
        std::uint32_t color;     // straight RGBA, 8 bits each
        float a, b, c, d;        // meaning depends on the kind
        std::uint32_t under;     // a second colour, for lower edges
        std::uint32_t kind = 0;  // which formula paints it
    };
    std::vector<Corner> corners;  // four for each quad: lower left, upper left, upper right, lower right
    float alpha = 1;              // of the groups above, set by the renderer
    bool dark = false;
    Transform world;                  // of the object that draws
    float pixel = 0.01f;              // the size of a screen pixel in the world
    std::vector<StrokePoint> stroke;  // of the line that is being drawn; kept for its memory

    void Quad(const Corner (&quad)[4]);
    // Part of a lit solid. Solids that follow each other and have the same order share their depth.
    void SolidQuad(const Corner (&quad)[4]);

    // An upright rectangle in the object's own space; `uv` holds the values at its lower left and upper
    // right.
    struct Paint {
        std::uint32_t kind, color;
        float a = 0, b = 0, c = 0, d = 0;
        std::uint32_t under = 0;
    };
    void Box(const Rect& box, const Rect& uv, const Paint& paint);
    Corner CornerAt(Vec2 local, Vec2 uv, const Paint& paint) const;

    // Paint for a picture, or for the placeholder of a missing one, and the uv of its lower left and upper
    // right. `width`: of the whole picture as it is drawn, in local units; it decides how fine it has to be.
    struct PicturePaint : Paint {
        Rect area;
    };
    PicturePaint PaintOf(const Picture& picture, Color color, float width);
    // The part of a picture that lies between the given uv, with smooth edges.
    void PictureBox(const Rect& box, const Rect& uv, Paint paint);
    static constexpr std::uint32_t withPicture = 16;  // added to the kind `Lit`
    std::uint32_t Pack(Color color) const;            // with the alpha of the groups
    float LocalPixel() const;                         // the size of a screen pixel in the object's own space
    Vec2 LocalPixels() const;                         // its width and height, where one axis is squeezed

    // --- for the renderer ---------------------------------------------------------------------------
    // What a camera shows: from its first batch on.
    struct View {
        std::array<float, 16> projection;
        Rect viewport;  // share of the screen
        bool clears;
        Color background;
    };
    // A run of quads that need no change of GPU state.
    struct Batch {
        std::size_t first = 0;  // corner
        int view = 0;
        int clip = -1;
        bool solid = false;  // with depth
    };
    std::vector<View> views;
    std::vector<Rect> clips;  // in screen pixels
    std::vector<Batch> batches;
    Sheet sheet;
    int level = 0;  // changes with the order of what is drawn

    std::size_t EndOfBatch(std::size_t batch) const;  // behind its last corner
    void Clear();
    void Start(const View& view);
    void Cut(int clip);  // what is drawn from now on; -1: nothing of it
    // As clips, for what shows in the margins of a wide window too: drawn as much wider, or going on there.
    static constexpr int wholeWindow = -2, pastScreen = -3;

private:
    void StartBatch(Batch batch);
    void SetSolid(bool solid);
    int slice_ = 0, sliceLevel_ = 0;  // solids of one slice of the depth share it
};

}  // namespace lumidor
