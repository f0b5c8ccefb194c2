// How hard each numbered deal is, and the choice of the next one.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "foundation/difficulty.h"
#include "foundation/save/binary_stream.h"
#include "games/cards/freecell/variants.h"
#include "games/cards/shared/solitaire/deal_history.h"

namespace lumidor::freecell {

struct LevelInf {
    int index = 0;           // the deal's number
    std::uint16_t diff = 0;  // larger is harder
    bool aceExposed = false;

    std::string ToString() const;
};

struct FreecellLevels {
    std::vector<LevelInf> levels;  // by number

    static std::optional<FreecellLevels> Load();  // logs why there is none
    Bytes Save() const;
    bool IsAnyAceExposedAtStart(int levelN) const { return levels.at(levelN).aceExposed; }
    std::vector<LevelInf> LevelsOrdered() const;  // the easiest first
};

// Draws a few deals from the easiest ones and takes one by its rank among them.
class LevelChooser {
public:
    struct Player {
        Difficulty difficulty;
        std::span<const int> ab;  // the game's A/B values
        int totalSuccesses;       // at this difficulty
    };
    struct Choice {
        LevelInf level;
        bool wasFullyRandom = false;  // any of the candidates instead
    };

    cards::DealHistory history{"freecell"};
    // For developers.
    bool forceLoadExtraEasy = false, forceLoadExtraHard = false;
    std::optional<int> levelNToLoad;  // once

    std::optional<Choice> LoadRandomLevel(const Player& player);  // none without a level file

    std::optional<LevelInf> Find(int levelN);  // none for -1; a number beyond the file is reported
    static int PoolSize(const Player& player, int numLevels);
    Draw DrawFor(const Player& player) const;

private:
    bool LoadLevelsIfNecessary();
    void ApplyLevelNToLoad(Choice& choice);

    std::optional<FreecellLevels> levels;
    std::vector<LevelInf> levelsOrdered;
};

}  // namespace lumidor::freecell
