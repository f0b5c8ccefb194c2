// The record of each tracked event: as an action, such as "ad_loaded", and its fields in their order.
#pragma once
#include <functional>
#include <string>

#include "foundation/save/json.h"

namespace lumidor {

using PostRecord = std::function<void(const std::string& action, const Json& fields)>;

void RecordSharedEvents(const PostRecord& post);  // all of SharedTracking but the pause
void RecordGameEvents(const PostRecord& post);    // all of Tracking

inline void RecordAllEvents(const PostRecord& post)
{
    RecordSharedEvents(post);
    RecordGameEvents(post);
}

// Sets the members of `more`, which may be null, over those of `fields`.
Json Joined(Json fields, const Json& more);

}  // namespace lumidor
