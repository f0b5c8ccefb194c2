// Replaces an intact object by its broken pieces, which fly on as it did.
#pragma once
#include "platform/scene/object.h"

namespace lumidor {

class RompiMesh : public Component {
public:
    Ref<SceneObject> oggettoIntegro;
    Ref<SceneObject> oggettoRotto;  // switched off until then; the pieces are its children

    RompiMesh(SceneObject& intact, SceneObject& broken) : oggettoIntegro(intact), oggettoRotto(broken) {}
    void Rompi();
};

}  // namespace lumidor
