/*
 * Holds the A/B values of single games and derives what a game offers: its difficulty curve, its
 * power buttons, an extra hard level and the reset of progress. The constructor hands the list of
 * experiments to the AbSettings member, assigns some values and, the first time only, takes
 * players out of experiments on games they already know. Extra hard is kept as a map of callbacks
 * that games can add to, and pending resets are flags in a model. Some answers also depend on
 * GlobalAbSettings.
 */
#include "models/minigame_settings.h"

#include <map>

#include "collections/list_extensions.h"
#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "models/container.h"
#include "models/experiment.h"
#include "models/global_ab_settings.h"
#include "models/remote_config.h"
#include "platform/store/preferences.h"

namespace lumidor {
namespace {

using enum MinigameAb;

// The difficulty curve of water sort: the newest experiment that a player takes part in counts.
constexpr Experiment newestCurve{WaterSortDifficultyCurveNew2, 12, {10, 10, 10, 10, 10, 12, 14, 15, 16, 17}};
// Stored value 1 gives curve 12. Reordering the variants would change the curve of players who
// still have a value.
constexpr Experiment newerCurve{WaterSortDifficultyCurveNew, 12, {10, 12, 14}};
// Stored values run from 0, which gives curve 3, to 20, which gives 14.
constexpr Experiment oldestCurve{WaterSortDifficultyCurveOld, 12, {3,  4,  5,  6,  7,  7,  8,  8,  8,  9, 9,
                                                                   10, 10, 11, 11, 12, 12, 13, 13, 14, 14}};

// With their numbers of variants.
const ExperimentSet gameExperiments({{CheckersTakesForced, 2},
                                     {Z248EnableXHard, 3},
                                     {PoolUseNewStyle, 2},
                                     {NumberSumsAutoFinish, 8},
                                     {BlockBurstPowerButtons, 10},
                                     {BlockBurstExplainPowerButtonsInTutorial, 5},
                                     {ChessEnableXHard, 2},
                                     {ForceShowSpiderTutorial, 2}},
                                    // No longer drawn; players keep theirs.
                                    {{CardsLook, 5},
                                     {DotsBoxesAutocomplete, 2},
                                     {ShowWordfinderTutorial, 2},
                                     {FreecellEnableXHard, 2},
                                     {FlowEnableXHard, 3},
                                     {LudoFourToWin, 5},
                                     {LudoAutoRollDice, 5},
                                     {11, 5},
                                     {SudokuHelpWithNotes, 2},
                                     {PoolUseGuideline, 5},
                                     {NumberSumsMiniSumMode, 3},
                                     {ForceShowNumberSumsTutorial, 3},
                                     {ForceShowBlockBurstTutorial, 2},
                                     {SpiderUseNewText, 2},
                                     {YazyPreviewScores, 2}},
                                    newestCurve, newerCurve.Retired(), oldestCurve.Retired());

// Those that are no game of this app have it as well.
auto& GamesWithExtraHard()
{
    auto yes = [] { return true; };
    // Built at the first call, so a game can register itself even during static initialisation.
    static std::map<std::string, std::function<bool()>> games{{"110_UNBLOCK", yes}, {"125_AMAZE", yes}};
    return games;
}

std::string ResetField(const std::string& gameId, Difficulty difficulty)
{
    // Setting, reading and removing a mark all build the key here. The name of the difficulty is
    // part of it, so renaming a member loses the marks already stored.
    return Format("prog_reset_{0}_{1}", gameId, EnumName(difficulty));
}

}  // namespace

bool GameOption::operator=(bool on)
{
    // The new value is saved at once. The result is the plain bool, so a chained assignment passes
    // on the value and not the option.
    model_.SetBool(field_, on);
    model_.Save();
    return on;
}

MinigameSettings& MinigameSettings::Instance()
{
    return Container::GetInstance<MinigameSettings>();
}

MinigameSettings::MinigameSettings()
    : set_("_minigame_settings_", "Minigame", gameExperiments.ranges,
           {.deprecated = gameExperiments.deprecated,
            .serverOverrides = LumidorRemoteConfig::instance().abSettingsServerOverrides})
{
    for (auto index : {Ab::NumberSumsAutoFinish, Ab::BlockBurstPowerButtons,
                       Ab::BlockBurstExplainPowerButtonsInTutorial, Ab::ForceShowSpiderTutorial})
        set_.EnsureAbSettingSet(index);
    set_.ReduceRange(Ab::Z248EnableXHard, 0, 2, AbSettings::UserSet::OnlyNewUsers);
    // The check for known games belongs to the first time only. Later on, having played one of
    // them must not take away the value that the player was given.
    if (!set_.IsFirstTime()) return;

    PrefixedLog log("MinigameSettings()");
    log.Info("absettings.isFirstTime is true, so will check if played games before!");
    // A player who knows a game from before keeps what it was like then.
    struct Known {
        // Used for the log only; the ids in games are what is looked up, and one played game among
        // them is enough.
        const char* name;
        std::vector<const char*> games;
        Ab index;
    };
    for (auto& known : {Known{"23_DAMA", {"23_DAMA"}, Ab::CheckersTakesForced},
                        {"Freecell/Solitaire", {"93_FREECELL", "58_SOLITAIRE"}, Ab::CardsLook},
                        {"57_DOTSBOXES", {"57_DOTSBOXES"}, Ab::DotsBoxesAutocomplete}})
        if (std::any_of(known.games.begin(), known.games.end(), PlayedAlready)) {
            log.Info(Format("{0} was played before, so setting abValue for index {1} to -1", known.name,
                            int(known.index)));
            set_.OverrideValue(known.index, unset);
        }
}

std::function<bool()> MinigameSettings::OnFor(Ab index, std::vector<int> values)
{
    // The value is read at each call, so a later override counts. The function holds this object's
    // address and must not outlive it. Putting -1 among the values makes unset count as on.
    return [this, index, values = std::move(values)] { return Contains(values, Get(index)); };
}

int MinigameSettings::NumberDropAutoFallAbValue()
{
    return GlobalAbSettings::Instance().NumberDropAutoFallDefaultAbValue();
}

int MinigameSettings::WaterSortDifficultyCurve() const
{
    auto& values = set_.Values();
    // Tests the stored number, because In would turn unset into 12 and hide the older experiments.
    // With the newest unset and the newer at 2, the curve is 14; with all three unset it is 12.
    if (newestCurve.index.In(values) != unset) return newestCurve.In(values);
    if (newerCurve.index.In(values) != unset) return newerCurve.In(values);
    return oldestCurve.In(values);
}

void MinigameSettings::SetWaterSortDifficultyCurve(int)
{
    // The curve follows from three experiments, so a call is reported and no value is stored.
    Enforce::Fail("WaterSortDifficultyCurve:set - shouldn't be possible to be here!");
}

PowerButtonsAvailable MinigameSettings::PowerButtonsAvailable() const
{
    return GetPowerButtonsAvailableForAbValue(BlockBurstPowerButtonsAbValue());
}

void MinigameSettings::SetPowerButtonsAvailable(lumidor::PowerButtonsAvailable value)
{
    Set(Ab::BlockBurstPowerButtons, GetPowerButtonsAbValueFromEnum(value));
}

int MinigameSettings::GetPowerButtonsAbValueFromEnum(lumidor::PowerButtonsAvailable value)
{
    // Adding 1 skips the second None among the variants. To read back the same, the enumeration
    // must number its members in the order of that table, with UndoHammer as 1.
    return value == lumidor::PowerButtonsAvailable::None ? 0 : int(value) + 1;
}

PowerButtonsAvailable MinigameSettings::GetPowerButtonsAvailableForAbValue(int abVal)
{
    using enum lumidor::PowerButtonsAvailable;
    // The position is the stored value: 0 and 1 both mean None, and 6 means UndoHammerHint.
    constexpr lumidor::PowerButtonsAvailable variants[] = {
        None, None, UndoHammer, UndoRefresh, UndoHint, UndoHammerRefresh, UndoHammerHint};
    if (abVal < unset || abVal > 9)
        Enforce::Fail(Format("Unexpected PowerButtonsAvailable abVal: {0}", abVal));
    // Unset and 7 to 9 lie outside the table and get UndoRefreshHint. The signed size keeps the
    // comparison with abVal signed.
    return abVal >= 0 && abVal < std::ssize(variants) ? variants[abVal] : UndoRefreshHint;
}

bool MinigameSettings::GameHasExtraHard(const std::string& gameId) const
{
    // Uses find because operator[] would add an empty function for an unknown game, and calling
    // that throws. The callback runs at each query, so its answer may change.
    auto game = GamesWithExtraHard().find(gameId);
    return game != GamesWithExtraHard().end() && game->second();
}

void MinigameSettings::SetGameHasExtraHard(const std::string& gameId, std::function<bool()> has)
{
    // Replaces an earlier callback for the same game, the two built-in ones included.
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
    // With resetIfTrue the mark is used up: this call still returns true, the next one false.
    if (pending && resetIfTrue) model_.Remove(field);
    return pending;
}

bool MinigameSettings::ShouldShowProgressReset(const std::string& gameId, Difficulty difficulty,
                                               int levelReached)
{
    // Passes false so that asking whether to show the reset doesn't use up the mark. A player at
    // level 1 is not offered one.
    return GlobalAbSettings::Instance().ResetProgressEnabled() && levelReached > 1 &&
           !HasPendingProgressReset(gameId, difficulty, false);
}

// Either the game has A/B values, under the key of today or the older one, or it has scores.
bool MinigameSettings::PlayedAlready(const std::string& gameId)
{
    // Only the presence of a key counts, whatever its value, and the first one found settles it.
    // For "23_DAMA" the search starts with "Model.23_DAMA_ab.values2".
    auto& store = Preferences::Current();
    for (auto* key :
         {"Model.{0}_ab.values2", "Model.{0}_ab.values", "TemporalHighscores.{0}.0.allTimeHighscore",
          "TemporalHighscores.{0}.1.allTimeHighscore", "TemporalHighscores.{0}.2.allTimeHighscore"})
        if (store.Has(Format(key, gameId))) return true;
    return false;
}

}  // namespace lumidor
