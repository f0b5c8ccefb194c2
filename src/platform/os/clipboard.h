// The system's clipboard.
#pragma once
#include <string>

namespace lumidor {

void CopyToClipboard(const std::string& text);  // nothing without a window

}  // namespace lumidor
