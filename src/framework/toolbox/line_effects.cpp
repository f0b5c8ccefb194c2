/*
 * Rewrites the points of the Line on the same object, and does nothing when there is none. Corda
 * and OmbraLineRenderer compute their points in the world and convert them to the object's own
 * space, so the object may itself be moved or turned.
 */
#include "framework/toolbox/line_effects.h"

#include "framework/rotation.h"
#include "framework/toolbox/vespin_framework.h"

namespace lumidor {

void BezierRenderer::Disegna()
{
    if (auto* line = object.Get<Line>()) curva.Disegna(*line, risoluzioneLinea);
}

void BezierRenderer::OnStart()
{
    if (onStart) Disegna();
}

void BezierRenderer::OnLateFrame()
{
    if (onUpdate) Disegna();
}

Vec3 Corda::WaveDirection(Vec3 along) const
{
    // The cross product is at right angles to both the rope and the camera's z axis, which keeps
    // the wave visible from that camera.
    if (telecamera) return Cross(along.Normalized(), telecamera->World().z.Normalized());
    float radians = angoloRotazione * pi / 180;
    return {std::cos(radians), direzioneCordaTransform ? direzioneCordaTransform->At().y : 0,
            std::sin(radians)};
}

void Corda::OnFrame()
{
    auto* line = object.Get<Line>();
    if (!line || !puntoIniziale || !puntoFinale) return;
    Vec3 start = puntoIniziale->Position(), along = puntoFinale->Position() - start;
    // Comes before WaveDirection, which reads this object's direction. A rope of no length has no
    // direction to look along and leaves it as it was.
    if (direzioneCordaTransform && along != Vec3{})
        SetWorldEuler(*direzioneCordaTransform, LookRotation(along));
    lunghezzaCorda = along.Length();
    // With the limits 1 and 4 a length of 2.5 gives 0.5, and so half the greatest amplitude. The
    // clamp keeps lengths beyond the limits from inverting or enlarging the wave.
    lunghezzaCordaNormalizzata = std::clamp(
        VespinFramework::Remap(lunghezzaCorda, estensioneMinima, estensioneMassima, 0, 1), 0.f, 1.f);
    ampiezza = ampiezzaMassima * (1 - lunghezzaCordaNormalizzata);

    Vec3 crest = WaveDirection(along) * curvaAmpiezza.At(lunghezzaCordaNormalizzata) * ampiezza;
    line->points.clear();
    for (int i = 0; i < risoluzione; ++i) {
        float share = float(i) / float(risoluzione);
        // With one crest and 4 points the sine runs 0, 1, 0, -1, so the line begins exactly at the
        // start.
        Vec3 point = start + along * share + crest * std::sin(share * float(frequenzaCreste) * 2 * pi);
        line->points.push_back(object.ToLocal(point).xy());
    }
}

void OmbraLineRenderer::OnLateFrame()
{
    auto* line = object.Get<Line>();
    if (!line || !target) return;
    line->points.clear();
    for (Vec2 local : target->points) {
        Vec3 point = target->object.ToWorld(local);
        if (modalita == ModalitaOmbra::Offset)
            point += offset;
        else
            point = {overrideX.value_or(point.x), overrideY.value_or(point.y), point.z};
        line->points.push_back(object.ToLocal(point).xy());
    }
    if (spessoreBordo) line->width = *spessoreBordo;
}

}  // namespace lumidor
