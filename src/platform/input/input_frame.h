// The app's side of the input: what it calls each frame.
#pragma once

namespace lumidor {

enum class Key;

void BeginInputFrame();    // fixes touches and keys for this frame
void DispatchScrolling();  // hands the wheel and the page keys to scroll views
void DispatchShortcuts();  // taps the buttons whose keys were typed
void ConsumeKey(Key key);  // for the rest of this frame it didn't go down

// When an app ends.
void ForgetInput();
void ForgetScrolling();

}  // namespace lumidor
