// Shows the tiles and plays what happens to them.
#pragma once
#include "games/numbers/merge_2248/board.h"
#include "games/numbers/shared/power_tile.h"
#include "platform/scene/object.h"

namespace lumidor::merge_2248 {

using namespace numbers;

class BoardView : public Component {
public:
    static constexpr float lineWidth = 34;
    SceneObject& underlay;  // for the line of a chain

    BoardView();

    void Show(const Board& board);
    void ShowChain(const Board& board, const Chain& chain);  // and above the board, what it would become
    void ShowMerge(const Board& board, const Chain& chain);
    // Returns the seconds until the last tile has landed.
    float ShowFalls(const Board& board, const std::vector<Fall>& falls, float delay = 0);
    void Remove(const std::vector<Vec2i>& cells, PowerTile::Effect effect);
    void UpdateHighestMarkings(const Board& board);

    PowerTile& At(Vec2i cell) { return *Slot(cell); }
    Vec2 PlaceOf(Vec2i cell) const;
    Vec2 WorldPlaceOf(Vec2i cell) const { return object.ToWorld(PlaceOf(cell)).xy(); }

private:
    Ref<PowerTile>& Slot(Vec2i cell) { return tiles_[cell.y * columns + cell.x]; }
    void UpdateTopPreview(const Board& board, const Chain& chain);
    void UpdateHighestMarking(const Board& board, Vec2i cell);
    PowerTile& Create(const Board& board, Vec2i cell);

    SceneObject &holder_, &topPreview_;
    PowerTile& topBlock_;
    std::vector<Ref<PowerTile>> tiles_;
    std::vector<Ref<SceneObject>> outlines_;
    int rows_ = 1;
    float pitch_ = 0;
};

}  // namespace lumidor::merge_2248
