// Looping animations: pulsing, swinging, spinning and floating.
//
//     handle.With<Scala>(1.15f).velocita = 1.5f;      // cycles a second
//     knob.Get<Scala>()->PlayOneShot();               // one cycle, then at rest
//
// All follow one scheme: a progress from 0 to 1, eased by a curve, with an optional pause before each
// cycle and things that happen at points of it.
#pragma once
#include <functional>
#include <vector>

#include "framework/asse.h"
#include "platform/motion/curve.h"
#include "platform/scene/component.h"

namespace lumidor {

class LoopingAnimation : public Component {
public:
    struct EventoAnimazione {
        float percentualeProgresso;  // called when the cycle passes this point
        std::function<void()> evento;
    };

    bool isPlaying = true;
    float velocita = 1;           // cycles a second
    bool timeIndipendent = true;  // ignores the time scale
    Curve curva;
    float pausaTraAnimazioni = 0;  // seconds before each cycle
    float offsetAnimazione = 0;    // share of a cycle by which it runs behind others
    float percentualeProgresso = 0;
    std::vector<EventoAnimazione> eventiAnimazione;

    void SetIsPlaying(bool playing) { isPlaying = playing; }
    virtual void PlayOneShot();  // one cycle, and then still in its resting pose
    void OnFrame() override;

protected:
    explicit LoopingAnimation(Curve curve) : curva(std::move(curve)) {}
    float FrameSeconds() const;
    void Advance(float seconds);
    virtual void Show(float value) = 0;  // the curve's value at this moment

    static Curve ThereAndBack();  // 0, 1, 0
    static Curve Wave();          // 0, 1, 0, -1, 0

private:
    float timerPausa_ = 0, oldProgresso_ = -1;
    bool oneShot_ = false;
};

class Scala : public LoopingAnimation {
public:
    enum class TipoScala { Assoluta, Relativa };  // Relativa: `scalaFinale` is a factor on the scale at rest

    Vec3 scalaFinale;  // at the curve's 1
    TipoScala tipoScala = TipoScala::Assoluta;
    bool dontRunEveryFrame = false;  // but only once in so many real seconds:
    float frequenzaAggiornamento = 0.5f;

    explicit Scala(float scalaFinale = 1.1f);  // five cycles a second
    void OnStart() override;
    void OnFrame() override;

private:
    void Show(float value) override;
    Vec3 scalaIniziale_;
    float accumulated_ = 0, timerAggiornamento_ = 0;
};

void ScalaOneShot(SceneObject& object);  // nothing when it has no Scala

class Pendolo : public LoopingAnimation {
public:
    float angolo = 90;  // to each side, in degrees
    Asse asseRotazione = Asse::Z;

    explicit Pendolo(float angolo = 90) : LoopingAnimation(Wave()), angolo(angolo) {}
    void OnStart() override;

private:
    void Show(float value) override;
    Vec3 angoliIniziali_;
};

class Muovi : public LoopingAnimation {
public:
    Vec3 vettoreMovimento;  // away from its place at the curve's 1
    bool isLocale = false;  // in the units of its parent, as always on a canvas; otherwise in the world
    Ref<SceneObject> posizioneIniziale, posizioneFinale;  // when both are set it moves between them instead

    explicit Muovi(Vec3 vettoreMovimento);  // five cycles a second
    Muovi(SceneObject& from, SceneObject& to);
    void OnStart() override;

private:
    void Show(float value) override;
    Vec3 restAt_, restPosition_;
};

class Rotazione : public LoopingAnimation {
public:
    enum class TipoRotazione { Lineare, Curva };  // a steady spin, or full turns along the curve

    TipoRotazione tipoRotazione = TipoRotazione::Lineare;
    Vec3 rotazione;                // of the steady spin, in hundreds of degrees a second
    bool coordinateLocali = true;  // about its own axes; otherwise about the world's
    Asse asseRotazione = Asse::Z;  // of the turns along the curve

    explicit Rotazione(Vec3 rotazione);
    explicit Rotazione(Curve curva) : LoopingAnimation(std::move(curva)), tipoRotazione(TipoRotazione::Curva)
    {}
    void PlayOneShot() override;  // only along a curve
    void OnFrame() override;

private:
    void Show(float value) override;
};

}  // namespace lumidor
