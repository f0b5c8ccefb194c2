// Turns an A/B value into the setting that it stands for.
//
//     float speed = ByVariant(GetAbSetting(Speed), {0.3f, 0.2f, 0.1f}, 0.2f, "Invalid abVal for Speed: {0}");
#pragma once
#include <initializer_list>
#include <string_view>
#include <type_traits>

#include "foundation/log/enforce.h"
#include "foundation/text/format.h"

namespace lumidor {

template<class T>
using VariantTable = std::initializer_list<std::type_identity_t<T>>;

// The entry of `table` for the values from 0 on, and `ifUnset` for -1. Any other value is reported with
// `complaint` and gives `otherwise`.
template<class T>
T ByVariant(int value, VariantTable<T> table, T ifUnset, std::string_view complaint,
            std::type_identity_t<T> otherwise)
{
    if (value == -1) return ifUnset;
    if (value >= 0 && value < int(table.size())) return table.begin()[value];
    Enforce::Fail(Format(complaint, value));
    return otherwise;
}

template<class T>
T ByVariant(int value, VariantTable<T> table, T ifUnset, std::string_view complaint)
{
    return ByVariant(value, table, ifUnset, complaint, ifUnset);
}

// The same without a report.
template<class T>
T ByVariant(int value, VariantTable<T> table, T otherwise)
{
    return value >= 0 && value < int(table.size()) ? table.begin()[value] : otherwise;
}

}  // namespace lumidor
