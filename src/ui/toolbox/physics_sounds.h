// Sounds that come from motion: impacts, and a loop that swells with speed for rolling and sliding.
#pragma once
#include <string>
#include <vector>

#include "framework/audio_manager.h"

namespace lumidor {

// Plays one of its clips when its object hits something: the harder, the louder.
class SuonoCollisione : public Component {
public:
    std::vector<AudioClipWithVolume> suoni;
    float sogliaRumore = 0.05f;                               // slower impacts are silent
    float volumeMinimoImpatto = 0, volumeMassimoImpatto = 1;  // at the speeds 0 and 100
    float modificatoreVolume = 1, randomPitch = 0.1f;
    bool usaTag = false;  // only objects with one of these tags:
    std::vector<std::string> tagConsentite;
    unsigned layerConsentiti = ~0u;

    explicit SuonoCollisione(std::vector<AudioClipWithVolume> suoni) : suoni(std::move(suoni)) {}
    void Impatto(float speed, const SceneObject& other) const;
    void OnContactBegin(const Contact& contact) override;
};

// Drives the volume, and the pitch if asked, of a looping source. It neither starts nor stops the source.
class SuonoVariaConVelocita : public Component {
public:
    Ref<AudioSource> audioSource;
    Ref<SceneObject> target;
    bool attivo = true;  // off: the sound sinks to its minimum
    float volumeMinimo = 0, volumeMassimo = 1;
    bool pitch = false;
    float pitchMinimo = 0.8f, pitchMassimo = 1.2f;
    float deltaPosizionePerVariazioneMassima = 2;  // world units in one frame
    float velocitaLerp = 10;

    explicit SuonoVariaConVelocita(AudioSource& source) : audioSource(source), target(object) {}
    void OnStart() override { GlideTo(0, 1); }
    void OnFrame() override;

private:
    void GlideTo(float strength, float share);

    Vec3 oldPosizione_;
    bool fermo_ = true;  // the target stood still in the last frame
};

}  // namespace lumidor
