/*
 * Samples the board's scores on a grid once, then answers each question by searching the samples.
 * ChooseX takes the column of a point with the wanted score, and ChooseY the best height near the
 * x it is given. Both then add random scatter.
 */
#include "games/party/darts/computer_aim.h"

#include <limits>

#include "foundation/random_pick.h"
#include "games/party/darts/target.h"

namespace lumidor::darts {
namespace {

// In aim units.
constexpr float variance = 0.3f;  // the full scatter
constexpr float step = 0.05f;     // between samples, and half the width of a column
constexpr float farthest = 0.9f;

// With scatter 0.5 the value shifts by up to 0.15 either way; 0.85 could become 1.0 and is cut to
// 0.9.
float Scattered(float value, float scatter, Random& random)
{
    return std::clamp(value + random.Float(-variance, variance) * scatter, -farthest, farthest);
}

}  // namespace

ComputerAim::ComputerAim()
{
    for (float y = -1; y < 1; y += step)
        for (float x = -1; x < 1; x += step)
            scoreByPoint_.push_back({{x, y}, DartsTarget::GetColliderScore({x, y})});
}

float ComputerAim::ChooseX(int rest, bool isEasy, float scatter, Random& random) const
{
    return Scattered(GetPoint(rest, isEasy, random).x, scatter, random);
}

float ComputerAim::ChooseY(float x, int rest, float scatter, Random& random) const
{
    return Scattered(GetBestY(x, rest, random), scatter, random);
}

int ComputerAim::GetTargetScore(int rest)
{
    int best = 0;
    for (auto& area : DartsTarget::Colliders())
        if (area.GetScore() <= rest) best = std::max(best, area.GetScore());
    // If no area fits the rest, the result is a score that no sample has, so GetPoint falls back
    // to a random sample.
    return best > 0 ? best : std::numeric_limits<int>::max();
}

Vec2 ComputerAim::GetPoint(int rest, bool isEasy, Random& random) const
{
    int wanted = GetTargetScore(rest);
    std::vector<Vec2> points;
    // On easy nothing is collected, so the point comes from all samples, those beside the board
    // included.
    for (auto [point, score] : scoreByPoint_)
        if (!isEasy && score == wanted) points.push_back(point);
    // A small area may lie between the samples.
    return points.empty() ? GetRandomElement(scoreByPoint_, random).point : GetRandomElement(points, random);
}

float ComputerAim::GetBestY(float x, int rest, Random& random) const
{
    int best = 0;
    std::vector<float> heights;
    for (auto [point, score] : scoreByPoint_) {
        // Starting best at 0 drops the samples beside the board, which have -1.
        if (std::abs(point.x - x) >= step || score > rest || score < best) continue;
        // A better score discards the heights so far and an equal one joins them: 5, 20, 20, 1
        // leaves the two heights of 20.
        if (score > best) heights.clear();
        best = score;
        heights.push_back(point.y);
    }
    return heights.empty() ? 0 : GetRandomElement(heights, random);
}

}  // namespace lumidor::darts
