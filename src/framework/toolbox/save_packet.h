// Texts, dates and save packets: the formats of the file store in save_manager.h.
//
// What can't be read throws. "Criptato" means Base64, not encryption: keep no secrets in it.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "foundation/save/json.h"
#include "foundation/time/date_time.h"

namespace lumidor::VespinFramework {

// Each run of separators becomes one `newVal`; those at the ends vanish.
std::string Replace(std::string_view text, std::string_view separators, std::string_view newVal);
enum class Case { Sensitive, Ignored };
bool Contains(std::string_view source, std::string_view word, Case comparison);

// In safe mode with "-" and "_" in place of "+" and "/", for file names.
std::string ToBase64(std::string_view text, bool safeMode = false);
std::string FromBase64(std::string text, bool safeMode = false);

// "05/03/2024 14:07:00", or without the time.
std::string ToStringa(DateTime date, bool withTime = true);
DateTime ToDateTime(std::string_view text);
inline constexpr auto& ConvertiDateTimeInStringa = ToStringa;
inline constexpr auto& ConvertiStringaInDateTime = ToDateTime;

// A UTC date as a file time: intervals of 100 ns since the start of 1601.
struct JsonDateTime {
    std::int64_t value = 0;
    LUMIDOR_RECORD(value)

    JsonDateTime() = default;
    JsonDateTime(DateTime utc) : value(utc.ticks - DateTime::Of(1601, 1, 1).ticks) {}
    operator DateTime() const { return {value + DateTime::Of(1601, 1, 1).ticks}; }
};

template<class T>
struct PacchettoSalvataggio {
    std::string chiave;
    T valore{};
    LUMIDOR_RECORD(chiave, valore)
};

// {"chiave":"score","valore":5}, or that in Base64.
template<class T>
std::string ConvertiInStringa(std::string key, T value, bool criptato = true)
{
    std::string text = ToJson(PacchettoSalvataggio<T>{std::move(key), std::move(value)});
    return criptato ? ToBase64(text) : text;
}

// The value of a packet that is not in Base64; the type's default for an empty text.
template<class T>
T ConvertiInOggetto(std::string_view text)
{
    return text.empty() ? T() : FromJson<PacchettoSalvataggio<T>>(text).valore;
}

}  // namespace lumidor::VespinFramework
