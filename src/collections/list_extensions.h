// What lists lack. Random picks are in foundation/random_pick.h, texts of lists in
// foundation/text/text_forms.h.
#pragma once
#include <algorithm>
#include <iterator>
#include <stdexcept>
#include <utility>

namespace lumidor {

template<class List, class Value>
bool Contains(const List& list, const Value& value)
{
    return std::find(std::begin(list), std::end(list), value) != std::end(list);
}

// Where the first element lies for which the condition holds; -1 when there is none.
template<class List, class Condition>
int IndexOf(const List& list, Condition condition)
{
    auto found = std::find_if(std::begin(list), std::end(list), condition);
    return found == std::end(list) ? -1 : int(found - std::begin(list));
}

// The element with the largest or the smallest key, and the first of several. These throw std::logic_error
// for an empty list, and so do the removals.
template<class List, class Key>
auto MaxElement(const List& list, Key key)
{
    if (std::empty(list)) throw std::logic_error("The list is empty.");
    return *std::ranges::max_element(list, {}, key);
}
template<class List, class Key>
auto MinElement(const List& list, Key key)
{
    if (std::empty(list)) throw std::logic_error("The list is empty.");
    return *std::ranges::min_element(list, {}, key);
}

// Removes an element and hands it over.
template<class List>
auto RemoveLast(List& list)
{
    if (list.empty()) throw std::logic_error("The list is empty.");
    auto item = std::move(list.back());
    list.pop_back();
    return item;
}
template<class List>
auto RemoveFirst(List& list)
{
    if (list.empty()) throw std::logic_error("The list is empty.");
    auto item = std::move(list.front());
    list.erase(list.begin());
    return item;
}

}  // namespace lumidor
