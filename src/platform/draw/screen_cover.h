// Plain shapes that cover the whole screen, such as a result's ground or a popup's veil.
#pragma once
#include <optional>

#include "platform/draw/draw_list.h"

namespace lumidor {

bool CoversScreen(const DrawList::Corner* quad, const DrawList::View& view);
// The colour of the one that hides all else, as between two screens; nothing where there is more to see.
std::optional<Color> CoverColor(const DrawList& list);

}  // namespace lumidor
