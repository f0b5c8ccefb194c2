// Shows the playfield, the snake and its food. It decides nothing.
#pragma once
#include "games/arcade/snake/round.h"
#include "platform/base/palette.h"
#include "platform/draw/line.h"
#include "platform/draw/particles.h"

namespace lumidor::snake {

class BoardView : public Component {
public:
    static constexpr Tint background = {Palette::leafGround.light,
                                        Color::Hex(0x1B3F3C)};  // the walls stand out against it

    float smootheningAmount = 0.65f;  // cells that head and tail slide in a step

    BoardView();

    void LayOut(Vec2i halfExtents);
    void OnFrame() override;  // as large as fits into the object
    // `progress` goes from 0 to 1 between two steps: head and tail slide through their cells with it.
    void Show(const Round& round, float progress = 0.5f);
    void ShowCrashed(const Round& round);  // the head touches what it ran into
    void PlayEat();
    void PlayCrash();

private:
    float Slide(float progress) const;
    void ShowBody(const Round& round, float progress);

    Vec2i halfExtents_;
    SceneObject& field_;  // scaled, so that a cell always has the same size within it
    SceneObject &grid_, &food_, &snakeParent_;
    Line &shadow_, &tailShadow_, &body_, &tail_;
    SceneObject &spots_, &head_;
    Particles &eatEffect_, &crashEffect_;
};

}  // namespace lumidor::snake
