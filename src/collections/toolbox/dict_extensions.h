// Map utilities, for std::map and std::unordered_map. Their text forms are in foundation's text_forms.h.
#pragma once
#include <utility>

namespace lumidor {

template<class Dict>
auto& GetValueOrNew(Dict& dict, const typename Dict::key_type& key)
{
    return dict[key];
}

template<class Dict>
void AddToListForKey(Dict& dict, const typename Dict::key_type& key,
                     typename Dict::mapped_type::value_type value)
{
    dict[key].push_back(std::move(value));
}

template<class Dict>
void Increment(Dict& dict, const typename Dict::key_type& key, typename Dict::mapped_type incAmount = 1)
{
    dict[key] += incAmount;
}

// Values of keys that both have are summed.
template<class Dict, class Other>
void AddAllFromDict(Dict& dict, const Other& other)
{
    for (const auto& [key, value] : other) dict[key] += value;
}

// The other's values win, unlike with insert and merge.
template<class Dict, class Other>
void SetAllFromDict(Dict& dict, const Other& other)
{
    for (const auto& [key, value] : other) dict.insert_or_assign(key, value);
}

}  // namespace lumidor
