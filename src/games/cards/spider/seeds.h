// The stored deals, ordered from easy to hard, and the choice of the next one.
#pragma once
#include <deque>
#include <span>

#include "foundation/difficulty.h"
#include "foundation/save/model.h"
#include "games/cards/spider/rule_set.h"
#include "games/cards/spider/variants.h"

namespace lumidor::spider {

struct SeedData {
    int Seed = 0;
    int NDecks = 2, NSuits = 1;
    double PercentWon1 = -1;  // the share of games won
    int Moves = -1;           // in a game that was won

    SpiderRuleSet RuleSet() const { return {NDecks, NSuits}; }
    std::string ToString() const;
    friend bool operator==(const SeedData&, const SeedData&) = default;
};

std::string SeedFileName(SpiderRuleSet rules, bool altDiff);         // "decks2_single_ad1"
std::vector<SeedData> LoadSeeds(SpiderRuleSet rules, bool altDiff);  // throws
Bytes SaveSeeds(std::span<const SeedData> seeds);                    // not yet compressed

class SpiderSeeds {
public:
    struct Band {
        int lo, hi;  // places in the list; `hi` is beyond it
        friend bool operator==(Band, Band) = default;
    };

    // For developers: with either one set, a deal that comes again is not reported.
    int forceLoadWithPos = -1, forceLoadWithSeed = -1;

    // `ab` holds the game's A/B values.
    SpiderSeeds(Difficulty difficulty, bool useSingleDeck, std::span<const int> ab);

    // One that was not played lately; any seed at all where there is no list.
    SeedData PickRandomSeed(int numWins);
    Band BandOf(int numSeeds, int numWins) const;

private:
    SeedData PickRandomSeedInternal(int numWins);
    void LoadSeedsIfNecessary();
    int PreferByMoves(int pos, Band band) const;
    void LoadRecentLevels();
    void NoteRecentLevel(int seed, bool wasForced);

    Difficulty difficulty_;
    SpiderRuleSet rules_;
    std::vector<int> ab_;
    Model model_{"SpiderSolitaire_recentLevels"};
    std::string recentKey_;
    std::vector<SeedData> loadedSeeds;
    std::deque<int> recentLevels;  // the oldest first
};

}  // namespace lumidor::spider
