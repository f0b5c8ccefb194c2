// The ball. It follows no physics: each hit and each bounce starts a flight along a Bezier curve, and a
// flight that ends without another contact ends the rally.
#pragma once
#include <optional>

#include "framework/tween/curva_bezier.h"
#include "games/party/table_tennis/paddle.h"

namespace lumidor::table_tennis {

// What happened in one physics step.
struct BallEvents {
    struct Contact {
        TipoCollisore with;
        Vec3 position, direction;  // of the ball as it arrived
    };
    std::optional<Contact> contact;
    std::optional<Player> point;
    bool served = false;  // the ball has been put at a serve position
};

class Pallina {
public:
    Vec3 position;
    Player giocatoreCheServe = Player::RED;  // who serves
    bool isServing = false;                  // until the first hit

    Pallina(Racchetta& racchettaSud, Racchetta& racchettaNord)
        : racchettaSud_(racchettaSud), racchettaNord_(racchettaNord)
    {}

    void Servizio(Player player);  // puts it where it waits for the server's paddle
    // After a point that hasn't ended the game: the next serve comes in a second.
    void Punto(int pointsPlayed);
    // `difficulty` and `random` are for the computer's hit.
    BallEvents Step(float difficulty, Random& random);

private:
    struct Flight {
        CurvaBezier traiettoria;
        int steps = 0;
        bool hasArrived = false;
    };

    std::optional<TipoCollisore> FirstOverlap() const;
    bool Collisione(TipoCollisore tipo, float difficulty, Random& random);  // whether the contact counts
    void Hit(Racchetta& paddle);
    void StartFlight(Vec3 bezierPuntoFinale);
    void Fly();
    std::optional<Player> PallinaCaduta();  // the flight is over: who has the point

    Racchetta &racchettaSud_, &racchettaNord_;
    Racchetta* racchettaCheHaColpito_ = nullptr;                    // the last one to hit
    TipoCollisore ultimoCollisoreToccato_ = TipoCollisore::Tavolo;  // the last contact that counted
    std::optional<TipoCollisore> oldColliderToccato_;               // what it overlapped in the last step
    std::optional<Flight> tweenPallina_;
    float tempoAnimazione_ = 0.4f;  // seconds of a flight; a bounce keeps those of the hit
    Vec3 oldPosizione_, velocita_, direzione_;
    int stepsUntilServe_ = 0;
};

}  // namespace lumidor::table_tennis
