/*
 * Converts slot values to bracketed text and back; the reader is a small character scanner that
 * ignores whatever stands outside brackets.
 */
#include "games/sorting/ring_sort/bolt_lists.h"

#include <cctype>

#include "foundation/text/text_forms.h"

namespace lumidor::ring_sort {

std::string WriteBoltList(const std::vector<int>& slots)
{
    auto slotText = [](int value) { return value == 0 ? "_" : std::to_string(value); };
    return "[" + Join(slots, slotText, ",") + "]";
}

std::vector<std::vector<int>> ReadBoltLists(std::string_view text)
{
    std::vector<std::vector<int>> bolts;
    bool isInside = false;
    for (char letter : text) {
        // A bracket starts with one zero slot and each comma adds another, so "[3,12,_]" reads as
        // 3, 12, 0: the underscore just leaves its zero.
        if (letter == '[') bolts.push_back({0});
        if (letter == '[' || letter == ']') isInside = letter == '[';
        if (!isInside) continue;
        if (letter == ',') bolts.back().push_back(0);
        if (std::isdigit(std::uint8_t(letter)))
            bolts.back().back() = bolts.back().back() * 10 + (letter - '0');
    }
    return bolts;
}

}  // namespace lumidor::ring_sort
