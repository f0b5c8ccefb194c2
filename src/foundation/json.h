// Values as JSON text and back.
//
//     std::string text = ToJson(progress);                // {"level":3,"board":[1,2]}
//     auto progress = FromJson<Progress>(text);           // throws JsonError on damaged text
//     auto progress = FromJson(text, Progress(settings)); // members that the text lacks keep these values
//
// Knows numbers, enumerations (as numbers), texts, records (record.h), optionals (null when absent), lists,
// sets, maps, vectors, colours ("RRGGBB") and dates (ISO 8601). For a type of your own specialise JsonConv.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "foundation/record.h"

namespace lumidor {

struct JsonError : std::runtime_error {
    using runtime_error::runtime_error;
};

enum class JsonStyle {
    Compact,
    Indented,  // two spaces a level, and without the members that are null
};

// A JSON value. Objects keep the order of their members.
class Json {
public:
    struct Member;
    using List = std::vector<Json>;
    using Object = std::vector<Member>;

    Json() = default;  // null
    static Json Parse(std::string_view text);
    std::string Text(JsonStyle style = JsonStyle::Compact) const;

    template<class T>
    static Json Of(const T& value);
    template<class T>
    T To() const;
    // Lists are emptied first; members of records that are not in the JSON stay as they are.
    template<class T>
    void ReadInto(T& target) const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(value_); }
    // These throw when the value is of another kind.
    const List& AsList() const;
    const Object& AsObject() const;
    const std::string& AsText() const;
    bool AsBool() const;
    double AsNumber() const;
    std::int64_t AsWhole(std::int64_t min, std::int64_t max) const;
    std::uint64_t AsUnsigned() const;

    // The member of an object, or null when there is none.
    const Json* Find(std::string_view name) const;
    // Makes an object of a null. A name that is set again keeps its place.
    template<class T>
    Json& Set(std::string_view name, const T& value)
    {
        return Put(name, Of(value));
    }

private:
    friend class JsonBuilder;
    using Value =
        std::variant<std::monostate, bool, std::int64_t, std::uint64_t, float, double, std::string, List, Object>;
    explicit Json(Value value) : value_(std::move(value)) {}
    Json& Put(std::string_view name, Json value);

    Value value_;
};

struct Json::Member {
    std::string name;
    Json value;
};

// The way of a type to and from JSON:  static Json Write(const T&);  static T Read(const Json&);
template<class T>
struct JsonConv;

template<class T>
std::string ToJson(const T& value, JsonStyle style = JsonStyle::Compact)
{
    return Json::Of(value).Text(style);
}

// Throws JsonError when the text is damaged or doesn't fit the type.
template<class T>
T FromJson(std::string_view text, T start = T())
{
    Json::Parse(text).ReadInto(start);
    return start;
}

}  // namespace lumidor

#include "foundation/json_values.h"
