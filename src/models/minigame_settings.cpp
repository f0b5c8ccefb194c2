#include "models/minigame_settings.h"

#include <map>

#include "collections/list_extensions.h"
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "models/container.h"
#include "models/global_ab_settings.h"
#include "models/remote_config.h"
#include "platform/store/preferences.h"

namespace lumidor {
namespace {

// The numbers of variants, ten in a row.
const std::vector<int> ranges = {
    2, 5, 2, 21, 3, 2, 10, 2, 3, 5,   // 0
    5, 5, 3, 2,  5, 2, 3,  8, 3, 10,  // 10
    5, 2, 2, 2,  2, 2,                // 20
};

// Those that are no game of this app have it as well.
auto& GamesWithExtraHard()
{
    auto yes = [] { return true; };
    static std::map<std::string, std::function<bool()>> games{{"110_UNBLOCK", yes}, {"125_AMAZE", yes}};
    return games;
}

std::string ResetField(const std::string& gameId, Difficulty difficulty)
{
    return Format("prog_reset_{0}_{1}", gameId, EnumName(difficulty));
}

}  // namespace

bool GameOption::operator=(bool on)
{
    model_.SetBool(field_, on);
    model_.Save();
    return on;
}

MinigameSettings& MinigameSettings::Instance()
{
    return Container::GetInstance<MinigameSettings>();
}

MinigameSettings::MinigameSettings()
    : set_("_minigame_settings_", "Minigame", ranges,
           {.deprecated = {1, 2, 3, 4, 5, 7, 8, 9, 10, 11, 13, 14, 16, 18, 21, 24, 25},
            .serverOverrides = LumidorRemoteConfig::instance().abSettingsServerOverrides})
{
    for (int index : {17, 19, 20, 23}) set_.EnsureAbSettingSet(index);
    set_.ReduceRange(12, 0, 2, AbSettings::UserSet::OnlyNewUsers);
    if (!set_.IsFirstTime()) return;

    Log::Info("MinigameSettings() - absettings.isFirstTime is true, so will check if played games before!");
    // A player who knows a game from before keeps what it was like then.
    struct Known {
        std::vector<const char*> games;
        int index;
    };
    for (auto& known :
         {Known{{"23_DAMA"}, 0}, Known{{"93_FREECELL", "58_SOLITAIRE"}, 1}, Known{{"57_DOTSBOXES"}, 2}})
        if (std::any_of(known.games.begin(), known.games.end(), PlayedAlready)) {
            Log::Info(Format("{0} was played before, so setting abValue for index {1} to -1", known.games[0],
                             known.index));
            set_.OverrideValue(known.index, unset);
        }
}

std::function<bool()> MinigameSettings::OnFor(int index, std::vector<int> values)
{
    return [this, index, values = std::move(values)] { return Contains(values, Get(index)); };
}

int MinigameSettings::NumberDropAutoFallAbValue()
{
    return GlobalAbSettings::Instance().NumberDropAutoFallDefaultAbValue();
}

int MinigameSettings::WaterSortDifficultyCurve() const
{
    constexpr int newest[] = {10, 10, 10, 10, 10, 12, 14, 15, 16, 17};
    constexpr int newer[] = {10, 12, 14};
    constexpr int oldest[] = {3, 4, 5, 6, 7, 7, 8, 8, 8, 9, 9, 10, 10, 11, 11, 12, 12, 13, 13, 14, 14};
    auto pick = [this](int index, const auto& curves) {
        return Enforce::LessThan(Get(index), std::size(curves)) ? curves[Get(index)] : 12;
    };
    if (Get(6) != unset) return pick(6, newest);
    if (Get(4) != unset) return pick(4, newer);
    if (Get(3) != unset) return pick(3, oldest);
    return 12;
}

void MinigameSettings::SetWaterSortDifficultyCurve(int)
{
    Enforce::Fail("WaterSortDifficultyCurve:set - shouldn't be possible to be here!");
}

PowerButtonsAvailable MinigameSettings::PowerButtonsAvailable() const
{
    return GetPowerButtonsAvailableForAbValue(BlockBurstPowerButtonsAbValue());
}

void MinigameSettings::SetPowerButtonsAvailable(lumidor::PowerButtonsAvailable value)
{
    set_.OverrideValue(19, GetPowerButtonsAbValueFromEnum(value));
}

int MinigameSettings::GetPowerButtonsAbValueFromEnum(lumidor::PowerButtonsAvailable value)
{
    return value == lumidor::PowerButtonsAvailable::None ? 0 : int(value) + 1;
}

PowerButtonsAvailable MinigameSettings::GetPowerButtonsAvailableForAbValue(int abVal)
{
    using enum lumidor::PowerButtonsAvailable;
    constexpr lumidor::PowerButtonsAvailable variants[] = {
        None, None, UndoHammer, UndoRefresh, UndoHint, UndoHammerRefresh, UndoHammerHint};
    if (abVal < unset || abVal > 9)
        Enforce::Fail(Format("Unexpected PowerButtonsAvailable abVal: {0}", abVal));
    return abVal >= 0 && abVal < std::ssize(variants) ? variants[abVal] : UndoRefreshHint;
}

bool MinigameSettings::ShowsBlockBurstTutorialPage(int marker)
{
    using enum lumidor::PowerButtonsAvailable;
    if (marker != 8 && marker != 10 && marker != 14) return true;
    int explains = Instance().BlockBurstExplainPowerButtonsInTutorialAbValue();
    auto buttons = Instance().PowerButtonsAvailable();
    if (explains == 0 || buttons == None) return false;
    if (marker == 8)
        return explains != 1 &&
               (buttons == UndoRefresh || buttons == UndoHammerRefresh || buttons == UndoRefreshHint);
    return marker == 10 || buttons == UndoHint || buttons == UndoHammerHint || buttons == UndoRefreshHint;
}

bool MinigameSettings::GameHasExtraHard(const std::string& gameId) const
{
    auto game = GamesWithExtraHard().find(gameId);
    return game != GamesWithExtraHard().end() && game->second();
}

void MinigameSettings::SetGameHasExtraHard(const std::string& gameId, std::function<bool()> has)
{
    GamesWithExtraHard()[gameId] = std::move(has);
}

void MinigameSettings::AddPendingProgressReset(const std::string& gameId, Difficulty difficulty)
{
    model_.SetBool(ResetField(gameId, difficulty), true);
}

bool MinigameSettings::HasPendingProgressReset(const std::string& gameId, Difficulty difficulty,
                                               bool resetIfTrue)
{
    std::string field = ResetField(gameId, difficulty);
    bool pending = model_.GetBool(field, false);
    if (pending && resetIfTrue) model_.Remove(field);
    return pending;
}

bool MinigameSettings::ShouldShowProgressReset(const std::string& gameId, Difficulty difficulty,
                                               int levelReached)
{
    return GlobalAbSettings::Instance().ResetProgressEnabled() && levelReached > 1 &&
           !HasPendingProgressReset(gameId, difficulty, false);
}

// Either the game has A/B values, under the key of today or the older one, or it has scores.
bool MinigameSettings::PlayedAlready(const std::string& gameId)
{
    auto& store = Preferences::Current();
    for (auto* key :
         {"Model.{0}_ab.values2", "Model.{0}_ab.values", "TemporalHighscores.{0}.0.allTimeHighscore",
          "TemporalHighscores.{0}.1.allTimeHighscore", "TemporalHighscores.{0}.2.allTimeHighscore"})
        if (store.Has(Format(key, gameId))) return true;
    return false;
}

}  // namespace lumidor
