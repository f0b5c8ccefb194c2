// A game's A/B values as plain numbers, so that the rules can look up their settings without a store.
#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "foundation/log/enforce.h"
#include "foundation/text/format.h"

namespace lumidor::board {

class AbValues {
public:
    static constexpr int unset = -1;

    AbValues(std::vector<int> values = {}) : values_(std::move(values)) {}

    int operator[](int index) const { return index < int(values_.size()) ? values_[index] : unset; }

    // The table's entry for the value at `index`, or nothing where that is unset. A value beyond the table
    // counts as unset. With an `errorText` it is also logged: {0} is the value, {1} the index.
    template<class T, std::size_t size>
    std::optional<T> Pick(int index, const T (&table)[size], std::string_view errorText = {}) const
    {
        int value = (*this)[index];
        if (value >= 0 && value < int(size)) return table[value];
        if (value != unset && !errorText.empty()) Enforce::Fail(Format(errorText, value, index));
        return {};
    }

private:
    std::vector<int> values_;
};

}  // namespace lumidor::board
