/*
 * Animates the seeds in small time steps. A seed either has a hole, whose pull and collisions move
 * it in StepHole, or lies in gathered_ without one and slides along a fixed path in SlideOn.
 * Gather moves seeds from the first state to the second, and Sow brings them back one at a time;
 * Transfer changes the hole directly. A hole is simulated while its timer in awakeFor_ runs, so
 * whatever gives a seed a new hole has to wake that hole as well.
 */
#include "games/board/mancala/seed_field.h"

#include <limits>

#include "framework/tween/ease.h"
#include "platform/base/random.h"

namespace lumidor::mancala {
namespace {

constexpr float pitPitch = 201, pitX = 116, storeY = 697;
// Off centre to leave the left end to the count: seeds reach no further than -190 - 42 = -232, and
// the label's middle is at -320.
constexpr float storeLeft = -190, storeRight = 335;  // the ends of the line onto which a store pulls

constexpr float fullSpeed = 1400, slowDown = 2, pullRadius = 130;
constexpr float seedWidth = 51;
constexpr float longestStep = 1 / 120.f, secondsToSettle = 0.5f;

// How far from its hole's middle, or middle line, a seed may lie.
float CollisionRadius(int hole)
{
    return IsMancala(hole) ? 42 : 62;
}

Vec2 GetClosestPoint(int hole, Vec2 position)
{
    Vec2 place = PlaceOf(hole);
    return IsMancala(hole) ? Vec2{std::clamp(position.x, storeLeft, storeRight), place.y} : place;
}

// Seeds pile up where there are too many to lie side by side.
float SpacingOf(int hole, int count)
{
    // In a pit, 7 seeds still get their full width of 51, while 8 get 135 / sqrt(8) = 47.7. In a
    // store the limit is 24; 25 get 50.
    float room = IsMancala(hole) ? 250 : 135;
    return std::min(seedWidth, room / std::sqrt(float(count)));
}

Vec2 DealtPlace(int hole, int index, int count)
{
    // Successive seeds turn by the golden angle while the radius grows with the square root, which
    // fills the circle evenly. Adding the hole to the index turns the pattern from pit to pit.
    constexpr float goldenAngle = 137.5f;
    float spacing = SpacingOf(hole, count);
    if (!IsMancala(hole))
        return PlaceOf(hole) +
               Vec2{0.55f * spacing * std::sqrt(index + 0.5f), 0}.Rotated(goldenAngle * (index + hole));
    // A store is dealt in two rows, 22 above and below its line. The line is 525 long, so from 17
    // seeds on the step shrinks below 32.
    float step = std::min(32.f, (storeRight - storeLeft) / count);
    return PlaceOf(hole) +
           Vec2{(storeLeft + storeRight) / 2 + (index - count / 2.f) * step, index % 2 ? 22.f : -22.f};
}

bool IsCloseToHole(Vec2 position, int hole)
{
    return Distance(position, GetClosestPoint(hole, position)) <= CollisionRadius(hole);
}

void GoToCenter(Ball& ball, float seconds)
{
    int hole = *ball.currentHole;
    // Once set, this stays set until the seed gets a new hole, even if others push it outwards.
    ball.isInside |= IsCloseToHole(ball.position, hole);
    Vec2 way = GetClosestPoint(hole, ball.position) - ball.position;
    float far = std::min(1.f, way.Length() / pullRadius);
    // Full speed holds from 130 pixels outwards; at 65 it is 0.5^1, or half, and at 32.5 it is
    // 0.25^2, or a sixteenth, so seeds ease in without overshooting. At distance 0 there is no
    // direction, and the exponent would divide by zero.
    if (far > 0)
        ball.position += way.Normalized() *
                         (fullSpeed * (1 + ball.bonusSpeed) * std::pow(far, 1 / (far * slowDown)) * seconds);
}

void PushApart(Ball& a, Ball& b, float spacing)
{
    Vec2 apart = b.position - a.position;
    float overlap = spacing - apart.Length();
    if (overlap <= 0) return;
    // Each seed takes a quarter of the overlap, so one call halves it: 20 becomes 10. Seeds on the
    // very same spot have no direction between them and part along x.
    Vec2 push = (apart == Vec2{} ? Vec2{1, 0} : apart.Normalized()) * (overlap / 4);
    a.position -= push;
    b.position += push;
}

void KeepInside(Ball& ball)
{
    Vec2 middle = GetClosestPoint(*ball.currentHole, ball.position), out = ball.position - middle;
    if (float radius = CollisionRadius(*ball.currentHole); out.Length() > radius)
        ball.position = middle + out.Normalized() * radius;
}

}  // namespace

// RED sows down the left side into the lower store, BLUE up the right side.
Vec2 PlaceOf(int hole)
{
    // BLUE's half is RED's turned by 180 degrees about the middle. Hole 0 is at (-116, 502.5) and
    // hole 7 at (116, -502.5), so hole 12 lies level with hole 0, its opposite.
    int along = hole % (pitsPerSide + 1);
    Vec2 asRed = IsMancala(hole) ? Vec2{0, -storeY} : Vec2{-pitX, (2.5f - along) * pitPitch};
    return OwnerOf(hole) == Player::RED ? asRed : -asRed;
}

void SeedField::Deal(const Board& board)
{
    *this = {};
    // All holes start awake, so that dealt seeds which overlap can push each other apart.
    awakeFor_.fill(secondsToSettle);
    for (int hole = 0; hole < numHoles; ++hole)
        for (int i = 0; i < board.holes[hole]; ++i)
            balls_.push_back({.position = DealtPlace(hole, i, board.holes[hole]),
                              .currentHole = hole,
                              .bonusSpeed = Random::Effects().Float(0, 0.2f)});
}

int SeedField::CountInside(int hole) const
{
    return int(std::ranges::count_if(
        balls_, [hole](auto& ball) { return ball.isInside && ball.currentHole == hole; }));
}

float SeedField::FastestSpeed() const
{
    // Infinity sticks, since a later max keeps it. Gathered seeds count as on their way too.
    float fastest = 0;
    for (auto& ball : balls_)
        fastest = ball.isInside ? std::max(fastest, ball.speed) : std::numeric_limits<float>::infinity();
    return fastest;
}

bool SeedField::IsAsleep() const
{
    return gathered_.empty() && std::ranges::max(awakeFor_) <= 0;
}

// Those nearer to the middle of the board arrive a little earlier.
int SeedField::Gather(int pit)
{
    float nearest = std::numeric_limits<float>::max(), furthest = 0;
    for (int i = 0; i < int(balls_.size()); ++i) {
        auto& ball = balls_[i];
        if (ball.currentHole != pit) continue;
        ball.currentHole.reset();
        ball.isInside = false;
        gathered_.push_back({i, ball.position, ball.position - Vec2{PlaceOf(pit).x, 0}, 0});
        nearest = std::min(nearest, ball.position.Length());
        furthest = std::max(furthest, ball.position.Length());
    }
    // The nearest seed takes 0.21 s and the furthest 0.3 s. The lower bound keeps a lone seed,
    // whose spread is 0, from dividing by zero.
    float spread = std::max(furthest - nearest, 0.1f);
    for (auto& slide : gathered_)
        slide.duration = moveToCenterDuration * (0.7f + 0.3f * (slide.begin.Length() - nearest) / spread);
    gatheringTime_ = 0;
    // This counts all of gathered_, so the seeds of an earlier gathering must have been sown
    // before the next begins.
    return int(gathered_.size());
}

void SeedField::Sow(int hole)
{
    // Compares where the slides end and not where the seeds are now, so the choice does not depend
    // on how far they have slid.
    auto nearest = std::ranges::min_element(
        gathered_, {}, [hole](auto& slide) { return Distance(slide.end, PlaceOf(hole)); });
    if (nearest == gathered_.end()) return;
    SetCurrentHole(balls_[nearest->ball], hole);
    gathered_.erase(nearest);
}

void SeedField::Transfer(int pit, int store)
{
    for (auto& ball : balls_)
        if (ball.currentHole == pit) SetCurrentHole(ball, store);
}

void SeedField::SetCurrentHole(Ball& ball, int hole)
{
    ball.currentHole = hole;
    ball.isInside = false;
    // Without this a hole at rest would be skipped by Step, and the seed would hang where it is.
    awakeFor_[hole] = secondsToSettle;
}

void SeedField::Step(float seconds)
{
    SlideOn(seconds);
    // A frame of 20 ms becomes 3 steps of 6.7 ms. Short steps keep fast seeds from jumping far
    // between collisions. For 0 seconds there are no steps, and so no division by zero.
    int steps = int(std::ceil(seconds / longestStep));
    for (int step = 0; step < steps; ++step)
        for (int hole = 0; hole < numHoles; ++hole)
            if (awakeFor_[hole] > 0) StepHole(hole, seconds / steps);
}

void SeedField::SlideOn(float seconds)
{
    gatheringTime_ += seconds;
    for (auto [ball, begin, end, duration] : gathered_)
        balls_[ball].position =
            Lerp(begin, end, Ease::InOutQuad.At(std::min(1.f, gatheringTime_ / duration)));
}

// Seeds on their way fly over all others.
void SeedField::StepHole(int hole, float seconds)
{
    // A seed still on its way sets the timer back to full below, so the half second runs from the
    // last arrival.
    awakeFor_[hole] -= seconds;
    std::vector<std::pair<Ball*, Vec2>> inside;  // with where each was
    for (auto& ball : balls_) {
        if (ball.currentHole != hole) continue;
        Vec2 before = ball.position;
        GoToCenter(ball, seconds);
        if (ball.isInside)
            inside.emplace_back(&ball, before);
        else
            awakeFor_[hole] = secondsToSettle;
    }
    int count = int(inside.size());
    for (int pass = 0; pass < 4; ++pass)
        for (int a = 0; a < count; ++a) {
            for (int b = 0; b < a; ++b) PushApart(*inside[a].first, *inside[b].first, SpacingOf(hole, count));
            KeepInside(*inside[a].first);
        }
    // Measured over pull and pushes together, so a seed that its neighbours hold in place reads as
    // still. The last step before sleep writes 0, as no later step would clear an old speed.
    for (auto [ball, before] : inside)
        ball->speed = awakeFor_[hole] > 0 ? Distance(ball->position, before) / seconds : 0;
}

}  // namespace lumidor::mancala
