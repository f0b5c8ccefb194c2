// Registers tunable values for a debug panel. This app shows no such panel, so every
// registration does nothing.
#pragma once
#include <string>

#include "foundation/save/model.h"
#include "platform/base/color.h"

namespace lumidor {

class DebugOptions {
public:
    struct Category {
        void Add(auto&&...) {}
        void AddFromMethod(auto&&...) {}

        // --- for games to come ---
        void AddWithSetLog(auto&&...) {}
        void AddColorAsRGBFloats(auto&&...) {}
        void AddColorAsRGBHexString(auto&&...) {}
        void PinOptions(auto&&...) {}
        void PinPersistentOptions(auto&&...) {}
    };
    static Category CreateCategory(const char*) { return {}; }
    void Add(auto&&...) {}
    void AddFromMethod(auto&&...) {}
    static constexpr bool IsDebugPanelVisible = false;

    // --- for games to come ---
    void AddColorAsRGBFloats(auto&&...) {}
    void AddColorAsRGBHexString(auto&&...) {}
    void PinOptions(auto&&...) {}
    void PinOptionsInternal(auto&&...) {}
    void ActuallyRegisterMe() {}
    void RemoveOptions() {}
    void SetUIScale(float) {}
    static void ShowBugReportSheet(bool, const std::string&) {}
    static std::string ColorToString(Color color);  // "1.000, 0.500, 0.000"
    static bool TryGetColorFromString(const std::string& text, Color& color);
};

// Switches that no screen shows.
class SecretSettings {
public:
    static SecretSettings& Instance();

    bool BetaPlacements() const { return model_.GetBool(BETA_PLACEMENTS, false); }
    void SetBetaPlacements(bool on);

private:
    static constexpr const char* BETA_PLACEMENTS = "betaPlacements";
    Model model_{"ZQSecretSettings"};
};

}  // namespace lumidor
