/*
 * Formats summaries and computes a correlation from running sums, without keeping the samples.
 * Sums gathered separately can be added together before the result is calculated.
 */
#include "foundation/statistics.h"

#include <cmath>

#include "foundation/log/enforce.h"
#include "foundation/text/numbers.h"

namespace lumidor {

std::string MinMaxAvText(double average, double min, double max, double total, int count, int precision)
{
    return Format("[av:{0}, min:{1}, max:{2}, tot:{3}, n:{4}]", FormatWithPrec(average, precision),
                  FormatWithMaxPrec(min, precision), FormatWithMaxPrec(max, precision),
                  FormatWithMaxPrec(total, precision), count);
}

std::string MinMaxAvTextCompact(double average, double min, double max, int count, int precision)
{
    return Format("av:{0}, {1} - {2}, n:{3}", FormatWithPrec(average, precision),
                  FormatWithMaxPrec(min, precision), FormatWithMaxPrec(max, precision), count);
}

void Correlation::Add(double x, double y)
{
    ++n;
    Enforce::GreaterThan(n, 0);
    sumX += x;
    sumY += y;
    sumXY += x * y;
    sumXX += x * x;
    sumYY += y * y;
}

void Correlation::Add(const Correlation& other)
{
    n += other.n;
    sumX += other.sumX;
    sumY += other.sumY;
    sumXY += other.sumXY;
    sumXX += other.sumXX;
    sumYY += other.sumYY;
}

double Correlation::Calculate() const
{
    if (!Enforce::GreaterThan(n, 0, "Can't calculate correlation as haven't been passed any values!"))
        return 0;
    // For the pairs (1, 2) and (2, 4) this is (2 * 5 - 9) * (2 * 20 - 36) = 4, and the result (2 *
    // 10 - 3 * 6) / 2 = 1.
    double spread = (n * sumXX - sumX * sumX) * (n * sumYY - sumY * sumY);
    // A constant x or y makes the spread 0, and rounding can push it below; neither may reach the
    // root and the division.
    return spread > 0 ? (n * sumXY - sumX * sumY) / std::sqrt(spread) : 0;
}

}  // namespace lumidor
