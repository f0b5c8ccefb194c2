/*
 * Keeps a best score of all time and one for each recent day. The slot in the list is the number
 * of days ago, so reading recent days and tracking a score both go through Normalize first, which
 * shifts the list when days have passed. FindOrInitialize keeps the instances in one shared map
 * and loads each on its first use; a new best is saved at once.
 */
#include "models/temporal_highscores.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <map>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/text/text_forms.h"
#include "foundation/text/texts.h"
#include "models/container.h"
#include "platform/store/preferences.h"

namespace lumidor {
namespace {

constexpr std::size_t daysKept = 30;
constexpr double limit = 0x1p53;  // from here on doubles skip whole numbers: no score gets that far

}  // namespace

TemporalHighscores& TemporalHighscores::FindOrInitialize(const std::string& gameId, int level)
{
    std::string id = Format("{0}.{1}", gameId, level);
    // A map keeps its references valid as entries are added. An unset storageId marks one just
    // made.
    auto& scores = Container::GetInstance<std::map<std::string, TemporalHighscores>>()[id];
    if (!scores.storageId) {
        scores.storageId = id;
        scores.Load();
    }
    return scores;
}

// Moves the list on to today. In memory only: the next best score saves it.
void TemporalHighscores::Normalize()
{
    DateTime today = DateTime::Now().Date();
    auto days = (today.ticks - dateOfLastDailyScore_.ticks) / DateTime::ticksPerDay;
    // After two days {5, 3} becomes {0, 0, 5, 3}; after 31 nothing old remains.
    if (days > std::int64_t(daysKept))
        dailyScores_.clear();
    else
        ShiftDailyScores(int(days));
    dateOfLastDailyScore_ = today;
}

void TemporalHighscores::ShiftDailyScores(int days)
{
    if (days > 0) dailyScores_.insert(dailyScores_.begin(), days, 0);
    if (dailyScores_.size() > daysKept) dailyScores_.resize(daysKept);
}

double TemporalHighscores::GetLastDays(int days)
{
    Normalize();
    double best = 0;
    for (int i = 0; i < std::min(days, int(dailyScores_.size())); ++i) best = std::max(best, dailyScores_[i]);
    return best;
}

int TemporalHighscores::Whole(double score)
{
    // Cut down before the cast: a double beyond int's range has no defined conversion.
    return int(std::min(score, double(std::numeric_limits<int>::max())));
}

void TemporalHighscores::TrackScore(double score)
{
    Normalize();
    bool isBest = score > allTimeHighscore_, isFirst = dailyScores_.empty();
    // isFirst is tested first because slot 0 is missing in an empty list. After a shift that slot
    // holds 0, to be beaten.
    bool isTodaysBest = isFirst || score > dailyScores_[0];
    if (isBest) allTimeHighscore_ = score;
    if (isFirst) dailyScores_.push_back(score);
    if (isTodaysBest) dailyScores_[0] = score;
    if (isBest || isTodaysBest) Save();
}

void TemporalHighscores::Load()
{
    dailyScores_.clear();
    std::string daily = GetPrefString("dailyScores", "");
    for (auto& text : Split(daily, ',')) {
        auto score = ParseNumber<double>(text);
        // Written as a negation so that NaN fails too. One bad number discards the whole list.
        if (!score || !(std::abs(*score) < limit)) {
            if (!daily.empty()) Log::Error("Unreadable daily scores: " + daily);
            dailyScores_.clear();
            break;
        }
        dailyScores_.push_back(*score);
    }
    if (Preferences::Current().Has(GetPrefKey("allTimeHighscore")))
        allTimeHighscore_ = GetPrefDoubleWithIntFallback("allTimeHighscore", 0);
    // Read before the repair below, whose GetLastDays shifts the list by this date.
    dateOfLastDailyScore_ = GetPrefDateTime("dateOfLastDailyScore", {});
    if (!(std::abs(allTimeHighscore_) < limit)) allTimeHighscore_ = GetLastDays(daysKept);  // damaged
}

void TemporalHighscores::Save()
{
    SetPrefString("dailyScores", Join(
                                     dailyScores_, [](double score) { return NumberText(score); }, ","));
    SetPrefDouble("allTimeHighscore", allTimeHighscore_);
    SetPrefDateTime("dateOfLastDailyScore", dateOfLastDailyScore_);
    ModelBase::Save();
}

}  // namespace lumidor
