// Says that something else lies under the finger from now on, such as a popup that has just opened. The
// second click of a double-click isn't meant for it, and counts nowhere.
#pragma once

namespace lumidor {

void EndDoubleClick();

}  // namespace lumidor
