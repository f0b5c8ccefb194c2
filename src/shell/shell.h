// Starts the shell around the games: the loading screen first, then the menu, or at once the game that the
// options name.
#pragma once

namespace lumidor {

class App;
struct Options;

void StartShell(App& app, const Options& options);

}  // namespace lumidor
