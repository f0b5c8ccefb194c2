/*
 * Follows the target once a frame: the component's own object takes the position, while its child
 * `ombra` takes the target's rotation and the scale for its height. Without either of the two,
 * nothing moves.
 */
#include "framework/toolbox/ombra_deformabile.h"

#include "framework/rotation.h"
#include "framework/toolbox/vespin_framework.h"
#include "platform/draw/graphic.h"

namespace lumidor {

void OmbraDeformabile::OnLateFrame()
{
    using VespinFramework::Remap;
    if (!target || !ombra) return;
    Vec3 at = target->Position();
    float stretch = 1;
    // The stretch is 1 at the lower height; with a factor of 2 it is 3 at the upper one.
    if (auto& away = impostazioniAllontanamento)
        stretch += Remap(at.y, away->coordinataInBasso, away->coordinataInAlto, 0, away->fattoreAllontamento);
    object.SetPosition(Vec3{at.x, coordinataY, at.z} + offset * stretch);

    SetWorldEuler(*ombra, WorldEuler(*target));
    if (auto& scale = impostazioniScala) {
        float height = Remap(at.y, scale->coordinataInBasso, scale->coordinataInAlto, 0, 1);
        ombra->SetScale(VespinFramework::Lerpa({scale->scalaInBasso, scale->scalaInAlto}, height));
    }
    // Only the graphic is switched, so this component goes on running and can show the shadow
    // again.
    if (auto* graphic = ombra->Get<Graphic>()) graphic->SetEnabled(target->IsActive());
}

}  // namespace lumidor
