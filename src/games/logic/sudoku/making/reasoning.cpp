#include "games/logic/sudoku/making/reasoning.h"

#include <algorithm>
#include <vector>

namespace lumidor::sudoku {
namespace {

class Reasoner {
public:
    Grid grid;

    explicit Reasoner(const Grid& givens)
    {
        for (auto& digits : possible_) digits = allDigits;
        for (Vec2i at : allSquares)
            if (givens[at] != 0) Place(at, givens[at]);
    }

    // One step further, the easiest first. False when nothing more follows.
    bool PlaceSingle() { return PlaceOnlyDigit() || PlaceOnlySquare(); }
    bool Step() { return PlaceSingle() || FindLockedDigit() || FindSubset(); }

private:
    void Place(Vec2i at, int digit)
    {
        grid[at] = digit;
        possible_[at].reset();
        for (auto& house : HousesOf(at))
            for (Vec2i peer : house) possible_[peer].reset(digit);
    }

    // A square where only one digit can stand.
    bool PlaceOnlyDigit()
    {
        for (Vec2i at : allSquares) {
            if (possible_[at].count() != 1) continue;
            int digit = 1;
            while (!possible_[at][digit]) ++digit;
            Place(at, digit);
            return true;
        }
        return false;
    }

    std::vector<Vec2i> PlacesFor(std::size_t digit, const House& house) const
    {
        std::vector<Vec2i> places;
        for (Vec2i at : house)
            if (possible_[at][digit]) places.push_back(at);
        return places;
    }

    // A digit that fits only one square of a house.
    bool PlaceOnlySquare()
    {
        for (auto& house : allHouses)
            for (int digit = 1; digit <= size; ++digit) {
                auto places = PlacesFor(digit, house);
                if (places.size() != 1) continue;
                Place(places[0], digit);
                return true;
            }
        return false;
    }

    // Takes digits away from the squares of a house that are not among `kept`. Tells whether any had one.
    bool Exclude(const Digits& digits, const House& house, const std::vector<Vec2i>& kept)
    {
        bool found = false;
        for (Vec2i at : house) {
            if ((possible_[at] & digits).none() || std::find(kept.begin(), kept.end(), at) != kept.end())
                continue;
            possible_[at] &= ~digits;
            found = true;
        }
        return found;
    }

    // All places for a digit in one house lie in a second one: there it stands nowhere else.
    bool FindLockedDigit()
    {
        for (auto& house : allHouses)
            for (std::size_t digit = 1; digit <= size; ++digit) {
                auto places = PlacesFor(digit, house);
                if (places.empty() || places.size() > boxSize) continue;
                for (auto& other : HousesOf(places[0])) {
                    auto isInOther = [&](Vec2i at) {
                        return std::find(other.begin(), other.end(), at) != other.end();
                    };
                    if (std::all_of(places.begin(), places.end(), isInOther) &&
                        Exclude(Digits().set(digit), other, places))
                        return true;
                }
            }
        return false;
    }

    // Two squares of a house that share two digits, or three that share three, keep them to themselves.
    bool FindSubset()
    {
        for (auto& house : allHouses)
            for (Vec2i a : house)
                for (Vec2i b : house)
                    for (Vec2i c : house) {  // c may be b: then it is a pair
                        if (a == b || a == c || possible_[a].none() || possible_[b].none() ||
                            possible_[c].none())
                            continue;
                        Digits shared = possible_[a] | possible_[b] | possible_[c];
                        if (shared.count() == (b == c ? 2 : 3) && Exclude(shared, house, {a, b, c}))
                            return true;
                    }
        return false;
    }

    Squares<Digits> possible_;
};

}  // namespace

Grid SolveByReasoning(const Grid& givens, Reasoning reasoning)
{
    Reasoner reasoner(givens);
    while (reasoning == Reasoning::Singles ? reasoner.PlaceSingle() : reasoner.Step()) {
    }
    return reasoner.grid;
}

}  // namespace lumidor::sudoku
