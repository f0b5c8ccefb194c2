// What a variant of an A/B value stands for.
#pragma once
#include <initializer_list>
#include <type_traits>

#include "foundation/log/enforce.h"
#include "foundation/text/format.h"

namespace lumidor {

// The table's entry. `usual` is for a value that is unset, and, with a report, for one beyond the table.
template<class T>
T ByVariant(int variant, const char* name, T usual, std::initializer_list<std::type_identity_t<T>> table)
{
    if (variant < 0) return usual;
    if (variant < int(table.size())) return table.begin()[variant];
    Enforce::Fail(Format("Unexpected abVal for {0}: {1}", name, variant));
    return usual;
}

}  // namespace lumidor
