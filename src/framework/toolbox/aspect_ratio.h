// Fits a camera to an object, or an object to a camera, on every shape of screen.
#pragma once
#include "platform/draw/camera.h"
#include "platform/scene/object.h"

namespace lumidor {

// Sizes an orthographic camera so that an object's rectangle just stays in view.
class AspectRatioFitter3D : public Component {
public:
    Ref<Camera> telecamera;
    Ref<SceneObject> quadratoDaTenereNellaVista;
    bool onStart = true, onUpdate = false;

    AspectRatioFitter3D(Camera& camera, SceneObject& shown)
        : telecamera(camera), quadratoDaTenereNellaVista(shown)
    {}
    void Regola();
    void OnStart() override;
    void OnFrame() override;
};

// On a child of a perspective camera that is 2 x 2 units large: fills the view, just in front of the camera.
class AspectRatioScala : public Component {
public:
    Ref<Camera> telecamera;
    bool attivo = true;             // follows changes of the camera
    bool rapportoQuadrato = false;  // stays square, as large as the longer side
    float distanzaDaNearClipPlane = 0.001f;

    explicit AspectRatioScala(Camera& camera) : telecamera(camera) {}
    void Scala();
    void OnStart() override { Scala(); }
    void OnLateFrame() override;

private:
    Vec3 view_;  // aspect, angle and distance for which it was scaled last
};

}  // namespace lumidor
