// Records that list their members once, for saving, loading and comparing.
//
//     struct Progress {
//         int level = 1;
//         std::vector<int> board;
//         LUMIDOR_RECORD(level, board)
//     };
//
// Records compare with ==, and json.h writes and reads them with their members in the listed order. Members
// of a base may be listed too; what isn't listed is neither saved nor compared. A record can't be declared
// inside a function.
#pragma once
#include <array>
#include <cstddef>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>

#define LUMIDOR_RECORD(...)                                                                \
    static constexpr std::string_view RecordNames()                                        \
    {                                                                                      \
        return #__VA_ARGS__;                                                               \
    }                                                                                      \
    auto RecordMembers()                                                                   \
    {                                                                                      \
        return std::tie(__VA_ARGS__);                                                      \
    }                                                                                      \
    auto RecordMembers() const                                                             \
    {                                                                                      \
        return std::tie(__VA_ARGS__);                                                      \
    }                                                                                      \
    template<class LumidorRecord>                                                          \
    bool operator==(const LumidorRecord& other)                                            \
        const requires std::is_same_v<LumidorRecord, std::remove_cvref_t<decltype(*this)>> \
    {                                                                                      \
        return RecordMembers() == other.RecordMembers();                                   \
    }

namespace lumidor {

template<class T>
concept Record = requires(const T& value)
{
    T::RecordNames();
    value.RecordMembers();
};

// The members' names in the listed order.
template<Record T>
constexpr auto SplitRecordNames()
{
    std::array<std::string_view, std::tuple_size_v<decltype(std::declval<T&>().RecordMembers())>> names;
    std::string_view rest = T::RecordNames();
    for (auto& name : names) {
        auto comma = rest.find(',');
        name = rest.substr(0, comma);
        rest.remove_prefix(comma == rest.npos ? rest.size() : rest.find_first_not_of(", ", comma));
    }
    return names;
}
template<Record T>
inline constexpr auto recordNames = SplitRecordNames<T>();

// Calls visit(name, member) for each member.
template<class T, class F>
void ForEachMember(T& record, F&& visit)
{
    std::apply(
        [&](auto&... members) {
            [[maybe_unused]] std::size_t i = 0;
            (visit(recordNames<std::remove_const_t<T>>[i++], members), ...);
        },
        record.RecordMembers());
}

}  // namespace lumidor
