// What the program was started with.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/math.h"

namespace lumidor {

struct Options {
    std::string game, difficulty, language;  // language: "en", "pt", "de", "it", "es" or "fr"
    bool twoPlayers = false;                 // a game for two is played by two people
    std::optional<std::uint64_t> seed;
    std::string data;      // folder of the preference store
    std::string services;  // a file with the service settings; "services.json" in that folder otherwise
    Vec2 size{1080, 1920};
    bool dark = false;
    bool list = false;     // prints the games and ends
    bool devMenu = false;  // the menu lists the games for developers, which every build has
    bool drive = false;    // commands on standard input instead of a window
    std::string play;      // a .play file to run
    bool help = false, version = false;

    // Throws std::invalid_argument, with a text that names the right options, for anything else.
    static Options Parse(const std::vector<std::string>& words);
    static const char* Help();
};

}  // namespace lumidor
