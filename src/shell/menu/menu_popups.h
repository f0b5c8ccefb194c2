// All popups of the menu, for the popup manager.
#pragma once

namespace lumidor {

// After the manager was initialised. Needs the games' catalogue to be complete.
void AddMenuPopups();

}  // namespace lumidor
