// One set of A/B values: each index is an experiment with so many variants, and each player keeps the variant
// that was drawn at the first start.
//
//     AbSettings set("59_SUDOKU_ab", "59_SUDOKU", {2, 3, 5});
//     set.EnsureAbSettingSet(2);                                        // drawn for everybody
//     set.ReduceRange(1, 2, AbSettings::UserSet::OnlyNewUsers);
//     if (set.GetAbSetting(1) == 1) ...                                 // -1 where none was drawn
//
// Indices are never renumbered: one that is no longer needed is deprecated. Nothing here throws; what
// can't be done is reported, and answered with false.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "foundation/enum_names.h"
#include "foundation/save/model.h"
#include "models/experiment.h"
#include "platform/base/random.h"

namespace lumidor {

class AbSettings {
public:
    // Whose values an operation may change. New users are those whose values were drawn in this run.
    LUMIDOR_ENUM(UserSet, OnlyNewUsers, AllUsersWithValueSet, AllUsers);

    struct Options {
        std::vector<int> deprecated;          // no longer drawn; a value that a player has stays
        bool randomizeIfNothingSaved = true;  // otherwise new users begin without values
        std::string serverOverrides;          // see UpdateServerOverrides
    };
    // `ranges` are the numbers of variants. `gameId` is the name by which server overrides mean this set.
    AbSettings(std::string key, std::string gameId, std::vector<int> ranges, Options options);
    AbSettings(std::string key, std::string gameId, std::vector<int> ranges)
        : AbSettings(std::move(key), std::move(gameId), std::move(ranges), Options())
    {}

    int GetAbSetting(ExperimentIndex index) const;
    std::optional<int> TryGetAbSetting(ExperimentIndex index) const;
    const std::vector<int>& Values() const { return values_; }
    bool IsFirstTime() const { return isFirstTime_; }  // a new user
    bool IsDeprecated(ExperimentIndex index) const;
    std::string ToString() const;  // "[0, -1, 3]"

    void OverrideValue(ExperimentIndex index, int value);
    // Draws a value where there is none. With a number of waits the draw is put off for so many visits, which
    // must be at least 90 s apart.
    bool EnsureAbSettingSet(ExperimentIndex index, int waitNTimesAfterUpgrade = 0);
    // These redraw values that are out of range. AllUsers also get a value where there was none, but not from
    // ExcludeValues.
    bool ReduceRange(ExperimentIndex index, int newRange, UserSet users);
    bool ReduceRange(ExperimentIndex index, int newRangeMin, int newRangeMaxExclusive, UserSet users);
    bool OnlyIncludeValues(ExperimentIndex index, const std::vector<int>& valuesToInclude, UserSet users);
    bool ExcludeValues(ExperimentIndex index, const std::vector<int>& valuesToExclude, UserSet users);
    bool ExcludeValue(ExperimentIndex index, int value, UserSet users)
    {
        return ExcludeValues(index, {value}, users);
    }

    // Corrections from the remote settings, applied once for each new text: entries of the form
    // "game:users:index:action", separated by commas.
    //     users    n, a, A: the members of UserSet
    //     action   e: draw where unset (A only)
    //              r0-2: this range    v0+3: only these    x1+4: without these
    // False when an entry can't be read; those before it have been applied.
    bool UpdateServerOverrides(std::string newServerOverrides);

    // The field name in events: "gab_7" or, for a game's set, "ab_var_7".
    void AddToExtraInf(Json& extraInf, bool isGlobal) const;

    // Whether hint toasts are suppressed, for sets with an index of 14 variants for that.
    struct ToastVariation {
        bool waitExtraNEvents = false, applyHardLimit = false;
        int hardLimit = 6;
    };
    ToastVariation GetToastVariation(ExperimentIndex abValueIndex, int numShows) const;

    // --- for games to come ---
    bool GetBoolean(ExperimentIndex index, bool defaultIfNotSet) const;  // variant 1 is true
    bool OnlyIncludeValue(ExperimentIndex index, int value, UserSet users)
    {
        return OnlyIncludeValues(index, {value}, users);
    }
    void ReRandomize();  // as a new user
    void DisableAllSettings();
    bool ServerOverridesSucceededOnInit() const { return serverOverridesSucceededOnInit_; }
    template<class... Options>
    void AddToDebugOptions(Options&&...) const  // see DebugOptions
    {}

private:
    void Init(bool randomizeIfNothingSaved);
    bool LoadValues();
    void SaveValues();
    void SaveAnyChanges();
    bool CheckIndex(const char* operation, int index) const;
    bool CheckValues(const char* operation, int index, const std::vector<int>& values) const;
    bool IsSpared(int index, UserSet users) const;
    void Redraw(const char* operation, int index, const std::string& reason, int value);
    bool ApplyAnyServerOverrides();
    bool ApplyServerOverrides(const std::string& text);
    bool ApplyServerOverride(const std::vector<std::string>& parts, const std::string& where);

    Model model_;
    std::string gameId_, serverOverrides_;
    std::vector<int> ranges_, deprecated_, values_;
    Random random_;
    bool isFirstTime_ = false, serverOverridesSucceededOnInit_ = true;
};

}  // namespace lumidor
