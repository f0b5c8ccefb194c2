// Squash and stretch: long and thin at 1, short and fat at -1, always of the same volume.
#pragma once
#include "framework/behaviours/looping_animation.h"

namespace lumidor {

class SquashStretch : public LoopingAnimation {
public:
    float stretch = 0;       // set by the curve or the motion; by code while neither runs
    float modificatore = 3;  // how many times as long at the most
    Asse asse = Asse::Y;
    bool mantieniPivotAllaBase = false;  // its base stays where it is
    bool isVelocityBased = false;        // stretched by its own motion along the axis instead of the curve
    float velocitaLerpVelocityBased = 10;
    float direzioneAsse = 1;  // -1: motion against the axis stretches

    SquashStretch() : LoopingAnimation(Wave()) {}
    void Aggiorna();  // reshapes the object by `stretch`
    void OnStart() override;
    void OnFrame() override;

private:
    void Show(float value) override;
    Vec3 scalaIniziale_{1, 1, 1}, posizioneIniziale_, posizioneOldFrame_;
};

}  // namespace lumidor
