// One occupied square of the board.
#pragma once
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::block_burst {

class GridCellController : public Component {
public:
    static constexpr int pointsAtEnd = 10;

    explicit GridCellController(int colorIndex);

    void HighlightForCanBlast(std::optional<int> colorIndex);  // without one it shows its own colour again
    void HighlightForHammer(bool enable);
    void Burst(float delay);  // and its object is destroyed
    void DestroyOnEndGame();

private:
    int colorIndex_;
    Shape& visuals_;
    Ref<SceneObject> highlight_;
};

}  // namespace lumidor::block_burst
