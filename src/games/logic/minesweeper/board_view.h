// Shows the squares of a minefield, and the effects on them.
#pragma once
#include <vector>

#include "framework/effect_pool.h"
#include "games/logic/minesweeper/minefield.h"

namespace lumidor {
class Image;
class Shape;
class Text;
}  // namespace lumidor

namespace lumidor::minesweeper {

class Board : public Component {
public:
    Board();

    // Covered squares of this size, so many canvas pixels apart.
    void Reset(int width, int height, float pitch);
    void Apply(const Minefield& state);  // animates the squares that have changed
    void CrossOut(Vec2i at);             // a flag that was wrong, until the next board

    Vec2 PlaceOf(Vec2i at) const;  // around the board's middle
    Vec3 GetWorldCoordsForCell(Vec2i at) const { return object.ToWorld(PlaceOf(at)); }
    Vec2i CellAt(Vec3 world) const;  // may lie outside

    void DoDigEffect(Vec2i at);
    void DoFlagEffect(Vec2i at);
    void DoWinEffect(Vec2i at);  // its flag waves
    void DoExplodeEffect(Vec2i at);
    void DoHintEffect(Vec2i at);

private:
    enum class Tile { Unknown, Flag, ChordPreview, Empty, Mine, Exploded, Number, None };
    struct Square {
        Ref<Shape> face;
        Ref<Image> sign;
        Ref<Text> digit;
        Tile tile = Tile::None;
    };
    static Tile GetTile(const Cell& cell);
    static Tile GetRevealedTile(const Cell& cell);
    static void Show(Square& square, Tile tile, int number);

    Grid2D<Square> squares_;
    float pitch_ = 1;
    SceneObject &tiles_, &effects_;
    ParticleSystemPool digEffect_, setFlagEffect_, explodeEffect_;
};

}  // namespace lumidor::minesweeper
