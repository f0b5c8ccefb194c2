/*
 * Fills the placeholders of a text and writes numbers in the forms that a format asks for.
 * FormatAll finds the braces, Parse splits what is between them, and FormatValue::Text chooses the
 * form. Numbers other than hexadecimal ones are first turned into a Decimal, then rounded if the
 * format calls for it, and finally put together by Written, which takes the decimal separator from
 * the current culture. What cannot be understood is not an error: a bad placeholder stays in the
 * text and a bad format gives the plain value.
 */
#include "foundation/text/format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>

#include "foundation/text/culture.h"

namespace lumidor {
namespace {

// A number as its decimal digits, so that it is rounded in decimal: 2.675 to 2.68, 0.5 to 1.
struct Decimal {
    bool negative = false;
    std::string digits;  // without leading zeros
    // 0.05 is "5" with the point at -1, and the real number 1200 is "12" with the point at 4. Zero
    // has no digits at all.
    int point = 0;       // how many of the digits stand before it; may lie outside of them

    // Places outside the digits read as zeros, so padding and dropped zeros need no storage.
    char At(int place) const { return place >= 0 && place < int(digits.size()) ? digits[place] : '0'; }
    void Round(int decimals);
    std::string Written(int before, int decimals, std::string_view group) const;
    int Decimals() const { return std::max(0, int(digits.size()) - point); }
};

void Decimal::Round(int decimals)
{
    // The number of digits to keep. 2.675 with two decimals keeps 3 of "2675"; the 5 behind them
    // turns "267" into "268".
    int keep = point + decimals;
    if (keep >= int(digits.size())) return;
    bool up = At(keep) >= '5';
    // Below 0 when the rounding place lies before the first digit, as for 0.001 with one decimal;
    // then nothing is left.
    digits.resize(std::max(keep, 0));
    // Nines at the end would become zeros, so they are dropped and the digit before them goes up.
    if (up && keep >= 0) {
        while (!digits.empty() && digits.back() == '9') digits.pop_back();
        // All kept digits were nines, or none was kept: 9.99 with one decimal becomes "1" with the
        // point at 2, which is 10, and 0.5 without decimals becomes 1.
        if (digits.empty()) {
            digits = "1";
            ++point;
        } else {
            ++digits.back();
        }
    }
    while (!digits.empty() && digits.back() == '0') digits.pop_back();
    // Also drops the minus, so -0.4 without decimals is "0" and not "-0".
    if (digits.empty()) *this = {};
}

// With at least `before` digits in front of the point and exactly `decimals` behind it.
std::string Decimal::Written(int before, int decimals, std::string_view group) const
{
    std::string text = negative ? "-" : "";
    // Counts the digits still to come before the point. For 5 with two digits, At(-1) gives the
    // leading zero and At(0) the 5: "05".
    for (int left = std::max(point, before); left > 0; --left) {
        text += At(point - left);
        // A separator follows when a multiple of three digits is left: for 12000 after the 2.
        if (left > 1 && left % 3 == 1) text += group;
    }
    if (decimals > 0) text += Culture::Current().decimal;
    for (int i = 0; i < decimals; ++i) text += At(point + i);
    return text;
}

template<class T>
Decimal DigitsOfWhole(T value)
{
    char buffer[24] = {};
    auto end = std::to_chars(buffer, buffer + sizeof buffer, value).ptr;
    Decimal result;
    result.negative = buffer[0] == '-';
    result.digits.assign(buffer + result.negative, end);
    // The same form of zero that DigitsOfReal gives.
    if (result.digits == "0") result.digits.clear();
    result.point = int(result.digits.size());
    return result;
}

// The fewest digits that mean this very number.
template<class T>
Decimal DigitsOfReal(T value)
{
    char buffer[40];  // "-1.2345e-07"
    // One byte stays free for the closing zero, which atoi needs.
    char* end = std::to_chars(buffer, buffer + sizeof buffer - 1, value, std::chars_format::scientific).ptr;
    *end = 0;
    char* exponent = std::find(buffer, end, 'e');
    Decimal result;
    result.negative = buffer[0] == '-';
    std::copy_if(buffer, exponent, std::back_inserter(result.digits),
                 [](char c) { return c >= '0' && c <= '9'; });
    // The scientific form has one digit before its point, so the place is the exponent plus one:
    // "1.5e+00" gives 1.
    result.point = std::atoi(exponent + 1) + 1;
    // Zero would otherwise keep a digit "0", and negative zero its minus.
    if (value == 0) result = {};
    return result;
}

std::string Plain(const Decimal& number)
{
    // Very large and very small numbers would be mostly zeros.
    if (number.point > 15 || number.point < -4) {
        // Written as a number with one digit before the point, then the exponent with at least two
        // digits: 1.5e20 gives "1.5E+20" and 0.000001 gives "1E-06".
        Decimal front = number;
        front.point = 1;
        int exponent = number.point - 1;
        std::string size = std::to_string(std::abs(exponent));
        return front.Written(1, front.Decimals(), "") + (exponent < 0 ? "E-" : "E+") +
               std::string(size.size() < 2, '0') + size;
    }
    return number.Written(1, number.Decimals(), "");
}

std::string Hexadecimal(std::uint64_t value, int least)
{
    std::string text;
    // Digits come out lowest first and are reversed below. At least one is written, so 0 gives
    // "0".
    for (; value || int(text.size()) < std::max(least, 1); value >>= 4)
        text += "0123456789ABCDEF"[value & 15];
    std::ranges::reverse(text);
    return text;
}

// A pattern such as "00" or "#,##0.0#": 0 is a digit that always shows, # one that shows where there is any.
std::string Patterned(Decimal number, std::string_view pattern)
{
    // Without a point the part behind it is empty and the number is rounded to a whole one.
    auto point = std::min(pattern.find('.'), pattern.size());
    auto before = pattern.substr(0, point), behind = pattern.substr(point);
    number.Round(int(std::ranges::count(behind, '0') + std::ranges::count(behind, '#')));
    // Rounding has dropped zeros at the end, so only the 0 places bring them back: with "0.0#", 2
    // is "2.0" and 1.234 is "1.23".
    int decimals = std::max(number.Decimals(), int(std::ranges::count(behind, '0')));
    // Any comma before the point turns on grouping by thousands, wherever it stands.
    auto group = before.find(',') != before.npos ? Culture::Current().group : std::string_view();
    return number.Written(int(std::ranges::count(before, '0')), decimals, group);
}

// The number behind a format's letter; none when something else stands there.
std::optional<int> Precision(std::string_view digits, int usual)
{
    if (digits.empty()) return usual;
    int value = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    if (error != std::errc() || end != digits.data() + digits.size() || value < 0 || value > 99) return {};
    return value;
}

std::size_t Columns(std::string_view text)
{
    // Bytes of the form 10xxxxxx continue a UTF-8 letter and are not counted, so é takes one
    // column.
    return std::ranges::count_if(text, [](char c) { return (c & 0xC0) != 0x80; });
}

// What stands between the braces: number, columns and format.
struct Placeholder {
    std::size_t index = 0;
    int columns = 0;
    std::string_view format;
};

std::optional<Placeholder> Parse(std::string_view text)
{
    Placeholder result;
    // Split at the first colon, so commas in the format are not taken for columns: "0,6:N1" is
    // number 0, six columns and format "N1".
    auto colon = std::min(text.find(':'), text.size());
    if (colon < text.size()) result.format = text.substr(colon + 1);
    const char *at = text.data(), *end = at + colon;
    auto index = std::from_chars(at, end, result.index);
    if (index.ec != std::errc()) return {};
    if (index.ptr == end) return result;
    if (*index.ptr != ',') return {};
    at = std::find_if(index.ptr + 1, end, [](char c) { return c != ' '; });
    auto columns = std::from_chars(at, end, result.columns);
    // Nothing but the number may follow the comma, and the limit keeps a mistyped width from
    // filling the text with spaces.
    if (columns.ec != std::errc() || columns.ptr != end || std::abs(result.columns) > 1000) return {};
    return result;
}

}  // namespace

std::string FormatValue::Text(std::string_view format) const
{
    if (kind_ == Kind::Text) return text_;
    bool real = kind_ == Kind::Float || kind_ == Kind::Double;
    // These have no digits and must be answered before DigitsOfReal.
    if (real && std::isnan(real_)) return "NaN";
    if (real && std::isinf(real_)) return real_ < 0 ? "-Infinity" : "Infinity";

    // A float goes back to its own type first: as a double, 0.1f would show the many digits of its
    // inexact value.
    Decimal number = kind_ == Kind::Signed     ? DigitsOfWhole(signed_)
                     : kind_ == Kind::Unsigned ? DigitsOfWhole(unsigned_)
                     : kind_ == Kind::Float    ? DigitsOfReal(float(real_))
                                               : DigitsOfReal(real_);
    // Whole numbers are written in full, however long; only real ones may get an exponent.
    if (format.empty()) return real ? Plain(number) : number.Written(1, 0, "");
    if (format.find_first_not_of("0#.,") == format.npos) return Patterned(number, format);

    char letter = char(format[0] & ~0x20);  // "n0" means the same as "N0"
    auto precision = Precision(format.substr(1), letter == 'N' || letter == 'F' ? 2 : 0);
    if (precision && (letter == 'N' || letter == 'F')) {
        number.Round(*precision);
        return number.Written(1, *precision, letter == 'N' ? Culture::Current().group : "");
    }
    if (precision && !real && letter == 'D') return number.Written(std::max(*precision, 1), 0, "");
    if (precision && !real && letter == 'X') return Hexadecimal(unsigned_, *precision);
    // The letter is unknown, its number is bad or it does not suit the value, such as "D3" for
    // 1.5.
    return Text();
}

std::string FormatAll(std::string_view text, const FormatValue* values, std::size_t count)
{
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        // A doubled brace gives one brace, and the second is skipped.
        if ((c != '{' && c != '}') || (i + 1 < text.size() && text[i + 1] == c)) {
            result += c;
            if (c == '{' || c == '}') ++i;
            continue;
        }
        // A single closing brace has no placeholder and is copied below.
        auto end = c == '{' ? text.find('}', i) : text.npos;
        auto found = end == text.npos ? std::nullopt : Parse(text.substr(i + 1, end - i - 1));
        if (!found || found->index >= count) {
            // Only the brace is copied, and the search goes on right behind it: in "{a {0}" the
            // inner placeholder is still filled.
            result += c;
            continue;
        }
        std::string value = values[found->index].Text(found->format);
        std::size_t columns = std::abs(found->columns), used = Columns(value);
        std::string gap(columns > used ? columns - used : 0, ' ');
        // Positive columns push the value to the right, negative ones to the left; a value that is
        // too long is not cut.
        result += found->columns > 0 ? gap + value : value + gap;
        // Goes on behind the closing brace, so braces within a value are not read as placeholders.
        i = end;
    }
    return result;
}

}  // namespace lumidor
