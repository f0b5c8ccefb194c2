// Shows a picture cut into pieces, and tells which piece was pressed. It decides nothing.
#pragma once
#include <functional>

#include "games/arcade/sliding_picture/board.h"
#include "platform/draw/image.h"
#include "platform/draw/particles.h"

namespace lumidor::sliding_picture {

class SlidingPuzzleLayoutOrganizer : public Component {
public:
    static constexpr float size = 960, glideTime = 0.12f;

    std::function<void(int piece)> onPress;  // the tutorial's board has none

    SlidingPuzzleLayoutOrganizer();

    void AddImageToButton(const std::string& picture, int side);  // cuts the picture into pieces
    Vec2 PlaceOf(Vec2i cell) const;
    void Show(const Board& board);            // at once
    void MoveToPosition(const Board& board);  // the pieces glide there
    void ShakeSceneObject(int piece);
    void FadeInImage();  // the whole picture, over the pieces
    void ThrowConfetti() { winParticles_.Play(); }

private:
    void AddPiece(const std::string& picture, int piece);

    int side_ = 0;
    SceneObject& pieces_;  // its children, by piece
    Image& winImage_;
    Particles& winParticles_;
};

}  // namespace lumidor::sliding_picture
