/*
 * Turns frame time into a progress from 0 to 1, samples a curve with it and hands the result to
 * Show(), which the subclasses use to scale, swing, move or rotate their object. OnFrame() passes
 * the seconds to Advance(), which handles the pause, the events and the wrap to the next cycle.
 * Scala, Pendolo and Muovi store the pose at rest in OnStart() and compute each pose from it, so
 * errors don't add up. A linear Rotazione bypasses Advance() and turns the object directly.
 */
#include "framework/behaviours/looping_animation.h"

#include "foundation/log/log.h"
#include "framework/rotation.h"
#include "platform/base/report.h"
#include "platform/draw/canvas.h"
#include "platform/scene/time.h"

namespace lumidor {

// --- the scheme -------------------------------------------------------------------------------------

Curve LoopingAnimation::ThereAndBack()
{
    return Curve({{0, 0}, {0.5f, 1}, {1, 0}}, Curve::Beyond::Loop);
}

Curve LoopingAnimation::Wave()
{
    // The slope of sin(2 * pi * x) is 2 * pi at x = 0 and 1, and -2 * pi at 0.5, so the curve
    // crosses zero as a sine does.
    constexpr float steep = 2 * pi;
    return Curve(
        {{0, 0, steep, steep}, {0.25f, 1}, {0.5f, 0, -steep, -steep}, {0.75f, -1}, {1, 0, steep, steep}},
        Curve::Beyond::Loop);
}

void LoopingAnimation::PlayOneShot()
{
    isPlaying = oneShot_ = true;
    percentualeProgresso = 0;
    // Without this, a cycle restarted at 0.6 would skip the events below 0.6.
    oldProgresso_ = -1;
}

float LoopingAnimation::FrameSeconds() const
{
    return timeIndipendent ? Time::UnscaledDelta() : Time::Delta();
}

void LoopingAnimation::OnFrame()
{
    if (isPlaying) Advance(FrameSeconds());
}

void LoopingAnimation::Advance(float seconds)
{
    // The timer stays full after the wait and goes back to 0 only when a cycle ends, so the pause
    // comes once before each cycle.
    if (timerPausa_ < pausaTraAnimazioni) {
        timerPausa_ += seconds;
        return;
    }
    percentualeProgresso += seconds * velocita;
    // An event fires when its point lies in [old, new). Going from 0.2 to 0.4 fires one at 0.2 but
    // not one at 0.4, which waits for the next step, so neither fires twice.
    for (auto& [at, evento] : eventiAnimazione)
        if (evento && percentualeProgresso > at && at >= oldProgresso_) Guarded("EventoAnimazione", evento);
    bool comesToRest = false;
    if (percentualeProgresso > 1) {
        // The overshoot is dropped: 1.03 becomes 0, not 0.03.
        percentualeProgresso = timerPausa_ = 0;
        comesToRest = std::exchange(oneShot_, false);
        if (comesToRest) isPlaying = false;
    }
    oldProgresso_ = percentualeProgresso;
    // A finished one-shot shows the curve's start without the offset. Otherwise progress 0.1 with
    // offset 0.25 samples at -0.15, which a looping curve treats as 0.85.
    Show(curva.At(comesToRest ? 0 : percentualeProgresso - offsetAnimazione));
}

// --- what follows it --------------------------------------------------------------------------------

Scala::Scala(float scalaFinale)
    : LoopingAnimation(ThereAndBack()), scalaFinale{scalaFinale, scalaFinale, scalaFinale}
{
    velocita = 5;
}

void Scala::OnFrame()
{
    if (!isPlaying) return;
    accumulated_ += FrameSeconds();
    if (dontRunEveryFrame && frequenzaAggiornamento != 0) {
        timerAggiornamento_ += Time::UnscaledDelta();
        if (timerAggiornamento_ < frequenzaAggiornamento) return;
        // Keeps the excess, so 0.52 with an interval of 0.5 leaves 0.02 for the next one. The test
        // for 0 above also protects this division.
        timerAggiornamento_ = std::fmod(timerAggiornamento_, frequenzaAggiornamento);
    }
    // Hands over all the time since the last update, so skipped frames don't slow the cycle.
    Advance(std::exchange(accumulated_, 0));
}

void ScalaOneShot(SceneObject& object)
{
    if (auto* scala = object.Get<Scala>()) scala->PlayOneShot();
}

void Scala::OnStart()
{
    scalaIniziale_ = object.Scale();
}

void Scala::Show(float value)
{
    // With a rest scale of 2 and a factor of 1.1, Relativa aims at 2.2 and Assoluta at 1.1.
    Vec3 to = tipoScala == TipoScala::Relativa ? scalaIniziale_ * scalaFinale : scalaFinale;
    object.SetScale(Lerp(scalaIniziale_, to, std::clamp(value, 0.f, 1.f)));
}

void Pendolo::OnStart()
{
    angoliIniziali_ = object.Euler();
}

void Pendolo::Show(float value)
{
    Vec3 angles = object.Euler();
    // Replaces one axis only, so the other two keep what other code has set.
    Along(angles, asseRotazione) = Along(angoliIniziali_, asseRotazione) + value * angolo;
    object.SetEuler(angles);
}

Muovi::Muovi(Vec3 vettoreMovimento) : LoopingAnimation(ThereAndBack()), vettoreMovimento(vettoreMovimento)
{
    velocita = 5;
}

Muovi::Muovi(SceneObject& from, SceneObject& to) : Muovi(Vec3())
{
    posizioneIniziale = from;
    posizioneFinale = to;
}

void Muovi::OnStart()
{
    restAt_ = object.At();
    restPosition_ = object.Position();
}

void Muovi::Show(float value)
{
    // Both positions are read anew at each call, so the movement follows end points that move
    // themselves.
    if (posizioneIniziale && posizioneFinale)
        object.SetPosition(Lerp(posizioneIniziale->Position(), posizioneFinale->Position(), value));
    else if (isLocale || object.FindAbove<Canvas>())
        object.SetAt(restAt_ + vettoreMovimento * value);
    else
        object.SetPosition(restPosition_ + vettoreMovimento * value);
}

Rotazione::Rotazione(Vec3 rotazione)
    : LoopingAnimation(Curve({{0, 0}, {1, 1}}, Curve::Beyond::Loop)), rotazione(rotazione)
{}

// A linear spin has no cycle at whose end it could stop, so the call only logs a warning.
void Rotazione::PlayOneShot()
{
    if (tipoRotazione == TipoRotazione::Lineare)
        return Log::Warning("Rotazione: usa una curva di animazione!");
    LoopingAnimation::PlayOneShot();
}

void Rotazione::OnFrame()
{
    if (tipoRotazione == TipoRotazione::Curva) return LoopingAnimation::OnFrame();
    if (!isPlaying) return;
    Vec3 by = rotazione * 100 * FrameSeconds();
    // The order of the arguments decides the axes: the object's angles first for its own, the step
    // first for the world's.
    if (coordinateLocali)
        object.SetEuler(Turned(object.Euler(), by));
    else
        SetWorldEuler(object, Turned(by, WorldEuler(object)));
}

void Rotazione::Show(float value)
{
    Vec3 angles;
    Along(angles, asseRotazione) = value * 360;
    object.SetEuler(angles);
}

}  // namespace lumidor
