// The names at a table with computer players.
#pragma once
#include <string>
#include <vector>

namespace lumidor::cards {

struct HeartsPlayerProfiles {
    std::string userName = "YOU";
    std::vector<std::string> npcNames = {"Ada", "Leo", "Mia", "Ben",  "Eva", "Tom", "Ida",
                                         "Max", "Zoe", "Sam", "Lea",  "Kai", "Ana", "Rui",
                                         "Noa", "Ugo", "Lia", "Theo", "Uma", "Nico"};

    const std::string& UserName() const { return userName; }
    // All different, and fewer where there aren't enough. Without any names: "P1", "P2" and so on.
    std::vector<std::string> GetRandomNpcNames(int nNames) const;
};

}  // namespace lumidor::cards
