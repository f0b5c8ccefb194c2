// The fruit that waits above the jar, its guide line, and the fruits that come after it.
#pragma once
#include "games/arcade/fruit_merge/dotted_line.h"
#include "games/arcade/fruit_merge/pile.h"

namespace lumidor::fruit_merge {

class Dropper : public Component {
public:
    explicit Dropper(Pile& pile);

    void InitNewGame();
    void Restore(const Position& position);  // the pile too
    Position Capture() const;

    void SetDropFruitPos(float touchXPos);
    void DropFruit(float touchXPos);
    void FlyBack(Vec2 from, float seconds);
    Vec2 CurrentPos() const { return currentFruit_->Pos(); }

    void OnLateFrame() override;

private:
    void ClearObjects();
    void CreateNextPreviewFruit();
    void BringForward(float x);
    void FadeInLine(float seconds, float delay = 0);
    Vec2 Slot(int index) const;
    Vec2 DropPoint(float x) const;

    Pile& pile_;
    VerticalDottedLine& verticalDottedLine_;
    Ref<Fruit> currentFruit_;
    std::vector<Ref<Fruit>> nextPreviewFruits_;
    float lineXPos_ = 0;
};

}  // namespace lumidor::fruit_merge
