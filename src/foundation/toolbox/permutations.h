// Permutations of the letters of a text.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace lumidor {

// All n! of them, also where letters repeat: "abc" gives abc, acb, bac, bca, cba, cab. None for "".
std::vector<std::string> GetPermutations(std::string_view text);
// Only the positions from `first` to `last` move.
std::vector<std::string> GetPermutations(std::string_view text, int first, int last);
// "banana" gives "aaabnn".
std::string GetAlphaOrderedPermutation(std::string_view text);

}  // namespace lumidor
