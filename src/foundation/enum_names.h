// Enumerations that know the names of their members.
//
//     LUMIDOR_ENUM(Suit, Clubs, Diamonds, Hearts = 7, Spades);   // in a namespace or a class
//
//     EnumName(Suit::Hearts)         "Hearts"
//     EnumParse<Suit>("Spades")      Suit::Spades, or nothing for any other text
//     EnumValues<Suit>()             all members, in ascending order of their values
#pragma once
#include <algorithm>
#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "foundation/each_argument.h"

// The enumeration is nested in a class of its own, so that its list of members can be found from its type
// alone.
#define LUMIDOR_ENUM(Name, ...)                                                \
    struct Name##Enum {                                                        \
        enum class Name : int { __VA_ARGS__ };                                 \
        friend constexpr auto MembersOf(Name)                                  \
        {                                                                      \
            enum Plain : int { __VA_ARGS__ };                                  \
            return std::array{LUMIDOR_EACH(LUMIDOR_ENUM_MEMBER, __VA_ARGS__)}; \
        }                                                                      \
    };                                                                         \
    using Name = Name##Enum::Name

// For "Hearts = 7" the first part reads `(EnumMemberValue)Hearts = 7`, an assignment that changes nothing.
#define LUMIDOR_ENUM_MEMBER(member) \
    ::lumidor::EnumMember{((::lumidor::EnumMemberValue)member).value, #member},

namespace lumidor {

struct EnumMemberValue {
    int value;
    constexpr explicit EnumMemberValue(int value) : value(value) {}
    constexpr const EnumMemberValue& operator=(int) const { return *this; }
};

struct EnumMember {
    int value;
    std::string_view name;
    constexpr EnumMember(int value, std::string_view text)
        : value(value), name(text.substr(0, text.find_first_of(" =")))
    {}
};

template<class E>
concept NamedEnum = requires(E e)
{
    MembersOf(e);
};

template<NamedEnum E>
inline constexpr auto enumMembers = MembersOf(E{});

std::string NameAmong(std::span<const EnumMember> members, int value);
const EnumMember* FindAmong(std::span<const EnumMember> members, std::string_view name);

// The member's name; the plain number when no member has that value.
template<NamedEnum E>
std::string EnumName(E value)
{
    return NameAmong(enumMembers<E>, int(value));
}

// Case-sensitive; white space around the name is ignored.
template<NamedEnum E>
std::optional<E> EnumParse(std::string_view name)
{
    auto* member = FindAmong(enumMembers<E>, name);
    return member ? std::optional(E(member->value)) : std::nullopt;
}

template<NamedEnum E>
constexpr auto EnumValues()
{
    std::array<E, enumMembers<E>.size()> values{};
    for (std::size_t i = 0; i < values.size(); ++i) values[i] = E(enumMembers<E>[i].value);
    std::sort(values.begin(), values.end());
    return values;
}

// Whether the values are 0, 1, 2 and so on without gaps or repeats, so that they can index a table.
template<NamedEnum E>
constexpr bool HasConsecutiveValuesFromZero()
{
    int expected = 0;
    for (E value : EnumValues<E>())
        if (int(value) != expected++) return false;
    return true;
}

}  // namespace lumidor
