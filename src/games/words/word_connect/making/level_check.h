// Checks a laid-out level by reading its printed grid, without any of the generator's rules.
#pragma once
#include <string>
#include <vector>

namespace lumidor::word_connect {

// What is wrong with the grid (as Crossword::AsString prints it) or its circle; empty when nothing is.
std::string FindFault(std::vector<std::string> words, const std::string& printedGrid, std::string circle);

}  // namespace lumidor::word_connect
