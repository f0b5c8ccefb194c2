// Which numbered deals a player had lately, and how many were given up since the last win.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "foundation/save/model.h"

namespace lumidor::cards {

class DealHistory {
public:
    explicit DealHistory(std::string storageId);

    bool IsFirstTimePlayingEver() const { return isFirstTimePlayingEver; }
    bool IsRecent(int level) const;
    void NoteRecentLevel(int level);

    int LevelsSinceSuccess() const { return levelsSinceSuccess; }
    void UpdateLevelsSinceSuccess(int newValue);
    // A player who keeps losing gets more deals to choose the easiest from: as many more as the A/B variant
    // allows, 0 to 2.
    int ExtraCandidates(int variant) const;

private:
    Model model;
    std::vector<int> recentLevels;  // the newest last
    int levelsSinceSuccess;
    bool isFirstTimePlayingEver;
};

// A random number below `count` that is accepted; any one after 200 that were not.
int DrawAccepted(int count, const std::function<bool(int)>& accepts);

}  // namespace lumidor::cards
