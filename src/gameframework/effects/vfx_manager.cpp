/*
 * Shows short bursts of drops and starts particles in a player's colour. Every kind of burst goes
 * through `Esplosione`, which takes a `FlyingSlices` from the pool on the parent, turns, sizes and
 * colours it, and plays it. The variants only change their own copy of the `Impatto` first. The
 * particle functions build on each other in the same way, down to `SetStartColor`.
 */
#include "gameframework/effects/vfx_manager.h"

#include "framework/pool.h"
#include "framework/tween/ease.h"
#include "platform/app/app.h"
#include "platform/base/random.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

constexpr int slices = 8;
constexpr float seconds = 0.35f;

// The slices stand 360 / 8 = 45 degrees apart, so `Direzione` keeps numbers 0, 1 and 7, at 0, 45
// and 315 degrees: a fan around the burst's own x axis. `RadialePiccolo` draws for each slice
// anew, so the number shown varies from burst to burst.
bool IsShown(int slice, TipoImpatto tipo)
{
    switch (tipo) {
        case TipoImpatto::Direzione: return slice <= 1 || slice == slices - 1;
        case TipoImpatto::Radiale: return true;
        case TipoImpatto::RadialePiccolo: return Random::Effects().Value() > 0.5f;
    }
    return true;
}

// Drops that fly outwards and shrink to nothing. Their object's size is that of the burst.
class FlyingSlices : public Component {
public:
    FlyingSlices()
    {
        // The turn sits on the outer object and the shape on its child, so `OnFrame` can move each
        // drop along x alone. Slice 2, for example, is turned by 90 degrees.
        for (int i = 0; i < slices; ++i)
            spicchi_[i] = object.Add("Slice", {.turn = 360.f / slices * float(i)})
                              .Add("Drop", {.size = {1.5f, 0.6f}})
                              .With<Shape>(Tint(), 0.3f);
    }
    void SetSortingLayer(int numero) { sortingGroup_.order = numero; }
    void CambiaColore(Tint colore)
    {
        for (auto& slice : spicchi_) slice->tint = colore;
    }
    void Play(TipoImpatto tipo)
    {
        for (int i = 0; i < slices; ++i) spicchi_[i]->object.SetActive(IsShown(i, tipo));
        age_ = 0;
        // A reused burst still has its drops where the last play left them, far out and tiny. This
        // puts them back before they are seen.
        OnFrame();
    }
    void OnFrame() override
    {
        // Capped because the last frame may overshoot: an age of 0.42 would give 1.2. At a share
        // of 0.5 a drop stands at 1 + 3.4 * 0.875 = 3.975 and keeps 0.875 of its size.
        float share = std::min(1.f, (age_ += Time::Delta()) / seconds);
        for (auto& slice : spicchi_) {
            slice->object.SetAt({std::lerp(1.f, 4.4f, Ease::OutCubic.At(share)), 0});
            slice->object.SetScale(1 - Ease::InCubic.At(share));
        }
    }

private:
    std::array<Ref<Shape>, slices> spicchi_;
    SortingGroup& sortingGroup_ = object.With<SortingGroup>();
    float age_ = 0;
};

// Each parent keeps the bursts that have ended below it for its next ones, and they go with it.
struct Bursts : Component {
    Pool<FlyingSlices> pool{*this, [](SceneObject& burst) {
                                burst.name = "Impact";
                                burst.With<FlyingSlices>();
                            }};
};

}  // namespace

void VFXManager::Esplosione(SceneObject& parent, const Impatto& impatto)
{
    auto* bursts = parent.Get<Bursts>();
    if (!bursts) bursts = &parent.With<Bursts>();
    // The lifetime equals that of the animation, so a burst leaves when its drops have shrunk to
    // nothing.
    auto& effect = bursts->pool.Instantiate({.at = impatto.at, .autoDestroyAfter = seconds});
    auto& burst = effect.object;
    burst.SetScale(impatto.dimensione);
    burst.SetEuler({0, 0, impatto.direction});
    // A zero `asseForward` means a flat burst. Any other value replaces the rotation by
    // `direction` set above.
    if (impatto.asseForward != Vec3{}) {
        Transform plane;
        plane.z = impatto.asseUp.Normalized();
        // The two cross products make x the part of `asseForward` that lies in the plane, so it
        // needs neither unit length nor a right angle to `asseUp`, but must not be parallel to it.
        // For up (0, 0, -1) and forward (0, 1, 0), x becomes (0, 1, 0).
        plane.y = Cross(plane.z, impatto.asseForward).Normalized();
        plane.x = Cross(plane.y, plane.z);
        // The axes are given in the world, while the burst's angles count from its parent.
        burst.SetEuler((parent.World().Inverse() * plane).Euler());
    }
    effect.SetSortingLayer(impatto.orderLayer);
    effect.CambiaColore(impatto.colore);
    effect.Play(impatto.tipo);
}

void VFXManager::EsplosioneFrontView(SceneObject& parent, Impatto impatto)
{
    // Gives 45 to 135 degrees and overrides the caller's direction.
    impatto.direction = 90 + Random::Effects().Float(-45, 45);
    Esplosione(parent, impatto);
}

void VFXManager::EsplosioneTopView(SceneObject& parent, Impatto impatto)
{
    impatto.asseUp = {0, 1, 0};
    // With z fixed at 1, an x from -1 to 1 turns the burst by up to 45 degrees to either side.
    impatto.asseForward = {Random::Effects().Float(-1, 1), 0, 1};
    impatto.colore = Color{0, 0, 0};
    Esplosione(parent, impatto);
}

void VFXManager::ResettaEsplosioni()
{
    for (auto* bursts : App::Current().Scene().FindAll<Bursts>()) bursts->pool.DestroyAllActive();
}

void VFXManager::ImpattoScenaPerformance(SceneObject& parent)
{
    Esplosione(parent, {.tipo = TipoImpatto::Direzione,
                        .at = {0, -3, 11},
                        .dimensione = 0.3f,
                        .orderLayer = -1,
                        .asseUp = {0, 0, -1},
                        .asseForward = {0, 1, 0}});
}

void ParticlePlayerWinner::PlayWithPlayerColor(Player player)
{
    if (auto* particles = object.Get<Particles>())
        ParticleSystemExtension::PlayWithPlayerColor(*particles, player);
}

void ParticleSystemExtension::SetStartColor(Particles& particles, Tint color, float alpha)
{
    // `alpha` 0 counts as not given, so this argument can't make particles fully transparent.
    particles.burst.tints.clear();
    particles.tint = alpha == 0 ? color : color.WithAlpha(alpha);
}

void ParticleSystemExtension::SetPlayerColor(Particles& particles, Player player, float alpha)
{
    SetStartColor(particles, PlayerMethods::GetColor(player), alpha);
}

void ParticleSystemExtension::PlayWithPlayerColor(Particles& particles, Player player, float alpha)
{
    SetPlayerColor(particles, player, alpha);
    particles.Play();
}

}  // namespace lumidor
