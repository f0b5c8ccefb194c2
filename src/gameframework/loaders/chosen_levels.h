// Which levels the player got lately, in each difficulty, so that none comes again too soon.
//
// Kept in the preferences, in one of two forms: a list that the game keeps short, or all of them, in buckets
// of which only the last are read.
#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>

#include "collections/deque_and_set.h"
#include "foundation/difficulty.h"
#include "foundation/save/model.h"

namespace lumidor {

class ChosenLevels {
public:
    using Ids = DequeAndSet<std::uint16_t>;  // the oldest first
    struct Form {
        bool inBuckets = false;
        int numPerPrevChosenBucket = 200;
        std::string prefix = "pc";  // of the buckets' keys
    };

    ChosenLevels(const std::string& modelKey, Difficulty difficulty, Form form);

    void LoadList(bool ofAllDifficulties);
    // At least so many of the current difficulty, and a hundred of the others.
    void LoadBuckets(int keep);

    const Ids* Current() const;                              // null before the first choice
    bool Contains(std::uint16_t level) const;                // in any difficulty that was loaded
    std::optional<std::uint16_t> FromBack(int index) const;  // 0: the last one chosen

    void Add(std::uint16_t level);
    void KeepOnly(int count);  // of the list; buckets keep all
    void Save();
    void Reset();  // of the current difficulty

private:
    void Load(Difficulty difficulty, int keep);
    void SaveLastBucket(const Ids& ids);
    std::string GetBucketKey(Difficulty difficulty, int bucket) const;
    std::string GetNumBucketsKey(Difficulty difficulty) const;

    Model model_;
    Difficulty difficulty_;
    Form form_;
    std::map<Difficulty, Ids> ids_;
    int prevChosenLoadedFromBucket_ = 0, prevChosenLastNumBuckets_ = 0;  // of the current difficulty
};

}  // namespace lumidor
