// Random choices from lists.
//
//     auto word = GetRandomElement(words);     // from the engine's current source
//     Shuffle(deck, seededRandom);             // repeats from a stored seed
//
// A choice takes exactly one draw, a shuffle one for each element but the last: stored deals depend on it.
#pragma once
#include <algorithm>
#include <iterator>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "foundation/seeded_random.h"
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

// 0 for an empty list.
template<class List, class Source = Random>
int GetRandomIndex(const List& list, Source& source = Random::Current())
{
    return DrawBelow(int(std::size(list)), source);
}

// Throws std::out_of_range when there is nothing to choose from.
template<class List, class Source = Random>
auto GetRandomElement(const List& list, Source& source = Random::Current())
{
    int index = GetRandomIndex(list, source);
    if (std::empty(list)) throw std::out_of_range("No element to choose from");
    return *std::next(std::begin(list), index);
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

// A shuffled copy of anything that can be walked through: a list, or a text of a text.
template<class Sequence, class Source = Random>
auto Shuffled(const Sequence& sequence, Source& source = Random::Current())
{
    using List = std::vector<std::decay_t<decltype(*std::begin(sequence))>>;
    std::conditional_t<std::is_same_v<Sequence, std::string>, std::string, List> copy;
    for (auto&& item : sequence) copy.push_back(item);
    Shuffle(copy, source);
    return copy;
}

}  // namespace lumidor
