// A version number of three parts, such as 1.10.2, ordered by its numbers.
#pragma once
#include <compare>
#include <string>
#include <string_view>

namespace lumidor {

struct Versione {
    int majorVersion = 0, minorVersion = 0, hotfixVersion = 0;

    // A missing part is 0, and so is one that is no number, with a warning. Parts after the third are
    // ignored.
    explicit Versione(std::string_view text);

    std::string ToString() const;
    void Stampa() const;  // to the log
    friend auto operator<=>(const Versione&, const Versione&) = default;
};

}  // namespace lumidor
