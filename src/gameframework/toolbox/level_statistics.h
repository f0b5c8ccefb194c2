// Figures about many played levels, for log lines and the tools that make packs.
#pragma once
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "foundation/statistics.h"

namespace lumidor {

// Averages and extremes by name.
class MultiStats {
public:
    void Clear() { stats_.clear(); }
    void Add(const std::string& key, double value) { Of(key).Add(value); }
    void Add(const MultiStats& other);
    std::string Dump(bool eachItemOnSeparateLine, bool sorted) const;
    std::string ToString() const { return Dump(false, false); }

private:
    MinMaxAvDouble& Of(const std::string& key);
    std::vector<std::pair<std::string, MinMaxAvDouble>> stats_;  // in the order in which they came
};

struct LevelStatsResultInf {
    std::int64_t count = 0, numSucceeded = 0;
    double numHintsUsed = 0, numUnlocks = 0, extraLifesUsed = 0, totalTime = 0;

    std::string GetSummary() const;  // one line
};

}  // namespace lumidor
