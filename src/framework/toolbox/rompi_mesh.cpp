/*
 * Puts the broken object in the place, rotation and scale of the intact one, switches it on,
 * passes on the motion and hides the intact one. Both must be set before the call.
 */
#include "framework/toolbox/rompi_mesh.h"

#include "framework/rotation.h"
#include "platform/physics/body.h"

namespace lumidor {

void RompiMesh::Rompi()
{
    oggettoRotto->SetPosition(oggettoIntegro->Position());
    SetWorldEuler(*oggettoRotto, WorldEuler(*oggettoIntegro));
    oggettoRotto->SetScale(oggettoIntegro->Scale());
    oggettoRotto->SetActive(true);
    // Without a Body on the intact object the pieces get no motion from it.
    if (auto* whole = oggettoIntegro->Get<Body>()) {
        for (auto* piece : oggettoRotto->FindAll<Body>()) {
            piece->SetVelocity(whole->Velocity());
            piece->SetSpin(whole->Spin());
        }
    }
    oggettoIntegro->SetActive(false);
}

}  // namespace lumidor
