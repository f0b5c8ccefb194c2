// Trembles around the place where its object rests. To shake a camera, put it on the camera's parent.
//
// How strongly, from 0 to 1, is the sum of a constant, of volumes in the scene nearby and of short shocks.
#pragma once
#include <vector>

#include "framework/tween/ease.h"
#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

class Shaker : public Component {
public:
    // How far it goes at full strength, in the units of its parent. Depth would change what lies on top.
    Vec3 modificatoreIntensita;
    float tempoMovimento = 0.01f;  // seconds from one point to the next
    float intensitaCostante = 0;
    bool usaVolumi = false;

    explicit Shaker(Vec3 modificatoreIntensita = {1, 1, 0}) : modificatoreIntensita(modificatoreIntensita) {}
    void Attiva();
    void Disattiva();  // and comes to rest
    bool IsAttivo() const { return attivo_; }
    // Adds to those under way. An inactive shaker ignores it.
    void OneShot(float intensita = 0.5f, float tempo = 0.15f, Ease curva = Ease::FadingQuad);
    void OnCreate() override;
    void OnLateFrame() override;

private:
    struct Shock {
        float intensita, tempo;
        Ease curva;
        float passed = 0;
    };
    float Intensita(float seconds);

    bool attivo_ = true;
    std::vector<Shock> shocks_;
    Vec3 rest_, from_, to_;
    float timer_ = 0;
};

// Makes shakers tremble that come near it.
class VolumeShaker : public Component {
public:
    float intensitaAlCentro = 0.5f, raggio = 10;
    Ease curvaFalloff = Ease::FadingQuad;

    float IntensitaAt(Vec3 position) const;
};

}  // namespace lumidor
