// What scripts do to the app's preference store.
#pragma once
#include <cstdint>
#include <string>

namespace lumidor {

class Preferences;

// Changes a letter of every stored text, and cuts some of them short.
void DamageTexts(Preferences& store, std::uint64_t seed);

// A value that reads as a number is stored as one, unless the key holds a text already.
void StoreValue(Preferences& store, const std::string& key, const std::string& value);
std::string StoredValue(const Preferences& store, const std::string& key);

}  // namespace lumidor
