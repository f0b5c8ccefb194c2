/*
 * Builds unit-sized meshes of a box, a ball, a cylinder and a cone, and draws them in the scene. A
 * mesh is built at the first call and shared from then on. Solid::Draw stretches its corners to
 * the object's size, moves them through the world transform, chooses a picture by face number and
 * hands over quads. It reads corners in fours, so whatever adds to a mesh must keep to that.
 */
#include "platform/draw/solid.h"

#include "platform/draw/draw_list.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

using Corner = Mesh::Corner;

Mesh MakeBox()
{
    constexpr float half = 0.5f, round = 0.09f;
    constexpr int steps = 3;  // of each rounded edge
    // Grid lines across a face: close together where it bends.
    std::vector<float> lines;
    // Equal steps of 15 degrees around the centre of the rounding give these uneven lines: -0.5,
    // -0.462, -0.434 and -0.41. The next loop mirrors them, which makes eight lines and 7 x 7
    // quads on a face.
    for (int i = steps; i >= 0; --i)
        lines.push_back(-half + round - round * std::tan(float(i) * pi / 4 / steps));
    for (int i = steps; i >= 0; --i) lines.push_back(-lines[i]);

    Mesh mesh;
    struct Face {
        Vec3 out, up;
    };
    int number = 0;
    for (auto [out, up] : {Face{{1, 0, 0}, {0, 1, 0}},
                           {{-1, 0, 0}, {0, 1, 0}},
                           {{0, 1, 0}, {0, 0, 1}},
                           {{0, -1, 0}, {0, 0, -1}},
                           {{0, 0, 1}, {0, 1, 0}},
                           {{0, 0, -1}, {0, 1, 0}}}) {
        Vec3 right = Cross(out, up);
        auto corner = [&](float x, float y) {
            Vec3 onCube = out * half + right * x + up * y;
            auto inner = [&](float v) { return std::clamp(v, -half + round, half - round); };
            Vec3 core{inner(onCube.x), inner(onCube.y), inner(onCube.z)};
            // Near a rim the core stays at 0.41 while the cube point goes on to 0.5, so the normal
            // tips, to 45 degrees along an edge, where the neighbouring face arrives at the same
            // normal. The difference is never zero, as `out` alone leads 0.09 beyond the core.
            Vec3 normal = (onCube - core).Normalized();
            return Corner{core + normal * round, normal, {x + half, y + half}, number};
        };
        for (std::size_t i = 1; i < lines.size(); ++i)
            for (std::size_t k = 1; k < lines.size(); ++k)
                mesh.AddQuad(corner(lines[i - 1], lines[k - 1]), corner(lines[i], lines[k - 1]),
                             corner(lines[i], lines[k]), corner(lines[i - 1], lines[k]));
        ++number;
    }
    return mesh;
}

Mesh MakeBall()
{
    constexpr int around = 32, rings = 16;
    auto corner = [](int x, int y) {
        Vec2 share{float(x) / around, float(y) / rings};
        // East 0 looks towards -z, so the middle of a picture faces there and its seam lies at +z.
        // Column 32 repeats the place of column 0 with a share of 1: wrapping the index would
        // squeeze the picture backwards into the last strip.
        float east = (share.x * 2 - 1) * pi, north = (share.y - 0.5f) * pi;
        Vec3 normal{std::sin(east) * std::cos(north), std::sin(north), -std::cos(east) * std::cos(north)};
        return Corner{normal * 0.5f, normal, share};
    };
    Mesh mesh;
    for (int y = 0; y < rings; ++y)
        for (int x = 0; x < around; ++x)
            mesh.AddQuad(corner(x, y), corner(x + 1, y), corner(x + 1, y + 1), corner(x, y + 1));
    return mesh;
}

