#include "gameframework/high_scores.h"

#include "foundation/text/texts.h"
#include "gameframework/game_info.h"
#include "gameframework/widgets/language_select.h"
#include "models/temporal_highscores.h"

namespace lumidor {

TemporalHighscores& HighScoresOf(const GameInfo& game, Difficulty difficulty)
{
    std::string key = IdWithLanguage(game);
    if (game.scoreKeySuffix) key += game.scoreKeySuffix();
    return TemporalHighscores::FindOrInitialize(key, int(difficulty));
}

std::string IdWithLanguage(const GameInfo& game)
{
    if (!game.hasLanguage) return game.id;
    return game.id + "_" + ToLowerSafe(EnumName(LanguageSelect::GetLanguage()));
}

}  // namespace lumidor
