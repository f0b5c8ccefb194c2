// The discs and the ball as bodies: how they slow down, what they sound like, and how they are put back.
#pragma once
#include "games/arcade/disc_soccer/pitch_view.h"
#include "games/arcade/disc_soccer/variants.h"
#include "platform/draw/line.h"
#include "platform/physics/body.h"

namespace lumidor::disc_soccer {

constexpr float movePlayerDuration = 0.5f;  // seconds for which a piece is carried
constexpr float friction = 0.05f;           // low, so that a bank shot comes off the wall as it is aimed
// Walls and discs lie on layer 0. The computer's rays see nothing else.
constexpr int unseenLayer = 2;
constexpr unsigned rayMask = 1;

// The border of the pitch, which sounds when it is hit.
class SoccerWall : public Component {
public:
    SoccerWall();
    void Tune(const Variants& variants) { collider_->material = {friction, variants.wallBounce}; }
    void OnContactBegin(const Contact& contact) override;

private:
    Ref<Collider> collider_;
};

class SoccerPiece : public Component {
public:
    const float radius;
    Vec2 initialPosition;  // at the kick-off

    Vec2 position() const { return object.Position().xy(); }
    bool IsAtRest() const;
    virtual void Stop();
    virtual void Reset();                  // carries it to its initial position
    RoutineHandle CarryTo(Vec2 position);  // over all that is in the way
    void SetFrozen(bool isFrozen);         // it keeps its speed for later
    void OnPhysicsStep() override;

protected:
    explicit SoccerPiece(float radius);
    virtual void SetCarried(bool isCarried);
    void ShowHit(const SoccerPiece& other, Tint tint, float size) const;  // on the rim, towards the other

    Ref<Body> body_;
    Ref<Collider> collider_;

private:
    Routine CarryCo(Vec2 to);

    RoutineHandle carrying_;
    bool isCarried_ = false, isFrozen_ = false;
};

class SoccerPlayer : public SoccerPiece {
public:
    const Player player;

    explicit SoccerPlayer(Player player);
    void Tune(const Variants& variants);
    bool CheckTurn(Player currentPlayer) const { return player == currentPlayer; }
    void SetHighlight(bool isOn);
    void ChangeColor(Tint color, float seconds) { view_->ChangeColor(color, seconds); }
    void Throw(Vec2 direction, float force);
    void OffsetOrderInLayer(int offset) { object.Get<SortingGroup>()->order += offset; }
    std::string ToString() const;
    void OnContactBegin(const Contact& contact) override;

private:
    void SetCarried(bool isCarried) override;
    void MoveUp();  // above all other discs
    void MoveDown();
    void PlayHitBallParticle(const SoccerPiece& ball) const;

    Ref<DiscView> view_;
    bool wasThrown_ = false;  // and has met nothing yet
};

std::vector<Vec2> PositionsOf(const std::vector<SoccerPlayer*>& discs);

class SoccerBall : public SoccerPiece {
public:
    bool isInsideGoal = false;

    SoccerBall();
    void Tune(const Variants& variants);
    void Stop() override;
    void Reset() override;
    void OnPhysicsStep() override;
    void OnContactBegin(const Contact& contact) override;

private:
    void SetCarried(bool isCarried) override;

    Ref<Trail> trailRenderer_;
    bool canSpawnHitParticle_ = true;
};

}  // namespace lumidor::disc_soccer
