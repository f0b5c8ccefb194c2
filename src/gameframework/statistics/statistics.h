// What the player has reached, for each game and difficulty: wins and streaks against the computer, places of
// four, the values that a game for one reports itself, and levels.
//
// All of it is kept in the preferences and shown by the statistics popup.
#pragma once
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/difficulty.h"
#include "foundation/save/record.h"
#include "foundation/text/format.h"
#include "foundation/text/language.h"

namespace lumidor {

struct GameInfo;

// A value as it is shown. The key is an English text.
class Statistic {
public:
    std::string key, value;

    Statistic() = default;
    Statistic(std::string key, std::string value) : key(std::move(key)), value(std::move(value)) {}
    Statistic(std::string key, std::integral auto value) : Statistic(std::move(key), Format("{0}", value)) {}
    Statistic(std::string key, float value) : Statistic(std::move(key), Format("{0:F2}", value)) {}
    std::string ToString() const { return key + ":" + value; }

    LUMIDOR_RECORD(key, value)
};

struct TwoPlayerStats {
    int wins = 0, draws = 0, losses = 0, restarts = 0, currentStreak = 0, longestStreak = 0;
    double totalScore = 0, bestScore = 0;
    int numGamesWithScore = 0;
    LUMIDOR_RECORD(wins, draws, losses, restarts, currentStreak, longestStreak, totalScore, bestScore,
                   numGamesWithScore)
};

struct FourPlayerStats {
    int times1st = 0, times2nd = 0, times3rd = 0, times4th = 0, timesRestarted = 0;
    int currentWinStreak = 0, longestWinStreak = 0, currentTop2Streak = 0, longestTop2Streak = 0;
    LUMIDOR_RECORD(times1st, times2nd, times3rd, times4th, timesRestarted, currentWinStreak, longestWinStreak,
                   currentTop2Streak, longestTop2Streak)
};

class Statistics {
public:
    using Id = std::string_view;  // of a game

    // --- against the computer. A score counts only where the game has one ------------------------------
    static bool HaveTwoPlayerStats(Id game, Difficulty difficulty);
    static TwoPlayerStats GetTwoPlayerStats(Id game, Difficulty difficulty);
    static void SaveTwoPlayerStats(const TwoPlayerStats& stats, Id game, Difficulty difficulty);
    static void NoteTwoPlayerWin(Id game, Difficulty difficulty, std::optional<double> score = {});
    static void NoteTwoPlayerLoss(Id game, Difficulty difficulty, std::optional<double> score = {});
    static void NoteTwoPlayerDraw(Id game, Difficulty difficulty, std::optional<double> score = {});
    static void NoteTwoPlayerRestart(Id game, Difficulty difficulty, std::optional<double> score = {});

    // --- among four -------------------------------------------------------------------------------------
    static constexpr int abandoned = 5;
    static bool HaveFourPlayerStats(Id game, Difficulty difficulty);
    static FourPlayerStats GetFourPlayerStats(Id game, Difficulty difficulty);
    static void SaveFourPlayerStats(const FourPlayerStats& stats, Id game, Difficulty difficulty);
    static void NoteFourPlayerResult(Id game, Difficulty difficulty, int position);  // 1 to 4, or abandoned

    // --- alone ------------------------------------------------------------------------------------------
    static void SetStatistics(Id game, Difficulty difficulty, const std::vector<Statistic>& statistics);
    // Replaces the values with these keys and adds the others, on top or at the end.
    static void UpdateStatistics(Id game, Difficulty difficulty, const std::vector<Statistic>& statistics,
                                 bool goOnTop);

    // --- levels. Games with languages have one for each ---------------------------------------------------
    static void NoteLevel(Id game, Difficulty difficulty, int level, std::optional<Language> language = {});
    static int GetLevel(Id game, Difficulty difficulty);                     // -1 for none
    static int GetLevelForGameWithLanguage(Id game, Difficulty difficulty);  // of the last language played
    static void ClearLevel(Id game, Difficulty difficulty);

    // What the popup lists for a game of any kind.
    static std::vector<Statistic> GetStatistics(const GameInfo& game, Difficulty difficulty);
};

}  // namespace lumidor
