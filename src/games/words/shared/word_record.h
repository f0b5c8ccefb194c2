// The saved record of a word game with statistics.
#pragma once
#include "foundation/save/record_json.h"
#include "gameframework/statistics/base_statistics.h"

namespace lumidor::words {

// Its members, and the share of successes, which is not read again.
template<std::derived_from<WordGameStatistics> T>
Json WordRecordToJson(const T& record)
{
    Json json = MembersToJson(record);
    json.Set("PercentSuccess", record.PercentSuccess());
    json.Set("PercentSuccessStr", record.PercentSuccessStr());
    return json;
}

// What can be read of a damaged record stays, far from an overflow. Answers whether it was whole.
template<std::derived_from<WordGameStatistics> T>
bool ReadWordRecord(const Json& json, T& record)
{
    constexpr int largestCount = 1'000'000'000;
    bool isWhole = ReadEachMember(json, record);
    for (int* count :
         {&record.totalSuccesses, &record.totalFails, &record.totalGuesses, &record.numHintsRemaining})
        *count = std::clamp(*count, 0, largestCount);
    return isWhole;
}

}  // namespace lumidor::words
