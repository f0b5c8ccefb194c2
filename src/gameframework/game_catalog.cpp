/*
 * Holds the app's games in one list, which `Add` fills in order and the lookups search from the
 * front, so the first of two equal ids wins.
 */
#include "gameframework/game_info.h"

#include <set>

#include "models/minigame_settings.h"

namespace lumidor {
namespace {

std::vector<Game>& Games()
{
    static auto* games = new std::vector<Game>;
    return *games;
}

}  // namespace

void GameCatalog::Add(Game game)
{
    if (game.info.gameIcon.empty()) game.info.gameIcon = "tiles/" + game.bank;
    MinigameSettings::SetGameHasExtraHard(game.info.id, [has = game.info.hasExtraHard] { return bool(has); });
    // May move the list's elements: pointers from `Find` don't outlast another `Add` or a `Clear`.
    Games().push_back(std::move(game));
}

const Game* GameCatalog::Find(const std::string& id)
{
    for (auto& game : Games())
        if (game.info.id == id) return &game;
    return nullptr;
}

const std::vector<Game>& GameCatalog::All()
{
    return Games();
}

// Two released games that share a `bank` add one to the result.
int GameCatalog::NumGames()
{
    std::set<std::string> folders;
    for (auto& game : Games())
        if (game.info.includeInRelease) folders.insert(game.bank);
    return int(folders.size());
}

void GameCatalog::Clear()
{
    Games().clear();
}

}  // namespace lumidor
