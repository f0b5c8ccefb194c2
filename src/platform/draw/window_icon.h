// The picture that the desktop shows for the app's window.
#pragma once

namespace lumidor {

struct Picture;

void SetWindowIcon(const Picture& picture);  // nothing without a window

}  // namespace lumidor
