// The text of any value, for log lines and notes.
//
//     AsString(Vec2(1.5f, -2))      [1.5,-2]
//     AsString(std::vector{1, 2})   [1, 2]       each element as JSON
//     AsString(scores)              {1:10, 2:20} a map, keys and values as JSON
//     AsString(record)              its JSON text
//     AsString2(names)              [anna, ben]  each element in its own text
//     Join(names, " and ")          anna and ben
//
// What is stored is written by ToJson (json.h); texts of lists differ from it by blanks.
#pragma once
#include <concepts>
#include <string>
#include <string_view>
#include <utility>

#include "foundation/save/json.h"
#include "foundation/text/format.h"

namespace lumidor {

// In the player's culture, as in "[1,5,2]" where a comma starts the decimals.
std::string AsString(const Vec2& value);
std::string AsString(const Vec2i& value);
std::string AsString(const Vec3& value);
std::string AsString(const Rect& value);

template<class List, class F>
requires std::invocable<F, decltype(*std::begin(std::declval<const List&>()))> std::string Join(
    const List& list, F&& mapping, std::string_view separator = ", ")
{
    std::string text;
    bool first = true;
    for (const auto& item : list) {
        if (!std::exchange(first, false)) text += separator;
        text += mapping(item);
    }
    return text;
}
template<class List>
std::string Join(const List& list, std::string_view separator = ", ")
{
    return Join(
        list, [](const auto& item) { return TextOf(item); }, separator);
}
template<class List>
std::string AsString2(const List& list, std::string_view separator = ", ")
{
    return "[" + Join(list, separator) + "]";
}

template<class K, class V>
std::string AsString(const std::pair<K, V>& value)
{
    return "[" + ToJson(value.first) + ", " + ToJson(value.second) + "]";
}

template<class T>
std::string AsString(const T& value)
{
    if constexpr (JsonOptional<T>)
        return value ? AsString(*value) : "null";
    else if constexpr (JsonMap<T>)
        return "{" + Join(value, [](auto& pair) { return ToJson(pair.first) + ":" + ToJson(pair.second); }) +
               "}";
    else if constexpr (requires { typename T::key_type; })  // a set
        return ToJson(value);
    else if constexpr (JsonList<T> && !std::is_convertible_v<const T&, std::string_view>)
        return "[" + Join(value, [](auto& item) { return ToJson(item); }) + "]";
    else
        return ToJson(value);
}

namespace ListUtil {

// "[ 1 2 3 ]"
template<class List>
std::string ToString(const List& list)
{
    return "[ " +
           Join(
               list, [](const auto& item) { return TextOf(item) + " "; }, "") +
           "]";
}

}  // namespace ListUtil

}  // namespace lumidor
