// The best scores of a game: ever, and on each of the last 30 days.
#pragma once
#include <vector>

#include "foundation/save/model.h"

namespace lumidor {

class TemporalHighscores : public ModelBase {
public:
    // A level is a difficulty or whatever else has scores of its own.
    static TemporalHighscores& FindOrInitialize(const std::string& gameId, int level = 0);

    void TrackScore(double score);  // saved when it is a best one

    double GetAllTimeAsDouble() const { return allTimeHighscore_; }
    double GetTodayAsDouble() { return GetLastDays(1); }
    double GetWeekAsDouble() { return GetLastDays(7); }
    double GetMonthAsDouble() { return GetLastDays(30); }
    int GetAllTime() const { return Whole(allTimeHighscore_); }
    int GetToday() { return Whole(GetLastDays(1)); }
    int GetWeek() { return Whole(GetLastDays(7)); }
    int GetMonth() { return Whole(GetLastDays(30)); }
    double GetLastDays(int days);

    std::string_view storageName() const override { return "TemporalHighscores"; }
    void Load() override;
    void Save() override;

    void Normalize();
    void ShiftDailyScores(int days);  // so many days without a score come first

private:
    static int Whole(double score);  // the largest int for what is larger

    std::vector<double> dailyScores_;  // today's first
    double allTimeHighscore_ = 0;
    DateTime dateOfLastDailyScore_;  // local: the day of the first daily score
};

}  // namespace lumidor
