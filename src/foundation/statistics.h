// Running averages, extremes and correlations.
//
//     MinMaxAvDouble seconds;
//     for (auto& level : levels) seconds.Add(level.seconds);
//     Log::Info(seconds.ToString());            // [av:1.500, min:1, max:2, tot:3, n:2]
#pragma once
#include <concepts>
#include <functional>
#include <limits>
#include <string>
#include <type_traits>

#include "foundation/text/format.h"

namespace lumidor {

// Totals of whole numbers wrap around when they grow too large.
template<class T>
struct Average {
    using Mean = std::conditional_t<std::same_as<T, float>, float, double>;

    T total = 0;
    int n = 0;

    void Add(T v)
    {
        total += v;
        ++n;
    }
    // Adds totals instead of averaging the means, so each value keeps its weight: a total of 6
    // from 3 values and 10 from 1 give 16 / 4 = 4, not 6.
    void Add(const Average& other)
    {
        total += other.total;
        n += other.n;
    }
    // `a` is a copy, so neither operand changes.
    friend Average operator+(Average a, const Average& b)
    {
        a.Add(b);
        return a;
    }
    // Both sides are converted before the division, so whole numbers 1 and 2 average 1.5. Values
    // can also average -1, so test `n` to tell an empty one.
    Mean GetAverage() const { return n == 0 ? -1 : Mean(total) / Mean(n); }  // -1 when empty
    std::string ToString() const
    {
        constexpr auto format =
            std::integral<T> ? "[av:{0:N3}, n:{1}, total:{2:N0}]" : "[av:{0:N3}, n:{1}, total:{2:N3}]";
        return Format(format, GetAverage(), n, total);
    }
};
using AverageInt = Average<int>;
using AverageInt64 = Average<std::int64_t>;
using AverageFloat = Average<float>;
using AverageDouble = Average<double>;
using AvInt = AverageInt;
using AvInt64 = AverageInt64;
using AvFloat = AverageFloat;
using AvDouble = AverageDouble;

// NaN changes nothing. An empty one has the ends of the type's range, the wrong way round.
template<class T>
struct MinMax {
    // Starting at the opposite ends lets the first number become both. It has to be lowest(),
    // because min() of a floating-point type is its smallest positive normal number, and a maximum
    // of negative values would stay there.
    T min = std::numeric_limits<T>::max(), max = std::numeric_limits<T>::lowest();

    void Add(T v)
    {
        if (v < min) min = v;
        // Not an `else`, because the first value has to set both ends.
        if (v > max) max = v;
    }
    std::string ToString() const { return Format("[min:{0:N3}, max:{1:N3}]", min, max); }
};
using MinMaxInt = MinMax<int>;
using MinMaxInt64 = MinMax<std::int64_t>;
using MinMaxFloat = MinMax<float>;
using MinMaxDouble = MinMax<double>;

// `precision` is the number of decimals: always that many for the average, at most that many for
// the others.
std::string MinMaxAvText(double average, double min, double max, double total, int count, int precision);
std::string MinMaxAvTextCompact(double average, double min, double max, int count, int precision);

// Feeds each value to an average and a range, and takes the count from the average. A NaN leaves
// the range alone but turns the total, and with it the average, into NaN.
template<class T>
struct MinMaxAv {
    Average<T> av;
    MinMax<T> minMax;

    void Add(T v)
    {
        av.Add(v);
        minMax.Add(v);
    }
    void Add(const MinMaxAv& other)
    {
        // The reversed limits of an empty one would count as real values below and stretch the
        // range to the whole type.
        if (other.Count() < 1) return;
        av.Add(other.av);
        // The two extremes stand for all the other values, as none between them can move either
        // end.
        minMax.Add(other.Min());
        minMax.Add(other.Max());
    }
    int Count() const { return av.n; }
    T Total() const { return av.total; }
    T Min() const { return minMax.min; }
    T Max() const { return minMax.max; }
    auto GetAverage() const { return av.GetAverage(); }

    std::string ToString(int precision = 3) const
    {
        if constexpr (std::integral<T>) {
            // The total is passed in both cases, but only the format for int shows it. `precision`
            // has no effect on whole numbers.
            constexpr auto format = std::same_as<T, int> ? "[av:{0}, min:{1}, max:{2}, n:{3}, tot:{4}]"
                                                         : "[av:{0}, min:{1}, max:{2}, n:{3}]";
            return Format(format, GetAverage(), Min(), Max(), Count(), Total());
        }
        return MinMaxAvText(GetAverage(), Min(), Max(), Total(), Count(), precision);
    }
    std::string AsString() const { return ToString(); }
    std::string ToStringCompact(int precision) const
    {
        return MinMaxAvTextCompact(GetAverage(), Min(), Max(), Count(), precision);
    }
};
using MinMaxAvInt = MinMaxAv<int>;
using MinMaxAvInt64 = MinMaxAv<std::int64_t>;
using MinMaxAvFloat = MinMaxAv<float>;
using MinMaxAvDouble = MinMaxAv<double>;

// Of a list's elements, or of what `selector` makes of each.
template<class List, class Selector = std::identity>
MinMaxAvDouble MinMaxAvOf(const List& list, Selector selector = {})
{
    MinMaxAvDouble result;
    // std::invoke also accepts a pointer to a member as the selector. Whole numbers beyond 2^53
    // may be rounded in the conversion.
    for (auto& item : list) result.Add(double(std::invoke(selector, item)));
    return result;
}

// Pearson's correlation of x and y, from -1 to 1.
class Correlation {
public:
    void Add(double x, double y);
    void Add(const Correlation& other);
    double Calculate() const;  // 0 when either never changes

private:
    double sumX = 0, sumY = 0, sumXY = 0, sumXX = 0, sumYY = 0;
    int n = 0;
};

// Add keeps the three counts equal; adding to one member alone would make the correlation and the
// summaries describe different samples.
struct CorrMinMaxAv {
    Correlation corr;
    MinMaxAvDouble av1, av2;  // of x and of y

    void Add(double x, double y)
    {
        corr.Add(x, y);
        av1.Add(x);
        av2.Add(y);
    }
    double Calculate() const { return corr.Calculate(); }
};

}  // namespace lumidor
