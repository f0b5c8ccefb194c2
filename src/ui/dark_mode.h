// Dark mode.
//
// Everything painted with a Tint follows it by itself. Only what is drawn differently altogether needs more:
// an object of its own for each mode, and a DarkModeToggler that shows the right one.
#pragma once
#include <vector>

#include "platform/scene/component.h"

namespace lumidor {

// Kept for the next start, and seen at once on every screen.
void SetDarkModeEnabled(bool dark);
// At the start: what was chosen last time.
void ApplyDarkMode();

class DarkModeToggler : public Component {
public:
    std::vector<Ref<SceneObject>> lightObjects, darkObjects;  // shown in that mode only

    void Apply();
    void OnStart() override;  // and from then on whenever the mode changes
};

}  // namespace lumidor
