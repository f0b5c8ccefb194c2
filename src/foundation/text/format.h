// String formatting with numbered placeholders, in the player's culture.
//
//     Format("{0} of {1:N0}", 3, 12000)      "3 of 12,000"
//     Format("{0:F2} {1:00} {2,6}", ...)     two decimals, two digits, six columns from the right
//     Format("{{0}}")                        "{0}"
//
// N groups the thousands, F does not, D fills whole numbers with zeros, X is hexadecimal; patterns such as
// 0.0 give the least digits on both sides. A placeholder that makes no sense stays in the text.
#pragma once
#include <concepts>
#include <cstdint>
#include <iterator>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

#include "foundation/enum_names.h"

namespace lumidor {

struct Color;
struct Rect;
struct Vec2;
struct Vec2i;
struct Vec3;
template<class T>
class Ref;

// One argument of Format. Numbers stay numbers until their format is known.
class FormatValue {
public:
    FormatValue(bool value) : text_(value ? "True" : "False") {}
    FormatValue(char value) : text_(1, value) {}
    FormatValue(std::string_view value) : text_(value) {}
    FormatValue(const std::string& value) : text_(value) {}
    FormatValue(const char* value) : text_(value ? value : "") {}
    FormatValue(float value) : kind_(Kind::Float), real_(value) {}
    FormatValue(double value) : kind_(Kind::Double), real_(value) {}
    template<std::signed_integral T>
    FormatValue(T value) : kind_(Kind::Signed), signed_(value)
    {}
    template<std::unsigned_integral T>
    FormatValue(T value) : kind_(Kind::Unsigned), unsigned_(value)
    {}
    template<class E>
    requires std::is_enum_v<E> FormatValue(E value)
    {
        if constexpr (NamedEnum<E>)
            text_ = EnumName(value);
        else
            *this = FormatValue(std::underlying_type_t<E>(value));
    }
    FormatValue(const Vec2& value);  // "[1.5,-2]"
    FormatValue(const Vec2i& value);
    FormatValue(const Vec3& value);
    FormatValue(const Rect& value);
    FormatValue(const Color& value);   // "#RRGGBB", with two more digits when it is translucent
    FormatValue(const void* address);  // "0x7f10c0"; an absent object is the empty text
    FormatValue(std::nullptr_t) {}
    template<class T>
    FormatValue(const Ref<T>& reference) : FormatValue(static_cast<const void*>(reference.get()))
    {}
    // An absent value is the empty text.
    template<class T>
    FormatValue(const std::optional<T>& value)
    {
        if (value) *this = FormatValue(*value);
    }
    // Any type that has a ToString.
    template<class T>
    requires requires(const T& value)
    {
        {
            value.ToString()
            } -> std::convertible_to<std::string>;
    }
    FormatValue(const T& value) : text_(value.ToString()) {}

    // Follows a format such as "N2"; empty for the plain text.
    std::string Text(std::string_view format = {}) const;

private:
    enum class Kind { Text, Signed, Unsigned, Float, Double };
    Kind kind_ = Kind::Text;
    union {
        std::int64_t signed_ = 0;
        std::uint64_t unsigned_;
        double real_;
    };
    std::string text_;
};

std::string FormatAll(std::string_view text, const FormatValue* values, std::size_t count);

template<class... Values>
std::string Format(std::string_view text, const Values&... values)
{
    const FormatValue all[] = {FormatValue(values)..., FormatValue("")};
    return FormatAll(text, all, sizeof...(values));
}

std::string TextOfUnknownType(const std::type_info& type);  // "<lumidor::Move>"

// The text of any value: what a placeholder without a format writes, "[a, b]" for pairs and lists, and the
// type's name for everything else.
template<class T>
std::string TextOf(const T& value)
{
    if constexpr (std::constructible_from<FormatValue, const T&>) {
        return FormatValue(value).Text();
    } else if constexpr (requires { value.first, value.second; }) {
        return "[" + TextOf(value.first) + ", " + TextOf(value.second) + "]";
    } else if constexpr (requires { std::begin(value) != std::end(value); }) {
        std::string text;
        for (const auto& item : value) text += (text.empty() ? "[" : ", ") + TextOf(item);
        return text.empty() ? "[]" : text + "]";
    } else {
        return TextOfUnknownType(typeid(T));
    }
}

}  // namespace lumidor
