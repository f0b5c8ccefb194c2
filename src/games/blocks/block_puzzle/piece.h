// A piece: it waits in its holder, hangs above the finger that lifts it, and flies back when it isn't
// dropped.
#pragma once
#include "games/blocks/block_puzzle/block.h"
#include "games/blocks/block_puzzle/board.h"

namespace lumidor::block_puzzle {

class Piece : public Component {
public:
    static constexpr float spawnDuration = 0.25f;

    const std::size_t holder;
    const Cells positions;

    Piece(std::size_t holder, const Cells& positions);  // grows in where it stands

    void UpdateAvailability(const Board& board);  // grey where it fits nowhere
    bool CanBePickedUp() const { return state_ == State::Resting && isAvailable_; }
    bool IsInHolder() const { return state_ == State::Growing || state_ == State::Resting; }

    // Fingers are told in the parent's space.
    void Lift(Vec2 finger);
    void Follow(Vec2 finger);                                      // every frame until it is let go
    bool IsDragging() const { return state_ == State::Dragging; }  // it hangs free and can be dropped
    void ReturnRoutine();
    Vec2 Pivot() const { return pivot_; }                // centre of that block, from the middle of the piece
    void Highlight(Vec2i slot, const SlotSet& cleared);  // the blocks that would be cleared if it fell there

    void OnFrame() override;
    std::string ToString() const;  // for logs

private:
    enum class State { Growing, Resting, Lifted, Dragging, Returning };

    struct PieceTile {
        Shape* shape;
        Vec2i pivotOffset;

        void SetAvailable(bool state);
        void SetHighlight(bool state);
    };

    void DragRoutine(Vec2 finger);  // one frame of the lift
    Vec2 HeldAt(Vec2 finger) const;

    std::vector<PieceTile> tiles_;
    SceneObject& shadow_;
    Vec2 pivot_;
    float lowest_ = 0;  // centre of the lowest block, from the middle of the piece
    State state_ = State::Growing;
    bool isAvailable_ = true;
    Vec2 origin_;                   // in its holder
    Vec2 dynamicOffsetInitialPos_;  // where the finger was when it hung free
    float lifted_ = 0;              // share of the way up to the finger
};

}  // namespace lumidor::block_puzzle
