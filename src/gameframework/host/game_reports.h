// Tells the app's statistics what becomes of each game: its start, its end with the reason, and its pauses.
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
    void Begin(const GameInfo& game, Difficulty difficulty, bool againstBot);
    // Once for each beginning; tells whether it was. It needs an "end_reason" by then.
    bool End(bool reachedAResult);
    void Suspend();  // also after the game: then for the last one

    // What goes along with the next report of an end.
    template<class T>
    void Note(std::string_view key, const T& value)
    {
        extra_.Set(key, value);
    }
    void NoteAll(const Json& object);
    double PlayTime() const;  // seconds on screen since the beginning

private:
    void AddContext();
    Tracking::PlayTime TakeTimes();

    const GameInfo* game_ = nullptr;
    std::string difficulty_;
    bool againstBot_ = false, isOver_ = true;
    Language language_ = Language::English;
    int levelNumber_ = 0;
    double startedAt_ = 0;
    TimerExcludingAppPauses sinceLastReport_;
    Json extra_;
};

}  // namespace lumidor
