// What lies on the reversi board: squares that glow where a move is legal, and discs that turn over.
#pragma once
#include <array>

#include "games/board/reversi/squares.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::reversi {

inline constexpr Tint felt = Palette::Pair(0x2A9DB5, 0x2489A0);

class Tile : public Component {
public:
    Tile();
    void HighlightTile();
    void RestoreTile();

private:
    void FadeToHighlight();

    Ref<Shape> face_;
    std::array<Ref<SceneObject>, 2> rings_;
};

class Disc : public Component {
public:
    explicit Disc(ReversiPlayer up);
    void Spawn();
    void Flip(float delay);

private:
    ReversiPlayer up_;
    Ref<Image> face_;
};

}  // namespace lumidor::reversi
