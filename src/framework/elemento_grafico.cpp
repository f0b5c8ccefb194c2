/*
 * Reads and writes the colour of an object as one value, which a graphic stores as tint and
 * opacity and a group as opacity alone.
 */
#include "framework/elemento_grafico.h"

#include "foundation/log/log.h"
#include "platform/draw/canvas.h"
#include "platform/draw/graphic.h"

namespace lumidor {

ElementoGrafico::ElementoGrafico(ObjWithSceneObject object, bool sopprimiLog)
{
    if (!object) return;
    group_ = object->Get<Group>();
    if (!group_) graphic_ = object->Get<Graphic>();
    if (!IsInizializzata() && !sopprimiLog)
        Log::Warning("ELEMENTO GRAFICO: Non trovo un elemento grafico sull'oggetto! " + object->name);
}

ElementoGrafico::ElementoGrafico(Graphic& graphic) : graphic_(graphic) {}

ElementoGrafico::ElementoGrafico(Group& group) : group_(group) {}

Tint ElementoGrafico::GetColore() const
{
    Color fade = Color().WithAlpha(group_ ? group_->alpha : graphic_ ? graphic_->alpha : 1);
    return graphic_ ? Tint(graphic_->tint.light * fade, graphic_->tint.dark * fade) : fade;
}

void ElementoGrafico::SetColore(Tint tint)
{
    if (group_) group_->alpha = tint.light.a;
    if (!graphic_) return;
    graphic_->alpha = tint.light.a;
    // The opacity is already in the graphic's alpha. Left in the tint as well, GetColore would
    // multiply it in twice, and 0.5 would read back as 0.25.
    graphic_->tint = tint.WithAlpha(1);
}

}  // namespace lumidor
