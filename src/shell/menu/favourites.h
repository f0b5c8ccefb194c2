// The games that the player has marked with a star.
#pragma once
#include <string>
#include <vector>

namespace lumidor {

class Favourites {
public:
    static std::vector<std::string> Favorites();  // their ids, the latest last
    static bool IsFavourite(const std::string& gameId);
    static void AddFavourite(const std::string& gameId);
    static void RemoveFavourite(const std::string& gameId);
};

}  // namespace lumidor
