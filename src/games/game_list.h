// The games of this build. The function's body is generated from games.txt.
#pragma once

namespace lumidor {

// Adds them to the GameCatalog, in the order of the menu.
void AddAllGames();

}  // namespace lumidor
