// Shakes its object around a rest position. To shake a camera, put it on the camera's parent.
//
// The intensity, from 0 to 1, is the sum of a constant, of shake volumes nearby and of one-shot shakes.
#pragma once
#include <memory>
#include <vector>

#include "framework/tween/ease.h"
#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

// A short shake. Its strength follows a curve, which may rise or fade.
class OneShotShake {
public:
    float intensita = 0.5f, tempo = 0.15f;  // tempo: seconds
    Ease curva = Ease::OutQuad;

    OneShotShake() = default;
    OneShotShake(float intensita, float tempo, Ease curva)
        : intensita(intensita), tempo(tempo), curva(std::move(curva))
    {}
    // The same shake, from its beginning.
    OneShotShake(const OneShotShake& oneShotDiRiferimento)
        : OneShotShake(oneShotDiRiferimento.intensita, oneShotDiRiferimento.tempo, oneShotDiRiferimento.curva)
    {}
    OneShotShake& operator=(const OneShotShake&) = delete;

    void Update(float seconds);
    float GetIntensitaCorrente() const { return intensitaCorrente_; }
    float GetLifeTime() const { return timerLifeTime_; }
    bool IsTerminato() const { return terminato_; }

private:
    float intensitaCorrente_ = 0, timerLifeTime_ = 0;
    bool terminato_ = false;
};

// Shakes the shakers that come near it.
class VolumeShaker : public Component {
public:
    enum class TipoNotificaRegister { AtStart, AtEnable, AtCreation, Manuale };
    enum class TipoNotificaUnregister { AtDestruction, AtDisable, Manuale };

    bool attivo = true;
    float intensitaAlCentro = 0.5f, raggio = 10;
    Ease curvaFalloff = Ease::FadingQuad;

    // Whether and when it tells the shakers in Observer mode that it has come and gone.
    bool mandaEventiObserver = false;
    TipoNotificaRegister notificaRegister = TipoNotificaRegister::AtStart;
    TipoNotificaUnregister notificaUnregister = TipoNotificaUnregister::AtDestruction;

    float IntensitaAt(Vec3 position) const;
    void RegistraVolume();
    void UnregistraVolume();

    void OnCreate() override { RegisterAt(TipoNotificaRegister::AtCreation); }
    void OnActivated() override { RegisterAt(TipoNotificaRegister::AtEnable); }
    void OnStart() override { RegisterAt(TipoNotificaRegister::AtStart); }
    void OnDeactivated() override;

private:
    void RegisterAt(TipoNotificaRegister moment);
};

class Shaker : public Component {
public:
    // Who keeps `listaVolumi`: the caller, a search at intervals, or the volumes' own notices.
    enum class TipoRicercaVolumi { Manuale, Continua, Observer };

    // How far it goes at full intensity, in the units of its parent. Depth would change what lies on top.
    Vec3 modificatoreIntensita;
    float tempoMovimento = 0.01f;  // seconds from one point to the next
    Ease curvaMovimento = Ease::OutQuad;
    float intensitaCostante = 0;
    float intensita = 0;  // the sum in the last frame; read only

    bool usaVolumi = false;
    std::vector<Ref<VolumeShaker>> listaVolumi;
    TipoRicercaVolumi metodoRicercaVolumi = TipoRicercaVolumi::Manuale;
    float frequenzaAggiornamentoRicercaVolumi = 1;  // seconds between two searches
    bool prendiAncheVolumiInattivi = true, cercaVolumiAtEnable = false;

    explicit Shaker(Vec3 modificatoreIntensita = {1, 1, 0}) : modificatoreIntensita(modificatoreIntensita) {}
    void Attiva();
    void Disattiva();  // and returns to rest
    bool IsAttivo() const { return attivo_; }
    void GeneraPosizioneRandom();  // sets off for the next point
    // These add to those under way. An inactive shaker ignores them.
    void OneShot(float strength = 0.5f, float tempo = 0.15f, Ease curva = Ease::FadingQuad);
    void OneShot(const OneShotShake& shake) { OneShot(shake.intensita, shake.tempo, shake.curva); }
    // For one that the caller follows or ends. It waits while the shaker is inactive.
    void AggiungiOneShot(std::shared_ptr<OneShotShake> oneShot)
    {
        listaOneShot_.push_back(std::move(oneShot));
    }
    void RimuoviOneShot(const std::shared_ptr<OneShotShake>& oneShot) { std::erase(listaOneShot_, oneShot); }

    void CercaVolumi();                         // lists all volumes of the scene
    void RegistraVolume(VolumeShaker& volume);  // these two in Observer mode only
    void UnregistraVolume(VolumeShaker& volume);

    void OnCreate() override;
    void OnActivated() override;
    void OnLateFrame() override;

private:
    float IntensityOfVolumes(float seconds);
    float IntensityOfOneShots(float seconds);

    bool attivo_ = true;
    std::vector<std::shared_ptr<OneShotShake>> listaOneShot_;
    Vec3 rest_, from_, to_;
    float timer_ = 0, sinceSearch_ = 0;
};

}  // namespace lumidor