// Around the y axis, with the given radius at the upper end.
Mesh MakeColumn(float topRadius)
{
    constexpr int around = 32;
    constexpr float radius = 0.5f;
    auto wayTo = [](int x) {
        float east = (float(x) / around * 2 - 1) * pi;
        return Vec3{std::sin(east), 0, -std::cos(east)};
    };
    auto side = [&](int x, float y, float wide) {
        // The height is 1, so the radius lost on the way up is also the upward lean of the normal:
        // 0 for the cylinder, 0.5 for the cone.
        Vec3 normal = (wayTo(x) + Vec3{0, radius - topRadius, 0}).Normalized();
        return Corner{wayTo(x) * wide + Vec3{0, y, 0}, normal, {float(x) / around, y + 0.5f}, 0};
    };
    auto lid = [&](int x, float y, float wide, int face) {
        Vec3 at = wayTo(x) * wide;
        float up = y > 0 ? 1.f : -1.f;
        return Corner{at + Vec3{0, y, 0}, {0, up, 0}, {0.5f + at.x, 0.5f + at.z * up}, face};
    };
    Mesh mesh;
    for (int x = 0; x < around; ++x) {
        mesh.AddQuad(side(x, -0.5f, radius), side(x + 1, -0.5f, radius), side(x + 1, 0.5f, topRadius),
                     side(x, 0.5f, topRadius));
        mesh.AddTriangle(lid(x, -0.5f, 0, 2), lid(x + 1, -0.5f, radius, 2), lid(x, -0.5f, radius, 2));
        if (topRadius > 0)
            mesh.AddTriangle(lid(x, 0.5f, 0, 1), lid(x, 0.5f, topRadius, 1), lid(x + 1, 0.5f, topRadius, 1));
    }
    return mesh;
}

}  // namespace

void Mesh::AddQuad(const Corner& a, const Corner& b, const Corner& c, const Corner& d)
{
    corners.insert(corners.end(), {a, b, c, d});
}

const Mesh& Mesh::Box()
{
    static const Mesh mesh = MakeBox();
    return mesh;
}

const Mesh& Mesh::Ball()
{
    static const Mesh mesh = MakeBall();
    return mesh;
}

const Mesh& Mesh::Cylinder()
{
    static const Mesh mesh = MakeColumn(0.5f);
    return mesh;
}

const Mesh& Mesh::Cone()
{
    static const Mesh mesh = MakeColumn(0);
    return mesh;
}

void Solid::Draw(DrawList& list)
{
    // An object with a size gives it to its solid; otherwise only the scale counts.
    Vec2 size = object.Size();
    float flat = std::min(size.x, size.y);
    Vec3 stretch = flat > 0 ? Vec3{size.x, size.y, flat} : Vec3{1, 1, 1};
    Vec3 middle = object.LocalRect().Centre();
    Transform turn = list.world;
    // Normals are divided by the stretch that places are multiplied by, or they would not stand
    // upright on the stretched surface: with 200 x 80 x 80, (0.71, 0.71, 0) turns into (0.37,
    // 0.93, 0).
    Vec3 x = turn.x.Normalized() / stretch.x, y = turn.y.Normalized() / stretch.y,
         z = turn.z.Normalized() / stretch.z;

    found_.resize(pictures.size());
    Color color = Shown();
    // Meshes are 1 wide, so a round one stretched to 100 measures 314 around. The box is told by
    // its address: a copy of it would count as round.
    float around = mesh == &Mesh::Box() ? stretch.x : stretch.x * pi;  // how wide a picture lies on it
    auto paintOf = [&](int face) {
        DrawList::PicturePaint plain{{DrawList::Lit, list.Pack(color)}, {}};
        if (pictures.empty()) return plain;
        // The last picture serves all faces left over: with two, face 0 takes the first and faces
        // 1 to 5 the second.
        std::size_t index = std::min(std::size_t(face), pictures.size() - 1);
        auto& picture = found_[index].Find(pictures[index]);
        if (!picture.bank) return plain;
        plain.kind |= DrawList::withPicture;
        plain.area = list.PaintOf(picture, color, around).area;
        return plain;
    };
    DrawList::PicturePaint paint{};
    int painted = -1;
    DrawList::Corner quad[4];
    for (std::size_t i = 0; i < mesh->corners.size(); ++i) {
        auto& corner = mesh->corners[i];
        Vec3 normal = (x * corner.normal.x + y * corner.normal.y + z * corner.normal.z).Normalized();
        auto& drawn = quad[i % 4];
        if (corner.face != painted) paint = paintOf(painted = corner.face);
        Vec2 uv = paint.area.min + corner.picture * (paint.area.max - paint.area.min);
        drawn = {turn.Point(corner.at * stretch + middle),
                 uv,
                 paint.color,
                 normal.x,
                 normal.y,
                 normal.z,
                 shine,
                 0};
        drawn.kind = paint.kind;
        if (i % 4 == 3) list.SolidQuad(quad);
    }
}

}  // namespace lumidor
