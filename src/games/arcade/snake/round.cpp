/*
 * Holds the rules of snake without drawing or timing. MoveOne grows, turns and moves the snake,
 * then reports what it met; the caller answers a meal with Eat, which plans the growth and
 * replaces the apple. Growth and turns are stored and used up one per step. Randomness comes from
 * outside, so the same source gives the same food.
 */
#include "games/arcade/snake/round.h"

namespace lumidor::snake {

Settings GetSettings(Difficulty difficulty, const Variants& variants)
{
    float speedFactor = variants.SpeedFactor(difficulty);
    if (difficulty == Difficulty::Hard) return {.movesPerSecond = 5.2f, .speedFactor = speedFactor};
    if (difficulty == Difficulty::Medium)
        return {.movesPerSecond = 3.4f,
                .speedFactor = speedFactor,
                .nSquaresAdjX = -1,
                .nSquaresAdjY = -1,
                .avoidFoodOnEdgesProb = 0.5f,
                .numFood = 2};
    // Whatever is neither hard nor medium ends here, with the slowest steps and the most growth
    // room for a beginner: three apples, seldom at the edge.
    return {.movesPerSecond = 2.2f,
            .speedFactor = speedFactor,
            .nSquaresAdjX = -1,
            .nSquaresAdjY = -2,
            .avoidFoodOnEdgesProb = 0.8f,
            .numFood = 3,
            .sizeIncreasePerEat = 1};
}

Round::Step Round::MoveOne()
{
    // Growing [a, b, c] gives [a, b, c, c]; the move then adds a new head and drops the last,
    // leaving [new, a, b, c].
    if (pendingGrows > 0) Grow();
    bool turned = TakeTurn();
    segments.insert(segments.begin(), Head() + direction);
    segments.pop_back();
    ++moveN;
    // The tail has left its cell by now, so the head may follow into it, unless the snake grew.
    // Crashes count only from move number initialSize on.
    return {.turned = turned,
            .crashed = moveN >= initialSize && IsObstacle(Head()),
            .ate = std::ranges::count(allFood, Head()) > 0};
}

// The new segment starts on the tail's cell, so the tail stays put for a step.
void Round::Grow()
{
    segments.push_back(segments.back());
    --pendingGrows;
}

bool Round::TakeTurn()
{
    while (!queuedInputs.empty()) {
        Vec2i input = queuedInputs.front();
        queuedInputs.pop_front();
        // An input along the present axis, forward or back, is dropped and the next one tried.
        // Heading (1, 0) with (0, 1) and (-1, 0) queued, the snake turns round in two steps, one
        // turn each.
        if ((input.x == 0) == (direction.x == 0)) continue;
        direction = input;
        return true;
    }
    return false;
}

bool Round::IsObstacle(Vec2i cell) const
{
    Vec2i half = settings.HalfExtents();
    // The search starts behind the head, which would otherwise always hit itself.
    return std::abs(cell.x) > half.x || std::abs(cell.y) > half.y ||
           std::find(segments.begin() + 1, segments.end(), cell) != segments.end();
}

bool Round::IsFree(Vec2i cell) const
{
    return std::ranges::count(segments, cell) + std::ranges::count(allFood, cell) == 0;
}

void Round::ServeFood(Random& random)
{
    while (std::ssize(allFood) < settings.numFood) {
        auto cell = PlaceFood(random);
        // On a full board the round goes on with fewer apples.
        if (!cell) return;
        allFood.push_back(*cell);
    }
}

void Round::Eat(int extraGrowth, Random& random)
{
    pendingGrows += settings.sizeIncreasePerEat + extraGrowth;
    auto cell = PlaceFood(random);  // the eaten item still counts as a neighbour to avoid
    // The head's cell is occupied by the snake, so the new apple can't have landed there and only
    // the eaten one goes.
    std::erase(allFood, Head());
    if (cell) allFood.push_back(*cell);
}

std::optional<Vec2i> Round::PlaceFood(Random& random) const
{
    constexpr int maxAttempts = 200, choosyAttempts = 4;
    Vec2i half = settings.HalfExtents();
    // Skipped cells use up attempts too. With a probability of 0.8, one edge cell in five is kept.
    // The first four attempts also refuse cells beside other food, later ones don't, so a crowded
    // board still gets an apple.
    for (int attempts = 0; attempts < maxAttempts; ++attempts) {
        Vec2i cell{random.Int(-half.x, half.x + 1), random.Int(-half.y, half.y + 1)};
        bool isOnEdge = std::abs(cell.x) == half.x || std::abs(cell.y) == half.y;
        if (isOnEdge && random.Value() < settings.avoidFoodOnEdgesProb) continue;
        auto isBeside = [cell](Vec2i food) {
            return std::abs(food.x - cell.x) + std::abs(food.y - cell.y) <= 1;
        };
        if (IsFree(cell) && (attempts >= choosyAttempts || std::ranges::none_of(allFood, isBeside)))
            return cell;
    }
    // Luck may miss the last free cells, so a full search decides whether there is one.
    return AnyFreeCell(random);
}

std::optional<Vec2i> Round::AnyFreeCell(Random& random) const
{
    Vec2i half = settings.HalfExtents();
    std::vector<Vec2i> cells;
    for (int y = -half.y; y <= half.y; ++y)
        for (int x = -half.x; x <= half.x; ++x)
            if (IsFree({x, y})) cells.push_back({x, y});
    // An empty list would leave no valid index to draw.
    if (cells.empty()) return std::nullopt;
    return cells[random.Int(0, int(cells.size()))];
}

}  // namespace lumidor::snake
