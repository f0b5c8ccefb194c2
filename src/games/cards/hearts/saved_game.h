// Where the game in progress is stored: one JSON text for each difficulty.
#pragma once
#include "foundation/difficulty.h"
#include "games/cards/hearts/core/saved_game.h"

namespace lumidor::hearts {

struct HeartsSaveModel {
    static constexpr const char* SaveKey = "Hearts";

    static std::string KeyFor(Difficulty difficulty);
    static std::optional<FlatGame> Load(const std::string& key);  // throws on a damaged text
    static void Save(const std::string& key, const std::optional<FlatGame>& flatGame);  // none deletes it

    static std::optional<FlatGame> Load(Difficulty difficulty) { return Load(KeyFor(difficulty)); }
    static void Save(Difficulty difficulty, const std::optional<FlatGame>& flatGame)
    {
        Save(KeyFor(difficulty), flatGame);
    }
};

}  // namespace lumidor::hearts
