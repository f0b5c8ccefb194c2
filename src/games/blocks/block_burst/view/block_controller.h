// A block of the hand, or its ghost on the board. It stands where its anchor square is.
#pragma once
#include "framework/tween/tween.h"
#include "games/blocks/block_burst/model/blocks_config.h"
#include "platform/draw/graphic.h"

namespace lumidor::block_burst {

class BlockController : public Component {
public:
    const BlockBurstBlock Model;

    explicit BlockController(BlockBurstBlock model);

    Vec2 Position() const;
    void MoveTo(Vec2 position);
    void CenterAt(Vec2 position, bool animated, float scale);
    void FlyTo(Vec2 position, float seconds);  // and grows to the board's size
    void AdjustSortingOrder(bool isDragging);
    void Ghostiffy();
    void Appear();

    void OnFrame() override;

private:
    Vec2 CalculateCenter(Vec2 targetCenter, float scale) const;  // where the anchor must be for that
    void AdjustScale(float scale, bool animated);

    SortingGroup& sorting_;
    SceneObject &visuals_, &shadows_;
};

}  // namespace lumidor::block_burst
