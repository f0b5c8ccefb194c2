/*
 * Checks averages, extremes, correlation, sliding windows and the event counter against small sums
 * that can be done by hand. Empty collections get attention of their own, since they answer with a
 * marker such as -1 or the largest integer.
 */
#include "foundation/statistics.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>

#include "foundation/time/event_counter.h"
#include "platform/base/clock.h"

namespace lumidor {
namespace {

using testing::ElementsAre;

TEST(Statistics, Averages)
{
    AverageInt whole;
    EXPECT_EQ(whole.GetAverage(), -1);
    whole.Add(1);
    whole.Add(2);
    EXPECT_EQ(whole.ToString(), "[av:1.500, n:2, total:3]");
    EXPECT_EQ(AverageDouble().ToString(), "[av:-1.000, n:0, total:0.000]");

    AverageInt wrapped;
    // The total is a 32-bit int and wraps: 2147483647 + 1 becomes -2147483648, and half of that is
    // the average.
    wrapped.Add(2147483647);
    wrapped.Add(1);
    EXPECT_EQ(wrapped.GetAverage(), -1073741824);

    // Totals and counts are added separately, (3 + 5) / (1 + 2), so the larger group weighs more.
    auto sum = AvFloat{3, 1} + AvFloat{5, 2};
    EXPECT_FLOAT_EQ(sum.GetAverage(), 8 / 3.f);
}

TEST(Statistics, ExtremesAndTheirMerging)
{
    auto all = MinMaxAvOf(std::vector{1, 3}), other = MinMaxAvOf(std::vector{2.0});
    all.Add(other);
    // Merging an empty collection must not disturb the extremes or the count.
    all.Add(MinMaxAvDouble());
    EXPECT_EQ(all.ToString(), "[av:2.000, min:1, max:3, tot:6, n:3]");
    EXPECT_EQ(all.ToStringCompact(1), "av:2.0, 1 - 3, n:3");

    // A NaN is passed over and does not replace either extreme.
    other.minMax.Add(std::nan(""));
    EXPECT_EQ(other.Min(), 2);
    EXPECT_EQ(other.Max(), 2);
}

TEST(Statistics, Correlation)
{
    auto of = [](std::vector<std::pair<double, double>> points) {
        Correlation correlation;
        for (auto [x, y] : points) correlation.Add(x, y);
        return correlation.Calculate();
    };
    EXPECT_DOUBLE_EQ(of({{1, 2}, {2, 4}, {3, 6}}), 1);
    // The deviations are -1, 0, 1 and 0, 2, -2, so the result is -2 / sqrt(2 * 8) = -0.5.
    EXPECT_DOUBLE_EQ(of({{1, 2}, {2, 4}, {3, 0}}), -0.5);
    // All x are equal, which would mean dividing by zero; the answer is 0 instead.
    EXPECT_EQ(of({{1, 1}, {1, 2}}), 0);
    EXPECT_EQ(of({}), 0);
}

TEST(RollingWindow, HandsOverWhatLeaves)
{
    RollingWindow<char> window(2);
    EXPECT_EQ(window.Add('a'), std::nullopt);
    EXPECT_EQ(window.Add('b'), std::nullopt);
    EXPECT_EQ(window.Add('c'), 'a');
    EXPECT_THAT(window.ToArray(), ElementsAre('b', 'c'));

    // Starting with more values than the given size widens the window: it holds three from then
    // on, and d pushes out only a.
    RollingWindow<char> longer(2, {'a', 'b', 'c'});
    EXPECT_EQ(longer.Add('d'), 'a');
    EXPECT_THAT(longer.ToArray(), ElementsAre('b', 'c', 'd'));
}

TEST(RollingWindow, Average)
{
    RollingAverage average(3);
    EXPECT_EQ(average.GetAverage(), -1);
    for (auto [value, expected] : {std::pair(1, 1.), {2, 1.5}, {3, 2}, {4, 3}}) {
        average.Add(value);
        EXPECT_DOUBLE_EQ(average.GetAverage(), expected);
    }
    EXPECT_DOUBLE_EQ(RollingAverage(2, {4, 6}).GetAverage(), 5);
}

TEST(EventCounter, RemembersTheLastSixteen)
{
    constexpr auto never = std::numeric_limits<std::int64_t>::max();
    Clock::SetByHand();
    EventCounter events;
    EXPECT_EQ(events.LastTimeMsOrMax(), never);
    for (int i = 0; i < 20; ++i) {
        events.AddEvent();
        Clock::Advance(0.125);
    }
    EXPECT_EQ(events.Count(), 20);
    EXPECT_EQ(events.LastTimeMsOrMax(), 125);
    // The clock moves on after each event, so the latest is 125 ms old and the one 15 back is 16 *
    // 125 = 2000 ms old. One step further is no longer remembered, although all 20 are counted.
    EXPECT_EQ(events.TimeMsOrMaxForNBack(15), 16 * 125);
    EXPECT_EQ(events.TimeMsOrMaxForNBack(16), never);
    Clock::FollowMachine();
}

TEST(Statistics, IntegersHaveTextsOfTheirOwnAndListsARollingAverage)
{
    MinMaxAvInt both;
    for (int value : {1, 2}) both.Add(value);
    EXPECT_EQ(both.AsString(), "[av:1.5, min:1, max:2, n:2, tot:3]");
    EXPECT_EQ(both.ToStringCompact(2), "av:1.50, 1 - 2, n:2");
    // Until the window of two is full, the average covers what is there: 2, then (2 + 4) / 2 = 3,
    // then (4 + 8) / 2 = 6.
    EXPECT_THAT(RollingAverageOf(std::vector{2, 4, 8}, 2), ElementsAre(2, 3, 6));
}

}  // namespace
}  // namespace lumidor
