// Random choices from lists.
//
//     auto word = GetRandomElement(words);     // from the engine's current source
//     Shuffle(deck, seededRandom);             // repeats from a stored seed
//
// A choice takes exactly one draw, a shuffle one for each element but the last: stored deals depend on it.
#pragma once
#include <algorithm>
#include <concepts>
#include <iterator>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "foundation/seeded_random.h"
#include "foundation/text/texts.h"
#include "platform/base/random.h"

namespace lumidor {

inline int DrawBelow(int count, Random& source)
{
    return source.Int(0, count);
}
inline int DrawBelow(int count, SeededRandom& source)
{
    return source.Next(0, count);
}

template<class T>
concept TextLike = std::convertible_to<const T&, std::string_view>;

// 0 for an empty list. A sequence without a size of its own is counted by iterating over it.
template<class List, class Source = Random>
int GetRandomIndex(const List& list, Source& source = Random::Current())
{
    if constexpr (TextLike<List>)
        return DrawBelow(int(std::string_view(list).size()), source);  // without a literal's NUL
    else
        return DrawBelow(int(std::ranges::distance(list)), source);
}

// Throws std::out_of_range when there is nothing to choose from. Of a text it picks a byte: for accented
// letters use GetRandomElement(Letters(text)).
template<class List, class Source = Random>
auto GetRandomElement(const List& list, Source& source = Random::Current())
{
    int index = GetRandomIndex(list, source);
    if constexpr (TextLike<List>) {
        return std::string_view(list).at(index);
    } else {
        if (std::begin(list) == std::end(list)) throw std::out_of_range("No element to choose from");
        return std::ranges::range_value_t<const List>(*std::ranges::next(std::begin(list), index));
    }
}

template<class List>
auto GetRandomItem(const List& list)
{
    return GetRandomElement(list);
}

template<class List, class Source = Random>
auto RemoveRandomItem(List& list, Source& source = Random::Current())
{
    int index = GetRandomIndex(list, source);
    if (list.empty()) throw std::out_of_range("No element to choose from");
    auto item = std::move(list[index]);
    list.erase(list.begin() + index);
    return item;
}

template<class List, class Source = Random>
void Shuffle(List& list, Source& source = Random::Current())
{
    for (int n = int(std::size(list)); n > 1; --n)
        std::iter_swap(std::begin(list) + DrawBelow(n, source), std::begin(list) + n - 1);
}

// A shuffled copy: a vector of any sequence, or a string of a text, whose letters stay whole.
template<class Sequence, class Source = Random>
auto Shuffled(const Sequence& sequence, Source& source = Random::Current())
{
    if constexpr (TextLike<Sequence>) {
        std::string text;
        for (auto letter : Shuffled(Letters(sequence), source)) text += letter;
        return text;
    } else {
        std::vector<std::decay_t<decltype(*std::begin(sequence))>> copy;
        for (auto&& item : sequence) copy.push_back(item);
        Shuffle(copy, source);
        return copy;
    }
}

}  // namespace lumidor
