// A shadow on the ground below a target, which may change its size and move aside with the target's height.
#pragma once
#include <optional>

#include "platform/scene/object.h"

namespace lumidor {

class OmbraDeformabile : public Component {
public:
    struct ImpostazioniScala {
        float coordinataInBasso, scalaInBasso, coordinataInAlto, scalaInAlto;
    };
    struct ImpostazioniAllontanamento {
        float coordinataInBasso, coordinataInAlto;
        float fattoreAllontamento;  // at the upper height the offset is longer by so many times itself
    };

    Ref<SceneObject> target;
    Ref<SceneObject> ombra;  // a child with the shadow's graphic
    float coordinataY = 0;   // the ground, in the world
    Vec3 offset;
    std::optional<ImpostazioniScala> impostazioniScala;
    std::optional<ImpostazioniAllontanamento> impostazioniAllontanamento;

    OmbraDeformabile(SceneObject& target, SceneObject& ombra) : target(target), ombra(ombra) {}
    void OnLateFrame() override;
};

}  // namespace lumidor
