// For readers of saved games, which refuse a damaged one by throwing.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>

namespace lumidor {

inline void Require(bool condition, std::string_view whatIsWrong = "The saved game is damaged")
{
    if (!condition) throw std::runtime_error(std::string(whatIsWrong));
}

}  // namespace lumidor
