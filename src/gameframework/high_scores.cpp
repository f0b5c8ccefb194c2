#include "gameframework/high_scores.h"

#include "foundation/text/texts.h"
#include "gameframework/game_info.h"
#include "gameframework/widgets/language_select.h"
#include "models/temporal_highscores.h"

namespace lumidor {

TemporalHighscores& LoadTemporalHighScores(const GameInfo& game, Difficulty difficulty)
{
    return TemporalHighscores::FindOrInitialize(HighScoreKey(game), int(difficulty));
}

std::string HighScoreKey(const GameInfo& game)
{
    return IdWithLanguage(game) + (game.scoreKeySuffix ? game.scoreKeySuffix() : "");
}

std::string IdWithLanguage(const GameInfo& game)
{
    if (!game.hasLanguage) return game.id;
    return game.id + "_" + ToLowerSafe(EnumName(LanguageSelect::GetLanguage()));
}

}  // namespace lumidor
