// What a wide window shows beside the app's screen.
#pragma once
#include "platform/base/color.h"

namespace lumidor {

class DrawList;

// The screen's background: the camera's colour under every plain shape that covers all of it, such as a
// result's ground or a popup's veil.
Color MarginColor(const DrawList& list);
// Whether that colour is all there is to see, as under the cover between two screens.
bool IsAllCovered(const DrawList& list);

}  // namespace lumidor
