// Short bursts where things hit each other, and particles in the players' colours.
//
//     VFXManager::Esplosione(board, {.tipo = TipoImpatto::Direzione, .at = hit, .direction = 90});
#pragma once
#include "foundation/enum_names.h"
#include "gameframework/player.h"
#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

class Particles;
class SceneObject;

// To one side, to all sides, or only here and there.
LUMIDOR_ENUM(TipoImpatto, Direzione, Radiale, RadialePiccolo);

struct Impatto {
    TipoImpatto tipo = TipoImpatto::Radiale;
    Vec3 at;              // in the world
    float direction = 0;  // degrees; where the middle of one to one side flies
    Tint colore = Color{0, 0, 0};
    float dimensione = 0.2f;  // 1 reaches 5 of the parent's units far, which are pixels on a canvas
    int orderLayer = 100;
    // For a burst in space: the normal of its plane, and in that plane what takes the place of `direction`.
    Vec3 asseUp{0, 0, 1}, asseForward;
};

class VFXManager {
public:
    // Ends by itself, at the latest with `parent`.
    static void Esplosione(SceneObject& parent, const Impatto& impatto);
    static void EsplosioneFrontView(SceneObject& parent, Impatto impatto);  // turned a little at random
    static void EsplosioneTopView(SceneObject& parent, Impatto impatto);    // the same lying flat, in black
    static void ResettaEsplosioni();                                        // ends all
    static void ImpattoScenaPerformance(SceneObject& parent);               // a fixed one, for measurements
};

namespace ParticleSystemExtension {

// An alpha of 0 keeps the colour's own.
void SetStartColor(Particles& particles, Tint color, float alpha = 0);
void SetPlayerColor(Particles& particles, Player player, float alpha = 0);
void PlayWithPlayerColor(Particles& particles, Player player, float alpha = 0);

}  // namespace ParticleSystemExtension

// Goes beside the particles that celebrate a winner.
class ParticlePlayerWinner : public Component {
public:
    void PlayWithPlayerColor(Player player);
};

}  // namespace lumidor
