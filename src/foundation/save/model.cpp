/*
 * Maps a model's typed fields onto entries of the shared preferences and back. The accessors build
 * a full key from the storage name, the optional id and the field name, then go to
 * Preferences::Current(); nothing is cached here, so two models with the same name and id see the
 * same values. Ints, floats and texts are handed over as they are, bools travel as ints, and
 * 64-bit integers, doubles and dates travel as text that the getters parse again. A field must
 * therefore be read by the getter that matches its setter.
 */
#include "foundation/save/model.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "platform/store/preferences.h"

namespace lumidor {

// Name "Model" with id "statistics" gives "Model.statistics", and GetPrefKey then makes
// "Model.statistics.easy" of the field "easy". The test is whether an id is present, not whether
// it has characters, so an empty id still adds its dot: "Model..easy". Changing this layout would
// cut models off from the values they have already stored.
std::string ModelBase::GetStoragePrefix() const
{
    std::string prefix(storageName());
    return storageId ? prefix + "." + *storageId : prefix;
}

std::string ModelBase::GetPrefKey(std::string_view fieldName) const
{
    return GetStoragePrefix().append(".").append(fieldName);
}

void ModelBase::Save()
{
    Preferences::Current().FlushSoon();
}

void ModelBase::SetPrefInt(std::string_view fieldName, int value)
{
    Preferences::Current().SetInt(GetPrefKey(fieldName), value);
}

int ModelBase::GetPrefInt(std::string_view fieldName, int defaultValue) const
{
    return Preferences::Current().GetInt(GetPrefKey(fieldName), defaultValue);
}

void ModelBase::SetPrefFloat(std::string_view fieldName, float value)
{
    Preferences::Current().SetFloat(GetPrefKey(fieldName), value);
}

float ModelBase::GetPrefFloat(std::string_view fieldName, float defaultValue) const
{
    return Preferences::Current().GetFloat(GetPrefKey(fieldName), defaultValue);
}

void ModelBase::SetPrefString(std::string_view fieldName, std::string_view value)
{
    Preferences::Current().SetText(GetPrefKey(fieldName), value);
}

std::string ModelBase::GetPrefString(std::string_view fieldName, std::string_view defaultValue) const
{
    return Preferences::Current().GetText(GetPrefKey(fieldName), defaultValue);
}

void ModelBase::SetPrefBool(std::string_view fieldName, bool value)
{
    SetPrefInt(fieldName, value);
}

// The default makes the trip through int as 0 or 1. A stored number other than 1 reads as false,
// so 2 is false even when the default is true.
bool ModelBase::GetPrefBool(std::string_view fieldName, bool defaultValue) const
{
    return GetPrefInt(fieldName, defaultValue) == 1;
}

std::optional<bool> ModelBase::GetPrefBoolNull(std::string_view fieldName) const
{
    // -1 marks an absent field, since SetPrefBool writes just 0 or 1. A stored 7 also ends up as
    // nullopt instead of being taken for true.
    int value = GetPrefInt(fieldName, -1);
    return value == 0 || value == 1 ? std::optional(value == 1) : std::nullopt;
}

void ModelBase::SetPrefLong(std::string_view fieldName, std::int64_t value)
{
    SetPrefString(fieldName, NumberText(value));
}

std::int64_t ModelBase::GetPrefLong(std::string_view fieldName, std::int64_t defaultValue) const
{
    // The default is passed as text and parsed back, so an absent field yields it without reaching
    // the error log below.
    std::string text = GetPrefString(fieldName, NumberText(defaultValue));
    if (auto value = ParseNumber<std::int64_t>(text)) return *value;
    Log::Error(
        Format("GetPrefLong({0}, {1}) - Error parsing string '{2}' to long, so returning "
               "defaultValue:{1}",
               fieldName, defaultValue, text));
    return defaultValue;
}

std::int64_t ModelBase::GetPrefLongWithIntFallback(std::string_view fieldName,
                                                   std::int64_t defaultValue) const
{
    std::string text = GetPrefString(fieldName, "");
    if (auto value = ParseNumber<std::int64_t>(text)) return *value;
    // Reads the same key again, this time as an int, for a field written by SetPrefInt; text from
    // SetPrefLong has already returned above.
    int fallback = GetPrefInt(fieldName, int(defaultValue));
    Log::Warning(
        Format("GetPrefLongWithIntFallback({0}, {1}) - Error parsing string '{2}' to long (or got "
               "defaultValue), so fell-back to fetching as an int, and got: {3}",
               fieldName, defaultValue, text, fallback));
    return fallback;
}

void ModelBase::SetPrefDouble(std::string_view fieldName, double value)
{
    SetPrefString(fieldName, NumberText(value));
}

// Takes the same two steps as GetPrefLongWithIntFallback: an int 3 under the key comes back as
// 3.0.
double ModelBase::GetPrefDoubleWithIntFallback(std::string_view fieldName, double defaultValue) const
{
    std::string text = GetPrefString(fieldName, "");
    if (auto value = ParseNumber<double>(text)) return *value;
    int fallback = GetPrefInt(fieldName, int(defaultValue));
    Log::Warning(
        Format("GetPrefDoubleWithIntFallback({0}, {1}) - Error parsing string '{2}' to double (or got "
               "defaultValue), so fell-back to fetching as an int, and got: {3}",
               fieldName, defaultValue, text, fallback));
    return fallback;
}

void ModelBase::SetPrefDateTime(std::string_view fieldName, DateTime value)
{
    SetPrefString(fieldName, value.ToString());
}

DateTime ModelBase::GetPrefDateTime(std::string_view fieldName, DateTime defaultValue) const
{
    std::string text = GetPrefString(fieldName, "");
    // Empty text gives the default silently; just text that Parse rejects is logged as an error.
    if (text.empty()) return defaultValue;
    if (auto value = DateTime::Parse(text)) return *value;
    Log::Error("Couldn't parse " + text);
    return defaultValue;
}

bool Model::HasKey(std::string_view key) const
{
    return Preferences::Current().Has(GetPrefKey(key));
}

void Model::Remove(std::string_view key)
{
    Preferences::Current().Delete(GetPrefKey(key));
}

// TryGet calls this before parsing, so the warning is logged even if parsing then fails. The size
// counts bytes, and exactly 4000 still passes quietly.
void Model::WarnIfLarge(std::string_view key, const std::string& text)
{
    if (text.size() <= 4000) return;
    Log::Warning(
        Format("TryGet - Fetched key {0}, has very large string of len:{1} that will now "
               "de-serialize: '{2}'",
               key, text.size(), Truncate(text, 400)));
}

void Model::LogUnreadable(const std::string& text)
{
    Log::Error("TryGet - exception thrown trying to de-serialize: '" + Truncate(text, 3000) + "'");
    // Gets no argument, so it depends on TryGet's handler still being active.
    Log::Exception();
}

}  // namespace lumidor
