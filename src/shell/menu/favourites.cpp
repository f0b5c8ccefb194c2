/*
 * Keeps the ids of the starred games in one stored list. Each call reads the whole list afresh,
 * and a change writes the whole list back, so this class holds no copy that could go stale. New
 * ids go to the end, and the menu relies on that order.
 */
#include "shell/menu/favourites.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/save/model.h"

namespace lumidor {
namespace {

const char* const field = "favourites";

Model Stored()
{
    return Model("favourites");
}

void Save(const std::vector<std::string>& favourites)
{
    auto model = Stored();
    model.Set(field, favourites);
    model.Save();
}

}  // namespace

std::vector<std::string> Favourites::Favorites()
{
    return Stored().TryGet<std::vector<std::string>>(field).value_or(std::vector<std::string>());
}

bool Favourites::IsFavourite(const std::string& gameId)
{
    auto all = Favorites();
    return std::find(all.begin(), all.end(), gameId) != all.end();
}

void Favourites::AddFavourite(const std::string& gameId)
{
    auto all = Favorites();
    all.push_back(gameId);
    Save(all);
}

void Favourites::RemoveFavourite(const std::string& gameId)
{
    auto all = Favorites();
    auto found = std::find(all.begin(), all.end(), gameId);
    // An id that isn't in the list ends the call here, because end() must not be erased.
    if (!Enforce::True(found != all.end(), gameId + " is no favourite")) return;
    all.erase(found);
    Save(all);
}

}  // namespace lumidor
