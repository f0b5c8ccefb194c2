/*
 * Each goal draws its net, owns a trigger behind its line and reports the ball through onBall.
 * Outwards() gives the sign of its side, so one set of formulas serves both ends. The goal keeps
 * no score and moves no disc: it only tells which discs are over the line and proposes a place for
 * them.
 */
#include "games/arcade/disc_soccer/goal.h"

#include "framework/tween/tween.h"
#include "gameframework/effects/vfx_manager.h"

namespace lumidor::disc_soccer {
namespace {

constexpr Vec2 triggerSize{2 * halfGoalWidth, 1};
constexpr float triggerDepth = 1.4f * ballRadius;  // behind the line: most of the ball is over it by then

}  // namespace

SoccerGoal::SoccerGoal(bool isBottom) : isBottom(isBottom)
{
    net_ = DrawGoal(object, isBottom);
    Burst burst{.count = 60,
                .picture = "star",
                .seconds = 1.2f,
                .size = 54,
                .sizeSpread = 20,
                .speed = 1000,
                .speedSpread = 650,
                .direction = -90 * Outwards(),
                .spread = 130,
                .gravity = 0,
                .drag = 2.5f,
                .area = {280, 20}};
    // The object stays inactive until the particles are set up, so that playsAtOnce is already off
    // when it wakes.
    auto& confetti =
        object.Add("Confetti", {.at = {0, Outwards() * halfPitch.y}, .scale = pixel, .active = false});
    particles_ = confetti.With<Particles>(burst);
    particles_->playsAtOnce = false;
    particles_->order = EffectOrder;
    confetti.SetActive(true);

    object.layer = unseenLayer;
    trigger_ = object.With<BoxCollider>(triggerSize);
    trigger_->trigger = true;
    SetOffset(0);
}

void SoccerGoal::SetOffset(float towardsCentre)
{
    // With no offset the trigger's near edge lies 10.29 + 0.76 = 11.05 from the centre. The ball,
    // of radius 0.54, touches it once its own centre is about 0.22 past the line. A positive
    // offset makes scoring easier.
    trigger_->offset.y = Outwards() * (halfPitch.y + triggerDepth + triggerSize.y / 2 - towardsCentre);
}

std::vector<SoccerPlayer*> SoccerGoal::GetPlayersBehindEdge(std::vector<SoccerPlayer*> players) const
{
    // A disc counts by its centre: one that merely overlaps the line stays out of the list.
    std::erase_if(players, [this](auto* disc) { return disc->position().y * Outwards() <= halfPitch.y; });
    return players;
}

Vec2 SoccerGoal::GetFreePosition(const std::vector<SoccerPiece*>& pieces, Random& random) const
{
    std::vector<Circle> taken;
    for (auto* piece : pieces) taken.push_back({piece->position(), piece->radius});
    return DrawFreePosition(Area(), taken, random);
}

Rect SoccerGoal::Area() const
{
    return Rect::Around({0, Outwards() * (halfPitch.y - 2.4f)}, {8, 2.4f});
}

void SoccerGoal::ChangeColor(Tint color, float seconds)
{
    GameTween::Color(*net_, NetTint(color), seconds);
}

void SoccerGoal::Celebrate(Player scorer)
{
    ParticleSystemExtension::PlayWithPlayerColor(*particles_, scorer);
}

void SoccerGoal::OnTriggerEnter(Collider& other)
{
    if (other.object.Get<SoccerBall>()) onBall();
}

}  // namespace lumidor::disc_soccer
