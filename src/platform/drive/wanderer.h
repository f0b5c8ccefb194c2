// Plays the running game at random, in the driver's own commands, so that a finding can be played again.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/base/random.h"

namespace lumidor {

class Wanderer {
public:
    using Run = std::function<void(const std::string& command)>;  // throws when it fails

    Wanderer(std::uint64_t seed, Run run) : random_(seed), run_(std::move(run)) {}
    // Ends at a board that takes input, or throws.
    void Wander(int actions);

private:
    void Act();
    void ReachBoard();
    void ComeBackIfLeft();
    std::string Anywhere();
    std::string Somewhere();  // mostly on something that can be seen
    template<class T>
    T OneOf(const std::vector<T>& choices)
    {
        return choices[random_.Int(0, int(choices.size()))];
    }

    Random random_;
    Run run_;
};

}  // namespace lumidor
