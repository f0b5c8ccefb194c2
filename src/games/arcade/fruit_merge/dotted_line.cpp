/*
 * Lays a column of evenly spaced dots afresh on each update, reusing the shapes of earlier
 * updates. A running timer shifts the whole column down, and the start and end heights only decide
 * which dots show and how strongly. Problems are reported once per object.
 */
#include "games/arcade/fruit_merge/dotted_line.h"

#include "foundation/log/enforce.h"

namespace lumidor::fruit_merge {
namespace {

constexpr float ySpacing = 0.89f, maxStartY = 16, distPerSecond = 0.9f, alpha = 0.75f, topFadeInOffset = -1;
constexpr float dotSize = 0.3f, lowestEndY = -18;
constexpr std::size_t mostDots = 40;

}  // namespace

void VerticalDottedLine::DoUpdate(Color color, float xPos, float startY, float endY,
                                  std::optional<float> hitY)
{
    Enforce::GreaterThanOrEqual(startY, endY);
    if (hitY && std::isfinite(*hitY) && *hitY >= endY)
        endY = *hitY;
    else if (hitY)
        ReportOnce(Format("Bad value for hit.point.y: {0}, xPos:{1}, startY:{2}", *hitY, xPos, startY));
    if (endY <= lowestEndY) ReportOnce(Format("endY ridiculous - xPos:{0}, startY:{1}", xPos, startY));

    std::size_t dotN = 0;
    // After 0.5 seconds the offset is 0.45. At 0.89 it wraps to 0, where each dot takes its
    // neighbour's place, so no jump is seen.
    float offset = float(std::fmod(timer_.Seconds() * distPerSecond, ySpacing));
    for (float y = maxStartY - offset; y >= endY - ySpacing; y -= ySpacing) {
        if (y > startY + ySpacing) continue;
        if (dotN > mostDots) {
            ReportOnce(Format("too many dots!? - dotN:{0}, endY:{1}, xPos:{2}, startY:{3}", dotN, endY, xPos,
                              startY));
            break;
        }
        auto& dot = Dot(dotN++);
        dot.object.SetAt({xPos, y});
        dot.tint = color;
        // Dots fade at both ends: with startY 10, one at 8.555 has 0.445 / 0.89, or half strength.
        dot.alpha =
            Alpha * alpha * std::clamp(std::min(startY + topFadeInOffset - y, y - endY) / ySpacing, 0.f, 1.f);
    }
    for (std::size_t i = 0; i < dots_.size(); ++i) dots_[i]->object.SetActive(i < dotN);
}

Shape& VerticalDottedLine::Dot(std::size_t number)
{
    // Grows by one at most, so numbers must be asked for in order.
    if (number == dots_.size())
        dots_.push_back(object.Add("Dot", {.size = {dotSize, dotSize}}).With<Shape>(Color{}, dotSize));
    return *dots_[number];
}

void VerticalDottedLine::ReportOnce(const std::string& problem)
{
    if (!std::exchange(reportedErrorAlready_, true)) Enforce::Fail(problem);
}

}  // namespace lumidor::fruit_merge
