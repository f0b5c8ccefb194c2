/*
 * Moves, slows and sounds the discs and the ball. SoccerPiece owns the body and two flags, carried
 * and frozen, either of which takes the piece out of the simulation. CarryTo runs a routine that
 * slides a piece to its place and calls the virtual SetCarried at both ends, where discs change
 * their drawing order and the ball its trail. Contacts arrive at the wall and at the pieces
 * separately, so each sound is played from one side only.
 */
#include "games/arcade/disc_soccer/pieces.h"

#include "foundation/text/format.h"
#include "framework/audio_manager.h"
#include "gameframework/effects/vfx_manager.h"
#include "platform/base/palette.h"
#include "platform/scene/time.h"

namespace lumidor::disc_soccer {
namespace {

constexpr const char *playerHitPlayerSound = "disc_disc", *playerHitBallSound = "disc_ball";
constexpr const char *playerHitWallSound = "disc_wall", *ballHitWallSound = "ball_wall";

// Squares of speeds, and the shares that are kept in a physics step.
constexpr float slowSpeedLimit = 6, slowSpeedReduction = 0.94f;
constexpr float slowSpinLimit = 0.5f, slowSpinReduction = 0.9f;
constexpr float restLimit = 0.02f;
constexpr float netReduction = 0.85f;
constexpr float netRebound = 0.1f;   // share of its speed with which the ball comes off the net
constexpr int carriedOffset = 2000;  // in the drawing order

float SquaredSpeed(const Body& body)
{
    return Dot(body.Velocity(), body.Velocity());
}

void PlayHit(const char* sound, const Contact& contact)
{
    constexpr float loudestSpeed = 30;
    // Only the speed along the normal counts, so a glancing hit is quiet. At 7.5 the strength is
    // 0.25 and the volume 0.5.
    float strength = std::min(1.f, std::abs(Dot(contact.relativeVelocity, contact.normal)) / loudestSpeed);
    AudioManager::Play(sound, {.volume = std::sqrt(strength)});
}

}  // namespace

SoccerWall::SoccerWall() : collider_(object.With<EdgeCollider>(WallOutline(), true)) {}

void SoccerWall::OnContactBegin(const Contact& contact)
{
    PlayHit(contact.other->object.Get<SoccerBall>() ? ballHitWallSound : playerHitWallSound, contact);
}

SoccerPiece::SoccerPiece(float radius) : radius(radius)
{
    object.SetSize({2 * radius, 2 * radius});
    body_ = object.With<Body>();
    body_->gravityScale = 0;
    body_->fast = true;
    collider_ = object.With<CircleCollider>(radius);
}

bool SoccerPiece::IsAtRest() const
{
    // A frozen piece keeps its velocity, so one that was frozen in motion doesn't count as at
    // rest.
    return !isCarried_ && SquaredSpeed(*body_) < restLimit;
}

void SoccerPiece::Stop()
{
    body_->SetVelocity({});
    body_->SetSpin(0);
}

void SoccerPiece::Reset()
{
    Stop();
    CarryTo(initialPosition);
}

RoutineHandle SoccerPiece::CarryTo(Vec2 position)
{
    // An earlier carry has to end first, or two routines would set the position in turn. It may be
    // cut off before its own SetCarried(false), which the new one makes up for.
    carrying_.Stop();
    return carrying_ = StartRoutine(CarryCo(position));
}

Routine SoccerPiece::CarryCo(Vec2 to)
{
    SetCarried(true);
    Vec2 from = position();
    // Frozen frames add no time, so a carry waits where it is and goes on afterwards.
    for (float seconds = 0; seconds < movePlayerDuration; seconds += isFrozen_ ? 0 : Time::Delta()) {
        object.SetPosition(Lerp(from, to, seconds / movePlayerDuration));
        co_await NextFrame();
    }
    // The last step of the loop falls short of the target, so the end position is set exactly
    // before the body is simulated again.
    object.SetPosition(to);
    SetCarried(false);
}

void SoccerPiece::SetCarried(bool isCarried)
{
    isCarried_ = isCarried;
    body_->simulated = !isCarried_ && !isFrozen_;
}

void SoccerPiece::SetFrozen(bool isFrozen)
{
    isFrozen_ = isFrozen;
    // Both setters work this out from both flags, so unfreezing a piece in mid-carry doesn't hand
    // it back to the physics too early.
    body_->simulated = !isCarried_ && !isFrozen_;
}

void SoccerPiece::OnPhysicsStep()
{
    if (!body_->simulated) return;
    float squaredSpeed = SquaredSpeed(*body_);
    // Drag alone would let a piece creep for long. Below a speed of about 2.45, the root of 6, it
    // loses another 6% in each step, until it passes for at rest at about 0.14.
    if (squaredSpeed < slowSpeedLimit) body_->SetVelocity(body_->Velocity() * slowSpeedReduction);
    // The spin is cut by the speed of travel, not by the spin itself: a piece that turns fast on
    // the spot is slowed too.
    if (squaredSpeed < slowSpinLimit) body_->SetSpin(body_->Spin() * slowSpinReduction);
}

void SoccerPiece::ShowHit(const SoccerPiece& other, Tint tint, float size) const
{
    Vec2 rim = position() + (other.position() - position()).Normalized() * radius;
    VFXManager::Esplosione(*object.Parent(), {.tipo = TipoImpatto::RadialePiccolo,
                                              .at = rim,
                                              .colore = tint,
                                              .dimensione = size,
                                              .orderLayer = EffectOrder});
}

// --- discs ------------------------------------------------------------------------------------------

SoccerPlayer::SoccerPlayer(Player player) : SoccerPiece(discRadius), player(player)
{
    // DiscView brings the SortingGroup that OffsetOrderInLayer and MoveDown look up, so it has to
    // exist before the disc is carried.
    view_ = object.With<DiscView>(player);
}

void SoccerPlayer::Tune(const Variants& variants)
{
    body_->drag = variants.playerDrag;
    body_->spinDrag = variants.playerAngularDrag;
    body_->mass = variants.playerMass;
    collider_->material = {friction, variants.playerBounce};
}

void SoccerPlayer::SetHighlight(bool isOn)
{
    view_->SetHighlight(isOn);
    object.tag = isOn ? "Playable" : "";
}

void SoccerPlayer::Throw(Vec2 direction, float force)
{
    wasThrown_ = true;
    body_->Push(direction.Normalized() * force);
}

void SoccerPlayer::SetCarried(bool isCarried)
{
    SoccerPiece::SetCarried(isCarried);
    // Going down first keeps the offset from adding up when a carry replaces another: an order of
    // 3 becomes 2003, then 3 and 2003 again, not 4003. MoveDown leaves a disc alone that isn't
    // raised, which it tells by an order of at most 1000.
    MoveDown();
    if (isCarried) MoveUp();
}

void SoccerPlayer::MoveUp()
{
    OffsetOrderInLayer(carriedOffset);
}

void SoccerPlayer::MoveDown()
{
    if (object.Get<SortingGroup>()->order > carriedOffset / 2) OffsetOrderInLayer(-carriedOffset);
}

void SoccerPlayer::PlayHitBallParticle(const SoccerPiece& ball) const
{
    ShowHit(ball, Palette::honey, 0.4f);
}

void SoccerPlayer::OnContactBegin(const Contact& contact)
{
    // Whatever is met first uses up the flag, even a wall, so the effect shows only when the
    // thrown disc goes straight to the ball.
    bool isFirst = std::exchange(wasThrown_, false);
    auto& other = contact.other->object;
    if (auto* ball = other.Get<SoccerBall>(); ball && isFirst) PlayHitBallParticle(*ball);
    if (other.Get<SoccerPlayer>() && object.SiblingIndex() < other.SiblingIndex())  // both hear of it
        PlayHit(playerHitPlayerSound, contact);
}

std::string SoccerPlayer::ToString() const
{
    return Format("bot:{0}, pos:({1:F2}, {2:F2})", IsBottom(player), position().x, position().y);
}

std::vector<Vec2> PositionsOf(const std::vector<SoccerPlayer*>& discs)
{
    std::vector<Vec2> positions;
    for (auto* disc : discs) positions.push_back(disc->position());
    return positions;
}

// --- the ball ---------------------------------------------------------------------------------------

SoccerBall::SoccerBall() : SoccerPiece(ballRadius)
{
    trailRenderer_ = object.Add("Trail").With<Trail>(Color{1, 1, 1, 0.45f}, 1.5f * ballRadius, 0.18f);
    trailRenderer_->order = TrailOrder;
    object.With<BallView>();
    object.layer = unseenLayer;
}

void SoccerBall::Tune(const Variants& variants)
{
    body_->drag = variants.ballDrag;
    body_->mass = variants.ballMass;
    collider_->material = {friction, variants.ballBounce};
}

void SoccerBall::Stop()
{
    SoccerPiece::Stop();
    // This arms the ball's hit effect again; it shows once, at the first disc that touches the
    // ball after a stop.
    canSpawnHitParticle_ = true;
}

void SoccerBall::Reset()
{
    SoccerPiece::Reset();
    isInsideGoal = false;
}

void SoccerBall::SetCarried(bool isCarried)
{
    SoccerPiece::SetCarried(isCarried);
    trailRenderer_->emitting = !isCarried;
    // Clearing at both ends keeps the trail from drawing a streak across the pitch while the ball
    // is carried.
    trailRenderer_->Clear();
}

void SoccerBall::OnPhysicsStep()
{
    SoccerPiece::OnPhysicsStep();
    // This comes on top of the slowing above: 10 units of speed fall to 8.5 in one step and to
    // about 2 in ten.
    if (isInsideGoal) body_->SetVelocity(body_->Velocity() * netReduction);
}

void SoccerBall::OnContactBegin(const Contact& contact)
{
    auto* disc = contact.other->object.Get<SoccerPlayer>();
    // Inside the goal, a contact with anything but a disc takes nine tenths of the ball's speed,
    // so that it drops from the net and doesn't bounce back out.
    if (!disc && isInsideGoal) body_->SetVelocity(body_->Velocity() * netRebound);
    if (!disc) return;
    PlayHit(playerHitBallSound, contact);
    if (std::exchange(canSpawnHitParticle_, false)) ShowHit(*disc, Palette::white, 0.28f);
}

}  // namespace lumidor::disc_soccer
