// Shows the tiles and plays what happens to them.
#pragma once
#include "games/numbers/merge_2248/board.h"
#include "games/numbers/shared/power_tile.h"

namespace lumidor::merge_2248 {

class BoardView : public Component {
public:
    static constexpr float lineWidth = 34;
    SceneObject& underlay;  // for the line of a chain

    BoardView();

    void Show(const Board& board);
    void ShowChain(const Board& board, const Chain& chain);  // and above the board, what it would become
    void ShowMerge(const Board& board, const Chain& chain);
    float ShowFalls(const Board& board, const std::vector<Fall>& falls,
                    float delay = 0);  // returns the seconds
    void Remove(const std::vector<Vec2i>& cells, PowerTile::Effect effect);
    void UpdateHighestMarkings(const Board& board);

    PowerTile& At(Vec2i cell) { return *Slot(cell); }
    Vec2 PlaceOf(Vec2i cell) const;

private:
    Ref<PowerTile>& Slot(Vec2i cell) { return tiles_[cell.y * columns + cell.x]; }
    void UpdateTopPreview(const Board& board, const Chain& chain);
    PowerTile& Create(const Board& board, Vec2i cell);

    SceneObject &holder_, &topPreview_;
    PowerTile& topBlock_;
    std::vector<Ref<PowerTile>> tiles_;
    std::vector<Ref<SceneObject>> outlines_;
    int rows_ = 1;
    float pitch_ = 0;
};

}  // namespace lumidor::merge_2248
