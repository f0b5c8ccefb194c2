// What an A/B value stands for, looked up in a table.
//
//     //                       unset  0     1     2
//     constexpr float speeds[] = {0.2f, 0.3f, 0.2f, 0.1f};
//     float speed = ByVariant(speeds, value, 0.2f, "Unexpected abVal for Speed:{0}");
#pragma once
#include "foundation/log/enforce.h"

namespace lumidor::paths {

// The table starts with the entry for -1, the value that is not set. A value beyond it is reported.
template<class T, std::size_t count>
T ByVariant(const T (&table)[count], int value, std::type_identity_t<T> fallback, std::string_view complaint)
{
    if (value >= -1 && value + 1 < int(count)) return table[value + 1];
    Enforce::Fail(Format(complaint, value));
    return fallback;
}

}  // namespace lumidor::paths
