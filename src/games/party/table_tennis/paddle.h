// A paddle: it follows a finger or, as the computer's, the ball, and holds the shot that a hit would play.
#pragma once
#include "games/party/table_tennis/court.h"
#include "platform/base/random.h"

namespace lumidor::table_tennis {

// A finger on a paddle in one physics step.
struct Grip {
    Vec3 position;
    Vec3 displacement;  // in a sixtieth of a second
};

class Racchetta {
public:
    static constexpr float altezzaRacchetta = 1;                 // the height at which it is dragged
    static constexpr float nearest = 5, farthest = 20;           // from the net
    static constexpr float headAhead = 2.2f, headRadius = 1.9f;  // its position is that of the handle

    // The shot.
    struct Parametri {
        float spin = 0;       // -1 to 1
        float direzione = 0;  // sideways aim, -1 to 1
        float potenza = 0;    // power, -0.5 to 1

        void Azzera() { *this = {}; }
    };

    const Player giocatore;
    bool CPU = false;
    Vec3 position;
    Vec3 velocita;  // its displacement in the last step

    explicit Racchetta(Player giocatore);

    Collisore Collider() const;
    const Parametri& PrendiParametriCollisione() const { return parametri_; }
    void CalcolaParametri() { SetShot(velocita); }  // from its own movement instead of a finger's

    // One of these three in each physics step, then EndStep.
    void OnKeep(const Grip& grip);
    void OnRelease() { parametri_.Azzera(); }
    void FollowBall(Vec3 ball, bool isServing, float difficulty);
    void EndStep();

    // Draws the computer's shot, and how well it will follow the ball until its next one.
    void CPUCaso(float difficulty, Random& random);

private:
    void SetShot(Vec3 forwardSwing);

    Parametri parametri_;
    Vec3 oldPosizione_;
    Vec3 offsetCasualeCPU_;  // by which the computer stands beside the ball's line
    float velocitaCPU_ = 2;
};

}  // namespace lumidor::table_tennis
