/*
 * Damages, writes and reads back entries of the preference store for scripts. The kind of an entry
 * is found by asking twice with different fallbacks: equal answers can't both be fallbacks, so the
 * value is really there.
 */
#include "platform/drive/stored_data.h"

#include <charconv>
#include <optional>

#include "platform/base/random.h"
#include "platform/store/preferences.h"

namespace lumidor {
namespace {

template<class T>
std::optional<T> Parsed(const std::string& text)
{
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text has to be used up: "12abc" gives nothing, not 12.
    return error == std::errc{} && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

// The store answers with the fallback for a value of another kind.
bool HoldsText(const Preferences& store, const std::string& key)
{
    return store.GetText(key, "a") == store.GetText(key, "b");
}

bool HoldsFloat(const Preferences& store, const std::string& key)
{
    return store.GetFloat(key, 0) == store.GetFloat(key, 1);
}

}  // namespace

void DamageTexts(Preferences& store, std::uint64_t seed)
{
    Random random(seed);
    for (auto& key : store.Keys()) {
        std::string text = store.GetText(key);
        if (text.empty()) continue;
        int length = int(text.size());
        // The upper bound of Int is exclusive, hence the + 1 to include '~'.
        text[random.Int(0, length)] = char(random.Int(' ', '~' + 1));
        // One text in four is cut, to between 0 and length - 1 characters.
        if (random.Int(0, 4) == 0) text.resize(random.Int(0, length));
        store.SetText(key, text);
    }
}

void StoreValue(Preferences& store, const std::string& key, const std::string& value)
{
    auto whole = Parsed<int>(value);
    auto real = Parsed<float>(value);
    // For a new key, "12" becomes an int, "1.5" a float and "abc" a text. If the key holds a
    // float, "12" stays a float.
    if (HoldsText(store, key) || !real)
        store.SetText(key, value);
    else if (HoldsFloat(store, key) || !whole)
        store.SetFloat(key, *real);
    else
        store.SetInt(key, *whole);
}

std::string StoredValue(const Preferences& store, const std::string& key)
{
    if (HoldsText(store, key)) return store.GetText(key);
    return HoldsFloat(store, key) ? std::to_string(store.GetFloat(key)) : std::to_string(store.GetInt(key));
}

}  // namespace lumidor
