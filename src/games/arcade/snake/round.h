// The rules: a snake on a walled grid whose middle cell is (0, 0), and its food.
#pragma once
#include <deque>
#include <optional>
#include <vector>

#include "games/arcade/snake/variants.h"
#include "platform/base/random.h"

namespace lumidor::snake {

struct Settings {
    float movesPerSecond = 2;
    float speedFactor = 1.05f;
    int nSquaresAdjX = 0, nSquaresAdjY = 0;  // cells added on each side of the usual 13 x 19
    float avoidFoodOnEdgesProb = 0;
    int numFood = 1;
    int sizeIncreasePerEat = 2;

    Vec2i HalfExtents() const { return {6 + nSquaresAdjX, 9 + nSquaresAdjY}; }
    float StepTime() const { return 1 / (movesPerSecond * speedFactor); }
};

Settings GetSettings(Difficulty difficulty, const Variants& variants = {});

struct Round {
    static constexpr int initialSize = 3;

    struct Step {
        bool turned = false, crashed = false, ate = false;
    };

    Settings settings;
    std::vector<Vec2i> segments{{-3, 0}};  // from the head to the tail
    std::vector<Vec2i> allFood;
    Vec2i direction{1, 0};
    std::deque<Vec2i> queuedInputs;
    int pendingGrows = initialSize - 1;
    int moveN = 0;

    Vec2i Head() const { return segments.front(); }
    int Length() const { return int(segments.size()); }
    bool CheckAboutToDie(Vec2i towards) const { return IsObstacle(Head() + towards); }

    Step MoveOne();
    void ServeFood(Random& random);  // as much as the settings say, while there is room
    // After a step onto food. No food is left afterwards only when the snake fills the board.
    void Eat(int extraGrowth, Random& random);

private:
    void Grow();
    bool TakeTurn();
    bool IsObstacle(Vec2i cell) const;
    bool IsFree(Vec2i cell) const;
    std::optional<Vec2i> PlaceFood(Random& random) const;
    std::optional<Vec2i> AnyFreeCell(Random& random) const;
};

}  // namespace lumidor::snake
