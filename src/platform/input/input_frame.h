// The app's side of the input: what it calls each frame.
#pragma once

namespace lumidor {

void BeginInputFrame();  // fixes touches and keys for this frame
void ForgetInput();      // when an app ends

}  // namespace lumidor
