// Shows where the screen is touched, for demonstrations and recordings: one finger by a hand, several by a
// disc each.
#pragma once
#include <vector>

#include "platform/base/math.h"
#include "platform/base/ref.h"
#include "platform/scene/component.h"

namespace lumidor {

class VisualizzatoreTocchi : public Component {
public:
    Ref<SceneObject> targetDito;  // towards which the hand points; upwards when there is none

    // On an object that fills the canvas, above all others.
    explicit VisualizzatoreTocchi(int numeroDitaMassime = 10);
    void OnFrame() override;

private:
    struct Marker {
        Ref<SceneObject> object;
        bool isShown = false;
        void Show(bool show);
    };
    void Place(Marker& marker, Vec2 screen) const;

    Marker hand_;
    std::vector<Marker> discs_;
};

}  // namespace lumidor
