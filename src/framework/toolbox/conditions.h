// Conditions as texts, over the named members of an object:
//
//     ControllaCondizione("ready && lives > 0 || state == \"Idle\"", &ship)
//
// A single condition is a member, a member with "!", or a comparison of a member with a number, a quoted text
// or another member. All are evaluated, from left to right and without precedence: a||b&&c is (a||b)&&c.
// Spaces are dropped, also within quotes. A member that isn't found and a comparison that makes no sense are
// logged and count as false.
#pragma once
#include <string>

#include "framework/toolbox/named_members.h"

namespace lumidor::VespinFramework {

bool ControllaCondizione(std::string condition, const NamedMembers* object);
bool ControllaCondizioneSingola(std::string condition, const NamedMembers* object);

}  // namespace lumidor::VespinFramework
