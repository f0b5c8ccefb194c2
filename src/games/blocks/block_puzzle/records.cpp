/*
 * Finds the record to beat next by comparing the score with the periods from the shortest to the
 * longest.
 */
#include "games/blocks/block_puzzle/records.h"

#include <algorithm>

namespace lumidor::block_puzzle {

Records::Records(const Highscores& beginHighscores) : beginHighscores_(beginHighscores)
{
    for (auto next : {ScoreType::WEEKLY, ScoreType::MONTHLY, ScoreType::ALLTIME}) {
        // With {50, 50, 80, 80} this stops at WEEKLY. A record of 0 is passed over whatever
        // follows.
        if (Highscore() != 0 && beginHighscores_[int(next)] != Highscore()) break;
        current = next;
    }
}

int Records::NumBeaten() const
{
    // A record that is only equalled still stands. With all four beaten this gives 4, which is
    // NEWRECORD.
    auto standing = std::ranges::find_if(beginHighscores_, [this](int record) { return record >= score; });
    return int(standing - beginHighscores_.begin());
}

void Records::ChangeHighscore()
{
    int period = NumBeaten();
    while (period < int(ScoreType::ALLTIME) && beginHighscores_[period + 1] == beginHighscores_[period])
        ++period;
    current = ScoreType(period);
}

std::optional<ScoreType> Records::HasNewRecord() const
{
    if (NumBeaten() == 0) return {};
    return ScoreType(NumBeaten() - 1);
}

}  // namespace lumidor::block_puzzle
