/*
 * Simulates the balls from one meeting to the next, and answers what a ball or a ray would hit. A
 * step slows the balls, then repeatedly finds the earliest touch, bounce or drop, moves everything
 * to that moment and plays it out until the time is used up. The casts share the same geometry,
 * with a direction in place of a velocity, so that predictions agree with the rolling. Potted
 * balls stay in the list and are skipped, which keeps the indexes of the others valid.
 */
#include "games/arcade/pool/table.h"

#include <limits>

namespace lumidor::pool {
namespace {

// Larger than any real time, so it loses each comparison for the earliest meeting.
constexpr float never = std::numeric_limits<float>::infinity();

constexpr Vec2 half = Table::size * 0.5f;
constexpr float middleLine = Table::cushionWidth / 2;  // of a cushion, from the edge of the cloth

// Where the cushions end beside the pockets, from the corners and from the middle of the long sides.
constexpr float cornerGap = 96 * pixel, sideGap = 68 * pixel;

// Share of the speed at which balls part again, from each other and from a cushion. They always part a
// little: balls that lie together would otherwise meet again and again without an end.
constexpr float billiardBounce = 0.96f, cushionBounce = 0.8f, slowestParting = 0.01f;

constexpr float drag = 0.5f, slowDrag = 2, slowSpeed = 3;  // share of the speed lost in a second
// A speed of about 0.22.
constexpr float sogliaFermo = 0.05f;                       // the square of the speed at which a ball rests

constexpr int mostMeetings = 400;  // in a step; a full rack that bursts needs some fifty

// How long until a point that is `offset` from the middle of a circle reaches its edge.
float TimeToCircle(Vec2 offset, Vec2 velocity, float radius)
{
    // Zero or more means that the point stands still or moves away. Returning here also keeps the
    // division below from meeting a speed of zero.
    float closing = Dot(offset, velocity);
    if (closing >= 0) return never;
    float outside = Dot(offset, offset) - radius * radius;
    // Already inside and still closing in: they meet at once.
    if (outside <= 0) return 0;
    // The smaller root is the moment of entry. For an offset of (-10, 0), a velocity of (2, 0) and
    // a radius of 4, closing is -20 and outside 84, so root is 400 - 336 = 64 and the time (20 -
    // 8) / 4 = 3.
    float speed = Dot(velocity, velocity), root = closing * closing - speed * outside;
    return root < 0 ? never : (-closing - std::sqrt(root)) / speed;
}

struct Touch {
    float time = never;
    Vec2 normal;
};

// Treats the cushion as a thick line with round ends. Adding the ball's radius to half the
// cushion's width lets the ball be handled as a point.
Touch TimeToCushion(Vec2 position, Vec2 velocity, const Cushion& cushion, float ownRadius = radius)
{
    float besideCushion = ownRadius + middleLine;
    float approach = -Dot(velocity, cushion.normal);
    if (approach > 0) {
        float away = Dot(position - cushion.from, cushion.normal) - besideCushion;
        float time = std::max(0.f, away / approach);
        Vec2 there = position + velocity * time;
        // The straight face counts only if the point of contact lies between the two ends.
        // Otherwise the round ends are tried.
        if (Dot(there - cushion.from, cushion.to - cushion.from) >= 0 &&
            Dot(there - cushion.to, cushion.from - cushion.to) >= 0)
            return {time, cushion.normal};
    }
    Touch touch;
    for (Vec2 end : {cushion.from, cushion.to}) {
        float time = TimeToCircle(position - end, velocity, besideCushion);
        // At an end the normal runs from the end to the ball, so a ball glances off the corner of
        // a pocket at an angle.
        if (time < touch.time) touch = {time, (position + velocity * time - end).Normalized()};
    }
    return touch;
}

// Most balls roll in the middle of the table, where only other balls are.
bool StaysInTheMiddle(Vec2 position, Vec2 way)
{
    constexpr Vec2 middle = half - Vec2{1, 1} * (Table::cushionWidth + radius + 0.5f);
    // Adding the sizes ignores the direction of the way: a ball at x = 3 that moves by -2 counts
    // as reaching 5. This can only cause a needless search, not a missed cushion.
    return std::abs(position.x) + std::abs(way.x) < middle.x &&
           std::abs(position.y) + std::abs(way.y) < middle.y;
}

}  // namespace

// The lines run along the middle of the cushions, and their normals point into the table, as
// TimeToCushion needs to tell an approach. The left and right sides have two cushions each, with
// the gap of the side pocket between them.
const std::array<Cushion, 6>& Table::Cushions()
{
    constexpr float x = half.x - middleLine, y = half.y - middleLine;
    constexpr float endX = half.x - cornerGap, endY = half.y - cornerGap;
    static const std::array<Cushion, 6> cushions{{{{-endX, y}, {endX, y}, {0, -1}},
                                                  {{-endX, -y}, {endX, -y}, {0, 1}},
                                                  {{-x, sideGap}, {-x, endY}, {1, 0}},
                                                  {{-x, -endY}, {-x, -sideGap}, {1, 0}},
                                                  {{x, sideGap}, {x, endY}, {-1, 0}},
                                                  {{x, -endY}, {x, -sideGap}, {-1, 0}}}};
    return cushions;
}

const std::array<Pocket, 6>& Table::Pockets()
{
    // The mouth is where the centre of a ball would lie if it touched the faces of both cushions
    // at that corner.
    constexpr Vec2 corner = half - Vec2{8, 8} * pixel, mouth = half - Vec2{1, 1} * (cushionWidth + radius);
    // The side pockets are centred 4 pixels beyond the edge of the cloth, so with a reach of 46
    // they extend 42 pixels onto it.
    constexpr float side = half.x + 4 * pixel, cornerReach = 52 * pixel, sideReach = 46 * pixel;
    static const std::array<Pocket, 6> pockets{{{{-corner.x, corner.y}, cornerReach, {-mouth.x, mouth.y}},
                                                {corner, cornerReach, mouth},
                                                {{-side, 0}, sideReach, {-side, 0}},
                                                {{side, 0}, sideReach, {side, 0}},
                                                {-corner, cornerReach, -mouth},
                                                {{corner.x, -corner.y}, cornerReach, {mouth.x, -mouth.y}}}};
    return pockets;
}

// --- rolling ----------------------------------------------------------------------------------------

// Within a step all balls move straight and evenly, so the moments at which they meet are exact.
void Table::Step(float seconds, std::vector<TableEvent>& events)
{
    // Done once before the search, so that the speeds change only through meetings for the rest of
    // the step.
    SlowDown(seconds);
    float left = seconds;
    for (int i = 0; i < mostMeetings; ++i) {
        // Begins as the end of the step. If no ball finds anything earlier, the index stays -1 and
        // the balls just roll out the remaining time.
        Meeting first{.time = left, .billiard = -1};
        for (int ball = 0; ball < int(billiards.size()); ++ball) FindMeeting(ball, first);
        for (auto& ball : billiards) ball.position += ball.velocity * first.time;
        if (first.billiard < 0) return;
        Play(first, events);
        left -= first.time;
    }
}

Table Table::After(float seconds) const
{
    // Works on a copy and drops the events, so the real table and its scores stay untouched.
    Table later = *this;
    std::vector<TableEvent> events;
    later.Step(seconds, events);
    return later;
}

void Table::SlowDown(float seconds)
{
    for (auto& ball : billiards) {
        if (ball.velocity == Vec2{}) continue;
        bool isSlow = Dot(ball.velocity, ball.velocity) < slowSpeed * slowSpeed;
        // This form can't turn the speed around, however long the step: with a drag of 2, half a
        // second halves it.
        ball.velocity *= 1 / (1 + seconds * (isSlow ? slowDrag : drag));
        // Set to exactly zero, because IsAtRest and FindMeeting compare with zero. Drag alone
        // would only ever shrink the speed.
        if (Dot(ball.velocity, ball.velocity) <= sogliaFermo) ball.velocity = {};
    }
}

void Table::FindMeeting(int index, Meeting& first) const
{
    auto& ball = billiards[index];
    // A resting ball looks for nothing. Those that roll towards it find it.
    if (ball.isScored || ball.velocity == Vec2{}) return;
    auto consider = [&](float time, int other, Vec2 normal, TableEvent::Kind kind) {
        if (time < first.time) first = {time, index, other, normal, kind};
    };

    for (int i = 0; i < int(billiards.size()); ++i) {
        auto& other = billiards[i];
        bool isMoving = other.velocity != Vec2{};
        // Of two moving balls, the one with the lower index does the search. A resting ball is
        // looked at whatever its index, since it doesn't search itself.
        if (i == index || other.isScored || (isMoving && i < index)) continue;  // each pair once
        Vec2 offset = ball.position - other.position, velocity = ball.velocity - other.velocity;
        float time = TimeToCircle(offset, velocity, 2 * radius);
        // The test comes before the normal is computed, so that no infinite time enters the
        // product.
        if (time < first.time)
            consider(time, i, (offset + velocity * time).Normalized(), TableEvent::Kind::Touch);
    }
    // Comes after the balls because a touch found above has shortened first.time, and with it the
    // way that must be checked.
    if (StaysInTheMiddle(ball.position, ball.velocity * first.time)) return;
    for (auto& cushion : Cushions()) {
        auto touch = TimeToCushion(ball.position, ball.velocity, cushion);
        consider(touch.time, -1, touch.normal, TableEvent::Kind::Bounce);
    }
    if (ball.velocity.Length() <= velocitaMassimaPerEntrareInBuca) return;
    for (int i = 0; i < int(Pockets().size()); ++i) {
        auto& pocket = Pockets()[i];
        float time = TimeToCircle(ball.position - pocket.position, ball.velocity, pocket.reach);
        consider(time, i, {}, TableEvent::Kind::Drop);
    }
}

void Table::Play(const Meeting& meeting, std::vector<TableEvent>& events)
{
    auto& ball = billiards[meeting.billiard];
    auto bounce = [](float speed, float share) { return speed + std::max(speed * share, slowestParting); };
    // Kept from before the meeting, for the event.
    Vec2 velocity = ball.velocity;
    float speed = 0;
    switch (meeting.kind) {
        case TableEvent::Kind::Touch: {
            auto& other = billiards[meeting.other];
            // The normal points from the other ball to this one, so the speed at which they close
            // in is positive.
            speed = Dot(other.velocity - ball.velocity, meeting.normal);
            // Each ball takes half of the change, as equal masses do. A ball that hits a resting
            // one fully at 10 gets 19.6 / 2 = 9.8 of push: it keeps 0.2 and the other leaves with
            // 9.8.
            Vec2 push = meeting.normal * (bounce(speed, billiardBounce) / 2);
            ball.velocity += push;
            other.velocity -= push;
            break;
        }
        case TableEvent::Kind::Bounce:
            speed = -Dot(ball.velocity, meeting.normal);
            // The cushion doesn't give way, so the ball takes the whole change: 10 towards it
            // becomes 8 away from it. The speed along the cushion stays.
            ball.velocity += meeting.normal * bounce(speed, cushionBounce);
            break;
        case TableEvent::Kind::Drop:
            speed = ball.velocity.Length();
            ball.velocity = {};
            ball.isScored = true;
            break;
    }
    events.push_back({meeting.kind, meeting.billiard, meeting.other, speed, ball.position, velocity});
}

bool Table::IsAtRest() const
{
    // Potted balls count as resting, since a drop sets their velocity to zero.
    return std::all_of(billiards.begin(), billiards.end(),
                       [](auto& ball) { return ball.velocity == Vec2{}; });
}

// --- questions --------------------------------------------------------------------------------------

std::optional<Table::Hit> Table::CircleCast(Vec2 from, Vec2 direction, int ignored) const
{
    return Cast(from, direction, ignored, farAway, radius);
}

std::optional<Table::Hit> Table::Raycast(Vec2 from, Vec2 direction, int ignored, float length) const
{
    return Cast(from, direction, ignored, length, 0);
}

// With a direction of length 1, the times from the helpers are distances. A hit carries the index
// of a ball or of a pocket and -1 for the other; at a cushion both are -1.
std::optional<Table::Hit> Table::Cast(Vec2 from, Vec2 direction, int ignored, float length,
                                      float castRadius) const
{
    std::optional<Hit> first;
    auto consider = [&](float distance, Vec2 normal, int billiard, int pocket) {
        if (distance <= length && (!first || distance < first->distance))
            first = Hit{distance, normal, billiard, pocket};
    };
    for (int i = 0; i < int(billiards.size()); ++i) {
        auto& ball = billiards[i];
        if (i == ignored || ball.isScored) continue;
        float distance = TimeToCircle(from - ball.position, direction, radius + castRadius);
        // An infinite distance times a zero component of the direction would give a normal that is
        // not a number.
        if (distance == never) continue;
        consider(distance, (from + direction * distance - ball.position).Normalized(), i, -1);
    }
    for (auto& cushion : Cushions()) {
        auto touch = TimeToCushion(from, direction, cushion, castRadius);
        consider(touch.time, touch.normal, -1, -1);
    }
    for (int i = 0; i < int(Pockets().size()); ++i) {
        auto& pocket = Pockets()[i];
        // The reach isn't widened by castRadius, because a ball drops when its centre gets there.
        // A pocket has no surface, so the normal simply faces back along the cast.
        consider(TimeToCircle(from - pocket.position, direction, pocket.reach), -direction, -1, i);
    }
    return first;
}

// Searches rings around the place, half a radius apart, with 24 points on each, and takes the
// first free one, so the result is near the wish. If none is free, the place itself comes back
// although a ball covers it.
Vec2 Table::FreePlaceNear(Vec2 place) const
{
    auto isFree = [&](Vec2 point) {
        return std::none_of(billiards.begin(), billiards.end(), [&](auto& ball) {
            // Balls that just touch, at exactly two radii, leave the point free.
            return !ball.isScored && Distance(ball.position, point) < 2 * radius;
        });
    };
    if (isFree(place)) return place;
    for (float away = radius / 2; away < half.x; away += radius / 2)
        for (float degrees = 0; degrees < 360; degrees += 15)
            if (Vec2 point = place + Vec2{0, away}.Rotated(degrees); isFree(point)) return point;
    return place;
}

}  // namespace lumidor::pool
