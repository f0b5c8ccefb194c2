// For the JsonConv of a record that writes more than its members, or reads them more leniently.
#pragma once
#include "foundation/save/json.h"
#include "platform/base/report.h"

namespace lumidor {

template<Record T>
Json MembersToJson(const T& record)
{
    Json json;
    ForEachMember(record, [&](auto name, auto& member) { json.Set(name, member); });
    return json;
}

// A member that can't be read is logged and keeps its value; the answer is then false. Throws JsonError when
// the JSON is no object at all.
template<Record T>
bool ReadEachMember(const Json& json, T& record)
{
    json.AsObject();
    bool isWhole = true;
    ForEachMember(record, [&]<class Member>(auto name, Member& member) {
        if (auto* value = json.Find(name))
            isWhole &= Guarded("error loading state file", [&] { member = value->template To<Member>(); });
    });
    return isWhole;
}

}  // namespace lumidor
