#include "games/party/table_tennis/ball.h"

#include "framework/tween/ease.h"
#include "platform/scene/time.h"

namespace lumidor::table_tennis {
namespace {

constexpr float raggioPallina = 0.4f;            // radius of the contact test
constexpr float tempoAnimazioneIniziale = 0.8f;  // seconds of a flight at power 0
constexpr float modificatoreDirezione = 8;       // sideways reach of a hit
constexpr float modificatorePotenza = 2;         // depth added by full power
constexpr float modificatoreSpin = 0.2f;         // drift of a flight's end in a step at full spin
constexpr float altezzaArco = 3;                 // height of the curve's handles
constexpr float coefficienteRimbalzo = 24;  // length of a bounce; the steep descent takes half of it away
constexpr int stepsBetweenPoints = 50;
// A flight goes at an even pace: its path already slows the ball at both ends.
const Ease& curvaAnimazione = Ease::Linear;

constexpr Vec3 puntoCentraleCampoNord{0, 0, halfLength / 2}, puntoCentraleCampoSud{0, 0, -halfLength / 2};
constexpr Vec3 posizioneServizioNord{0, 1.5f, 7.5f}, posizioneServizioSud{0, 1.5f, -7.5f};

Vec3 AtHeight(Vec3 point, float y)
{
    return {point.x, y, point.z};
}

}  // namespace

void Pallina::Servizio(Player player)
{
    isServing = true;
    giocatoreCheServe = player;
    tweenPallina_.reset();
    ultimoCollisoreToccato_ = TipoCollisore::Tavolo;  // so that a paddle may hit
    oldColliderToccato_.reset();
    position = oldPosizione_ = player == Player::BLUE ? posizioneServizioNord : posizioneServizioSud;
}

void Pallina::Punto(int pointsPlayed)
{
    if (pointsPlayed % 2 == 0) giocatoreCheServe = PlayerMethods::Invert(giocatoreCheServe);
    stepsUntilServe_ = stepsBetweenPoints;
}

BallEvents Pallina::Step(float difficulty, Random& random)
{
    BallEvents events;
    events.served = stepsUntilServe_ > 0 && --stepsUntilServe_ == 0;
    if (events.served) Servizio(giocatoreCheServe);
    // Between two rallies the ball is dead: a late paddle must not play it for a second point.
    if (events.served || (!tweenPallina_ && !isServing)) return events;

    if (tweenPallina_ && racchettaCheHaColpito_)
        tweenPallina_->traiettoria.puntoFinale.x +=
            racchettaCheHaColpito_->PrendiParametriCollisione().spin * modificatoreSpin;
    velocita_ = position - std::exchange(oldPosizione_, position);
    direzione_ = velocita_.Length() > 1e-5f ? velocita_.Normalized() : Vec3{};

    auto colliderToccato = FirstOverlap();
    bool isNew = std::exchange(oldColliderToccato_, colliderToccato) != colliderToccato;
    if (colliderToccato && isNew && Collisione(*colliderToccato, difficulty, random))
        events.contact = {*colliderToccato, position, direzione_};

    if (tweenPallina_ && tweenPallina_->hasArrived)
        events.point = PallinaCaduta();
    else if (tweenPallina_)
        Fly();
    return events;
}

// The table comes first, so that a ball which bounces under a paddle is hit as it rises.
std::optional<TipoCollisore> Pallina::FirstOverlap() const
{
    for (auto& collider : {table, racchettaSud_.Collider(), racchettaNord_.Collider()})
        if (collider.Overlaps(position, raggioPallina)) return collider.tipoCollisore;
    return {};
}

bool Pallina::Collisione(TipoCollisore tipo, float difficulty, Random& random)
{
    if (tipo == TipoCollisore::Tavolo) {
        if (velocita_.y > 0) return false;
        StartFlight(AtHeight(position + direzione_ * coefficienteRimbalzo, coordinataPavimento));
    } else {
        if (ultimoCollisoreToccato_ != TipoCollisore::Tavolo) return false;
        auto& paddle = tipo == TipoCollisore::RacchettaSud ? racchettaSud_ : racchettaNord_;
        if (paddle.CPU) paddle.CPUCaso(difficulty, random);
        Hit(paddle);
    }
    ultimoCollisoreToccato_ = tipo;
    return true;
}

void Pallina::Hit(Racchetta& paddle)
{
    auto& shot = paddle.PrendiParametriCollisione();
    Vec3 end = paddle.giocatore == Player::RED ? puntoCentraleCampoNord : puntoCentraleCampoSud;
    end.x = shot.direzione * modificatoreDirezione * (0.7f + 0.3f * shot.potenza);
    end.z -= SideOf(paddle.giocatore) * shot.potenza * modificatorePotenza;
    tempoAnimazione_ = tempoAnimazioneIniziale - 0.2f * shot.potenza;
    racchettaCheHaColpito_ = &paddle;
    isServing = false;
    StartFlight(end);
}

void Pallina::StartFlight(Vec3 bezierPuntoFinale)
{
    Vec3 bezierPuntoIniziale = position;
    Vec3 bezierManigliaPuntoIniziale = AtHeight(Lerp(position, bezierPuntoFinale, 0.2f), altezzaArco);
    Vec3 bezierManigliaPuntoFinale = AtHeight(bezierPuntoFinale, altezzaArco);
    tweenPallina_ = Flight{CurvaBezier(bezierPuntoIniziale, bezierManigliaPuntoIniziale,
                                       bezierManigliaPuntoFinale, bezierPuntoFinale)};
}

void Pallina::Fly()
{
    float share = float(++tweenPallina_->steps) * Time::physicsStep / tempoAnimazione_;
    tweenPallina_->hasArrived = share > 0.9999f;
    position = tweenPallina_->traiettoria.GetPosition(curvaAnimazione.At(std::min(share, 1.f)));
}

std::optional<Player> Pallina::PallinaCaduta()
{
    tweenPallina_.reset();
    if (!racchettaCheHaColpito_) return {};
    Player hitter = racchettaCheHaColpito_->giocatore;
    return ultimoCollisoreToccato_ == TipoCollisore::Tavolo ? hitter : PlayerMethods::Invert(hitter);
}

}  // namespace lumidor::table_tennis
