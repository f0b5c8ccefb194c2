// Texts with numbered placeholders, in the player's culture.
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
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

#include "foundation/enum_names.h"

namespace lumidor {

// A value on its way into a text. Numbers keep their value until their format is known.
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
    // An absent value is the empty text.
    template<class T>
    FormatValue(const std::optional<T>& value)
    {
        if (value) *this = FormatValue(*value);
    }
    // Types of our own tell their text themselves.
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

// The ordinary text of one value, as a placeholder without a format writes it.
template<class T>
std::string TextOf(const T& value)
{
    return FormatValue(value).Text();
}

}  // namespace lumidor
