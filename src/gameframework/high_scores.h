// Where the best scores of a game are kept: apart for each difficulty, and for each language of a word game.
#pragma once
#include <string>

#include "foundation/difficulty.h"

namespace lumidor {

struct GameInfo;
class TemporalHighscores;

TemporalHighscores& LoadTemporalHighScores(const GameInfo& game, Difficulty difficulty);
std::string HighScoreKey(const GameInfo& game);
// The id of a word game with its present language, "74_WORDGUESS_german"; of others the plain id.
std::string IdWithLanguage(const GameInfo& game);

}  // namespace lumidor
