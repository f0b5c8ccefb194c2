// The level that the player has reached in a game.
#pragma once
#include <vector>

#include "models/record_model.h"
#include "platform/base/event.h"

namespace lumidor {

class GameUser : public RecordModel<GameUser> {
public:
    static GameUser& FindOrInitialize(const std::string& gameId);

    int levelNumber = 0;
    LUMIDOR_RECORD(levelNumber)
    Event<> OnSaved;

    const std::string& gameId() const { return *storageId; }
    void IncreaseLevelNumber();

    std::string_view storageName() const override { return "GameUser"; }
    void Save() override;
};

// For games to come: the menu keeps its stars in shell/menu/favourites.h.
class FavoriteGames : public ModelBase {
public:
    static FavoriteGames& instance();

    void AddFavoriteGameID(const std::string& id);
    void RemoveFavoriteGameID(const std::string& id);
    bool ContainsFavoriteGameID(const std::string& id) const;
    const std::vector<std::string>& GetFavoriteGameIDs() const { return favoriteGameIDs_; }

    std::string_view storageName() const override { return "FavoriteGames"; }
    void Load() override;
    void Save() override;

private:
    std::vector<std::string> favoriteGameIDs_;
};

}  // namespace lumidor
