#include "foundation/toolbox/permutations.h"

#include <algorithm>

namespace lumidor {
namespace {

void Permute(std::string& text, int first, int last, std::vector<std::string>& all)
{
    if (first == last) return all.push_back(text);
    for (int i = first; i <= last; ++i) {
        std::swap(text.at(first), text.at(i));
        Permute(text, first + 1, last, all);
        std::swap(text[first], text[i]);
    }
}

}  // namespace

std::vector<std::string> GetPermutations(std::string text)
{
    return GetPermutations(text, 0, int(text.size()) - 1);
}

std::vector<std::string> GetPermutations(std::string text, int first, int last)
{
    std::vector<std::string> all;
    Permute(text, first, last, all);
    return all;
}

std::string GetAlphaOrderedPermutation(std::string text)
{
    std::ranges::sort(text);
    return text;
}

}  // namespace lumidor
