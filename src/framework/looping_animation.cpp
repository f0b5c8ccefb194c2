/*
 * Moves a progress from 0 to 1, reads the curve there and hands the value to Show, which each
 * animation turns into a size, angle or place. What Show builds on is noted in OnStart, so that
 * has to run first. Rotazione without a curve and SquashStretch by velocity go round this scheme
 * and work from frame to frame.
 */
#include "framework/looping_animation.h"

#include "framework/rotation.h"
#include "platform/base/report.h"
#include "platform/scene/time.h"

namespace lumidor {

// --- the scheme -------------------------------------------------------------------------------------

Curve LoopingAnimation::ThereAndBack()
{
    return Curve({{0, 0}, {0.5f, 1}, {1, 0}}, Curve::Beyond::Loop);
}

Curve LoopingAnimation::Wave()
{
    // The slope of a sine over one round where it crosses zero, so the loop joins without a kink.
    constexpr float steep = 2 * pi;
    return Curve(
        {{0, 0, steep, steep}, {0.25f, 1}, {0.5f, 0, -steep, -steep}, {0.75f, -1}, {1, 0, steep, steep}},
        Curve::Beyond::Loop);
}

void LoopingAnimation::PlayOneShot()
{
    isPlaying = oneShot_ = true;
    percentualeProgresso = 0;
    // Left where an earlier run stopped, it would make this run skip the events before that point.
    oldProgresso_ = -1;
}

void LoopingAnimation::OnFrame()
{
    if (!isPlaying) return;
    float seconds = timeIndipendent ? Time::UnscaledDelta() : Time::Delta();
    // The timer goes back to 0 when a round ends, so the pause comes before the next one.
    if (timerPausa_ < pausaTraAnimazioni) {
        timerPausa_ += seconds;
        return;
    }
    percentualeProgresso += seconds * velocita;
    // An event at 0.3 fires in the frame that goes from 0.28 to 0.31, and not in the next, which
    // starts from 0.31. This has to precede the reset below, or events near the end would be lost.
    for (auto& [at, evento] : eventiAnimazione)
        if (percentualeProgresso > at && at >= oldProgresso_) Guarded("EventoAnimazione", evento);
    if (percentualeProgresso > 1) {
        percentualeProgresso = timerPausa_ = 0;
        if (std::exchange(oneShot_, false)) isPlaying = false;
    }
    oldProgresso_ = percentualeProgresso;
    // A finished one-shot is shown at the curve's start, without the offset.
    Show(curva.At(isPlaying ? percentualeProgresso - offsetAnimazione : 0));
}

// --- what follows it --------------------------------------------------------------------------------

Scala::Scala(float scalaFinale)
    : LoopingAnimation(ThereAndBack()), scalaFinale{scalaFinale, scalaFinale, scalaFinale}
{}

void Scala::OnStart()
{
    scalaIniziale_ = object.Scale();
}

void Scala::Show(float value)
{
    Vec3 to = relativa ? scalaIniziale_ * scalaFinale : scalaFinale;
    // The clamp holds the starting size while a curve is below 0.
    object.SetScale(Lerp(scalaIniziale_, to, std::clamp(value, 0.f, 1.f)));
}

void Pendolo::OnStart()
{
    angoliIniziali_ = object.Euler();
}

void Pendolo::Show(float value)
{
    Vec3 angles = object.Euler();
    // Only this axis is set; the other two keep what they have now.
    Along(angles, asseRotazione) = Along(angoliIniziali_, asseRotazione) + value * angolo;
    object.SetEuler(angles);
}

Muovi::Muovi(Vec3 vettoreMovimento) : LoopingAnimation(ThereAndBack()), vettoreMovimento(vettoreMovimento) {}

void Muovi::OnStart()
{
    posizioneIniziale_ = object.At();
}

void Muovi::Show(float value)
{
    object.SetAt(posizioneIniziale_ + vettoreMovimento * value);
}

void Rotazione::OnFrame()
{
    if (!curva.keys.empty()) return LoopingAnimation::OnFrame();
    if (!isPlaying) return;
    float seconds = timeIndipendent ? Time::UnscaledDelta() : Time::Delta();
    object.SetEuler(Turned(object.Euler(), gradiAlSecondo * seconds));
}

void Rotazione::Show(float value)
{
    Vec3 angles;
    // A value of 0.25 gives 90 degrees; the other axes are set to 0.
    Along(angles, asseRotazione) = value * 360;
    object.SetEuler(angles);
}

void SquashStretch::OnStart()
{
    scalaIniziale_ = object.Scale();
    posizioneIniziale_ = object.At();
    posizioneOldFrame_ = object.Position();
}

void SquashStretch::OnFrame()
{
    if (!isVelocityBased) return LoopingAnimation::OnFrame();
    Vec3 moved = object.Position() - posizioneOldFrame_;
    posizioneOldFrame_ = object.Position();
    stretch_ =
        Lerp(stretch_, Along(moved, asse), std::clamp(Time::Delta() * velocitaLerpVelocityBased, 0.f, 1.f));
    Show(stretch_);
}

void SquashStretch::Show(float stretch)
{
    float most = std::max(modificatore, 1.f);
    float length = Lerp(1, stretch > 0 ? most : 1 / most, std::min(std::abs(stretch), 1.f));
    // Keeps the volume: length 4 gives width 1/2, and 4 * 1/2 * 1/2 = 1.
    float width = 1 / std::sqrt(length);
    Vec3 shape{width, width, width};
    Along(shape, asse) = length;
    object.SetScale(scalaIniziale_ * shape);
    if (!mantieniPivotAllaBase) return;
    Vec3 size(object.Size(), 1), at = posizioneIniziale_;
    // Scaling grows both ends, so the centre moves by half the growth: size 2 at length 1.5 gains
    // 1 and moves by 0.5, which leaves the base in place.
    Along(at, asse) += (length - 1) / 2 * Along(size, asse) * Along(scalaIniziale_, asse);
    object.SetAt(at);
}

}  // namespace lumidor
