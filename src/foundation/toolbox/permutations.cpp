/*
 * Lists permutations by swapping letters in place: each level of the recursion settles one
 * position and leaves the rest to the next.
 */
#include "foundation/toolbox/permutations.h"

#include <algorithm>

#include "foundation/text/text_forms.h"
#include "foundation/text/texts.h"

namespace lumidor {
namespace {

void Permute(std::vector<std::string_view>& letters, int first, int last, std::vector<std::string>& all)
{
    // An empty text arrives with last at -1, so neither this nor the loop adds anything.
    if (first == last) return all.push_back(Join(letters, ""));
    for (int i = first; i <= last; ++i) {
        std::swap(letters.at(first), letters.at(i));
        Permute(letters, first + 1, last, all);
        // Undone so that the next choice starts from the same order; for "abc", swapping a and c
        // gives cba before cab.
        std::swap(letters[first], letters[i]);
    }
}

}  // namespace

std::vector<std::string> GetPermutations(std::string_view text)
{
    return GetPermutations(text, 0, int(Letters(text).size()) - 1);
}

std::vector<std::string> GetPermutations(std::string_view text, int first, int last)
{
    auto letters = Letters(text);
    std::vector<std::string> all;
    Permute(letters, first, last, all);
    return all;
}

std::string GetAlphaOrderedPermutation(std::string_view text)
{
    auto letters = Letters(text);
    std::ranges::sort(letters);
    return Join(letters, "");
}

}  // namespace lumidor
