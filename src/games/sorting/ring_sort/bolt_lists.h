// Bolts as text, for logs and tests: "[3,1,_,_]" lists the slot values from the bottom up.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace lumidor::ring_sort {

std::string WriteBoltList(const std::vector<int>& slots);
// Every pair of brackets in the text is a bolt.
std::vector<std::vector<int>> ReadBoltLists(std::string_view text);

}  // namespace lumidor::ring_sort
