// Where the best scores of a game are kept: apart for each difficulty, and for each language of a word game.
#pragma once
#include <string>

#include "foundation/difficulty.h"
#include "foundation/save/record.h"

namespace lumidor {

struct GameInfo;
class TemporalHighscores;

struct BestScores {
    double today = 0, thisWeek = 0, allTime = 0;
    LUMIDOR_RECORD(today, thisWeek, allTime)
};

TemporalHighscores& LoadTemporalHighScores(const GameInfo& game, Difficulty difficulty);
std::string HighScoreKey(const GameInfo& game);
// Those that stood when the present round began, which its result may have beaten. Kept, since a round may be
// continued another day.
void NoteScoresToBeat(const GameInfo& game, Difficulty difficulty, const BestScores& best);
BestScores ScoresToBeat(const GameInfo& game, Difficulty difficulty);
// The id of a word game with its present language, "74_WORDGUESS_german"; of others the plain id.
std::string IdWithLanguage(const GameInfo& game);

}  // namespace lumidor
