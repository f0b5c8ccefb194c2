// Turns an A/B value into the setting that it stands for.
#pragma once
#include <initializer_list>
#include <string_view>

#include "foundation/log/enforce.h"

namespace lumidor::sorting {

// The entry of `table` for the values from 0 on, and `ifUnset` for -1. Any other value is reported with
// `errorText` and gives `otherwise`.
template<class T>
T ByVariant(int value, std::initializer_list<T> table, T ifUnset, std::string_view errorText, T otherwise)
{
    if (value == -1) return ifUnset;
    if (value >= 0 && value < int(table.size())) return table.begin()[value];
    Enforce::Fail(Format(errorText, value));
    return otherwise;
}

template<class T>
T ByVariant(int value, std::initializer_list<T> table, T ifUnset, std::string_view errorText)
{
    return ByVariant(value, table, ifUnset, errorText, ifUnset);
}

// The same without a report.
template<class T>
T ByVariant(int value, std::initializer_list<T> table, T otherwise)
{
    return value >= 0 && value < int(table.size()) ? table.begin()[value] : otherwise;
}

}  // namespace lumidor::sorting
