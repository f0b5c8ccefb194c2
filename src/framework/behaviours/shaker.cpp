/*
 * Moves an object through random points around its rest position, at a distance set by the current
 * intensity. OnLateFrame() sums the constant, the volumes and the one-shots, clamps the sum and
 * eases the object from from_ to to_. When a leg ends, GeneraPosizioneRandom() picks the next one.
 * A VolumeShaker gives a strength that depends on distance, and can add itself to or remove itself
 * from the shakers' lists.
 */
#include "framework/behaviours/shaker.h"

#include "collections/list_extensions.h"
#include "framework/tween/tween.h"
#include "platform/app/app.h"
#include "platform/base/random.h"
#include "platform/scene/time.h"

namespace lumidor {

void OneShotShake::Update(float seconds)
{
    // The end is noticed one call after the time has run out, so the curve's value at 1 still
    // counts for a frame. A tempo of 0 ends here too, before the division below.
    if (timerLifeTime_ >= tempo) {
        terminato_ = true;
        return;
    }
    timerLifeTime_ += seconds;
    intensitaCorrente_ = curva.At(std::min(1.f, timerLifeTime_ / tempo)) * intensita;
}

void Shaker::OnCreate()
{
    rest_ = from_ = to_ = object.At();
}

void Shaker::OnActivated()
{
    if (usaVolumi && cercaVolumiAtEnable) CercaVolumi();
}

void Shaker::Attiva()
{
    attivo_ = true;
    // The next leg starts from to_, so this lets the shake begin where the object is now, even if
    // that is not at rest.
    to_ = object.At();
    GeneraPosizioneRandom();
}

void Shaker::Disattiva()
{
    attivo_ = false;
    VespinTween::Move(object, rest_, tempoMovimento).SetLocalCoordinate();
}

void Shaker::OneShot(float strength, float tempo, Ease curva)
{
    if (attivo_) AggiungiOneShot(std::make_shared<OneShotShake>(strength, tempo, std::move(curva)));
}

void Shaker::CercaVolumi()
{
    using Inactive = SceneObject::Inactive;
    // Replaces the whole list, including volumes that were added by hand.
    auto found = App::Current().Scene().FindAll<VolumeShaker>(prendiAncheVolumiInattivi ? Inactive::Included
                                                                                        : Inactive::Skipped);
    listaVolumi.assign(found.begin(), found.end());
}

void Shaker::RegistraVolume(VolumeShaker& volume)
{
    // A volume listed twice would count twice in the sum.
    if (metodoRicercaVolumi == TipoRicercaVolumi::Observer && !Contains(listaVolumi, &volume))
        listaVolumi.push_back(volume);
}

void Shaker::UnregistraVolume(VolumeShaker& volume)
{
    if (metodoRicercaVolumi == TipoRicercaVolumi::Observer) std::erase(listaVolumi, &volume);
}

float Shaker::IntensityOfVolumes(float seconds)
{
    if (!usaVolumi) return 0;
    sinceSearch_ += seconds;
    if (metodoRicercaVolumi == TipoRicercaVolumi::Continua &&
        sinceSearch_ > frequenzaAggiornamentoRicercaVolumi) {
        sinceSearch_ = 0;
        CercaVolumi();
    }
    // The loop below dereferences each entry, so empty references have to go first.
    std::erase(listaVolumi, nullptr);  // destroyed ones need no notice
    float sum = 0;
    // The list may hold inactive volumes. They count as soon as they become active, without a new
    // search.
    for (auto& volume : listaVolumi)
        if (volume->IsActive() && volume->attivo) sum += volume->IntensitaAt(object.Position());
    return sum;
}

float Shaker::IntensityOfOneShots(float seconds)
{
    for (auto& oneShot : listaOneShot_) oneShot->Update(seconds);
    // Finished shakes leave before the sum is taken. A caller that shares the pointer can still
    // read its state.
    std::erase_if(listaOneShot_, [](auto& oneShot) { return oneShot->IsTerminato(); });
    float sum = 0;
    for (auto& oneShot : listaOneShot_) sum += oneShot->GetIntensitaCorrente();
    return sum;
}

void Shaker::OnLateFrame()
{
    if (!attivo_) return;
    float seconds = Time::Delta();
    // Overlapping shakes add up, but 0.2 + 0.5 + 0.6 counts as 1.
    intensita =
        std::clamp(intensitaCostante + IntensityOfVolumes(seconds) + IntensityOfOneShots(seconds), 0.f, 1.f);
    timer_ += seconds;
    // A leg shorter than the frame goes straight to its end: with 0.01 s and frames of 0.016 s,
    // each frame reaches a new point. A tempoMovimento of 0 also takes this path and divides
    // nothing.
    float share = curvaMovimento.At(timer_ < tempoMovimento ? timer_ / tempoMovimento : 1);
    object.SetAt(Lerp(from_, to_, std::clamp(share, 0.f, 1.f)));
    if (timer_ >= tempoMovimento) GeneraPosizioneRandom();
}

void Shaker::GeneraPosizioneRandom()
{
    timer_ = 0;
    from_ = to_;
    // Each point is measured from rest_ and not from the last one, so the object can't wander off.
    // At intensity 0 the leg leads back to rest.
    to_ = intensita > 0 ? rest_ + Random::Effects().OnSphere() * modificatoreIntensita * intensita : rest_;
}

float VolumeShaker::IntensitaAt(Vec3 position) const
{
    float distance = Distance(position, object.Position());
    // The falloff curve gets 0 at the centre and 1 at the edge: 2.5 away with a radius of 10 gives
    // 0.25.
    return distance <= raggio ? curvaFalloff.At(distance / raggio) * intensitaAlCentro : 0;
}

void VolumeShaker::RegistraVolume()
{
    for (auto* shaker : App::Current().Scene().FindAll<Shaker>()) shaker->RegistraVolume(*this);
}

void VolumeShaker::UnregistraVolume()
{
    for (auto* shaker : App::Current().Scene().FindAll<Shaker>()) shaker->UnregistraVolume(*this);
}

void VolumeShaker::RegisterAt(TipoNotificaRegister moment)
{
    // Each life cycle hook passes its own moment and only the chosen one registers. Manuale
    // matches none of them.
    if (mandaEventiObserver && notificaRegister == moment) RegistraVolume();
}

void VolumeShaker::OnDeactivated()
{
    if (mandaEventiObserver && notificaUnregister == TipoNotificaUnregister::AtDisable) UnregistraVolume();
}

}  // namespace lumidor
