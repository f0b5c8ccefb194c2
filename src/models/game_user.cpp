/*
 * Keeps a record per game with the level reached, and a list of favourite game ids, and saves both
 * on each change. A GameUser sits in a shared map, is loaded when first asked for, and raises
 * OnSaved after each save. The favourites are read back from one comma-separated text.
 */
#include "models/game_user.h"

#include <map>

#include "collections/list_extensions.h"
#include "foundation/text/text_forms.h"
#include "foundation/text/texts.h"
#include "models/container.h"

namespace lumidor {

GameUser& GameUser::FindOrInitialize(const std::string& gameId)
{
    auto& user = Container::GetInstance<std::map<std::string, GameUser>>()[gameId];
    // A new map entry has no storageId yet, so stored data is loaded once and never over later
    // changes.
    if (!user.storageId) {
        user.storageId = gameId;
        user.Load();
    }
    return user;
}

void GameUser::IncreaseLevelNumber()
{
    ++levelNumber;
    Save();
}

void GameUser::Save()
{
    RecordModel::Save();
    OnSaved();
}

FavoriteGames& FavoriteGames::instance()
{
    return Container::GetInstance<FavoriteGames>();
}

void FavoriteGames::AddFavoriteGameID(const std::string& id)
{
    favoriteGameIDs_.push_back(id);
    Save();
}

void FavoriteGames::RemoveFavoriteGameID(const std::string& id)
{
    // Takes out the first match only: an id added twice stays in once.
    auto found = std::find(favoriteGameIDs_.begin(), favoriteGameIDs_.end(), id);
    if (found != favoriteGameIDs_.end()) favoriteGameIDs_.erase(found);
    Save();
}

bool FavoriteGames::ContainsFavoriteGameID(const std::string& id) const
{
    return Contains(favoriteGameIDs_, id);
}

void FavoriteGames::Load()
{
    favoriteGameIDs_.clear();
    std::string text = GetPrefString("FavoriteGameIDs", "");
    if (text.empty()) return;
    for (auto& id : Split(text, ',')) favoriteGameIDs_.push_back(Trimmed(id));
}

void FavoriteGames::Save()
{
    SetPrefString("FavoriteGameIDs", Join(favoriteGameIDs_));
    ModelBase::Save();
}

}  // namespace lumidor
