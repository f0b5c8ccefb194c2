// Corrections of A/B values that come with the remote settings. AbSettings tells how they are written.
#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/text/texts.h"
#include "models/ab_settings.h"

namespace lumidor {
namespace {

constexpr std::string_view LAST_SERVER_OVERRIDES_KEY = "last_server_overrides";
// The limit is inclusive and holds for one entry: 49 values pass and 50 are refused.
constexpr std::size_t mostValues = 49;

// Says what is wrong with an entry.
struct InvalidOverride : std::runtime_error {
    using runtime_error::runtime_error;
};

// The first argument only names the number in the complaint. Blanks around the number are dropped
// first, so " 3 " reads as 3.
int ReadNumber(const char* what, const std::string& text)
{
    if (auto number = ParseNumber<int>(Trimmed(text))) return *number;
    throw InvalidOverride(Format("Invalid {0} (non-int) of '{1}'", what, text));
}

// Each part must be a variant of the index, from 0 to range - 1. With '-' as separator and a range
// of 5, "0-2" gives {0, 2}, while "0-5" throws because of the 5.
std::vector<int> ReadValues(const std::string& text, char separator, int range)
{
    std::vector<int> values;
    for (auto& part : Split(text, separator)) {
        values.push_back(ReadNumber("value", part));
        if (values.back() < 0 || values.back() >= range)
            throw InvalidOverride(Format("Invalid value (out of range) of '{0}'", part));
    }
    if (values.size() > mostValues) throw InvalidOverride(Format("Invalid number of values in '{0}'", text));
    return values;
}

AbSettings::UserSet ReadUsers(const std::string& text)
{
    // Case matters: a small a leaves players without a value alone, a capital A includes them.
    if (text == "n") return AbSettings::UserSet::OnlyNewUsers;
    if (text == "a") return AbSettings::UserSet::AllUsersWithValueSet;
    if (text == "A") return AbSettings::UserSet::AllUsers;
    throw InvalidOverride(Format("Invalid users spec of '{0}'", text));
}

}  // namespace

bool AbSettings::UpdateServerOverrides(std::string newServerOverrides)
{
    serverOverrides_ = std::move(newServerOverrides);
    return ApplyAnyServerOverrides();
}

bool AbSettings::ApplyAnyServerOverrides()
{
    // True here means that there is nothing new to do, even if the same text failed when it was
    // first tried.
    if (serverOverrides_.empty() || serverOverrides_ == model_.GetString(LAST_SERVER_OVERRIDES_KEY, ""))
        return true;
    // Noted first: a text that can't be read isn't tried at every start.
    model_.SetString(LAST_SERVER_OVERRIDES_KEY, serverOverrides_);
    return ApplyServerOverrides(serverOverrides_);
}

bool AbSettings::ApplyServerOverrides(const std::string& text)
{
    PrefixedLogWithTimer log(Format("ApplyServerOverrides({0})", gameId_));
    log.Info("Applying server overrides - str:" + text);
    for (auto& entry : Split(text, ',')) {
        std::string line = Trimmed(entry);
        auto parts = Split(line, ':');
        for (auto& part : parts) part = Trimmed(part);
        std::string where = Format(" in line: '{0}' in '{1}'", line, text);
        try {
            if (parts.size() != 4) throw InvalidOverride("Invalid serverOverride");
            // Entries for other sets only need their four parts; their contents are not read here.
            // A refusal from one of the changing methods ends the loop just as an unreadable entry
            // does.
            if (parts[0] == gameId_ && !ApplyServerOverride(parts, where)) return false;
        } catch (const InvalidOverride& fault) {
            log.Error(fault.what() + where);
            return false;
        }
    }
    return true;
}

// Throws when the entry can't be read, and returns false when a changing method refuses it. An
// index beyond ranges_ counts as done, so the entries after it still run.
bool AbSettings::ApplyServerOverride(const std::vector<std::string>& parts, const std::string& where)
{
    UserSet users = ReadUsers(parts[1]);
    int index = ReadNumber("index", parts[2]);
    // An older app may not know an index yet.
    if (!SoftEnforce::InRange(index, 0, ranges_.size(),
                              Format("Invalid index (out of range) of '{0}'{1}", index, where)))
        return true;
    // In "r0-2" the letter r is the action and "0-2" its argument. Only e can do without an
    // argument.
    std::string action = parts[3], argument = action.empty() ? "" : action.substr(1);
    if (action.empty() || (action[0] != 'e' && argument.empty()))
        throw InvalidOverride(Format("Invalid values (too short) of '{0}'", action));

    switch (action[0]) {
        case 'e':
            if (users == UserSet::AllUsers) return EnsureAbSettingSet(index);
            Log::Error(Format(
                "EnsureAbSettingSet - index {0} - userSet value {1} doesn't make sense for this action!",
                index, users));
            return true;
        case 'r': {
            auto ends = ReadValues(argument, '-', ranges_[index]);
            if (ends.size() != 2) throw InvalidOverride(Format("Invalid range values of '{0}'", argument));
            if (ends[1] < ends[0]) throw InvalidOverride("val2 not > val1");
            // The text names the last variant itself, but ReduceRange wants the one after it: r0-2
            // becomes 0 and 3. Equal ends, as in r2-2, leave a single variant.
            return ReduceRange(index, ends[0], ends[1] + 1, users);
        }
        case 'v': return OnlyIncludeValues(index, ReadValues(argument, '+', ranges_[index]), users);
        case 'x': return ExcludeValues(index, ReadValues(argument, '+', ranges_[index]), users);
    }
    throw InvalidOverride(Format("Invalid action of '{0}'", action[0]));
}

}  // namespace lumidor
