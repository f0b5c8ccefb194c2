// Reports each game to the analytics: its start, its end with the reason, and its pauses.
#pragma once
#include <string_view>

#include "foundation/difficulty.h"
#include "foundation/save/json.h"
#include "foundation/text/language.h"
#include "foundation/time/timers.h"
#include "services/tracking.h"

namespace lumidor {

struct GameInfo;

class GameReports {
public:
    void TrackGameStart(const GameInfo& game, Difficulty difficulty, bool againstBot);
    // Once for each beginning; tells whether it was. It needs an "end_reason" by then.
    bool TrackGameEnd(bool reachedAResult);
    void TrackGameSuspend();  // also after the game: then for the last one

    // What goes along with the next report of an end.
    template<class T>
    void Note(std::string_view key, const T& value)
    {
        extraTrackingInf_.Set(key, value);
    }
    void NoteAll(const Json& object);
    double PlayTime() const;  // seconds on screen since the beginning

private:
    void CheckHaveEndReason() const;
    void NoteWhetherPvp();
    void AddContext();
    Tracking::PlayTime TakeTimes();

    const GameInfo* game_ = nullptr;
    std::string difficulty_;
    bool againstBot_ = false, alreadyTrackedGameEnd_ = true;
    Language gameStartedWithLanguage_ = Language::English;
    int levelNumberOnGameStart_ = 0;
    double gameStartedAt_ = 0;
    TimerExcludingAppPauses gameTimeSinceLastReported_;
    Json extraTrackingInf_;
};

}  // namespace lumidor
