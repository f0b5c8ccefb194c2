#include "ui/toolbox/physics_sounds.h"

#include "collections/list_extensions.h"
#include "framework/toolbox/vespin_framework.h"
#include "platform/physics/body.h"
#include "platform/scene/time.h"

namespace lumidor {

void SuonoCollisione::OnContactBegin(const Contact& contact)
{
    Impatto(contact.relativeVelocity.Length(), contact.other->object);
}

void SuonoCollisione::Impatto(float speed, const SceneObject& other) const
{
    if (speed < sogliaRumore || (usaTag && !Contains(tagConsentite, other.tag))) return;
    if (!(layerConsentiti >> (other.layer & 31) & 1)) return;
    float volume = VespinFramework::Remap(speed, 0, 100, volumeMinimoImpatto, volumeMassimoImpatto);
    AudioManager::PlayAny(suoni, {.randomPitch = randomPitch, .volume = volume * modificatoreVolume});
}

void SuonoVariaConVelocita::OnFrame()
{
    if (!target) return;
    float moved = Distance(target->Position(), std::exchange(oldPosizione_, target->Position()));
    float strength = attivo && !fermo_ ? std::min(moved / deltaPosizionePerVariazioneMassima, 1.f) : 0;
    GlideTo(strength, std::clamp(Time::Delta() * velocitaLerp, 0.f, 1.f));
    fermo_ = moved < 1e-5f;
}

void SuonoVariaConVelocita::GlideTo(float strength, float share)
{
    if (!audioSource) return;
    audioSource->SetVolume(Lerp(audioSource->Volume(), Lerp(volumeMinimo, volumeMassimo, strength), share));
    if (pitch)
        audioSource->SetPitch(Lerp(audioSource->Pitch(), Lerp(pitchMinimo, pitchMassimo, strength), share));
}

}  // namespace lumidor
