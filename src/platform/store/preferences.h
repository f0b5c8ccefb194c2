// The app's persistent key-value store: integers, floats and strings by string keys.
//
// Every write is committed at once, so killing the process loses nothing; Flush also waits for the disk.
// Reading a value of another kind, or one that is absent, gives the default. An empty text counts as
// present. A file that cannot be read is set aside and the app starts with a new one; when nothing can be
// written, the failure is reported once and values live in memory.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace lumidor {

class Preferences {
public:
    // A store in the given folder, which is made where needed; in memory only when it is empty.
    explicit Preferences(const std::string& folder);
    ~Preferences();

    int GetInt(std::string_view key, int fallback = 0) const;
    float GetFloat(std::string_view key, float fallback = 0) const;
    std::string GetText(std::string_view key, std::string_view fallback = {}) const;
    void SetInt(std::string_view key, int value);
    void SetFloat(std::string_view key, float value);
    void SetText(std::string_view key, std::string_view value);
    bool Has(std::string_view key) const;
    std::vector<std::string> Keys() const;  // in alphabetical order
    void Delete(std::string_view key);
    void DeleteAll();
    void Flush();
    void FlushSoon();        // in the background: a frame never waits for the disk
    bool IsFailing() const;  // from a write that failed until all is saved again

    // The store that the app uses. Before one is set it is a store in memory.
    static Preferences& Current();
    static void Use(Preferences* store);

private:
    struct Body;
    std::unique_ptr<Body> body_;
};

}  // namespace lumidor
