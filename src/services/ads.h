// Full-screen ads and videos for a reward, by their places in the app.
//
// Whoever brings ads fills this in at the start. Until then none is ever ready, and the app does without.
#pragma once
#include <functional>
#include <string>

namespace lumidor {

class Ads {
public:
    static constexpr const char *betweenGames = "GameFinished", *reward = "Reward";
    // Told once the ad is gone from the screen.
    using Done = std::function<void(bool success, std::string info)>;

    static inline std::function<bool(const std::string& placement)> isReady = [](auto&) { return false; };
    static inline std::function<void(const std::string& placement, Done)> show;
};

}  // namespace lumidor
