// The text of any value, for log lines and notes.
//
//     AsString(Vec2(1.5f, -2))      [1.5,-2]
//     AsString(std::vector{1, 2})   [1, 2]       each element as JSON
//     AsString(scores)              {1:10, 2:20} a map, keys and values as JSON
//     AsString(record)              its JSON text
//     AsString2(names)              [anna, ben]  each element in its own text
//
// What is stored is written by ToJson (json.h); texts of lists differ from it by blanks.
#pragma once
#include <string>
#include <string_view>

#include "foundation/format.h"
#include "foundation/json.h"

namespace lumidor {

struct Rect;

// In the player's culture, as in "[1,5,2]" where a comma starts the decimals.
std::string AsString(const Vec2& value);
std::string AsString(const Vec2i& value);
std::string AsString(const Vec3& value);
std::string AsString(const Rect& value);

template<class List, class F>
std::string JoinTexts(const List& list, std::string_view separator, F&& textOf)
{
    std::string text;
    bool first = true;
    for (const auto& item : list) {
        if (!std::exchange(first, false)) text += separator;
        text += textOf(item);
    }
    return text;
}

template<class K, class V>
std::string AsString(const std::pair<K, V>& value)
{
    return ToJson(value.first) + ":" + ToJson(value.second);
}

template<class T>
std::string AsString(const T& value)
{
    if constexpr (JsonOptional<T>)
        return value ? AsString(*value) : "null";
    else if constexpr (JsonMap<T>)
        return "{" + JoinTexts(value, ", ", [](auto& pair) { return AsString(pair); }) + "}";
    else if constexpr (JsonList<T> && !std::is_convertible_v<const T&, std::string_view>)
        return "[" + JoinTexts(value, ", ", [](auto& item) { return ToJson(item); }) + "]";
    else
        return ToJson(value);
}

template<class List>
std::string AsString2(const List& list, std::string_view separator = ", ")
{
    return "[" + JoinTexts(list, separator, [](auto& item) { return TextOf(item); }) + "]";
}

}  // namespace lumidor
