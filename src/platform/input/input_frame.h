// The app's side of the input: what it calls each frame.
#pragma once

namespace lumidor {

enum class Key;

void BeginInputFrame();    // fixes touches and keys for this frame
void DispatchShortcuts();  // taps the buttons whose keys were typed
void ConsumeKey(Key key);  // for the rest of this frame it didn't go down
void ForgetInput();        // when an app ends

}  // namespace lumidor
