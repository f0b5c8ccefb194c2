/*
 * Forms the keys under which scores are saved and reads and writes the scores to beat. Each key
 * grows from the id by language, then mode, then difficulty.
 */
#include "gameframework/high_scores.h"

#include "foundation/save/model.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "gameframework/game_info.h"
#include "gameframework/widgets/language_select.h"
#include "models/temporal_highscores.h"

namespace lumidor {
namespace {

std::string KeyOf(const GameInfo& game, Difficulty difficulty)
{
    // "59_SUDOKU" at the difficulty with value 1 gives "59_SUDOKU.1". The number is saved, so
    // renumbering `Difficulty` would detach scores already kept.
    return Format("{0}.{1}", HighScoreKey(game), int(difficulty));
}

}  // namespace

TemporalHighscores& LoadTemporalHighScores(const GameInfo& game, Difficulty difficulty)
{
    return TemporalHighscores::FindOrInitialize(HighScoreKey(game), int(difficulty));
}

std::string HighScoreKey(const GameInfo& game)
{
    return IdWithLanguage(game) + (game.scoreKeySuffix ? game.scoreKeySuffix() : "");
}

void NoteScoresToBeat(const GameInfo& game, Difficulty difficulty, const BestScores& best)
{
    Model("scoresToBeat").Set(KeyOf(game, difficulty), best);
}

// Where nothing was noted, all three scores are 0.
BestScores ScoresToBeat(const GameInfo& game, Difficulty difficulty)
{
    return Model("scoresToBeat").TryGet<BestScores>(KeyOf(game, difficulty)).value_or(BestScores());
}

std::string IdWithLanguage(const GameInfo& game)
{
    if (!game.hasLanguage) return game.id;
    // The enum's name becomes part of saved keys, so renaming a language loses its scores.
    return game.id + "_" + ToLowerSafe(EnumName(LanguageSelect::GetLanguage()));
}

}  // namespace lumidor
