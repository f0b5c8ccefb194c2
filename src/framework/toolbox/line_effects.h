// Components that shape the Line on their object: along a Bezier path, as a rope, or as another line's
// shadow.
#pragma once
#include <optional>

#include "framework/tween/curva_bezier.h"
#include "framework/tween/ease.h"
#include "platform/draw/line.h"

namespace lumidor {

class BezierRenderer : public Component {
public:
    CurvaBezier curva;
    int risoluzioneLinea = 30;
    bool onStart = true, onUpdate = true;

    explicit BezierRenderer(CurvaBezier curva) : curva(curva) {}
    void Disegna();
    void OnStart() override;
    void OnLateFrame() override;
};

// A rope between two objects, with a wave that calms as it is stretched.
class Corda : public Component {
public:
    Ref<SceneObject> puntoIniziale, puntoFinale;
    int risoluzione;  // points of the line; the last is one step short of the end
    int frequenzaCreste = 1;
    float ampiezzaMassima = 1;                          // of the wave, while the rope is slack
    float estensioneMinima = 1, estensioneMassima = 4;  // the lengths at which it is slack, and taut
    Ease curvaAmpiezza = Curve({{0, 1}, {1, 1}});       // a further factor, from slack to taut
    // With a camera the wave lies across its view; otherwise it points along this angle about the y axis.
    Ref<SceneObject> telecamera;
    float angoloRotazione = 0;
    Ref<SceneObject> direzioneCordaTransform;  // turned to look along the rope

    float lunghezzaCorda = 0, lunghezzaCordaNormalizzata = 0, ampiezza = 0;  // of the last frame

    Corda(SceneObject& from, SceneObject& to, int risoluzione)
        : puntoIniziale(from), puntoFinale(to), risoluzione(risoluzione)
    {}
    void OnFrame() override;

private:
    Vec3 WaveDirection(Vec3 along) const;
};

class OmbraLineRenderer : public Component {
public:
    enum class ModalitaOmbra { Offset, Override };

    Ref<Line> target;
    ModalitaOmbra modalita = ModalitaOmbra::Offset;
    Vec2 offset;                                // in the world
    std::optional<float> overrideX, overrideY;  // world coordinates that all points get instead
    std::optional<float> spessoreBordo;         // the shadow's width

    explicit OmbraLineRenderer(Line& target, Vec2 offset = {}) : target(target), offset(offset) {}
    void OnLateFrame() override;
};

}  // namespace lumidor
