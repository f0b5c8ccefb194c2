// The two items with the lowest scores among those that are offered.
#pragma once
#include <limits>
#include <utility>

#include "foundation/text/format.h"

namespace lumidor {

// An empty place holds the type's default value (a null pointer) and an infinite score.
template<class T>
struct LowestTwo {
    T first{}, second{};
    float firstScore = std::numeric_limits<float>::infinity(), secondScore = firstScore;

    // Among equal scores the earlier offer keeps the better place.
    void Add(T value, float score)
    {
        if (score < firstScore) {
            second = std::exchange(first, std::move(value));
            secondScore = std::exchange(firstScore, score);
        } else if (score < secondScore) {
            second = std::move(value);
            secondScore = score;
        }
    }
    std::string ToString() const
    {
        return Format("first: {0}:{1},  second: {2}:{3}", firstScore, TextOf(first), secondScore,
                      TextOf(second));
    }
};

}  // namespace lumidor
