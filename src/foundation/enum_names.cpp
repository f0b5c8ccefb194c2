/*
 * Looks up enumeration members in a list by value or by name, going through it in order.
 */
#include "foundation/enum_names.h"

#include <algorithm>

#include "foundation/text/texts.h"

namespace lumidor {

std::string NameAmong(std::span<const EnumMember> members, int value)
{
    // Of members that share a value, the one listed first gives the name.
    auto member = std::ranges::find(members, value, &EnumMember::value);
    return member == members.end() ? std::to_string(value) : std::string(member->name);
}

const EnumMember* FindAmong(std::span<const EnumMember> members, std::string_view name)
{
    auto member = std::ranges::find(members, Trimmed(name), &EnumMember::name);
    return member == members.end() ? nullptr : &*member;
}

}  // namespace lumidor
