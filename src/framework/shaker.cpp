/*
 * Moves an object from point to point around its rest, drawing the next point on arrival within a
 * reach set by the summed strength.
 */
#include "framework/shaker.h"

#include "framework/tween/tween.h"
#include "platform/base/random.h"
#include "platform/scene/app.h"
#include "platform/scene/time.h"

namespace lumidor {

void Shaker::OnCreate()
{
    // The centre is taken once, here; later moves of the object don't shift it.
    rest_ = from_ = to_ = object.At();
}

void Shaker::Attiva()
{
    attivo_ = true;
    timer_ = 0;
    from_ = to_ = object.At();
}

void Shaker::Disattiva()
{
    attivo_ = false;
    shocks_.clear();
    VespinTween::Move(object, rest_, tempoMovimento).SetLocalCoordinate();
}

void Shaker::OneShot(float intensita, float tempo, Ease curva)
{
    if (attivo_) shocks_.push_back({intensita, tempo, std::move(curva)});
}

float Shaker::Intensita(float seconds)
{
    float sum = intensitaCostante;
    if (usaVolumi)
        for (auto* volume : App::Current().Scene().FindAll<VolumeShaker>())
            if (volume->IsActive()) sum += volume->IntensitaAt(object.Position());
    // Drops a shock without duration before the division below can meet it. A spent one still
    // counts in the frame that ends it, with its share capped at 1.
    std::erase_if(shocks_, [](auto& shock) { return shock.passed >= shock.tempo; });
    for (auto& shock : shocks_) {
        shock.passed += seconds;
        sum += shock.intensita * shock.curva.At(std::min(1.f, shock.passed / shock.tempo));
    }
    return std::clamp(sum, 0.f, 1.f);
}

void Shaker::OnLateFrame()
{
    if (!attivo_) return;
    float seconds = Time::Delta();
    // Asked for in each active frame, not just on arrival, because this call also ages the shocks.
    float intensita = Intensita(seconds);
    timer_ += seconds;
    object.SetAt(Lerp(from_, to_, Ease::OutQuad.At(std::min(1.f, timer_ / tempoMovimento))));
    if (timer_ < tempoMovimento) return;
    timer_ = 0;
    from_ = to_;
    // Without strength the next way leads back to rest.
    to_ = intensita > 0 ? rest_ + Random::Effects().OnSphere() * modificatoreIntensita * intensita : rest_;
}

float VolumeShaker::IntensitaAt(Vec3 position) const
{
    float distance = Distance(position, object.Position());
    return distance <= raggio ? curvaFalloff.At(distance / raggio) * intensitaAlCentro : 0;
}

}  // namespace lumidor
