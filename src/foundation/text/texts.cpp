/*
 * Cuts, searches and converts UTF-8 texts without regard to the player's culture. Whatever counts
 * or exchanges letters steps through the text with FirstLetter, so a letter of several bytes is
 * never split. Searches work on bytes and yield byte offsets. Functions that return string_view
 * point into the caller's text, which must outlive the result.
 */
#include "foundation/text/texts.h"

#include <algorithm>
#include <cctype>
#include <charconv>

#include "foundation/text/format.h"

namespace lumidor {
namespace {

// Each letter takes as many bytes in one line as in the other.
constexpr std::string_view small = "abcdefghijklmnopqrstuvwxyzàáâãäåæçèéêëìíîïðñòóôõöøùúûüýþÿœ";
// Must list the letters in the same order as the line above, because Exchange carries a byte
// offset from one to the other. A letter in neither, such as ß, stays as it is.
constexpr std::string_view large = "ABCDEFGHIJKLMNOPQRSTUVWXYZÀÁÂÃÄÅÆÇÈÉÊËÌÍÎÏÐÑÒÓÔÕÖØÙÚÛÜÝÞŸŒ";
// Checks only the total length; order and the size of each pair have to be kept by hand.
static_assert(small.size() == large.size());

// How many bytes the first letter takes.
std::size_t FirstLetter(std::string_view text)
{
    // Bytes of the form 10xxxxxx continue a letter, so "é" counts 2. The result is at least 1 even
    // for an empty text, so callers check for that first.
    std::size_t length = 1;
    while (length < text.size() && (text[length] & 0xC0) == 0x80) ++length;
    return length;
}

std::string Exchange(std::string_view text, std::string_view from, std::string_view to)
{
    std::string result;
    while (!text.empty()) {
        auto letter = text.substr(0, FirstLetter(text));
        // The offset found in one table is where the counterpart starts in the other, and the
        // counterpart has the same size. The result therefore has as many bytes as the text.
        auto found = from.find(letter);
        result += found == from.npos ? letter : to.substr(found, letter.size());
        text.remove_prefix(letter.size());
    }
    return result;
}

}  // namespace

std::string ToUpperSafe(std::string_view text)
{
    return Exchange(text, small, large);
}

std::string ToLowerSafe(std::string_view text)
{
    return Exchange(text, large, small);
}

char ToUpperSafe(char letter)
{
    // Only ASCII changes; a single byte of a longer letter passes through untouched.
    return letter >= 'a' && letter <= 'z' ? char(letter - 'a' + 'A') : letter;
}

char ToLowerSafe(char letter)
{
    return letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter;
}

std::string ToUpperFirst(std::string_view text)
{
    // FirstLetter would give 1 here, and substr(1) of an empty text throws.
    if (text.empty()) return {};
    std::size_t first = FirstLetter(text);
    return ToUpperSafe(text.substr(0, first)).append(text.substr(first));
}

std::vector<std::string_view> Letters(std::string_view text)
{
    std::vector<std::string_view> letters;
    for (; !text.empty(); text.remove_prefix(letters.back().size()))
        letters.push_back(text.substr(0, FirstLetter(text)));
    return letters;
}

std::string Truncate(std::string_view value, int maxLength, std::string_view suffix)
{
    // Drops up to maxLength letters from the front; what remains is the part to cut. "abcde" with
    // 3 leaves "de" and gives "abc...", so the suffix comes on top of maxLength. A text that just
    // fits leaves nothing and gets no suffix.
    auto rest = value;
    while (!rest.empty() && maxLength-- > 0) rest.remove_prefix(FirstLetter(rest));
    if (rest.empty()) return std::string(value);
    return std::string(value.substr(0, value.size() - rest.size())).append(suffix);
}

std::string ReplaceFirst(std::string_view text, std::string_view search, std::string_view replace)
{
    std::string result(text);
    auto found = text.find(search);
    return found == text.npos ? result : result.replace(found, search.size(), replace);
}

std::string RemoveFirst(std::string_view text, std::string_view search)
{
    return ReplaceFirst(text, search, "");
}

std::string Reversed(std::string_view text)
{
    std::string result;
    // Whole letters are put in front, which keeps the bytes within each in order.
    for (auto letter : Letters(text)) result.insert(0, letter);
    return result;
}

std::string_view TruncateAfterN(std::string_view source, std::string_view separator, int count,
                                bool includeFinalSeparator)
{
    // A count below 1 cuts nothing.
    if (count < 1) return source;
    // Ends at the start of the count-th separator: in "a.b.c" with "." and 2 it finds 1, then 3,
    // and the result is "a.b", or "a.b." with the separator.
    auto found = source.find(separator);
    while (found != source.npos && --count > 0) found = source.find(separator, found + 1);
    if (found == source.npos) return source;
    return source.substr(0, found + (includeFinalSeparator ? separator.size() : 0));
}

std::string_view TruncateAtFirst(std::string_view source, std::string_view separator, bool includeSeparator)
{
    return TruncateAfterN(source, separator, 1, includeSeparator);
}

std::string_view TruncateAtFirstOfAnyOf(std::string_view source, std::string_view separators,
                                        bool includeFinalCharacter)
{
    auto found = source.find_first_of(separators);
    return found == source.npos ? source : source.substr(0, found + includeFinalCharacter);
}

std::vector<std::string> Split(std::string_view text, char separator)
{
    std::vector<std::string> parts;
    for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
        parts.emplace_back(text.substr(0, end));
    // The rest after the last separator is always a part, so "a," gives "a" and "", and an empty
    // text gives one empty part.
    parts.emplace_back(text);
    return parts;
}

std::string Trimmed(std::string_view text)
{
    constexpr std::string_view blanks = " \t\r\n\v\f";
    // For a text of blanks only, the search gives npos and min turns that into the whole length.
    // Below, npos + 1 wraps to 0, and the result is empty.
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    return std::string(text.substr(0, text.find_last_not_of(blanks) + 1));
}

template<class Number>
std::optional<Number> ParseNumber(std::string_view text)
{
    Number value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // from_chars stops at the first character that doesn't belong, so "12x" is refused by the
    // check of end. A number too large for the type is refused by the error.
    if (text.empty() || error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

template<class Number>
std::string NumberText(Number value)
{
    char digits[40];
    // to_chars writes no terminating zero, so its end pointer bounds the text.
    return std::string(digits, std::to_chars(digits, std::end(digits), value).ptr);
}

// The templates are defined here and not in the header, so other files can link only the types
// instantiated below. A new type needs its own line.
#define LUMIDOR_NUMBER(Number)                                            \
    template std::optional<Number> ParseNumber<Number>(std::string_view); \
    template std::string NumberText<Number>(Number);
LUMIDOR_NUMBER(int)
LUMIDOR_NUMBER(std::int64_t)
LUMIDOR_NUMBER(float)
LUMIDOR_NUMBER(double)
#undef LUMIDOR_NUMBER

std::string PercentEncoded(std::string_view text)
{
    std::string encoded;
    // Encodes byte by byte: "é" becomes "%C3%A9". Unsigned, because isalnum must not get a
    // negative value.
    for (unsigned char c : text) {
        bool isPlain = (c < 128 && std::isalnum(c)) || std::string_view("-._~").find(char(c)) != text.npos;
        encoded += isPlain ? std::string(1, char(c)) : Format("%{0:X2}", int(c));
    }
    return encoded;
}

int GetFirstInteger(std::string_view text)
{
    // Without a sign or digit, start is the length, the loop sees nothing and the result is 0.
    auto start = std::min(text.find_first_of("-0123456789"), text.size());
    bool negative = start < text.size() && text[start] == '-';
    int value = 0;
    for (char c : text.substr(start + negative)) {
        if (c < '0' || c > '9') break;
        value = value * 10 + (c - '0');
    }
    return negative ? -value : value;
}

std::vector<int> AllIndexesOf(std::string_view haystack, std::string_view needle)
{
    std::vector<int> places;
    // An empty needle would match without moving on, and the loop would never end.
    if (needle.empty()) return places;
    // Lowering keeps the byte length of each letter, so places in the lowered copy are also byte
    // offsets in the haystack.
    std::string lowHaystack = ToLowerSafe(haystack), lowNeedle = ToLowerSafe(needle);
    for (auto found = lowHaystack.find(lowNeedle); found != lowHaystack.npos;
         found = lowHaystack.find(lowNeedle, found + lowNeedle.size()))
        places.push_back(int(found));
    return places;
}

}  // namespace lumidor
