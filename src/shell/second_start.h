// What the player sees who starts the app a second time.
#pragma once

namespace lumidor {

struct Options;

// A small window of its own, in front of the app's. Returns when it or the app is closed.
void TellThatItIsOpen(const Options& options);

}  // namespace lumidor
