/*
 * Collects figures by name and writes them as text. Both forms of Add go through Of, which makes
 * an entry the first time a key is seen. Dump works on a copy, so sorting leaves the kept order as
 * it was.
 */
#include "gameframework/toolbox/level_statistics.h"

#include <algorithm>

#include "foundation/text/text_forms.h"

namespace lumidor {

// The reference points into the vector, and is good only until another new key makes it grow.
MinMaxAvDouble& MultiStats::Of(const std::string& key)
{
    auto found = std::find_if(stats_.begin(), stats_.end(), [&](auto& entry) { return entry.first == key; });
    return found != stats_.end() ? found->second : stats_.emplace_back(key, MinMaxAvDouble()).second;
}

void MultiStats::Add(const MultiStats& other)
{
    for (auto& [key, stat] : other.stats_) Of(key).Add(stat);
}

std::string MultiStats::Dump(bool eachItemOnSeparateLine, bool sorted) const
{
    auto entries = stats_;
    if (sorted) std::sort(entries.begin(), entries.end(), [](auto& a, auto& b) { return a.first < b.first; });
    auto write = [&](auto& entry) {
        return Format(eachItemOnSeparateLine ? "  {0,-20} {1}" : "{0}:{1}", entry.first,
                      entry.second.ToStringCompact(3));
    };
    return Join(entries, write, eachItemOnSeparateLine ? "\n" : ", ");
}

std::string LevelStatsResultInf::GetSummary() const
{
    // Without levels each average is -1 instead of a division by zero. With a count of 4 and 3
    // successes, each(300) gives 75 percent.
    auto each = [this](double total) { return count == 0 ? -1 : total / double(count); };
    return Format(
        "count:{0,6}, totalTime:{1,14:N3}, numSucc:{2,6}, avgTime:{3,7:F3}, succ:{4,7:F3}%, "
        "avgNumHints:{5,6:F3}, avgNumUnlocks:{6,6:F3}, avgExtraLifes:{7,6:F3}",
        count, totalTime, numSucceeded, each(totalTime), each(double(numSucceeded) * 100), each(numHintsUsed),
        each(numUnlocks), each(extraLifesUsed));
}

}  // namespace lumidor
