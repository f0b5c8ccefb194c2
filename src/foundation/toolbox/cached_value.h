// A value that is computed when it is first needed.
#pragma once
#include <optional>

namespace lumidor {

template<class T, class Getter>
const T& GetCachedValue(std::optional<T>& cachedValue, Getter&& getter)
{
    if (!cachedValue) cachedValue = getter();
    return *cachedValue;
}

}  // namespace lumidor
