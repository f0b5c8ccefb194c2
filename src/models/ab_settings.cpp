/*
 * Keeps one variant for each experiment index in values_, with -1 for unset, and saves them
 * together as one packed text. The constructor runs Init, which loads what was saved, makes room
 * for new indices, draws for a new user and then applies the server overrides. The methods that
 * narrow an index check it first, ask IsSpared whether this player is affected, and redraw through
 * OverrideValue, which saves at once. ranges_ stays as it was given: narrowing only changes the
 * player's value, so later calls are still checked against the full range.
 */
#include "models/ab_settings.h"

#include <map>

#include "collections/list_extensions.h"
#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/save/base64_record.h"
#include "foundation/text/text_forms.h"

namespace lumidor {
namespace {

constexpr std::string_view valuesField = "values2", olderValuesField = "values";
// Both widths are part of the saved text, so changing one would misread earlier texts. Six bits
// hold 0 to 63, which leaves 62 as the highest variant that fits.
constexpr int countBits = 12, valueBits = 6;  // a value is stored one higher, so that 0 is "unset"
constexpr double secondsBetweenVisits = 90;

// When a visit to an index was last counted in this run, for all sets together.
std::map<std::string, TimerExcludingAppPauses>& LastVisits()
{
    static std::map<std::string, TimerExcludingAppPauses> visits;
    return visits;
}

// Mirrors SaveValues: {0, -1, 3} is written as the count 3 and then 1, 0, 4.
std::vector<int> Decode(const std::string& text)
{
    Base64Reader reader(text);
    std::vector<int> values(reader.ReadInt(countBits));
    for (int& value : values) value = reader.ReadInt(valueBits) - 1;
    return values;
}

}  // namespace

AbSettings::AbSettings(std::string key, std::string gameId, std::vector<int> ranges, Options options)
    : model_(key),
      gameId_(std::move(gameId)),
      serverOverrides_(std::move(options.serverOverrides)),
      ranges_(std::move(ranges)),
      deprecated_(std::move(options.deprecated)),
      random_(Random::Named(key))
{
    Init(options.randomizeIfNothingSaved);
}

void AbSettings::Init(bool randomizeIfNothingSaved)
{
    DisposableTimer timer("AbSettings.Init()");
    isFirstTime_ = !LoadValues();
    // Zero for a new user, so that having any ranges at all leads to the save below and the next
    // start finds values. An older player with 2 values and 3 ranges gets -1 for the third here,
    // not a draw.
    std::size_t known = isFirstTime_ ? 0 : values_.size();
    values_.resize(std::max(known, ranges_.size()), -1);
    if (isFirstTime_ && randomizeIfNothingSaved)
        for (int i = 0; i < int(ranges_.size()); ++i)
            if (!IsDeprecated(i)) values_[i] = random_.Int(0, ranges_[i]);
    Enforce::Equal(values_.size(), ranges_.size());
    for (int i = 0; i < int(ranges_.size()); ++i)
        if (!IsDeprecated(i) && values_[i] >= ranges_[i]) values_[i] = -1;  // damaged: no game knows it
    if (values_.size() > known) SaveValues();

    // Comes after loading and drawing, because the overrides work on values_ and ask isFirstTime_
    // who is new.
    serverOverridesSucceededOnInit_ = ApplyAnyServerOverrides();
    Enforce::True(serverOverridesSucceededOnInit_,
                  [&] { return "AbSettings - Error applying server overrides - str:" + serverOverrides_; });
}

// False for a new user, and for one whose values can't be read.
bool AbSettings::LoadValues()
{
    std::string text = model_.GetString(valuesField, "");
    if (text.empty()) {
        auto older = model_.TryGet<std::vector<int>>(olderValuesField);
        // Also empties values_ when there is no older list. ReRandomize needs that: the resize in
        // Init would otherwise keep the values in memory, and deprecated indices, which aren't
        // drawn, would hold on to theirs.
        values_ = older.value_or(std::vector<int>());
        return older.has_value();
    }
    try {
        values_ = Decode(text);
        return true;
    } catch (const std::exception& error) {
        Log::Error(Format("ABSettings.Init - Error reading values2 from base64String - {0}", error.what()));
        Log::Exception();
        values_.clear();
        return false;
    }
}

void AbSettings::SaveValues()
{
    Base64Writer writer;
    writer.Add(values_.size(), countBits);
    for (int value : values_) {
        Enforce::InRange(value, -1, 61);
        writer.Add(value + 1, valueBits);
    }
    model_.SetString(valuesField, writer.OutputToString());
    model_.Save();
}

void AbSettings::SaveAnyChanges()
{
    Log::Info("ABSettings.SaveAnyChanges() - Saving changed values: " + ToString());
    SaveValues();
}

std::string AbSettings::ToString() const
{
    return AsString(values_);
}

// --- reading ---------------------------------------------------------------------------------------

int AbSettings::GetAbSetting(ExperimentIndex index) const
{
    return Enforce::InRange(index.value, 0, values_.size()) ? values_[index.value] : -1;
}

std::optional<int> AbSettings::TryGetAbSetting(ExperimentIndex index) const
{
    int value = GetAbSetting(index);
    return value == -1 ? std::nullopt : std::optional(value);
}

bool AbSettings::GetBoolean(ExperimentIndex index, bool defaultIfNotSet) const
{
    int value = GetAbSetting(index);
    return value == -1 ? defaultIfNotSet : value == 1;
}

bool AbSettings::IsDeprecated(ExperimentIndex index) const
{
    return Contains(deprecated_, index.value);
}

void AbSettings::AddToExtraInf(Json& extraInf, bool isGlobal) const
{
    // A deprecated index is left out only while it is unset; a live one is sent even as -1.
    for (int i = 0; i < int(values_.size()); ++i)
        if (!IsDeprecated(i) || values_[i] != -1)
            extraInf.Set(Format(isGlobal ? "gab_{0}" : "ab_var_{0}", i), values_[i]);
}

AbSettings::ToastVariation AbSettings::GetToastVariation(ExperimentIndex abValueIndex, int numShows) const
{
    if (!Enforce::InRange(abValueIndex.value, 0, ranges_.size())) return {};
    Enforce::Equal(ranges_[abValueIndex.value], 14);
    int value = GetAbSetting(abValueIndex);
    // Variants 0 to 5 and unset fall through to the default, which suppresses nothing. Variant 7
    // waits from numShows 7 on, 12 has only a hard limit of 5, and 13 has that limit and waits
    // too.
    switch (value) {
        case 6: return {.waitExtraNEvents = numShows >= 9};
        case 7: return {.waitExtraNEvents = numShows >= 7};
        case 8: return {.waitExtraNEvents = numShows >= 6};
        case 9: return {.waitExtraNEvents = true};
        case 10: return {false, true, 6};
        case 11: return {true, true, 6};
        case 12: return {false, true, 5};
        case 13: return {true, true, 5};
    }
    if (value > 13) Enforce::Fail(Format("#TOAST - Unexpected abValue:{0}", value));
    return {};
}

// --- changing --------------------------------------------------------------------------------------

void AbSettings::OverrideValue(ExperimentIndex index, int value)
{
    // Doesn't ask CheckIndex as the methods below do, so the value of a deprecated index can be
    // changed here too.
    int i = index.value;
    if (!Enforce::InRange(i, 0, ranges_.size()) || !Enforce::LessThan(i, values_.size())) return;
    if (value == values_[i]) return;
    Log::Info(Format("ABSettings.OverrideValue() - setting value for {0} to {1}", i, value));
    if (!Enforce::InRange(value, -1, ranges_[i])) return;
    values_[i] = value;
    SaveAnyChanges();
}

// Callers use the index on both values_ and ranges_ after this, so both sizes are checked.
bool AbSettings::CheckIndex(const char* operation, int index) const
{
    return Enforce::False(IsDeprecated(index),
                          [&] { return Format("{0} - index {1} already deprecated!", operation, index); }) &&
           Enforce::InRange(index, 0, values_.size(),
                            [&] { return Format("{0} - index out of bound of values!", operation); }) &&
           Enforce::LessThan(index, ranges_.size(),
                             [&] { return Format("{0} - index out of bound of ranges!", operation); });
}

// True means that the value must stay as it is. An unset value is touched for AllUsers only, so a
// new user without a draw is spared under OnlyNewUsers too. The index must have passed CheckIndex.
bool AbSettings::IsSpared(int index, UserSet users) const
{
    if (users == UserSet::OnlyNewUsers && !isFirstTime_) return true;
    return values_[index] == -1 && users != UserSet::AllUsers;
}

void AbSettings::Redraw(const char* operation, int index, const std::string& reason, int value)
{
    Log::Info(Format("ABSettings.{0}() - index {1} - value ({2}) {3}, so randomized to new value: {4}",
                     operation, index, values_[index], reason, value));
    OverrideValue(index, value);
}

bool AbSettings::EnsureAbSettingSet(ExperimentIndex index, int waitNTimesAfterUpgrade)
{
    int i = index.value;
    if (!CheckIndex("EnsureAbSettingSet", i)) return false;
    if (values_[i] != -1) return true;
    if (waitNTimesAfterUpgrade != 0) {
        std::string field = Format("timesWaited_{0}", i), visit = Format("{0}.{1}", *model_.storageId, i);
        int count = model_.GetInt(field, 0);
        auto last = LastVisits().find(visit);
        // A visit within 90 s of the last counted one neither counts nor restarts the timer.
        if (last == LastVisits().end() || last->second.Seconds() >= secondsBetweenVisits) {
            LastVisits()[visit] = {};
            model_.SetInt(field, ++count);
        }
        // With a wait of 2 the counted visits 1 and 2 return here, and the third draws.
        if (waitNTimesAfterUpgrade >= count) return true;
    }
    values_[i] = random_.Int(0, ranges_[i]);
    SaveAnyChanges();
    return true;
}

bool AbSettings::ReduceRange(ExperimentIndex index, int newRange, UserSet users)
{
    return CheckIndex("ReduceRange", index.value) &&
           Enforce::LessThan(newRange, ranges_[index.value],
                             "ReduceRange - newRange should be less than existing range!") &&
           ReduceRange(index, 0, newRange, users);
}

bool AbSettings::ReduceRange(ExperimentIndex index, int newRangeMin, int newRangeMaxExclusive, UserSet users)
{
    int i = index.value, min = newRangeMin, max = newRangeMaxExclusive;
    if (!CheckIndex("ReduceRange", i)) return false;
    if (users == UserSet::OnlyNewUsers && !isFirstTime_) return true;
    // Limits that cover the whole range are refused: of 5 variants, 0 to 5 fails, while 1 to 5 and
    // 0 to 3 pass.
    if (!Enforce::LessThanOrEqual(max, ranges_[i],
                                  "newRangeMax should be less or equal to the existing range!") ||
        !Enforce::True(min > 0 || max < ranges_[i],
                       "neither newRangeMin nor newRangeMax constricting the range!") ||
        !Enforce::GreaterThanOrEqual(min, 0, "newRangeMin should be >= 0!") ||
        !Enforce::LessThan(min, max, "newRangeMin should be < newRangeMax!"))
        return false;
    // An unset value gets past this line only for AllUsers; as -1 it lies below min and so gets
    // its draw.
    if (IsSpared(i, users) || (values_[i] >= min && values_[i] < max)) return true;
    Redraw("ReduceRange", i, Format("outside newRange [{0}-{1})", min, max), random_.Int(min, max));
    return true;
}

bool AbSettings::OnlyIncludeValues(ExperimentIndex index, const std::vector<int>& valuesToInclude,
                                   UserSet users)
{
    int i = index.value;
    if (!CheckIndex("OnlyIncludeValues", i) || !CheckValues("OnlyIncludeValues", i, valuesToInclude) ||
        !Enforce::NotEmpty(valuesToInclude))
        return false;
    if (IsSpared(i, users) || Contains(valuesToInclude, values_[i])) return true;
    // The draw picks a position in the list, not a value, so a variant that is listed twice is
    // twice as likely.
    Redraw("OnlyIncludeValues", i, Format("was not in valuesToInclude ({0})", AsString(valuesToInclude)),
           valuesToInclude[random_.Int(0, int(valuesToInclude.size()))]);
    return true;
}

bool AbSettings::ExcludeValues(ExperimentIndex index, const std::vector<int>& valuesToExclude, UserSet users)
{
    int i = index.value;
    if (!CheckIndex("ExcludeValues", i) || !CheckValues("ExcludeValues", i, valuesToExclude)) return false;
    // CheckValues has let only values from 0 on into the list, so an unset value is never found in
    // it and stays unset, even for AllUsers.
    if (IsSpared(i, users) || !Contains(valuesToExclude, values_[i])) return true;
    std::vector<int> left;
    for (int value = 0; value < ranges_[i]; ++value)
        if (!Contains(valuesToExclude, value)) left.push_back(value);
    if (!Enforce::NotEmpty(left)) return false;
    Redraw("ExcludeValues", i, Format("was in valuesToExclude ({0})", AsString(valuesToExclude)),
           left[random_.Int(0, int(left.size()))]);
    return true;
}

// An empty list passes, which is why OnlyIncludeValues also asks for NotEmpty before it draws. The
// index must have been checked already.
bool AbSettings::CheckValues(const char* operation, int index, const std::vector<int>& values) const
{
    return std::all_of(values.begin(), values.end(), [&](int value) {
        return Enforce::InRange(value, 0, ranges_[index], [&] {
            return Format("{0} - index {1} - value should be inside the existing range!", operation, index);
        });
    });
}

void AbSettings::ReRandomize()
{
    // Both fields must go: with either one left, LoadValues could find a player and Init would not
    // draw.
    model_.Remove(olderValuesField);
    model_.Remove(valuesField);
    Init(true);
}

void AbSettings::DisableAllSettings()
{
    // The size stays and the unset values are saved, so Init finds them at the next start and
    // doesn't draw.
    values_.assign(values_.size(), -1);
    SaveAnyChanges();
}

}  // namespace lumidor
