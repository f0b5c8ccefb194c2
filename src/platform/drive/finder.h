// Finds what a script names, and the point at which a finger meets it.
//
// A thing answers to its whole text (in either case), to its object's name and to its object's tag. The tag
// is for what changes: a game tags the pieces that may move as "Playable".
#pragma once
#include <string>

#include "platform/base/math.h"

namespace lumidor {

bool IsSeen(const std::string& wanted);
bool IsPartOfASeenText(const std::string& part);

// Moves the list that holds the thing so that it stands in the middle. False when no list shows it.
bool ScrollTo(const std::string& wanted);

// A point, in canvas pixels, where the thing is on top: of a card in a fan, the strip that shows. Scrolls to
// it where needed. Of several, the first that can be reached. Throws Unmet when none can.
Vec2 PointToPress(const std::string& wanted);
// The same for where a drag goes: that may be covered or disabled.
Vec2 PointToDragTo(const std::string& wanted);

}  // namespace lumidor
