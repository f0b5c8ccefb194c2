#include "games/sorting/hexagon_sort/projection.h"

#include "games/sorting/shared/colors.h"

namespace lumidor::hexagon_sort {
namespace {

constexpr float pieceRadius = 0.5f, signRadius = 56;
constexpr float pictureMargin = 1.04f;  // the picture is a little larger than its hexagon

// The sorting games' colour and sign for each kind of piece. White and Black show as brown and purple: sand
// and navy would look like empty cells.
constexpr int pieceColors[] = {0, 3, 1, 2, 5, 6, 8, 4};

}  // namespace

Tint ColorOf(HexaPieceType type)
{
    return sorting::allColors[pieceColors[int(type)]];
}

void HexagonPainter::DrawHexagon(DrawList& list, const Projection& view, const Pose& pose, float radius,
                                 Color color) const
{
    float half = radius * pictureMargin;
    sorting::DrawPicture(list, hexagon_.Find("hexagon"), color, view.Project(pose.centre),
                         view.Project(pose.x * half), view.Project(pose.y * half));
}

void HexagonPainter::DrawPiece(DrawList& list, const Projection& view, Pose pose, HexaPieceType type,
                               bool isTop) const
{
    Color color = ColorOf(type).In(list.dark);
    float size = pose.x.Length();
    Pose lowerFace = pose;
    lowerFace.centre.z -= STACK_SIZE * 0.65f * size;
    DrawHexagon(list, view, lowerFace, pieceRadius, sorting::Shaded(color, 0.2f));
    DrawHexagon(list, view, pose, pieceRadius, sorting::Shaded(color, isTop ? 0 : -0.1f));
    if (!isTop) return;
    // Darker even on dark colours: the number on it is white there.
    sign_.Draw(list, pieceColors[int(type)], sorting::Shaded(color, 0.15f), view.Project(pose.centre),
               Vec2{1, std::cos(view.tilt * pi / 180)} * signRadius);
}

}  // namespace lumidor::hexagon_sort
