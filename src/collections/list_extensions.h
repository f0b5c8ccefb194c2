// List utilities. Random picks are in foundation's random_pick.h, texts of lists in its text_forms.h.
#pragma once
#include <algorithm>
#include <functional>
#include <iterator>
#include <stdexcept>
#include <utility>
#include <vector>

namespace lumidor {

template<class Sequence>
using ElementOf = std::ranges::range_value_t<const Sequence>;

template<class List, class Value>
bool Contains(const List& list, const Value& value)
{
    for (const auto& item : list)
        if (item == value) return true;
    return false;
}

// The index of the first element that meets the condition; -1 when there is none.
template<class List, class Condition>
int IndexOf(const List& list, Condition condition)
{
    auto found = std::find_if(std::begin(list), std::end(list), condition);
    return found == std::end(list) ? -1 : int(found - std::begin(list));
}

// The first element whose key is better than, or as good as, all others. Throws std::logic_error for an empty
// sequence, and so do the removals.
template<class Sequence, class Key, class Better>
auto BestElement(const Sequence& sequence, Key key, Better better)
{
    auto item = std::begin(sequence);
    if (item == std::end(sequence)) throw std::logic_error("The list is empty.");
    auto best = item;
    auto bestKey = std::invoke(key, *item);
    while (++item != std::end(sequence)) {
        auto itemKey = std::invoke(key, *item);
        if (!better(itemKey, bestKey)) continue;
        best = item;
        bestKey = std::move(itemKey);
    }
    return ElementOf<Sequence>(*best);
}
template<class Sequence, class Key>
auto MaxElement(const Sequence& sequence, Key key)
{
    return BestElement(sequence, key, std::greater());
}
template<class Sequence, class Key>
auto MinElement(const Sequence& sequence, Key key)
{
    return BestElement(sequence, key, std::less());
}

// Ascending by key. Stable, so that a seed gives the same result with every standard library.
template<class List, class Key>
void Sort(List& list, Key key)
{
    std::ranges::stable_sort(list, {}, key);
}

// Removes an element and returns it.
template<class List>
auto RemoveLast(List& list)
{
    if (list.empty()) throw std::logic_error("The list is empty.");
    auto item = std::move(list.back());
    list.pop_back();
    return item;
}
template<class List>
auto PopLast(List& list)
{
    return RemoveLast(list);
}
template<class List>
auto RemoveFirst(List& list)
{
    if (list.empty()) throw std::logic_error("The list is empty.");
    auto item = std::move(list.front());
    list.erase(list.begin());
    return item;
}

// Removes the first `count` elements.
template<class List>
void RemoveFirst(List& list, std::same_as<int> auto count)
{
    if (count < 0 || count > int(list.size())) throw std::out_of_range("The list has no such range.");
    list.erase(list.begin(), list.begin() + count);
}

// Appends to a list, or inserts into a set.
template<class Collection, class Sequence>
void AddAll(Collection& collection, const Sequence& other)
{
    for (const auto& item : other) collection.insert(collection.end(), item);
}

// Truncates the list; unlike std::vector::resize it never grows it.
template<class List>
void Resize(List& list, int newSize)
{
    if (newSize < 0) throw std::out_of_range("A list can't have a negative size.");
    if (newSize < int(list.size())) list.erase(list.begin() + newSize, list.end());
}

// selector(element, index) for each element.
template<class Sequence, class Selector>
auto Map(const Sequence& sequence, Selector selector)
{
    std::vector<std::decay_t<std::invoke_result_t<Selector&, const ElementOf<Sequence>&, int>>> mapped;
    for (const auto& item : sequence) mapped.push_back(selector(item, int(mapped.size())));
    return mapped;
}

template<class Sequence>
auto WithoutLast(const Sequence& sequence)
{
    auto items = Map(sequence, [](const auto& item, int) { return item; });
    if (!items.empty()) items.pop_back();
    return items;
}

// Consecutive groups of that size; the last holds what remains.
template<class Sequence>
auto GroupSelect(const Sequence& sequence, int groupSize)
{
    if (groupSize < 1) throw std::invalid_argument("A group holds at least one element.");
    std::vector<std::vector<ElementOf<Sequence>>> groups;
    for (const auto& item : sequence) {
        if (groups.empty() || int(groups.back().size()) == groupSize) groups.emplace_back();
        groups.back().push_back(item);
    }
    return groups;
}

}  // namespace lumidor
