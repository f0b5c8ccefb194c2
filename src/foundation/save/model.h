// Models whose fields live in the preferences, one key for each: "User.haptic",
// "Model.QK_UserSettings.darkMode".
//
// Writing a field stores it at once; Save also flushes it to the disk. Absent fields read as the given
// default.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "foundation/save/json.h"
#include "foundation/time/date_time.h"

namespace lumidor {

class ModelBase {
public:
    // Two models of one class with different ids don't share a field. An empty id is an id.
    std::optional<std::string> storageId;

    explicit ModelBase(std::optional<std::string> storageId = {}) : storageId(std::move(storageId)) {}
    virtual ~ModelBase() = default;

    // The first part of every key. A fixed text, so that renaming the class loses nothing.
    virtual std::string_view storageName() const = 0;
    virtual void Save();
    // For models that keep fields in memory.
    virtual void Load() {}

protected:
    std::string GetStoragePrefix() const;
    std::string GetPrefKey(std::string_view fieldName) const;

    void SetPrefInt(std::string_view fieldName, int value);
    void SetPrefFloat(std::string_view fieldName, float value);
    void SetPrefBool(std::string_view fieldName, bool value);
    void SetPrefString(std::string_view fieldName, std::string_view value);
    void SetPrefLong(std::string_view fieldName, std::int64_t value);
    void SetPrefDouble(std::string_view fieldName, double value);
    void SetPrefDateTime(std::string_view fieldName, DateTime value);

    int GetPrefInt(std::string_view fieldName, int defaultValue) const;
    float GetPrefFloat(std::string_view fieldName, float defaultValue) const;
    bool GetPrefBool(std::string_view fieldName, bool defaultValue) const;
    std::optional<bool> GetPrefBoolNull(std::string_view fieldName) const;
    std::string GetPrefString(std::string_view fieldName, std::string_view defaultValue) const;
    std::int64_t GetPrefLong(std::string_view fieldName, std::int64_t defaultValue) const;
    DateTime GetPrefDateTime(std::string_view fieldName, DateTime defaultValue) const;
    // For fields that may also be stored as an int.
    std::int64_t GetPrefLongWithIntFallback(std::string_view fieldName, std::int64_t defaultValue) const;
    double GetPrefDoubleWithIntFallback(std::string_view fieldName, double defaultValue) const;
};

// Named values under a key of their own, for whatever needs no class.
//
//     Model model("statistics");
//     model.Set("easy", scores);                        // any value that JSON can hold
//     auto scores = model.TryGet<Scores>("easy");       // nothing when absent or damaged
//
// Read a field the way it was written: SetInt and Set use different formats.
class Model : public ModelBase {
public:
    explicit Model(std::string key) : ModelBase(std::move(key)) {}

    std::string_view storageName() const override { return "Model"; }

    void SetInt(std::string_view key, int value) { SetPrefInt(key, value); }
    void SetFloat(std::string_view key, float value) { SetPrefFloat(key, value); }
    void SetBool(std::string_view key, bool value) { SetPrefBool(key, value); }
    void SetString(std::string_view key, std::string_view value) { SetPrefString(key, value); }
    void SetDateTime(std::string_view key, DateTime value) { SetPrefDateTime(key, value); }

    int GetInt(std::string_view key, int fallback) const { return GetPrefInt(key, fallback); }
    float GetFloat(std::string_view key, float fallback) const { return GetPrefFloat(key, fallback); }
    bool GetBool(std::string_view key, bool fallback) const { return GetPrefBool(key, fallback); }
    std::optional<bool> GetBoolNullable(std::string_view key) const { return GetPrefBoolNull(key); }
    std::string GetString(std::string_view key, std::string_view fallback) const
    {
        return GetPrefString(key, fallback);
    }
    DateTime GetDateTime(std::string_view key, DateTime fallback) const
    {
        return GetPrefDateTime(key, fallback);
    }

    bool HasKey(std::string_view key) const;
    void Remove(std::string_view key);

    template<class T>
    void Set(std::string_view key, const T& value)
    {
        SetPrefString(key, ToJson(value));
    }
    // Throws JsonError when the text is damaged.
    template<class T>
    T Get(std::string_view key, T defaultValue = T()) const
    {
        std::string text = GetPrefString(key, "");
        return text.empty() ? defaultValue : FromJson<T>(text);
    }
    // Nothing when it is absent; damaged texts are logged.
    template<class T>
    std::optional<T> TryGet(std::string_view key) const
    {
        std::string text = GetPrefString(key, "");
        if (text.empty()) return {};
        WarnIfLarge(key, text);
        try {
            return FromJson<T>(text);
        } catch (...) {
            LogUnreadable(text);
            return {};
        }
    }

private:
    static void WarnIfLarge(std::string_view key, const std::string& text);
    static void LogUnreadable(const std::string& text);  // inside the catch
};

}  // namespace lumidor
