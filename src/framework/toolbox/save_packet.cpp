/*
 * Converts between values and the text kept in save files: Base64 in two alphabets and dates in
 * one fixed form, along with two helpers for splitting and searching text. Each pair of
 * conversions must be used with matching options to get the value back.
 */
#include "framework/toolbox/save_packet.h"

#include <algorithm>

#include "foundation/save/base64.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"

namespace lumidor::VespinFramework {

// Each character of `separators` separates by itself, and empty parts vanish: ",a,,b," with ","
// and "-" gives "a-b".
std::string Replace(std::string_view text, std::string_view separators, std::string_view newVal)
{
    std::string result;
    for (auto start = text.find_first_not_of(separators); start != text.npos;) {
        auto end = text.find_first_of(separators, start);
        if (!result.empty()) result += newVal;
        // After the last part `end` is npos; substr then stops at the end of the text, and the
        // next search ends the loop.
        result += text.substr(start, end - start);
        start = text.find_first_not_of(separators, end);
    }
    return result;
}

// An empty word is found in every text. Ignoring case means lowering both sides and searching
// again.
bool Contains(std::string_view source, std::string_view word, Case comparison)
{
    if (comparison == Case::Sensitive) return source.find(word) != source.npos;
    return Contains(ToLowerSafe(source), ToLowerSafe(word), Case::Sensitive);
}

std::string ToBase64(std::string_view text, bool safeMode)
{
    std::string encoded = Base64::Encode(Bytes(text.begin(), text.end()));
    // "/" can't stand in a file name, so this mode swaps it and "+" for "_" and "-".
    if (safeMode) {
        std::ranges::replace(encoded, '+', '-');
        std::ranges::replace(encoded, '/', '_');
    }
    return encoded;
}

std::string FromBase64(std::string text, bool safeMode)
{
    if (safeMode) {
        std::ranges::replace(text, '-', '+');
        std::ranges::replace(text, '_', '/');
    }
    Bytes bytes = Base64::Decode(text);
    return {bytes.begin(), bytes.end()};
}

std::string ToStringa(DateTime date, bool withTime)
{
    auto [year, month, day, hour, minute, second] = date.Parts();
    // Day first, padded with zeros: day 7 of month 3 begins "07/03/".
    std::string text = Format("{0:D2}/{1:D2}/{2:D4}", day, month, year);
    return withTime ? text + Format(" {0:D2}:{1:D2}:{2:D2}", hour, minute, second) : text;
}

DateTime ToDateTime(std::string_view text)
{
    // Ten characters are the length of a date without a time, which then means midnight.
    std::string whole = std::string(text) + (text.size() == 10 ? " 00:00:00" : "");
    auto date = DateTime::Parse(whole);  // which also takes another form
    // Writing the date out again must give the same text, so other forms that Parse accepts are
    // refused.
    if (!date || ToStringa(*date) != whole) throw std::invalid_argument("Not a date: " + std::string(text));
    return *date;
}

}  // namespace lumidor::VespinFramework
