#include "games/party/table_tennis/paddle.h"

#include "platform/scene/time.h"

namespace lumidor::table_tennis {
namespace {

constexpr float lerpVelocitaRacchetta = 0.5f;  // share of the way to the finger in a sixtieth of a second

// The computer's.
constexpr float vincoloSX = -7.5f, vincoloDX = 7.5f;  // its left and right limit
constexpr Vec2 intervalloVelocitaCPU{0.06f, 0.17f};   // share of its way in a step, at full strength
constexpr float servingDepth = 8, waitingDepth = 15;
constexpr float chanceOfOffset = 0.125f;

}  // namespace

Racchetta::Racchetta(Player giocatore)
    : giocatore(giocatore),
      position{0, altezzaRacchetta, SideOf(giocatore) * waitingDepth},
      oldPosizione_(position)
{}

// From the front of the head to the end of the handle. Wherever the computer's offset puts it, this still
// reaches a ball that waits to be served.
Collisore Racchetta::Collider() const
{
    constexpr float front = headAhead + headRadius, back = 1;
    return {giocatore == Player::RED ? TipoCollisore::RacchettaSud : TipoCollisore::RacchettaNord,
            {position.x, 2, position.z - SideOf(giocatore) * (front - back) / 2},
            {headRadius, 3, (front + back) / 2}};
}

void Racchetta::SetShot(Vec3 forwardSwing)
{
    parametri_ = {.spin = std::clamp(forwardSwing.x, -1.f, 1.f),
                  .direzione = forwardSwing.Normalized().x,
                  .potenza = std::clamp(forwardSwing.z, -0.5f, 1.f)};
}

void Racchetta::OnKeep(const Grip& grip)
{
    float side = SideOf(giocatore);
    Vec3 target{grip.position.x, altezzaRacchetta,
                side * std::clamp(side * grip.position.z, nearest, farthest)};
    position = Lerp(position, target, 1 - std::pow(1 - lerpVelocitaRacchetta, 60 * Time::physicsStep));
    SetShot(grip.displacement * Vec3{1, 1, -side});
}

void Racchetta::FollowBall(Vec3 ball, bool isServing, float difficulty)
{
    auto limited = [](float x) { return std::clamp(x, vincoloSX, vincoloDX); };
    float depth = isServing    ? servingDepth
                  : ball.z < 0 ? waitingDepth
                               : std::clamp(ball.z + 4, 10.f, farthest);
    Vec3 posizionePallinaCPU = Vec3{limited(ball.x), 0, depth} + offsetCasualeCPU_;
    posizionePallinaCPU.x = limited(posizionePallinaCPU.x);
    position = Lerp(position, posizionePallinaCPU, std::clamp(difficulty * velocitaCPU_, 0.f, 1.f));
}

void Racchetta::EndStep()
{
    velocita = position - oldPosizione_;
    oldPosizione_ = position;
}

void Racchetta::CPUCaso(float difficulty, Random& random)
{
    offsetCasualeCPU_ = random.Value() < chanceOfOffset ? random.OnSphere() * Vec3{2, 0, 2} : Vec3{};
    parametri_.direzione = random.Float(-0.8f, 0.8f);
    velocitaCPU_ = random.Float(intervalloVelocitaCPU.x, intervalloVelocitaCPU.y);
    parametri_.potenza = difficulty;
}

}  // namespace lumidor::table_tennis
