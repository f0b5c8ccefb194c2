/*
 * Stores results under text keys made of game and difficulty, and turns them into lists for
 * display. The functions that note a result read the stored record, change a copy and write it
 * back whole. GetStatistics picks the source by the kind of game: counters for two or four players
 * are turned into lists by ListOf, while a game for one has its list stored ready-made. Levels
 * live in the same store under keys of their own.
 */
#include "gameframework/statistics/statistics.h"

#include "foundation/log/enforce.h"
#include "foundation/save/model.h"
#include "gameframework/game_info.h"

namespace lumidor {
namespace {

Model& Store()
{
    // Created on first use and then shared by all functions here, so they see each other's
    // changes.
    static Model model("statistics");
    return model;
}

std::string KeyOf(const char* format, Statistics::Id game, Difficulty difficulty)
{
    return Format(format, game, difficulty);
}

// Saved data is found by these texts alone: a changed format would leave earlier results unread.
// {0} is the game, {1} the difficulty.
constexpr auto twoPlayerKey = "stats_2p_{0}_{1}", fourPlayerKey = "stats_4p_{0}_{1}",
               singleKey = "stats_{0}_{1}", levelKey = "stats_level_{0}_{1}";

// Without the difficulty: the language last played is remembered once for the whole game.
std::string LanguageKey(Statistics::Id game)
{
    return "stats_language_" + std::string(game);
}

std::string LevelKeyFor(Statistics::Id game, Difficulty difficulty, int language)
{
    return Format("stats_level_for_lang_{0}_{1}_{2}", game, difficulty, language);
}

// Extends or resets the streak, and updates the longest one.
void Continue(int& streak, int& longest, bool goesOn)
{
    // With 3 as both streak and longest, a win makes both 4; a loss then gives 0 and leaves the
    // longest at 4.
    streak = goesOn ? streak + 1 : 0;
    longest = std::max(longest, streak);
}

// The member pointer says which counter grows, so that wins, losses, draws and restarts share one
// path of reading, counting and saving.
void NoteTwoPlayer(Statistics::Id game, Difficulty difficulty, int TwoPlayerStats::*counter,
                   std::optional<double> score)
{
    auto stats = Statistics::GetTwoPlayerStats(game, difficulty);
    ++(stats.*counter);
    // Only a win extends the streak; a draw or a restart ends it just as a loss does.
    Continue(stats.currentStreak, stats.longestStreak, counter == &TwoPlayerStats::wins);
    // A missing score leaves the average untouched, whereas a score of 0 counts as a game and
    // lowers it.
    if (score) {
        stats.totalScore += *score;
        stats.bestScore = std::max(stats.bestScore, *score);
        ++stats.numGamesWithScore;
    }
    Statistics::SaveTwoPlayerStats(stats, game, difficulty);
}

// Divides by `all`, so callers must make sure that it is not 0.
Statistic Percentage(float part, int all)
{
    return {"Win percentage", Format("{0:N0}%", part * 100 / float(all))};
}

std::vector<Statistic> ListOf(const TwoPlayerStats& stats, bool withScore)
{
    std::vector<Statistic> list = {{"Wins", stats.wins}};
    if (stats.draws > 0) list.emplace_back("Draws", stats.draws);
    // A restarted game counts as lost, here and in the total below.
    list.emplace_back("Losses", stats.losses + stats.restarts);
    int all = stats.wins + stats.draws + stats.losses + stats.restarts;
    // A draw is worth half a win: 3 wins, 2 draws and 5 losses give 4 of 10, so 40%.
    if (all > 0) list.push_back(Percentage(float(stats.draws) * 0.5f + float(stats.wins), all));
    list.emplace_back("Current streak", stats.currentStreak);
    list.emplace_back("Best streak", stats.longestStreak);
    if (withScore && stats.numGamesWithScore > 0) {
        list.emplace_back("High score", std::int64_t(stats.bestScore));
        // Cut, not rounded: 25 points in 2 games show as 12. The check above also keeps the
        // divisor from being 0.
        list.emplace_back("Average score", std::int64_t(stats.totalScore / stats.numGamesWithScore));
    }
    return list;
}

std::vector<Statistic> ListOf(const FourPlayerStats& stats)
{
    // Abandoned games are listed as fourth places, though they are stored separately.
    int last = stats.times4th + stats.timesRestarted;
    std::vector<Statistic> list = {{"First place", stats.times1st},
                                   {"Second place", stats.times2nd},
                                   {"Third place", stats.times3rd},
                                   {"Fourth place", last}};
    int all = stats.times1st + stats.times2nd + stats.times3rd + last;
    // Only first places count as wins: 2 of 8 games give 25%. The streaks of the first two places
    // are stored but not listed.
    if (all > 0) list.push_back(Percentage(float(stats.times1st), all));
    list.emplace_back("Current streak", stats.currentWinStreak);
    list.emplace_back("Best streak", stats.longestWinStreak);
    return list;
}

std::vector<Statistic> SingleList(Statistics::Id game, Difficulty difficulty)
{
    return Store()
        .TryGet<std::vector<Statistic>>(KeyOf(singleKey, game, difficulty))
        .value_or(std::vector<Statistic>());
}

}  // namespace

// --- against the computer -----------------------------------------------------------------------------

bool Statistics::HaveTwoPlayerStats(Id game, Difficulty difficulty)
{
    // Tells a game never noted from one with empty counters, which GetTwoPlayerStats returns
    // alike.
    return Store().TryGet<TwoPlayerStats>(KeyOf(twoPlayerKey, game, difficulty)).has_value();
}

TwoPlayerStats Statistics::GetTwoPlayerStats(Id game, Difficulty difficulty)
{
    return Store().TryGet<TwoPlayerStats>(KeyOf(twoPlayerKey, game, difficulty)).value_or(TwoPlayerStats());
}

void Statistics::SaveTwoPlayerStats(const TwoPlayerStats& stats, Id game, Difficulty difficulty)
{
    Store().Set(KeyOf(twoPlayerKey, game, difficulty), stats);
    Store().Save();
}

void Statistics::NoteTwoPlayerWin(Id game, Difficulty difficulty, std::optional<double> score)
{
    NoteTwoPlayer(game, difficulty, &TwoPlayerStats::wins, score);
}

void Statistics::NoteTwoPlayerLoss(Id game, Difficulty difficulty, std::optional<double> score)
{
    NoteTwoPlayer(game, difficulty, &TwoPlayerStats::losses, score);
}

void Statistics::NoteTwoPlayerDraw(Id game, Difficulty difficulty, std::optional<double> score)
{
    NoteTwoPlayer(game, difficulty, &TwoPlayerStats::draws, score);
}

void Statistics::NoteTwoPlayerRestart(Id game, Difficulty difficulty, std::optional<double> score)
{
    NoteTwoPlayer(game, difficulty, &TwoPlayerStats::restarts, score);
}

// --- among four ---------------------------------------------------------------------------------------

bool Statistics::HaveFourPlayerStats(Id game, Difficulty difficulty)
{
    return Store().TryGet<FourPlayerStats>(KeyOf(fourPlayerKey, game, difficulty)).has_value();
}

FourPlayerStats Statistics::GetFourPlayerStats(Id game, Difficulty difficulty)
{
    return Store()
        .TryGet<FourPlayerStats>(KeyOf(fourPlayerKey, game, difficulty))
        .value_or(FourPlayerStats());
}

void Statistics::SaveFourPlayerStats(const FourPlayerStats& stats, Id game, Difficulty difficulty)
{
    Store().Set(KeyOf(fourPlayerKey, game, difficulty), stats);
    Store().Save();
}

void Statistics::NoteFourPlayerResult(Id game, Difficulty difficulty, int position)
{
    using Stats = FourPlayerStats;
    // In the order of the positions; the fifth entry belongs to `abandoned`, so the two must
    // change together.
    constexpr int Stats::*counters[] = {&Stats::times1st, &Stats::times2nd, &Stats::times3rd,
                                        &Stats::times4th, &Stats::timesRestarted};
    // The upper bound is exclusive, hence the + 1. A position out of range returns before anything
    // is read or saved.
    if (!Enforce::InRange(position, 1, abandoned + 1)) return;
    auto stats = GetFourPlayerStats(game, difficulty);
    ++(stats.*counters[position - 1]);
    Continue(stats.currentWinStreak, stats.longestWinStreak, position == 1);
    // Second place ends the winning streak above but extends this one.
    Continue(stats.currentTop2Streak, stats.longestTop2Streak, position <= 2);
    SaveFourPlayerStats(stats, game, difficulty);
}

// --- alone --------------------------------------------------------------------------------------------

void Statistics::SetStatistics(Id game, Difficulty difficulty, const std::vector<Statistic>& statistics)
{
    // Replaces the whole list; UpdateStatistics is the one that keeps other entries.
    Store().Set(KeyOf(singleKey, game, difficulty), statistics);
    Store().Save();
}

void Statistics::UpdateStatistics(Id game, Difficulty difficulty, const std::vector<Statistic>& statistics,
                                  bool goOnTop)
{
    auto list = SingleList(game, difficulty);
    std::ptrdiff_t top = 0;
    for (auto& statistic : statistics) {
        auto old =
            std::find_if(list.begin(), list.end(), [&](auto& each) { return each.key == statistic.key; });
        // Erased and inserted anew rather than overwritten, so an updated entry also moves. With
        // A, B, C stored, updating C and D on top gives C, D, A, B; updating A at the end gives B,
        // C, A.
        if (old != list.end()) list.erase(old);
        // Counting `top` up keeps the given order. The limit matters when a key is given twice:
        // with an empty list, the second one erases the first, and place 1 would lie beyond the
        // end.
        auto at = goOnTop ? std::min(top++, std::ssize(list)) : std::ssize(list);
        list.insert(list.begin() + at, statistic);
    }
    SetStatistics(game, difficulty, list);
}

// --- levels -------------------------------------------------------------------------------------------

void Statistics::NoteLevel(Id game, Difficulty difficulty, int level, std::optional<Language> language)
{
    if (!language) return Store().SetInt(KeyOf(levelKey, game, difficulty), level);
    // Remembers the language so that GetLevelForGameWithLanguage can find the level without being
    // told which one.
    Store().SetInt(LanguageKey(game), int(*language));
    Store().SetInt(LevelKeyFor(game, difficulty, int(*language)), level);
}

int Statistics::GetLevel(Id game, Difficulty difficulty)
{
    return Store().GetInt(KeyOf(levelKey, game, difficulty), -1);
}

int Statistics::GetLevelForGameWithLanguage(Id game, Difficulty difficulty)
{
    int language = Store().GetInt(LanguageKey(game), -1);
    // The language may have been noted at another difficulty; if it has no level at this one, the
    // result is -1 as well.
    return language < 0 ? -1 : Store().GetInt(LevelKeyFor(game, difficulty, language), -1);
}

void Statistics::ClearLevel(Id game, Difficulty difficulty)
{
    // Removes the key that GetLevel reads, which then returns -1 again.
    Store().Remove(KeyOf(levelKey, game, difficulty));
}

std::vector<Statistic> Statistics::GetStatistics(const GameInfo& game, Difficulty difficulty)
{
    // Checked first, so a game with both flags is treated as one for four.
    if (game.isFourPlayer) return ListOf(GetFourPlayerStats(game.id, difficulty));
    if (game.isTwoPlayer)
        return ListOf(GetTwoPlayerStats(game.id, difficulty), game.noteScoreInStatsIfTwoPlayer);
    return SingleList(game.id, difficulty);
}

}  // namespace lumidor
