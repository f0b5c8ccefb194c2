// The player's records of four periods, and which of them a rising score has to beat next.
#pragma once
#include <array>
#include <optional>

#include "foundation/enum_names.h"

namespace lumidor::block_puzzle {

LUMIDOR_ENUM(ScoreType, DAILY, WEEKLY, MONTHLY, ALLTIME, NEWRECORD);

class Records {
public:
    using Highscores = std::array<int, 4>;  // by ScoreType

    int score = 0;
    ScoreType current = ScoreType::DAILY;

    // Of periods with the same record the longest is the one to beat.
    explicit Records(const Highscores& beginHighscores = {});

    // The new record is the score itself.
    int Highscore() const { return current == ScoreType::NEWRECORD ? score : beginHighscores_[int(current)]; }
    bool IsBeaten() const { return score > Highscore(); }
    void ChangeHighscore();                         // on to the first one that still stands
    std::optional<ScoreType> HasNewRecord() const;  // the longest period whose record has fallen

private:
    int NumBeaten() const;

    Highscores beginHighscores_;
};

}  // namespace lumidor::block_puzzle
