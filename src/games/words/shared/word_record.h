// The saved record of a word game with statistics.
#pragma once
#include "foundation/save/record_json.h"
#include "gameframework/statistics/base_statistics.h"

namespace lumidor {

// Its members, and the share of successes, which is not read again.
template<std::derived_from<WordGameStatistics> T>
Json WordRecordToJson(const T& record)
{
    Json json = MembersToJson(record);
    json.Set("PercentSuccess", record.PercentSuccess());
    json.Set("PercentSuccessStr", record.PercentSuccessStr());
    return json;
}

}  // namespace lumidor
