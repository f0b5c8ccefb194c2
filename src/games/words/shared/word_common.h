// Picks the next secret word of a word game.
//
// Word lists start with the common words, and easier games draw more often from their front. The last 60
// words stay away, also after a restart.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "foundation/difficulty.h"
#include "foundation/rolling_window.h"
#include "foundation/save/model.h"

namespace lumidor::words {

class WordCommon {
public:
    using Words = std::vector<std::string>;
    using Condition = std::function<bool(const std::string&)>;  // is asked in capital letters

    explicit WordCommon(const std::string& key);

    // 0 at the very first start.
    int RecentWordsCount() const { return recentWords_.Count(); }

    // In capital letters. Nothing when no word of the list is acceptable: such a game can't start.
    std::optional<std::string> SelectWord(const Words& solutions, Difficulty difficulty,
                                          const Condition& wordIsOk, int extraEasiness);
    static std::optional<std::string> SelectWord(const Words& solutions, Difficulty difficulty,
                                                 const Condition& wordIsOk, int extraEasiness,
                                                 const Words& recentWords);

private:
    Model model_;
    RollingWindow<std::string> recentWords_;
};

}  // namespace lumidor::words
