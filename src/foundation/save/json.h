// Values as JSON text and back.
//
//     std::string text = ToJson(progress);                // {"level":3,"board":[1,2]}
//     auto progress = FromJson<Progress>(text);           // throws JsonError on damaged text
//     auto progress = FromJson(text, Progress(settings)); // members that the text lacks keep these values
//
// Knows numbers, enumerations (as numbers), texts, records (record.h), optionals (null when absent), lists,
// sets, maps, vectors, colours ("RRGGBB") and dates (ISO 8601). For a type of your own specialise JsonConv.
#pragma once
#include <cstdint>
#include <limits>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "foundation/save/record.h"

namespace lumidor {

struct Vec2;
struct Vec2i;
struct Vec3;
struct Vec4;
struct Color;
struct DateTime;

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

    Json();  // null
    explicit Json(bool value);
    explicit Json(std::int64_t value);
    explicit Json(std::uint64_t value);
    explicit Json(float value);
    explicit Json(double value);
    explicit Json(std::string value);
    explicit Json(List value);
    explicit Json(Object value);
    // Out of line, because a variant is slow to compile.
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(const Json&);
    Json& operator=(Json&&) noexcept;
    ~Json();

    static Json Parse(std::string_view text);
    std::string Text(JsonStyle style = JsonStyle::Compact) const;

    template<class T>
    static Json Of(const T& value);
    template<class T>
    T To() const
    {
        T value{};
        ReadInto(value);
        return value;
    }
    // Lists are emptied first; members of records that are not in the JSON stay as they are.
    template<class T>
    void ReadInto(T& target) const;

    bool IsNull() const;
    bool IsText() const;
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
    friend class JsonPrinter;
    using Value = std::variant<std::monostate, bool, std::int64_t, std::uint64_t, float, double, std::string,
                               List, Object>;
    Json& Put(std::string_view name, Json value);
    template<class T>
    const T& As(std::string_view expected) const;

    Value value_;
};

struct Json::Member {
    std::string name;
    Json value;
};

// Converts a type to and from JSON:  static Json WriteJson(const T&);  static T ReadJson(const Json&);
template<class T>
struct JsonConv;

// Objects with the members x, y and so on.
struct Vec2Conv {
    static Json WriteJson(const Vec2& value);
    static Vec2 ReadJson(const Json& json);
};
struct Vec3Conv {
    static Json WriteJson(const Vec3& value);
    static Vec3 ReadJson(const Json& json);
};
struct Vec4Conv {
    static Json WriteJson(const Vec4& value);
    static Vec4 ReadJson(const Json& json);
};
struct Vec2iConv {
    static Json WriteJson(const Vec2i& value);
    static Vec2i ReadJson(const Json& json);
};
// "RRGGBB", without the alpha.
struct ColorConv {
    static Json WriteJson(const Color& value);
    static Color ReadJson(const Json& json);
};
struct DateTimeConv {
    static Json WriteJson(const DateTime& value);
    static DateTime ReadJson(const Json& json);
};
template<>
struct JsonConv<Vec2> : Vec2Conv {};
template<>
struct JsonConv<Vec3> : Vec3Conv {};
template<>
struct JsonConv<Vec4> : Vec4Conv {};
template<>
struct JsonConv<Vec2i> : Vec2iConv {};
template<>
struct JsonConv<Color> : ColorConv {};
template<>
struct JsonConv<DateTime> : DateTimeConv {};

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

// --- how the types are told apart ---

template<class T>
concept JsonConvertible = requires
{
    sizeof(JsonConv<T>);
};
template<class T>
concept JsonOptional = requires(T value)
{
    value.has_value();
    value.reset();
};
template<class T>
concept JsonMap = requires
{
    typename T::mapped_type;
};
template<class T>
concept JsonList = requires(const T& value)
{
    typename T::value_type;
    value.begin();
    value.end();
};

template<class T>
Json Json::Of(const T& value)
{
    if constexpr (std::is_same_v<T, Json>) {
        return value;
    } else if constexpr (JsonConvertible<T>) {
        return JsonConv<T>::WriteJson(value);
    } else if constexpr (std::is_enum_v<T>) {
        return Of(std::underlying_type_t<T>(value));
    } else if constexpr (std::is_same_v<T, bool> || std::is_floating_point_v<T>) {
        return Json(value);
    } else if constexpr (std::is_same_v<T, char>) {
        return Json(std::string(1, value));
    } else if constexpr (std::is_integral_v<T>) {
        if (std::in_range<std::int64_t>(value)) return Json(std::int64_t(value));
        return Json(std::uint64_t(value));
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        return Json(std::string(std::string_view(value)));
    } else if constexpr (JsonOptional<T>) {
        return value ? Of(*value) : Json();
    } else if constexpr (Record<T>) {
        Object object;
        ForEachMember(value, [&](auto name, auto& member) {
            object.push_back({std::string(name), Of(member)});
        });
        return Json(std::move(object));
    } else if constexpr (JsonMap<T>) {
        Object object;
        for (auto& [key, entry] : value) {
            Json name = Of(key);
            object.push_back({name.IsText() ? name.AsText() : name.Text(), Of(entry)});
        }
        return Json(std::move(object));
    } else {
        static_assert(JsonList<T>, "This type has no JSON form: give it LUMIDOR_RECORD or a JsonConv");
        List list;
        for (const auto& item : value) list.push_back(Of<typename T::value_type>(item));
        return Json(std::move(list));
    }
}

template<class T>
void Json::ReadInto(T& target) const
{
    if constexpr (std::is_same_v<T, Json>) {
        target = *this;
    } else if constexpr (JsonConvertible<T>) {
        target = JsonConv<T>::ReadJson(*this);
    } else if constexpr (std::is_enum_v<T>) {
        target = T(To<std::underlying_type_t<T>>());
    } else if constexpr (std::is_same_v<T, bool>) {
        target = AsBool();
    } else if constexpr (std::is_floating_point_v<T>) {
        target = T(AsNumber());
    } else if constexpr (std::is_same_v<T, char>) {
        if (AsText().size() != 1) throw JsonError("Expected one letter, found " + Text());
        target = AsText()[0];
    } else if constexpr (std::is_unsigned_v<T> && sizeof(T) == 8) {
        target = AsUnsigned();
    } else if constexpr (std::is_integral_v<T>) {
        target = T(AsWhole(std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    } else if constexpr (JsonOptional<T>) {
        if (IsNull())
            target.reset();
        else
            target = To<typename T::value_type>();
    } else if constexpr (Record<T>) {
        if (IsNull()) return;
        AsObject();
        ForEachMember(target, [&](auto name, auto& member) {
            if (auto* json = Find(name)) json->ReadInto(member);
        });
    } else if constexpr (requires { std::tuple_size<T>::value; }) {
        auto& list = AsList();
        if (list.size() > target.size()) throw JsonError("Too long a list: " + Text());
        for (std::size_t i = 0; i < list.size(); ++i) list[i].ReadInto(target[i]);
    } else {
        target.clear();
        if (IsNull()) return;
        if constexpr (std::is_same_v<T, std::string>) {
            target = AsText();
        } else if constexpr (JsonMap<T>) {
            using Key = typename T::key_type;
            for (auto& [name, entry] : AsObject()) {
                if constexpr (std::is_same_v<Key, std::string>)
                    entry.ReadInto(target[name]);
                else
                    entry.ReadInto(target[Parse(name).template To<Key>()]);
            }
        } else {
            for (auto& item : AsList())
                target.insert(target.end(), item.template To<typename T::value_type>());
        }
    }
}

}  // namespace lumidor
